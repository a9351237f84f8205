/*
 * Ties an EchoBar to the post in front, so that the user can answer by voice or keyboard or go on
 * to a chat. SetEchoBar either hides the bar or fills it with callbacks, which stop the voice,
 * hide and show the bubble, and move the camera through LookAt. The local isTyping flag is shared
 * by the callbacks of one call.
 */
using System;
using KivoroFramework;

// The bar with which the one in front is answered.
public partial class EchoSquareFocusNode
{
    const float KeyboardShift = -4.5f;

    /// <param name="showBubble">Of what they say; the keyboard needs its place.</param>
    public void SetEchoBar(EchoBar echoBar, Action showBubble, Action hideBubble)
    {
        // Taken once: the callbacks keep this post and agent even when the node moves on, while
        // LookAt reads the current ones.
        var (post, agent) = (CurShowOffInfo, Post);
        // Users don't answer themselves, and the bar needs the root of a view as its target.
        if (post == null || DataManager.IsMe(post.UserId) || agent?.View?.RootObject is not { } root)
        {
            echoBar.SceneObject.SetActive(false);
            return;
        }
        bool isTyping = false;
        echoBar.SceneObject.SetActive(true);
        echoBar.ResetEchoBar(-1, true, null);
        echoBar.InitEchoBar(new()
        {
            BusinessFromType = SayHiEchoBornPanel.BusinessFromType.EchoList,
            TargetAvatarGameObject = root,
            TargetUserId = post.UserId,
            Camera = SquareMdu.Camera,
            MicrophoneClick = () => Answer(SayHiEchoBornPanel.SayHiRecordType.Voice),
            KeyboardClick = () => Answer(SayHiEchoBornPanel.SayHiRecordType.Keyboard),
            ShowBubbleAction = () =>
            {
                // The bar may ask for the bubble while the keyboard is up; that is ignored until
                // KeyboardExitAction, which calls showBubble itself.
                if (!isTyping)
                    showBubble();
            },
            HideBubbleAction = hideBubble,
            KeyboardEnterAction = () =>
            {
                isTyping = true;
                hideBubble();
                agent.StopShowOffVoice();
                LookAt(KeyboardShift);
            },
            KeyboardExitAction = () =>
            {
                isTyping = false;
                showBubble();
                LookAt(0);
            },
            MicrophoneEnterAction = agent.StopShowOffVoice,
            MicrophoneExitAction = () => LookAt(0),
            GoToOneOnOneChatAction = () => NativeUtil.OpenPrivateConversation(post.UserId, post.NickName, post.Profile, "EchoSquare"),
        }, new() { ShowOffId = post.ShowOffId, ContentUserId = post.UserId, ShowData = post.ShowData, ActionData = post.ActionData },
            EchoBarTrackHelper.GetSquareTrackData(), EchoBar.LayerType.UI3D);

        void Answer(SayHiEchoBornPanel.SayHiRecordType type) => SayHiEchoBornPanel.ShowPanel(
            post, type, SayHiEchoBornPanel.BusinessFromType.EchoList, root, SquareMdu.Camera, EchoBarTrackHelper.GetSquareTrackData());
    }

    /// <summary>Unless it has gone on to somebody else.</summary>
    void LookAt(float shift)
    {
        // Without a current post or agent the camera stays where it is.
        if (CurShowOffInfo is { } post && Agent != null)
            Controllers.SquareCameraCtrl.BeginFocusToSquareItem(post.UniqueId, CameraZoomGear.Near, 1, false, new(0, shift));
    }
}
