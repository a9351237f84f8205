/*
 * Shows one chat message at a time in a text or an image bubble, scales it in and out, and hides
 * it after a while. OnMsg is the entry for new and changed messages: an unknown one goes to Show,
 * which first shrinks away whatever is visible and then lets DoShow fill the bubble, while a known
 * one only has its failed state updated. showingData decides nearly everything, such as which
 * root, which resend button and which clicks count, so it has to be set before these are chosen.
 * Init supplies the place and the camera, from which non-AR bubbles are kept apart.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

/// <summary>What somebody in a room has said, above their head for a while.</summary>
public partial class KivFieldChatBubble : Behaviour
{
    const float Seconds = 5, Change = .2f, Shown = 1.5f, Wide = 2f / 480, Above = 1, Nearer = 1.5f, Lower = .5f;
    const int InFront = 3000;

    static readonly Vector3 headless = new(1, 2.5f, 0);

    public SceneObject TextGO, TextResend, ImageGO, ImageResend;
    public Label Text;
    public Image Image;
    public List<Image> ColorObj = [];
    public Canvas canvas;

    [Runtime] public Transform avatarTrans;
    [Runtime] public bool isAr;
    [Runtime] public KivNet.ChatImageType chatImageType;

    Camera c_;
    IMChatData showingData, pendingChatData;
    Tween pendingTween;
    bool pendingAutoHide;
    Routine autoHide;

    public bool IsCameraSetted => c_ != null;

    /// <summary>Everybody hears when it goes.</summary>
    public IMChatData showing_data
    {
        get => showingData;
        private set
        {
            (var before, showingData) = (showingData, value);
            // Only going from a message to null is broadcast. OnMsg writes the field directly, as
            // the message stays on show there.
            if (value == null && before != null)
                Messenger<IMChatData>.Broadcast(MsgType.ChatMsgDisappear, before);
        }
    }

    public bool showing => showingData != null;
    public bool showing_isText => showingData?.IsText == true;

    public bool IsShowing(IMChatData message) => IsSame(showingData, message);

    static bool IsSame(IMChatData one, IMChatData other) => one != null && other != null && one.messageId == other.messageId;

    public void Init(Vector3 position, Camera camera, KivNet.ChatImageType type)
    {
        chatImageType = type;
        place = position;
        // Keeps the offset reached so far, so that a repeated Init doesn't throw the bubble back
        // onto its bare place. Before a camera is set there are no axes to apply it along.
        Transform.Position = position + (c_ == null ? default : c_.Transform.Up * lift + c_.Transform.Right * aside);
        Transform.LocalScale = new(Wide);
        Init_SetCamera(camera);
    }

    public void Init_SetCamera(Camera camera)
    {
        // The first camera stays; later calls change nothing, not even the sorting order.
        if (camera == null || c_ != null)
            return;
        c_ = canvas.Camera = camera;
        canvas.SortingOrder = InFront;
    }

    public void cnsvas_setEnable(bool enabled) => canvas.Enabled = enabled;

    /// <summary>Above the head, and before all that stands around it.</summary>
    public Vector3 GetAvatarHeadPos()
    {
        var place = avatarTrans == null ? headless : avatarTrans.Position + new Vector3(0, Above, 0);
        if (Camera.Main is { } camera && camera != null)
            place -= camera.Transform.Forward * Nearer;
        return isAr ? place - new Vector3(0, Lower, 0) : place;
    }

    void Update()
    {
        // AR bubbles follow the head here in each frame. The others are positioned by KeepApart,
        // which skips AR ones.
        if (isAr && avatarTrans != null)
            Transform.Position = GetAvatarHeadPos();
    }

    /// <summary>The same message may come again, sent or failed meanwhile.</summary>
    public void OnMsg(IMChatData message, bool hidesItself)
    {
        bool hasFailed = message.sentStatus == IMChatData.FAILED;
        // A failed message stays until it is resent or replaced, so that its resend button remains
        // within reach.
        hidesItself &= !hasFailed;
        if (!IsShowing(message))
        {
            // A message that already waits for the old one to shrink isn't shown a second time.
            if (!IsSame(pendingChatData, message))
                Show(message, hidesItself);
            return;
        }
        // The same object may come back with a changed status, so being identical isn't enough;
        // wasFailed tells what the bubble displays.
        if (ReferenceEquals(showingData, message) && hasFailed == wasFailed)
            return;
        // Only two changes count: into failed, which stops the timer, and from failed to sent,
        // which starts it. Any other status returns and leaves wasFailed as it was.
        if (hasFailed)
            StopAutoHide();
        else if (message.sentStatus == IMChatData.SENT && wasFailed)
            SetAutoHide();
        else
            return;
        ResetResend(hasFailed);
        (showingData, wasFailed) = (message, hasFailed);
    }

    // Senders may change the message that is shown.
    bool wasFailed;

    public void Show(IMChatData message, bool hidesItself)
    {
        // HideMsg empties the shown message at once. A further Show during the shrinking therefore
        // finds nothing on show, drops the waiting message and appears straight away.
        if (showing)
        {
            (pendingChatData, pendingAutoHide) = (message, hidesItself);
            pendingTween = HideMsg(ShowPending);
            return;
        }
        pendingTween?.Kill();
        (pendingChatData, pendingTween) = (null, null);
        DoShow(message, hidesItself);
    }

    void ShowPending()
    {
        var message = pendingChatData;
        (pendingChatData, pendingTween) = (null, null);
        if (message != null)
            DoShow(message, pendingAutoHide);
    }

    void DoShow(IMChatData message, bool hidesItself)
    {
        // Has to come before ResetResend, which picks the text or the image button by the message
        // on show.
        showing_data = message;
        wasFailed = message.sentStatus == IMChatData.FAILED;
        if (message.IsText)
            Text.Text = message.content ?? "";
        else
            ShowImage(message);
        ResetResend(wasFailed);
        var root = message.IsText ? TextGO : ImageGO;
        (message.IsText ? ImageGO : TextGO).SetActive(false);
        root.SetActive(true);
        root.Transform.KillTweens();
        root.Transform.LocalScale = Vector3.Zero;
        root.Transform.TweenScale(Shown, Change);
        if (hidesItself)
            SetAutoHide();
    }

    public Tween HideMsg(Action callback)
    {
        // Picked before the message is cleared: afterwards showing_isText is false, and a text
        // bubble would leave its own root unshrunk.
        var root = (showing_isText ? TextGO : ImageGO).Transform;
        showing_data = null;
        StopAutoHide();
        root.KillTweens();
        return root.TweenScale(0, Change).OnComplete(callback ?? (() => { }));
    }

    public void SetAutoHide()
    {
        StopAutoHide();
        autoHide = StartRoutine(HideLater());
    }

    void StopAutoHide()
    {
        if (autoHide != null)
            StopRoutine(autoHide);
        autoHide = null;
    }

    IEnumerator HideLater()
    {
        yield return new WaitSeconds(Seconds);
        // Forgotten before HideMsg, whose StopAutoHide would otherwise stop the very routine that
        // is running.
        autoHide = null;
        if (showing)
            HideMsg(null);
    }

    public void ResetResend(bool show) => (showing_isText ? TextResend : ImageResend).SetActive(show);

    public void SetMineBubbleColor()
    {
        foreach (var part in ColorObj)
            part.Color = new(.8352941f, .9529412f, .8901961f, 1);
    }

    public void OnClickImage()
    {
        if (showing && !showing_isText)
            KivNet.FieldChat_ViewImage(showingData, chatImageType);
    }

    public void OnResend_Text() => Resend(true);

    public void OnResend_Image() => Resend(false);

    void Resend(bool isText)
    {
        // A click counts only if its button belongs to the kind of message on show.
        if (!showing || showing_isText != isText)
            return;
        KivNet.FieldChat_ResendMessage(showingData);
        ResetResend(false);
    }
}
