public static class ContainerHelper
{
    public static bool IsContainerByFunctionType(int functype) => (FunctionType)functype
        is FunctionType.PhotoFrame or FunctionType.Poster or FunctionType.video or FunctionType.Lullen or FunctionType.TextBoard or FunctionType.PhotoBoard
        or FunctionType.MusicContainer;

    /// <summary>At the right of the window.</summary>
    /// <param name="y">Half of its distance from the top, in units.</param>
    public static YouTubeVideoInfo GetYouTubeVideoInfo(float x, float y, float width)
    {
        float wide = UIManager.UI2Pixel(480);
        return new() { Width = wide, Top = UIManager.UI2Pixel(2 * y), Left = Screen.Width - UIManager.UI2Pixel(24) - wide };
    }
}

public static class ContainerViewHelper
{
    const string BaseMap = "_BaseMap";

    /// <summary>Only the part of a model that is made for it.</summary>
    public static bool ShowsPictures(Material material) => material != null && (material.Name.Contains("Picture") || material.Name.Contains("text"));

    /// <summary>What the template hangs on the object, or on something below it.</summary>
    public static bool TryGetMusicContainer(SceneObject sceneObject, out MusicContainerInfo musicContainerInfo)
    {
        musicContainerInfo = sceneObject.Alive()?.GetInChildren<AttachmentsHolder>(true).Alive()?.attachments as MusicContainerInfo;
        return musicContainerInfo != null;
    }

    public static void ContainerMaterialBaseMapUpdate(Material material, Texture texture)
    {
        if (ShowsPictures(material))
            material.SetTexture(BaseMap, texture);
    }
}
