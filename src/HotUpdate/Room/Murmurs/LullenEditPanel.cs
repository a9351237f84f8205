/*
 * Lets somebody write a murmur of up to 20 letters and send it with one button. A quick tap sends
 * it at its usual size; holding the button makes it grow until it is let go, and letting go over
 * the cross returns to writing. The native field holds the text and hands it over in callbacks, so
 * each of those checks again whether the panel still stands. Update drives the growing and the
 * movement of the paper. SetData must bring the shell before anything is sent, and OnClose undoes
 * what OnAwake and OnStart set up.
 */
using System;
using System.Linq;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Where a murmur is written. The field itself is the phone app's.</summary>
public class LullenEditPanel : UIPanelViewRef<APP.LullenEditPanelRef>
{
    const int MostLetters = 20;

    /// <summary>A held one begins small, so that there is room to grow.</summary>
    const float Margin = 50, TapSeconds = 0.25f, Small = 0.6f, GrowSeconds = 5, Shake = 2, ShakesPerSecond = 9, Soft = 12, Reached = 1.25f;

    [Runtime] string _objectId, _assetId;
    /// <summary>
    /// Stays -1 until OnStart makes the field; OnClose deletes only what was made.
    /// </summary>
    [Runtime] int _naInputWidgetId = -1;
    [Runtime] bool _isSendMsg, _isCancel, isHeld, isGrowing;
    /// <summary>
    /// grown runs from 0 to 1 and is sent as a scale of 1 to 2. heldFor is the seconds since the
    /// press, counted only up to TapSeconds. shown is the scale of the paper now, which trails
    /// behind its target.
    /// </summary>
    [Runtime] float grown, heldFor, shown = 1;

    static NativeInputWidget Inputs => NativeInputWidget.Instance;

    public override void OnAwake()
    {
        base.OnAwake();
        // Must be matched by the Remove in OnClose, as must the notification registered below.
        ChatCover.Add(this);
        viewRef.TipText.Text = LanguageManager.Instance.GetStringForKey("room_murmur_tip");
        viewRef.BackBtn.OnClick.Add(() => Close());
        // What is typed is mirrored letter for letter, so tags in it are not taken as formatting.
        viewRef.MirrorText.Markup = false;
        viewRef.OKBtn.onClickDown = _ => Hold();
        viewRef.OKBtn.onClickUp = _ => LetGo();
        Inputs.RegisterInputMaxNotification(OnInputMax);
    }

    /// <param name="args">The shell that it comes out of, and its kind.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (_objectId, _assetId) = ((string)args[0], args.ElementAtOrDefault(1) as string);
    }

    /// <summary>The paper has its place only now.</summary>
    public override void OnStart()
    {
        base.OnStart();
        _naInputWidgetId = PaperField.Over(viewRef.TextVerBgImage.Rect, m_root, Margin, 0, MostLetters, isCentred: true);
    }

    public override void ScreenResolutionChange() => Inputs.Move(_naInputWidgetId, PaperField.Place(viewRef.TextVerBgImage.Rect, m_root, Margin, 0));

    static void OnInputMax() => UIManager.Instance.ShowMessageWithKey("global_toast_content_general_characterexceed");

    void Hold()
    {
        // While a murmur is on its way, a new press would set grown back and start a second one.
        if (_isSendMsg)
            return;
        (isHeld, grown, heldFor) = (true, 0, 0);
    }

    static BusinessTrackHelper.Builder On(string card) => new BusinessTrackHelper.Builder().SetPage("PageBackPack").SetCard(card);

    void BeginToGrow() => Inputs.GetWidgetText(_naInputWidgetId, (text, _) =>
    {
        // The text comes later: by then the panel may be gone or the button let go. A blank text
        // doesn't grow, and is turned down only on release.
        if (this == null || !isHeld || string.IsNullOrWhiteSpace(text))
            return;
        BusinessTrackHelper.PressWidget(On("enlarge_bullet_chat"));
        ShowGrowing(text);
    });

    /// <param name="text">Null for the field to write in.</param>
    void ShowGrowing(string text)
    {
        // The field and its mirror change places, so that just one of them is seen. Each change
        // also clears the cancel state.
        isGrowing = text != null;
        viewRef.MirrorText.Text = text ?? "";
        viewRef.MirrorText.SceneObject.SetActive(isGrowing);
        Inputs.SetInputWidgetVisible(_naInputWidgetId, !isGrowing);
        SetCancelArea(false);
        viewRef.ReleaseArea.SetActive(isGrowing);
    }

    /// <summary>Whoever lets go over the cross has thought better of it.</summary>
    void SetCancelArea(bool isReached)
    {
        _isCancel = isReached;
        viewRef.ReleaseArea.Transform.LocalScale = new(isReached ? Reached : 1);
    }

    bool IsOverCancelArea()
    {
        var area = viewRef.ReleaseArea.Rect;
        return area.ScreenToLocal(Input.PointerPosition, out var place) && area.Rect.Contains(place);
    }

    void GiveUp()
    {
        isHeld = false;
        // While a message is under way the mirror stays. SendLullenMessage clears _isSendMsg
        // before it calls this after a failure, so that the field comes back.
        if (isGrowing && !_isSendMsg)
            ShowGrowing(null);
    }

    void LetGo()
    {
        if (!isHeld)
            return;
        // Cleared first, so that grown stops here and a late answer to BeginToGrow is ignored.
        isHeld = false;
        if (_isCancel)
            GiveUp();
        else
            Inputs.GetWidgetText(_naInputWidgetId, (text, _) => SendLullenMessage(text));
    }

    void Update()
    {
        // Adds up only below TapSeconds, so the limit is crossed once in a hold and BeginToGrow
        // runs once. With frames of 0.1 seconds that is the third.
        if (isHeld && heldFor < TapSeconds && (heldFor += Time.Delta) >= TapSeconds)
            BeginToGrow();
        if (isHeld && isGrowing && IsOverCancelArea() != _isCancel)
            SetCancelArea(!_isCancel);
        // Over the cross the growth pauses but isn't lost. After 2.5 seconds of growing, grown is
        // 0.5 and the murmur is sent at 1.5.
        if (isHeld && isGrowing && !_isCancel)
            grown = MathF.Min(grown + Time.Delta / GrowSeconds, 1);
        // The target is 1 when writing, 0.6 over the cross, and 0.6 to 1.2 as it grows. Each frame
        // covers a share of what is left: 0.6 of it at 0.05 seconds. The cap of 1 keeps a long
        // frame from overshooting.
        shown += ((isGrowing ? Small * (_isCancel ? 1 : 1 + grown) : 1) - shown) * MathF.Min(Time.Delta * Soft, 1);
        var paper = viewRef.TextVerBgImage.Transform;
        paper.LocalScale = new(shown);
        // Sways by up to 2 degrees either way, and comes to rest at full size, on release or over
        // the cross.
        paper.LocalEuler = new(0, 0, isHeld && isGrowing && !_isCancel && grown < 1 ? Shake * MathF.Sin((float)Time.Now * ShakesPerSecond * MathF.Tau) : 0);
    }

    void SendLullenMessage(string text)
    {
        if (this == null || _isSendMsg)
            return;
        if (string.IsNullOrWhiteSpace(text))
        {
            UIManager.Instance.ShowMessageWithKey("mine_personalspace_knapsack_toast_cannotsendblank");
            return;
        }
        // Set before the request, so that neither a new press nor a late text can send the murmur
        // twice.
        _isSendMsg = true;
        BusinessTrackHelper.PressWidget(On("send_bullet_chat").SetActionID(DataManager.Instance.RoomDataModule.IsMeRoom ? "my_space" : "friend_space").SetAssetId(_assetId));
        // Taken now, as the visit may have ended when the answer comes.
        var here = NetManager.Instance.RoomNet.Visit;
        NetManager.Instance.RoomNet.ConsumeLullenProps(DataManager.Instance.CurRoomSpaceId, _objectId, text, 1 + grown, murmur =>
        {
            // It floats in the room it was left in; another may be open by now.
            if (murmur != null && !here.HasEnded)
                Messenger.Broadcast(MsgType.RoomMutterChange, RoomLullenMgr.Added, murmur);
            else if (murmur == null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            // Checked only after the broadcast: the murmur must appear even if the panel was
            // closed meanwhile.
            if (this == null)
                return;
            _isSendMsg = false;
            // After a failure the panel stays open with its field, so that the writer can try
            // again.
            if (murmur != null)
                Close();
            else
                GiveUp();
        });
    }

    public override void OnClose()
    {
        if (_naInputWidgetId >= 0)
            Inputs.DeleteWidget(_naInputWidgetId);
        Inputs.UnRegisterInputMaxNotification(OnInputMax);
        ChatCover.Remove(this);
        base.OnClose();
    }
}
