/*
 * Moves one shared mask behind the panel that needs it, and fills its child with a blurred picture
 * of the scene when the panel asks for that. Show and ResumePreUI call SetBgMask, which picks the
 * holder, the place among its siblings and the fade. CloseUI starts the fade out through
 * FadeMaskWith, and ActualCloseUI hides the mask when the current panel ends. The darkness lives
 * in Color while fades write Tint, so neither overwrites the other.
 */
using System.Numerics;

public partial class UIManager
{
    const float FadeSeconds = 0.18f;

    Texture2D Bg_Texture;
    Tween maskFade;
    int maskHidden = -1;

    public void SetBgMaskAlpha(float alpha) => SetBgMaskColor(new(0, 0, 0, alpha / 255));

    public void SetBgMaskColor(Color color) => BgMasg_img.Color = color;

    /// <summary>Puts the mask below the panel, or below the topmost one that has a mask.</summary>
    void SetBgMask(UIBasePanel panel)
    {
        // Comes before the comparison below, because it notes the current frame if the mask was
        // still visible.
        HideMask();
        bool wasShown = maskHidden == Time.Frame;
        if (Bg_Texture != null)
            DestroyNow(Bg_Texture);
        Bg_Texture = null;

        var holder = HasMask(panel) ? panel : UIStack.FindLast(HasMask);
        if (holder == null)
            return;
        BgMask.SetParent(holder.Transform.Parent, keepWorld: false);
        BgMask.SceneObject.SetActive(true);
        BgMask.OffsetMin = Vector2.Zero;
        BgMask.OffsetMax = new(0, -chainHeight);
        BgMask.LocalScale = Vector3.One;
        BgMask.LocalRotation = Quaternion.Identity;
        SetBgMaskAlpha(panel.uiDetail.BgMaskAlpha);
        int at = holder.Transform.SiblingIndex;
        // Taking the mask out from below shifts the panel down by one. With the mask at 1 and the
        // panel at 3 it goes to 2; from 5 it goes to 3 and pushes the panel up.
        BgMask.SiblingIndex = BgMask.SiblingIndex < at ? at - 1 : at;
        FadeMask(wasShown ? BgMasg_img.Tint.A : 0, 1);

        if (panel.uiDetail.isBlurredBg && Camera.Main is { } camera)
            ShowBlurred(camera);
        else
            HideBlurred();
    }

    /// <summary>One that comes back in the same frame, below another panel, stays as dark as it was.</summary>
    void HideMask()
    {
        if (BgMask.SceneObject.ActiveSelf && BgMasg_img.Tint.A > 0)
            maskHidden = Time.Frame;
        BgMask.SceneObject.SetActive(false);
    }

    static bool HasMask(UIBasePanel panel) =>
        panel != null && (panel.uiDetail.HasBgMask || panel.uiDetail.isBlurredBg) && panel.IsActive() && !panel.IsLeaving;

    void ShowBlurred(Camera camera)
    {
        BgMask_bg.SceneObject.SetActive(true);
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        Bg_Texture = ARHelper.CaptureCamera(camera, screen, screen, isBlur: true);
        BgMasgBg_img.Sprite = new Sprite(Bg_Texture, new(0, 0, Bg_Texture.Width, Bg_Texture.Height), new(10, 10));
        BgMasgBg_img.Color = Color.White;
    }

    void HideBlurred()
    {
        BgMask_bg.SceneObject.SetActive(false);
        if (BgMasgBg_img.Sprite != null)
            DestroyNow(BgMasgBg_img.Sprite);
        BgMasgBg_img.Sprite = null;
        BgMasg_img.Material = null;
    }

    /// <summary>The mask leaves together with the last panel that needs it.</summary>
    void FadeMaskWith(UIBasePanel closing)
    {
        if (closing == curUI && closing.isPlayAni && HasMask(closing) && !UIStack.Exists(p => p != closing && NeedsMask(p)))
            FadeMask(BgMasg_img.Tint.A, 0);

        // Counts paused panels too, unlike HasMask, since one of them may get the mask back right
        // after this closing.
        static bool NeedsMask(UIBasePanel panel) => panel != null && (panel.uiDetail.HasBgMask || panel.uiDetail.isBlurredBg);
    }

    void FadeMask(float from, float to)
    {
        // A fade still running would go on writing the tint against the new one.
        maskFade?.Kill();
        Show(from);
        if (from != to)
            maskFade = Tween.Between(from, to, FadeSeconds, Show).SetTarget(BgMask);

        void Show(float alpha) => BgMasg_img.Tint = BgMasgBg_img.Tint = new(1, 1, 1, alpha);
    }
}
