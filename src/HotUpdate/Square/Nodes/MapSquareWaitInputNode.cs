/*
 * Runs the map square's main screen, passing clicks, buttons and messages on to the controllers.
 * Update waits for the entry parameters and then starts the data once, from the message they carry
 * or by a request. OnResume and OnPause set and remove the click callback, the panel and the focus
 * listener in pairs, so that they don't act while the node is paused. Choosing somebody else ends
 * in Focus, which pushes a focus node; the refresh buttons first reset the data flags and then ask
 * SquareDataCtr.
 */
using System.Linq;
using static ShowOffInteract;
using Node = SquareBusinessNodeType;

/// <summary>Looks around on the map square: the screen at the bottom of all others.</summary>
public class MapSquareWaitInputNode : SquareBusinessNode
{
    const string ScenePage = "MapSquareScene";

    /// <summary>Who came with the page stands on the square, or who is around was asked for.</summary>
    bool _startCreateAvatar;

    /// <summary>The user has looked at somebody, and isn't led to anybody any more.</summary>
    bool hasGoneNear;

    public override Node NodeType => Node.MapSquareWaitInputNode;

    SquareControllerGroup ControllerGroup => SquareMdu.ControllerGroup;
    SquareDataCtr SquareDataCtrl => ControllerGroup.SquareDataCtr;
    SquareModel SquareModel => SquareMdu.Model;

    public override void OnResume()
    {
        base.OnResume();
        ControllerGroup.SquareInputCtr.SetCallBack(OnSingleClick, null, null);
        ShowSquareUI(UIType.SquareMainPanel);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.square_page);
        Messenger.AddListener<string>(MsgType.MapSquareFocusOnTheAvatar, MapSquareFocusOnTheAvatar);
    }

    public override void OnPause()
    {
        base.OnPause();
        ControllerGroup.SquareInputCtr.SetCallBack(null, null, null);
        CloseSquareUI(UIType.SquareMainPanel, true);
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.square_page);
        Messenger.RemoveListener<string>(MsgType.MapSquareFocusOnTheAvatar, MapSquareFocusOnTheAvatar);
        UIManager.Instance.CancelAllDialog();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        // Once more, for a node that is destroyed without a pause. The controllers may be gone by
        // then.
        ControllerGroup?.SquareInputCtr.SetCallBack(null, null, null);
    }

    public override void Update()
    {
        // The parameters may come some frames after the node, so each frame looks again until they
        // are there.
        if (_startCreateAvatar || SquareModel.EnterMapSquareParameters is not { } entered)
            return;
        _startCreateAvatar = true;
        if (entered.SquareMsg is { } msg)
        {
            SquareDataCtrl.MergeSquareData(msg, false);
            int posts = msg.ShowOffInfos?.Count ?? 0;
            // Reports everybody, the posts, and the posts with FiveFlag: 12 posts, 5 of them
            // flagged, and 30 users give 42, 12 and 5. A missing list counts as 0.
            MapSquareBusinessTrackHelper.ShowSquareMainPanel(posts + (msg.UserInfos?.Count ?? 0), posts, msg.ShowOffInfos?.Count(post => post.FiveFlag) ?? 0);
        }
        else
            SquareDataCtrl.FirstRecallSquareData();
    }

    void OnSingleClick(Transform touched, ISquareView view, ISquareItemBase item)
    {
        if (touched == null || view == null || item == null)
            return;
        // Only the user's own person gets the boop. Their own post is a SquareShowOffInfo and is
        // focused like anybody's.
        if (item is SquareUserInfo user && DataManager.IsMe(user.UserId))
        {
            MapSquareBusinessTrackHelper.ClickBoopBtn("show_off_avatar");
            OnClickBoopBubbleBtn();
        }
        else
            Focus(item);
        // Runs after both branches, so also when Focus has already pushed another node.
        SquareMdu.ControllerGroup.SquareSelectCtr.Select(view, item, SquareSelectCtr.FromState.WaitInputState);
    }

    void Focus(ISquareItemBase item)
    {
        // Set before the kind of item is known: opening a floating item also stops
        // MapSquareFocusOnTheAvatar from leading the user later.
        hasGoneNear = true;
        switch (item)
        {
            case SquareUserInfo user:
                MapSquareBusinessTrackHelper.ClickSquareUser(user.UserId, user.OnlineStatus?.Status ?? 0, user.Lon, user.Lat);
                break;
            case SquareShowOffInfo post:
                MapSquareBusinessTrackHelper.ClickShowoff(
                    post.UserId, post.UniqueId, post.FiveFlag.ToString(), post.OnlineStatus?.Status.ToString(), post.Lon, post.Lat);
                MapSquareBusinessTrackHelper.AfClickShowOff();
                break;
            case SquareFloatingInfo:
                NativeUtil.OpenFloating(null);
                // Opened by the native side, so no focus node follows.
                return;
        }
        SquareFocus.Push(SquareMdu.BusinessNodeManager, item, GestureType.click);
    }

    /// <summary>Somebody whom the user wants to see has come; each time that they come into sight.</summary>
    public void MapSquareFocusOnTheAvatar(string userId)
    {
        if (hasGoneNear)
            return;
        // The person is looked for before their post. If neither is here yet, hasGoneNear stays
        // false and a later message can still lead there.
        ISquareItemBase item = SquareModel.GetSquareUserInfoByUid(userId);
        item ??= SquareModel.GetSquareShowOffByUid(userId);
        if (item != null)
            Focus(item);
    }

    public void OnClickRefreshBtn()
    {
        SquareDataCtrl.SetTheDataIdentifierToFalse();
        SquareDataCtrl.ClickBtnRefreshData(SquareModel.PlaceInfo);
    }

    public void OnClickCancelFilterBtn()
    {
        SquareDataCtrl.SetTheDataIdentifierToFalse();
        // Changes the stored place itself, so the filter stays off for later refreshes too; the
        // rest of the place is kept. Without a place, null is passed on.
        if (SquareModel.PlaceInfo is { } place)
            (place.ScreenType, place.ScreenValue) = (0, null);
        SquareDataCtrl.SpecialRefreshData(SquareModel.PlaceInfo);
    }

    public void OnClickRetryBtn()
    {
        SquareDataCtrl.SetTheDataIdentifierToFalse();
        SquareDataCtrl.AskAgain();
    }

    public void DirectionalRefreshData(RefreshDirection direction)
    {
        SquareDataCtrl.SetTheDataIdentifierToFalse();
        SquareDataCtrl.DirectionRefreshData(direction, SquareModel.PlaceInfo);
    }

    /// <summary>To oneself, or home when the square shows another place.</summary>
    public void OnClickLocationBtn()
    {
        // The pattern also fails for a missing PlaceInfo, so an unknown place leads home as well.
        if (SquareModel.PlaceInfo is not { PresentPlace: true })
        {
            SquareModel.ResetFilterInfo();
            SquareDataCtrl.SetTheDataIdentifierToFalse();
            SquareDataCtrl.FirstRecallSquareData();
            return;
        }
        // The user's own post wins over their person, which is looked for only when the post's id
        // is null or has no length.
        string mine = SquareModel.CheckOwnShowOff() is { Length: > 0 } post ? post : SquareModel.CheckOwnSquareUser();
        // Not among those who were asked for: then the first of them.
        if (mine == "")
            mine = SquareModel.SquareItemsDataDic.Keys.FirstOrDefault() ?? "";
        // On a square without anybody there is still no id, and the camera stays where it is.
        if (mine != "")
            ControllerGroup.SquareCameraCtrl.FocusToSquareItem(mine, CameraZoomGear.Far, false, default);
    }

    public void OnClickOpenLocationBtn() => NativeUtil.OpenTheLocationPermissionsPopUpWindow();

    public void OnClickBoopBubbleBtn() => ShowOffInteract.Instance.OnShowOffClicked(ShowOffContext.Square4600, ScenePage);

    /// <summary>What is on with the creatures.</summary>
    public void OnClickPlimmoActivityBtn()
    {
        // There may be no park; the page and the statistics then get null.
        var park = SquareClusterMgr.Instance.GetAmusementParkMdu()?.Model;
        NativeUtil.OpenHtmlPage(park?.PlimmoUrl, null);
        AmusementParkBusinessTrackHelper.ClickSquarePlimmoActivityBtn(park?.SquarePlimmoActivityMsg?.ItemInfo?.ActivityId);
    }

    public void ClearCurSquareData()
    {
        SquareDataCtrl._ResetView();
        SquareDataCtrl._ResetData(true);
    }

    /// <summary>What others answered to the user's own post since.</summary>
    public void RefreshMyShowOffData()
    {
        // Without an own post that has an id, nothing is asked. The id is kept to compare it with
        // the post that is current when the answer comes.
        if (SquareModel.OwnShowOffData is not { ShowOffId: { Length: > 0 } id })
            return;
        string me = DataManager.GetMyUid();
        SquareMdu.SquareNetGroup.MapSquareNet.GetShowOffDetailData([id], me, (isSuccess, answer) =>
        {
            // It may have been deleted meanwhile, or another one followed.
            if (!isSuccess || answer.DetailList is not [{ } post, ..] || SquareModel.OwnShowOffData?.ShowOffId != id)
                return;
            SquareModel.OwnShowOffData = post;
            // The old entry must go before the new one is added: disposal goes by user id, and
            // afterwards it could hit the fresh post.
            SquareModel.SetSquareItemDisposeByUserId(me);
            SquareModel.AddToSquareItemsDataDic(post);
        });
    }
}
