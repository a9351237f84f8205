/*
 * Sets up the bar under a focused person and ties it to their bubble, their voice and the camera.
 * The owner sets Post and the callbacks when creating it and then calls Show, which either hides
 * the bar or fills it with handlers. Those handlers live on after Show: they share its isTyping
 * flag, open the panel for an answer through Answer, and shift the camera through LookAt.
 */
using System;

namespace KivoroFramework;

/// <summary>The bar with which whoever one looks at on a square is answered.</summary>
sealed class SquareFocusEcho(EchoBar bar, SquareMdu mdu, string item, SceneObject figure)
{
    const float HeadHeight = 356, AloneHeight = 196, KeyboardShift = -4.5f;

    /// <summary>What is answered; somebody without a post has no id there.</summary>
    public SquareShowOffInfo Post { get; init; }

    /// <summary>Their words, which make room for the keyboard.</summary>
    public Action<bool> ShowBubble { get; init; } = static _ => { };
    /// <summary>
    /// Empty by default, as ShowBubble is, so that the handlers can call both without a test.
    /// </summary>
    public Action StopVoice { get; init; } = static () => { };

    public SayHiEchoBornPanel.BusinessFromType From { get; init; } = SayHiEchoBornPanel.BusinessFromType.MapSquare;

    /// <summary>From which a chat opens.</summary>
    public string Page { get; init; } = "MapScene";

    /// <param name="head">Name and face, which stand above the bar.</param>
    public void Show(SceneObject head)
    {
        // Nobody answers themselves, and without a figure there is no one to answer. The bar is
        // then hidden and the head moves down from 356 to 196 to fill its place.
        bool isMe = DataManager.IsMe(Post.UserId) || figure == null;
        head.Rect.AnchoredPosition = head.Rect.AnchoredPosition with { Y = isMe ? AloneHeight : HeadHeight };
        bar.SceneObject.SetActive(!isMe);
        if (isMe)
            return;
        // Shared by the handlers below. While it is true, a request to show the bubble comes out
        // as ShowBubble(false), so the words stay out of the keyboard's way until it closes.
        bool isTyping = false;
        bar.ResetEchoBar(-1, true, null);
        bar.InitEchoBar(new()
        {
            BusinessFromType = From,
            TargetAvatarGameObject = figure,
            TargetUserId = Post.UserId,
            Camera = mdu.Camera,
            KeyboardClick = () => Answer(SayHiEchoBornPanel.SayHiRecordType.Keyboard),
            MicrophoneClick = () => Answer(SayHiEchoBornPanel.SayHiRecordType.Voice),
            ShowBubbleAction = () => ShowBubble(!isTyping),
            HideBubbleAction = () => ShowBubble(false),
            KeyboardEnterAction = () =>
            {
                // Set before anything else, so that a request to show the bubble during the steps
                // below already finds it true.
                isTyping = true;
                ShowBubble(false);
                StopVoice();
                LookAt(KeyboardShift);
            },
            KeyboardExitAction = () =>
            {
                isTyping = false;
                ShowBubble(true);
                // Takes back the shift made for the keyboard.
                LookAt(0);
            },
            MicrophoneEnterAction = StopVoice,
            MicrophoneExitAction = StopVoice,
            GoToOneOnOneChatAction = () => NativeUtil.OpenPrivateConversation(Post.UserId, Post.NickName, Post.Profile, Page),
        }, new() { ShowOffId = Post.ShowOffId, ContentUserId = Post.UserId, ShowData = Post.ShowData, ActionData = Post.ActionData },
            EchoBarTrackHelper.GetSquareTrackData(), EchoBar.LayerType.defaultLayer);
    }

    void Answer(SayHiEchoBornPanel.SayHiRecordType type) => SayHiEchoBornPanel.ShowPanel(
        Post, type, From, figure, mdu.Camera, EchoBarTrackHelper.GetSquareTrackData());

    /// <summary>Unless the page has gone on to somebody else.</summary>
    void LookAt(float shift)
    {
        // The keyboard's handlers may run late; without a bar or a camera nothing moves.
        if (bar != null && mdu.ControllerGroup?.SquareCameraCtrl is { } camera && camera != null)
            camera.BeginFocusToSquareItem(item, CameraZoomGear.Near, 1, false, new(0, shift));
    }
}
