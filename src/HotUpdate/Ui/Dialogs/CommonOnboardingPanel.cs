/*
 * Lays a dark cover over the screen with copies of mask, button and hand images placed at the
 * controls of a guide's step. InitOnboarding discards the copies of the former step and makes new
 * ones, and Update moves them after their targets in every frame. Three dictionaries, keyed by the
 * mask item, tie each copy to its item. SetBgColor sets the status separately, which decides both
 * the darkness and what OnBgClick tells the step.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Darkens the screen but for the controls that a guide's step is about. It follows them.</summary>
public class CommonOnboardingPanel : UIPanelViewRef<APP.CommonOnboardingPanelRef>
{
    const int Round = 0;
    const float HandGap = 24;

    readonly Dictionary<OnboardingMaskItem, RectTransform> _maskItemImageDict = [], _handImageDict = [];
    readonly Dictionary<OnboardingMaskItem, CustomButton> _buttonDict = [];
    DefaultOnboardingProcessStepParam _Param;
    OnboardingStepStatus _stepStatus;
    /// <summary>
    /// The offset that TipLayout has been moved by so far.
    /// </summary>
    int tipOffset;

    public void SetBgColor(OnboardingStepStatus status)
    {
        _stepStatus = status;
        // Black at 85 percent while the step is in progress, otherwise fully transparent.
        viewRef.Bg.Color = new(0, 0, 0, status == OnboardingStepStatus.InProgress ? 0.85f : 0);
    }

    public void InitOnboarding(DefaultOnboardingProcessStepParam param)
    {
        _Param = param;
        DropMaskItems();
        InitMaskItems();
        bool hasTip = !string.IsNullOrEmpty(param.TipTextKey);
        viewRef.TipLayout.SetActive(hasTip);
        if (hasTip)
        {
            viewRef.TipText.Text = LanguageManager.Instance.GetStringForKey(param.TipTextKey);
            // Moves the tip by the difference only, as the position carries over between steps.
            // With offsets of 100 and then 30, it moves by 100 and then by -70, and ends 30 from
            // where it began.
            viewRef.TipLayout.Rect.AnchoredPosition += new Vector2(0, param.TipOffsetY - tipOffset);
            tipOffset = param.TipOffsetY;
        }
        // Removed first, so that a second step on the same panel does not make one tap count
        // twice.
        viewRef.BgBtn.OnClick.Remove(OnBgClick);
        viewRef.BgBtn.OnClick.Add(OnBgClick);
        viewRef.BtnLater.SceneObject.SetActive(param.OnLater != null);
        viewRef.BtnLater.onClick = param.OnLater;
    }

    /// <summary>Forgets half a press, for when the step pauses.</summary>
    public void Clear()
    {
        foreach (var button in _buttonDict.Values)
            button.ClearState();
    }

    void InitMaskItems()
    {
        // With a null list the comparison is false and nothing is made. An item may stand in the
        // list only once, as it is the key to its copies.
        for (int i = 0; i < _Param.MaskItems?.Count; i++)
        {
            var item = _Param.MaskItems[i];
            _maskItemImageDict[item] = Copy(item.MaskType == Round ? viewRef.MaskItemCircle : viewRef.MaskItem, viewRef.MaskList, "MaskItem_" + i);
            var button = Copy(viewRef.MaskBtn, viewRef.MaskBtnList, "MaskBtn_" + i).Get<CustomButton>();
            button.onClick = item.OnClick;
            button.OnUpTriggerLongPress = false;
            button.onLongPress = OncePerPress(button, item.OnLongPress);
            _buttonDict[item] = button;
            if (item.WithHandIcon)
                _handImageDict[item] = Copy(viewRef.HandImg, viewRef.HandImgList, "HandImg_" + i);
        }
        // Places the copies at once rather than leaving them where the template stood until the
        // next Update.
        Follow();
    }

    static RectTransform Copy(Component template, RectTransform list, string name)
    {
        var copy = Instantiate(template.SceneObject, list);
        copy.Name = name;
        copy.SetActive(true);
        return copy.Rect;
    }

    /// <summary>The button tells a long press in every frame while it lasts.</summary>
    static Action OncePerPress(CustomButton button, Action action)
    {
        // Without an action the button gets no long press handler, and onClickDown is left alone.
        if (action == null)
            return null;
        bool isTold = false;
        // A new press arms the action again; the variable is shared by both lambdas and belongs to
        // this one button.
        button.onClickDown = _ => isTold = false;
        return () =>
        {
            if (isTold)
                return;
            isTold = true;
            action();
        };
    }

    void Update() => Follow();

    void Follow()
    {
        foreach (var (item, hole) in _maskItemImageDict)
            SetSourcePositionToTarget(item.TargetTransform, hole, item);
        foreach (var (item, button) in _buttonDict)
            SetSourcePositionToTarget(item.TargetTransform, button.rectTransform, item);
        // Comes after the holes have moved, because it reads their new position. A hole centred at
        // y 230 and 100 high, with a bottom padding of 20, puts the hand at 230 - (50 + 20 + 24) =
        // 136.
        foreach (var (item, hand) in _handImageDict)
        {
            var hole = _maskItemImageDict[item];
            hand.AnchoredPosition = hole.AnchoredPosition - new Vector2(0, hole.Size.Y / 2 + item.PaddingBottom + HandGap);
        }
    }

    static void SetSourcePositionToTarget(RectTransform target, RectTransform copy, OnboardingMaskItem item)
    {
        // A copy whose target is gone stays where it was last.
        if (target == null || copy == null)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetWorldCorners(corners);
        var toParent = copy.Parent.WorldToLocal;
        Vector3 lower = Vector3.Transform(corners[0], toParent), upper = Vector3.Transform(corners[2], toParent);
        // Corners 0 and 2 are the lower left and upper right. A target from (100, 200) to (300,
        // 260) in the parent's space, with paddings of 20, gives (80, 180) to (320, 280), so a
        // centre of (200, 230) and a size of (240, 100).
        var min = new Vector2(lower.X - item.PaddingLeft, lower.Y - item.PaddingBottom);
        var max = new Vector2(upper.X + item.PaddingRight, upper.Y + item.PaddingTop);
        // With both anchors in one point, SizeDelta is the whole size, and with the pivot in the
        // middle the position is that of the centre.
        copy.AnchorMin = copy.AnchorMax = copy.Pivot = new(0.5f);
        copy.AnchoredPosition = (min + max) / 2;
        copy.SizeDelta = max - min;
    }

    void OnBgClick() => _Param?.OnBgClick?.Invoke(_stepStatus == OnboardingStepStatus.InProgress);

    public override void OnClose()
    {
        viewRef.BgBtn.OnClick.Remove(OnBgClick);
        base.OnClose();
    }

    void DropMaskItems()
    {
        foreach (var made in _maskItemImageDict.Values)
            Destroy(made.SceneObject);
        foreach (var made in _handImageDict.Values)
            Destroy(made.SceneObject);
        foreach (var made in _buttonDict.Values)
            Destroy(made.SceneObject);
        // Follow goes through these dictionaries in every frame, so destroyed copies must not stay
        // in them.
        _maskItemImageDict.Clear();
        _handImageDict.Clear();
        _buttonDict.Clear();
    }
}
