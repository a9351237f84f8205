/// <summary>The menus of movements and emotions, as far as they have been fetched.</summary>
public class ShowOffMainPanelMod : Singleton<ShowOffMainPanelMod>
{
    bool isEnable;

    /// <summary>On while a post is being written.</summary>
    public void SetEnable(bool enable) => isEnable = enable;
}
