/*
 * Shows the page of a focused post: its head, its bubble, the bar for answers and, for its owner,
 * the number of echoes. OnAwake adds listeners that read _showOffInfo when they fire, and SetData
 * then takes the post from the current node and fills the page. The bubble may not be there yet at
 * that time, so Update goes on trying. Playing, stopping and leaving are passed to the node, while
 * a message brings the echo count.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Beside somebody who says something: their words, and their voice again.</summary>
public class SquareFocusPanel : SquareBasePanel<APP.SquareFocusPanelRef, MapSquareFocusNode>
{
    const int MostEchoes = 999;

    /// <summary>
    /// The node's own item, not fetched anew. Null until SetData has run, and afterwards if another
    /// screen is on top.
    /// </summary>
    [Runtime] SquareShowOffInfo _showOffInfo;
    /// <summary>
    /// Null as long as SquarePostBubble.Make has nothing to give; that is what Update goes by.
    /// </summary>
    [Runtime] ShowOffBubble _showOffBubble;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.PopToMapSquareWaitInputNode());
        viewRef.BtnName.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickAvatarAreaBtn(false, DataManager.IsMe(_showOffInfo.UserId), _showOffInfo.UserId);
            NativeUtil.OpenProfilePage(_showOffInfo.UserId, true, null);
        });
        viewRef.BtnMore.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickMoreBtn(false, _showOffInfo.UserId);
            SquareFocusHead.AskReport(Report);
        });
        viewRef.EchoButton.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickEchoListOf(_showOffInfo);
            // The click is tracked in any case, but the list opens only for an account that passes
            // the check.
            if (AccountStateMgr.Instance.CheckMyAccountStateAvailableWithToast())
                CurrentNode?.OpenEchoDetailPanel();
        });
        Life.Hear<string, int, int>(MsgType.FocusRefreshEchoNumber, OnEchoNumber);
        viewRef.ImgBot.SetActive(false);
        // Hidden until OnEchoNumber brings a count for this post.
        viewRef.EchoButton.SceneObject.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Kept in a local so that the end of the panel unsubscribes from the same camera it
        // subscribed to.
        var camera = SquareMdu.ControllerGroup.SquareCameraCtrl;
        camera.OnSquareFocusAvatarEnd += ShowBubble;
        Life.OnEnd(() => camera.OnSquareFocusAvatarEnd -= ShowBubble);
        _showOffInfo = CurrentNode?.MDataInfo;
        if (_showOffInfo is not { } post)
        {
            YLog.Error("SetUIData _showOffInfo is null in SquareFocusPanel");
            return;
        }
        bool isMe = DataManager.IsMe(post.UserId);
        // CurrentNode can be used without a test here, as the post has just come from it.
        MapSquareBusinessTrackHelper.ShowSquareFocusPanel(
            isMe ? "PageShowOffFocusHost" : "PageShowOffFocusFriend", post.ShowOffId, post.FiveFlag, CurrentNode.GestureType.ToString(), post.UserId,
            post.TagNames, post.OnlineStatus?.Status.ToString());
        MakeBubble();
        MapSquareBusinessTrackHelper.ClickShowOffIcon(post);
        SquareFocusHead.ShowPlace(viewRef.TxtPlaceName, SquareMdu);
        viewRef.BtnMore.SceneObject.SetActive(!isMe);
        viewRef.ImgBot.SetActive(post.FiveFlag);
        var head = new SquareFocusHead
        {
            Bg = viewRef.Bg, NameArea = viewRef.NameArea.SceneObject, Line = viewRef.Line, OnlineIcon = viewRef.OnlineIcon, OnlineState = viewRef.OnlineState,
            HeadPortrait = viewRef.HeadPortrait, ImgOperationIcon = viewRef.ImgOperationIcon, TxtName = viewRef.TxtName, TxtDistance = viewRef.TxtDistance,
            TxtOnlineState = viewRef.TxtOnlineState,
        };
        // Parts still open from an earlier page would otherwise count towards the closed width
        // that the head opens from.
        head.Hide();
        head.Show(post.UserId, post.NickName, post.Profile, post.UserType, post.OnlineStatus,
            post.FiveFlag ? "" : SquareFocusHead.DistanceTo(SquareMdu, post.UserId, post.Lat, post.Lon));
        new SquareFocusEcho(viewRef.EchoBar, SquareMdu, post.UniqueId, CurrentNode.TargetWorldPosition)
        {
            // StopVoice is bound to the node of this moment. A later call does not go through
            // CurrentNode, which gives null and logs an error once another screen is on top.
            Post = post, ShowBubble = ShowBubble, StopVoice = CurrentNode.CurrentShowOffStopVoice,
        }.Show(viewRef.Bg);
    }

    /// <summary>Once the camera is there.</summary>
    void MakeBubble()
    {
        var post = _showOffInfo;
        // The callback gets the state before the tap: what is playing stops, and what is silent
        // plays once.
        _showOffBubble = SquarePostBubble.Make(SquareMdu, post, Life, isPlaying =>
        {
            if (isPlaying)
                CurrentNode?.CurrentShowOffStopVoice();
            else
                CurrentNode?.CurrentShowOffPlayOnce();
            MapSquareBusinessTrackHelper.ClickPostBubble(post, isPlaying);
        });
    }

    /// <summary>Whoever was still on their way speaks when they are there.</summary>
    void Update()
    {
        // Runs each frame but does work only between the arrival of the post and that of its
        // bubble. ShowBubble follows at once, so a bubble that comes while somebody is typing
        // starts hidden.
        if (_showOffBubble != null || _showOffInfo == null)
            return;
        MakeBubble();
        ShowBubble();
    }

    /// <summary>
    /// Visible unless the keyboard is open, whose handlers in SquareFocusEcho hide the words
    /// themselves.
    /// </summary>
    void ShowBubble() => ShowBubble(viewRef.EchoBar.CurrentKeyboardMicroType != EchoBar.EKeyboardMicroType.KeyboardEnter);

    /// <summary>
    /// Does nothing without a bubble, or when its object is no longer alive.
    /// </summary>
    void ShowBubble(bool isShown) => _showOffBubble?.bubbleObject.Alive()?.SetActive(isShown);

    void OnEchoNumber(string showOffId, int count, int unread)
    {
        // The message names a post, and counts for any other post are not for this page.
        if (showOffId != _showOffInfo?.ShowOffId)
            return;
        _showOffInfo.EchoNum = System.Math.Max(count, 0);
        // A count of 1 takes the singular text, 999 is written as it is, and 1000 becomes 999+.
        viewRef.EchoNumberTxt.Text = LanguageManager.Instance
            .GetStringForKey(count == 1 ? "map_showoff_focuspage_top_one" : "map_showoff_focuspage_top_amount")
            .Replace("%s", count > MostEchoes ? MostEchoes + "+" : count.ToString());
        // Only the owner sees the button, and only with at least one echo.
        viewRef.EchoButton.SceneObject.SetActive(count > 0 && DataManager.IsMe(_showOffInfo.UserId));
    }

    /// <summary>The person, and with them what they said here.</summary>
    void Report()
    {
        var post = _showOffInfo;
        MapSquareBusinessTrackHelper.ClickReportBtn(false, post.UserId);
        // One call carries two reports: the user as the main one and the post appended to it. The
        // post's id and place travel as JSON inside the appended one.
        ReportExamineMdu.Instance.MReportCtrl.DoReportUserAndContent(new()
        {
            reportedType = "REPORT_USER", processKey = nameof(ReportProcessKey.User_Report), reportedUserId = post.UserId, reportedUserName = post.NickName,
            appendReports =
            [
                new()
                {
                    // Position takes the longitude first, unlike DistanceTo, which wants the
                    // latitude first.
                    processKey = nameof(ReportProcessKey.ShowOff_Report), reportedUserId = post.UserId, reportedUserName = post.NickName,
                    reportedContent = Json.Write(new EchoShowOff_Report_ContainerModel
                    {
                        contentId = post.ShowOffId, pushPosition = EchoReports.Position(post.Lon, post.Lat),
                    }),
                },
            ],
        });
    }
}
