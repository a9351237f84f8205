namespace KivoroFramework;

/// <summary>A photo that was just picked, in its frame: hang it or not.</summary>
public class ContainerPhotoEditPreviewPanel : ContainerPhotoBasePanel
{
    const int LongestSide = 1024;

    [Runtime] RenderContainerPhotoEdit _mData;
    [Runtime] string _localPhotoPath;
    [Runtime] Texture2D picked;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.PostButton.SceneObject.SetActive(true);
        viewRef.BackBtn.OnClick.Add(Back);
        viewRef.PostButton.OnClick.Add(Post);
    }

    /// <param name="args">A <see cref="RenderContainerPhotoEdit"/>, the photo's path, the frame's picture, and what it is cut out with.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (_mData, _localPhotoPath) = ((RenderContainerPhotoEdit)args[0], (string)args[1]);
        SetBoardBg(_mData.AssetId, args[2] as Texture2D, args[3] as Texture2D);
        ShowPicked(_localPhotoPath);
    }

    async void ShowPicked(string path)
    {
        var photo = await PhotoFile.Load(path, LongestSide);
        if (photo == null || this == null || IsLeaving)
            EngineObject.Destroy(photo);
        else
            SetPhotoImage(picked = photo);
    }

    void Back()
    {
        Close();
        _mData.CancelCallback?.Invoke();
    }

    void Post()
    {
        Close();
        _mData.PublishCallback?.Invoke(_localPhotoPath);
    }

    public override void OnClose()
    {
        EngineObject.Destroy(picked);
        ContainerMod.ExitEdit();
        base.OnClose();
    }
}
