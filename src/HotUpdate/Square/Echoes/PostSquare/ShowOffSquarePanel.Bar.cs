/*
 * Gives a visitor the bar to answer the post with, and carries the choice of voice or keyboard on
 * to the echo page. SetEchoBar runs when the panel gets its data and again on the
 * SquareShowOffEcho message, each time deciding anew whether the bar shows.
 */
namespace KivoroFramework;

// Visitors answer the post itself, never its other answers.
public partial class ShowOffSquarePanel
{
    const int OnStage = 0;
    const float HeadHeight = 356, AloneHeight = 196;

    void SetEchoBar()
    {
        var bar = viewRef.EchoBar;
        // Shows only in an echo square, to someone other than the host, over something by the
        // host, and while the record world is closed.
        bool isShown = IsEchoes && _showOffInfo != null && HostPost != null && !IsHostMe && IsHostPost && !Game.EchoRecordWorld.IsOpen;
        bar.SceneObject.SetActive(isShown);
        var head = viewRef.AvatarGroup.Rect;
        // The head stands at 356 above the bar and at 196 without it. Setting it before the early
        // return brings it down again when the bar goes.
        head.AnchoredPosition = head.AnchoredPosition with { Y = isShown ? HeadHeight : AloneHeight };
        if (!isShown || Agent?.View?.RootObject is not { } root)
            return;
        // A local, so the chat callback keeps the post the bar was set up for even if the field
        // changes.
        var post = _showOffInfo;
        bar.ResetEchoBar(-1, true, null);
        bar.InitEchoBar(new()
        {
            BusinessFromType = SayHiEchoBornPanel.BusinessFromType.None,
            TargetAvatarGameObject = root,
            TargetUserId = post.UserId,
            Camera = mdu.Camera,
            MicrophoneClick = () => OnClickKeyboardAndVoice(EchoRecordModule.EchoRecordType.Voice),
            KeyboardClick = () => OnClickKeyboardAndVoice(EchoRecordModule.EchoRecordType.KeyWord),
            ShowBubbleAction = ShowBubble,
            HideBubbleAction = HideBubble,
            GoToOneOnOneChatAction = () => NativeUtil.OpenPrivateConversation(post.UserId, post.NickName, post.Profile, "EchoSquare"),
        }, new() { ShowOffId = post.ShowOffId, ContentUserId = post.UserId, ShowData = post.ShowData, ActionData = post.ActionData },
            EchoBarTrackHelper.GetSquareTrackData(), EchoBar.LayerType.defaultLayer);
    }

    /// <summary>Once more onto the stage.</summary>
    public void OnClickKeyboardAndVoice(EchoRecordModule.EchoRecordType type)
    {
        if (Shown.type != OnStage)
            EchoPage.CacheEchoPageForRecord?.OpenEchoBorn(new() { squareShowOffInfo = _showOffInfo, echoRecordType = type, type = Shown.type });
    }
}
