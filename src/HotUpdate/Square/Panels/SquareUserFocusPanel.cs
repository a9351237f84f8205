/*
 * Shows one user of the square: SetData takes the user from the current node, reports the view,
 * then builds a head with name, distance and status, and an echo bar. The buttons are wired in
 * OnAwake but read _squareUserInfo when clicked, so they depend on SetData having found a user.
 * The button for more leads through a question to Report.
 */
namespace KivoroFramework;

/// <summary>Beside somebody without a post.</summary>
public class SquareUserFocusPanel : SquareBasePanel<APP.SquareUserFocusPanelRef, MapSquareUserFocusNode>
{
    [Runtime] SquareUserInfo _squareUserInfo;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.PopToMapSquareWaitInputNode());
        viewRef.BtnName.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickAvatarAreaBtn(true, DataManager.IsMe(_squareUserInfo.UserId), _squareUserInfo.UserId);
            NativeUtil.OpenProfilePage(_squareUserInfo.UserId, true, null);
        });
        viewRef.BtnMore.OnClick.Add(() =>
        {
            MapSquareBusinessTrackHelper.ClickMoreBtn(true, _squareUserInfo.UserId);
            SquareFocusHead.AskReport(Report);
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _squareUserInfo = CurrentNode?.MDataInfo;
        // Past this check CurrentNode is known to be set, because the user came from it, so the
        // lines below use it without a null test.
        if (_squareUserInfo is not { } user)
        {
            YLog.Error("SetUIData _squareUserInfo is null in SquareUserFocusPanel");
            return;
        }
        bool isMe = DataManager.IsMe(user.UserId);
        MapSquareBusinessTrackHelper.ShowSquareUserFocusPanel(
            isMe ? "PageAvatarFocusHost" : "PageAvatarFocusFriend", CurrentNode.GestureType.ToString(), user.UserId,
            isMe ? DataManager.Instance.MeModel.GetTagNames() : user.TagNames, user.OnlineStatus?.Status.ToString());
        SquareFocusHead.ShowPlace(viewRef.TxtPlaceName, SquareMdu);
        // The button leads to reporting the user, which makes no sense for oneself.
        viewRef.BtnMore.SceneObject.SetActive(!isMe);
        var head = new SquareFocusHead
        {
            Bg = viewRef.Bg, NameArea = viewRef.NameArea.SceneObject, Line = viewRef.Line, OnlineIcon = viewRef.OnlineIcon, OnlineState = viewRef.OnlineState,
            HeadPortrait = viewRef.HeadPortrait, ImgOperationIcon = viewRef.ImgOperationIcon, TxtName = viewRef.TxtName, TxtDistance = viewRef.TxtDistance,
            TxtOnlineState = viewRef.TxtOnlineState,
        };
        head.Hide();
        head.Show(user.UserId, user.NickName, user.Profile, user.UserType, user.OnlineStatus,
            SquareFocusHead.DistanceTo(SquareMdu, user.UserId, user.Lat, user.Lon));
        // The echo works on a post, so one is made here from the user's own id, name and picture.
        new SquareFocusEcho(viewRef.EchoBar, SquareMdu, user.UniqueId, CurrentNode.TargetWorldPosition)
        {
            Post = new() { ShowOffId = "", UserId = user.UserId, NickName = user.NickName, Profile = user.Profile },
        }.Show(viewRef.Bg);
    }

    void Report()
    {
        MapSquareBusinessTrackHelper.ClickReportBtn(true, _squareUserInfo.UserId);
        SquareReportHelper.ReportUser(_squareUserInfo);
    }
}
