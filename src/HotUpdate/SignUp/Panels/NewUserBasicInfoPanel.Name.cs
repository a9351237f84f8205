/*
 * Lets the user type a name in a native field laid over a card in the scene. A tap creates the
 * field off screen; the keyboard event then makes RaiseCard move the camera, and only after that
 * does UpdateInputWidgetPos lay the field over the name and fill it. OnTextChanged keeps each
 * change, and when the keyboard goes, LowerCard deletes the field, writes the name on the card and
 * calls EnterGender. StartInput and EndInput belong together, as they register and unregister the
 * two listeners.
 */
using System;
using System.Collections;
using System.Numerics;
using App.Common.Localization;

namespace KivoroFramework;

// The name is typed into a field of the phone app, which lies over the one on the card.
public partial class NewUserBasicInfoPanel
{
    const string Written = "#0B0B0BF2", Placeholder = "#0B0B0BCC";
    const int OffScreen = -1000, LongestName = 32, None = -1;

    /// <summary>Above the keyboard: a part of its height, and pixels of a screen 2400 high.</summary>
    const float Above = .2f, AbovePixels = 300, UsualHeight = 2400;
    const float ButtonGap = 64, ButtonSeconds = .2f;

    readonly TypedWords typed = new("name");

    [Runtime] int _inputWidgetId = None;
    /// <summary>
    /// isCanChangeInputText is true only while the field lies in place with the current name in it.
    /// Before that, a text event from the new field could overwrite _CurrentInputText.
    /// </summary>
    [Runtime] bool isShowingKeyboard, isCanChangeInputText;
    [Runtime] Vector2? NextStepBtnOriginPosition;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;

    void StartInput()
    {
        // Typed before the program was closed.
        _CurrentInputText = typed.Text;
        isCanChangeInputText = false;
        Inputs.registerKeyboardEvent(OnKeyboardChange);
        Inputs.RegisterTextChangedNotification(OnTextChanged);
        Life.AfterFrames(2, () =>
        {
            PlaceNameRoot();
            if (_CurrentInputText != "")
                SaveNickNameToEffect();
        });
    }

    public override void ScreenResolutionChange()
    {
        PlaceNameRoot();
        if (_inputWidgetId != None && isCanChangeInputText)
            Inputs.Move(_inputWidgetId, Get3DNamePos());
    }

    void EndInput()
    {
        CloseInputWidget();
        Inputs.unRegisterKeyboardEvent(OnKeyboardChange);
        Inputs.UnRegisterTextChangedNotification(OnTextChanged);
    }

    /// <summary>Lays the field's place over the name on the card.</summary>
    void PlaceNameRoot()
    {
        var place = viewRef.NameRootBtn.Rect;
        if (Camera.Main is not { } camera || place.Parent is not RectTransform parent)
            return;
        // Corners 0 and 2 lie opposite each other. If they become (-100, 20) and (300, 80) in the
        // parent, the size is 400 × 60 and the middle (100, 50), which fits a pivot in the centre.
        var (low, high) = (camera.WorldToScreen(Effect.GetNameWorldPos(0)), camera.WorldToScreen(Effect.GetNameWorldPos(2)));
        if (!parent.ScreenToLocal(new(low.X, low.Y), out var from) || !parent.ScreenToLocal(new(high.X, high.Y), out var to))
            return;
        place.Size = to - from;
        place.LocalPosition = new((from + to) / 2, 0);
    }

    public void OnClickNameRootBtn()
    {
        if (_inputWidgetId != None)
            return;
        // Taken once, before the button is first raised; later taps must not store a raised
        // position.
        NextStepBtnOriginPosition ??= viewRef.NextStepBtn.Rect.AnchoredPosition;
        isCanChangeInputText = false;
        _inputWidgetId = Inputs.CreateInputWidget(
            Get3DNamePos(isOffScreen: true), new() { color = "#E60B0B0B", size = 24 }, new() { color = "#990B0B0B", size = 24 },
            true, "", "start", -2, 1, LongestName, "", "", true, false, true, 0, 0);
    }

    NativeInputWidget.InputFrameConfig Get3DNamePos(bool isOffScreen = false)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        viewRef.NameRootBtn.Rect.GetWorldCorners(corners);
        var size = corners[2] - corners[0];
        // Corners count from the lower left, 1 being the upper left; the native side counts from
        // the top. On a screen 2400 high, a corner at 1500 gives top 900.
        int top = isOffScreen ? OffScreen : (int)(Screen.Height - corners[1].Y);
        return new() { left = (int)corners[1].X, top = top, width = (int)size.X, height = (int)size.Y };
    }

    public void OnKeyboardChange(bool isShown, float height)
    {
        isShowingKeyboard = isShown;
        if (isShown)
            RaiseCard(height);
        else
            LowerCard();
    }

    void RaiseCard(float height)
    {
        if (_inputWidgetId == None)
            return;
        Inputs.GetWidgetText(_inputWidgetId, OnTextChanged);
        // The view moves by what the name lacks to stand above the keyboard. On a screen 2400
        // high, with a keyboard of 1000 and the name at 900, that is 1000 × 1.2 + 300 - 900 = 600.
        float name = Camera.Main.WorldToScreen(Effect.name.Transform.Position).Y;
        // A low keyboard leaves the name where it is.
        Effect.PlayCamUPAnim(MathF.Max(0, height * (1 + Above) + AbovePixels * Screen.Height / UsualHeight - name), Life.Guard(() =>
        {
            // The keyboard may have gone, and the field with it, while the camera moved.
            if (!isShowingKeyboard || _inputWidgetId == None)
                return;
            PlaceNameRoot();
            // Empties the name on the card, or it would show together with the field.
            Effect.SetNickName("", "");
            UpdateInputWidgetPos();
        }));
        if (NextStepBtnOriginPosition is not { } origin)
            return;
        // Stops the tween of LowerButton, which would pull the button down again.
        viewRef.NextStepBtn.Rect.KillTweens();
        viewRef.NextStepBtn.Rect.AnchoredPosition = new(origin.X, NativeScreenHelper.Native2UnityYDistance(height) + ButtonGap);
    }

    void LowerCard()
    {
        Effect.PlayCamDefaultAnim(Life.Guard(PlaceNameRoot));
        Life.Run(LowerButton());
        CloseInputWidget();
        SaveNickNameToEffect();
        EnterGender();
    }

    /// <summary>A press on the button also sends the keyboard away: the button stays under the finger until it is lifted.</summary>
    IEnumerator LowerButton()
    {
        while (Input.IsPointerHeld)
            yield return null;
        yield return null;
        // The keyboard may be back by now, and then the button must stay raised.
        if (!isShowingKeyboard && NextStepBtnOriginPosition is { } origin)
            viewRef.NextStepBtn.Rect.TweenAnchoredPosition(origin, ButtonSeconds).SetEase(Ease.OutQuad);
    }

    void UpdateInputWidgetPos()
    {
        var field = Inputs.GetConfig(_inputWidgetId);
        field.frame = Get3DNamePos();
        field.placeholder = NameHint;
        field.input_text = _CurrentInputText;
        Inputs.UpdateKeyboardPostion(_inputWidgetId, field);
        isCanChangeInputText = true;
    }

    public void OnTextChanged(string text, int count)
    {
        if (!isCanChangeInputText)
            return;
        _CurrentInputText = typed.Text = text;
        UpdateUIState();
    }

    static string NameHint => LanguageManager.Instance.GetStringForKey("signinup_register_fullnamepage_top_title");

    void SaveNickNameToEffect()
    {
        // A name of blanks counts as none and shows the hint. The card gets the trimmed name;
        // _CurrentInputText keeps the blanks.
        bool isNamed = _CurrentInputText.Trim() != "";
        Effect.SetNickName(isNamed ? _CurrentInputText.Trim() : NameHint, isNamed ? Written : Placeholder);
    }

    void OnClickBGBtn() => HideInputWidget(null);

    void HideInputWidget(Action then)
    {
        // With no keyboard to send away, then runs at once; otherwise it is handed to the native
        // side.
        if (isShowingKeyboard && _inputWidgetId != None)
            Inputs.SetKeyboardShown(_inputWidgetId, false, then);
        else
            then?.Invoke();
    }

    void CloseInputWidget()
    {
        // Closed first, so that text events during the deletion are ignored. LowerCard and
        // EndInput may both come here; the second finds None.
        isCanChangeInputText = false;
        if (_inputWidgetId == None)
            return;
        Inputs.DeleteWidget(_inputWidgetId);
        _inputWidgetId = None;
    }
}
