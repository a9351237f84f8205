using System;

/// <summary>
/// 3D content that the phone app composes with views of its own. While it shows, the picture keeps its transparency for that.
/// </summary>
public abstract class OverlayWorld : SceneWorld
{
    public bool IsShowing { get; private set; }

    /// <summary>Every opening shows it, however it was left.</summary>
    public override void OpenWorld()
    {
        CreateScenePrefab();
        Show();
    }

    public override void CloseWorld()
    {
        Hide();
        base.CloseWorld();
    }

    public void Show()
    {
        if (IsShowing)
            return;
        IsShowing = true;
        ShaderGlobals.SetFloat("_NativeBlitToggle", 1);
        SetShown(true);
        OnShow();
        Try(() => AllowSound(true), "Show");
    }

    public void Hide()
    {
        if (!IsShowing)
            return;
        IsShowing = false;
        Try(OnHide, "Hide");
        SetShown(false);
        ShaderGlobals.SetFloat("_NativeBlitToggle", 0);
        Try(() => AllowSound(false), "Hide");
    }

    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    protected virtual void AllowSound(bool allowed) { }

    void Try(Action step, string name)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            YLog.Error($"[{GetType().Name}.{name}] e is {e}");
        }
    }
}
