/*
 * Moves and folds the campaign sheet and the button that stands for it. MoveUI slides both between
 * a low and a high place, OpenScriptAnim and CloseScriptAnim swap one for the other with a tween,
 * and ShowCampaignScript does so at once. IsUp keeps the height for later placing, and tweens on
 * the same rect are killed before new ones start, as they share position and scale.
 */
using System.Numerics;

// How the sheet folds, and makes room for keyboard, menu and names.
namespace KivoroFramework;

public partial class FloatingCampaignScriptPanel
{
    const float
        BtnBottomPosY = -538, BtnUpPosY = -296, BottomPosY = -526, UpPosY = -284, BtnX = 32, OpenScrollHeight = 116,
        _animDuration = 0.267f, Lift = 14, FoldedAt = 0.35f, UpSeconds = 0.8f, DownSeconds = 0.5f, ScrollSeconds = 0.4f;

    /// <summary>
    /// The pending rebuild of the button's layout; a newer request takes its place.
    /// </summary>
    Lifetime rebuilding;

    RectTransform Button => (RectTransform)viewRef.BtnOpen.Transform;
    RectTransform Sheet => viewRef.Bg.Rect;

    AnimationCurve Curve(string name) => viewRef.AnimationCurve[name];

    /// <summary>Where the large countdown is otherwise.</summary>
    public bool IsUp { get; private set; }

    /// <summary>
    /// Can raise but not lower: after MoveUI(true), a call with false still leaves the button at
    /// -296 and the sheet at -284.
    /// </summary>
    void InitBtnPos(bool isPublic)
    {
        // It may have been moved before its lines came.
        IsUp |= isPublic;
        Button.AnchoredPosition = Button.AnchoredPosition with { Y = IsUp ? BtnUpPosY : BtnBottomPosY };
        Sheet.AnchoredPosition = Sheet.AnchoredPosition with { Y = IsUp ? UpPosY : BottomPosY };
        SetScrollViewSize();
    }

    /// <summary>A play gets all the room that there is over the names.</summary>
    public void SetScrollViewSize()
    {
        if (IsScript)
            ((RectTransform)viewRef.ScrollView.Transform).SetSize(1, OpenScrollHeight);
    }

    public bool IsUnfolded => viewRef.Bg.ActiveSelf;

    /// <summary>Unfolded or folded, at once.</summary>
    public void ShowCampaignScript(bool isShown)
    {
        // This also ends a fold under way, whose tween has Sheet as its target; the scale it left
        // behind is then put back to 1.
        Sheet.KillTweens();
        Sheet.LocalScale = Vector3.One;
        viewRef.Bg.SetActive(isShown);
        viewRef.BtnOpen.SceneObject.SetActive(!isShown);
        RefreshTheOpenBtnLayout();
    }

    public void MoveUI(bool isUp)
    {
        IsUp = isUp;
        // IsUp is already set here, so without the curve the next InitBtnPos still finds the right
        // height.
        if (Curve("BtnAnima") is not { } curve)
            return;
        Move(Button, new(BtnX, isUp ? BtnUpPosY : BtnBottomPosY));
        Move(Sheet, new(0, isUp ? UpPosY : BottomPosY));
        RefreshTheOpenBtnLayout();

        void Move(RectTransform rect, Vector2 to)
        {
            rect.KillTweens();
            // A killed tween may have left the rect half grown.
            rect.LocalScale = Vector3.One;
            rect.TweenAnchoredPosition(to, isUp ? UpSeconds : DownSeconds).SetEase(curve);
        }
    }

    /// <summary>Its title may have become another one.</summary>
    void RefreshTheOpenBtnLayout() => Life.Instead(ref rebuilding).AfterFrames(2, () => Layout.Rebuild(Button));

    void OnBtnOpenClick()
    {
        FloatingBusinessTrackHelper.ScriptSwitchButtonClick(false);
        _paramData?.FloatingMdu?.FloatingCtrlGroup?.FloatingChatCtrl.CloseKeyBoard();
        OpenScriptAnim();
    }

    void OnBtnCloseClick()
    {
        FloatingBusinessTrackHelper.ScriptSwitchButtonClick(true);
        CloseScriptAnim();
    }

    void OpenScriptAnim()
    {
        if (Curve("BtnPos") is not { } lift || Curve("ScriptScale") is not { } grow)
            return;
        var before = Button.AnchoredPosition;
        Button.KillTweens(complete: true);
        // From -538 the button rises to -524, is hidden and put back to -538; without that each
        // opening would leave it 14 higher.
        Button.TweenAnchoredY(before.Y + Lift, _animDuration).SetEase(lift).OnComplete(() =>
        {
            Button.SceneObject.SetActive(false);
            Button.AnchoredPosition = before;
            // Set to zero before the sheet is shown, or it would flash at its old size.
            Sheet.LocalScale = default;
            viewRef.Bg.SetActive(true);
            Sheet.TweenScale(1, _animDuration).SetEase(grow);
        });
    }

    /// <summary>The button is there before the sheet has quite gone.</summary>
    void CloseScriptAnim()
    {
        if (Curve("BtnPos") == null || Curve("ScriptScale") is not { } shrink)
            return;
        Sheet.KillTweens();
        // Starts from the present scale, so a sheet still growing folds from where it is. Steps
        // above 0.35 only shrink it; the first at or below hides it and shows the button, and
        // later ones stop at the ActiveSelf check.
        Tween.Between(Sheet.LocalScale.X, 0f, _animDuration, size =>
        {
            Sheet.LocalScale = new(size);
            if (size > FoldedAt || !viewRef.Bg.ActiveSelf)
                return;
            viewRef.Bg.SetActive(false);
            Button.AnchoredPosition = Button.AnchoredPosition with { Y = Sheet.AnchoredPosition.Y };
            Button.SceneObject.SetActive(true);
            RefreshTheOpenBtnLayout();
        }).SetEase(shrink).SetTarget(Sheet);
    }
}
