/*
 * Keeps the log of a talk and connects the message controller with the code that reacts to it.
 * OnResume begins the talk, shows names and panel, subscribes, and finally replays the lines that
 * ParentNode holds in Early. Each chat line passes through OnReceivedChatMessage, which drops
 * known ids, extends the log, handles questions and actions, and only then tells the panel. The
 * log in turn decides which photos are covered, what the camera button does and from which version
 * missed lines are fetched.
 */
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>Two boats side by side, and those in them talk. The panel hears from here what happens, and does here what its buttons say.</summary>
public abstract partial class FloatingChatRoomSubNode : FloatingBaseBusinessSubNode
{
    const string Unknown = "unknown";

    /// <summary>The last versions of the app whose avatars can't do things on top of a pose.</summary>
    const int WithoutUpperBody = 102309, OnPose = 3;

    /// <summary>
    /// The ids of the lines in _chatModels. Both have to change together: an id left here alone
    /// would keep its message out for good.
    /// </summary>
    readonly HashSet<string> known = [];
    /// <summary>
    /// What the last report said. It starts as false, so a first report of being online fetches
    /// nothing.
    /// </summary>
    bool _isPreOffline;

    /// <summary>In the order in which they came, each once.</summary>
    readonly List<FloatingChatModel> _chatModels = [];

    /// <summary>
    /// Raised when the line is already in the log, so that listeners find it counted in
    /// IsHasMessageToBeReplied or MaxMsgVersion.
    /// </summary>
    public readonly Signal<FloatingChatModel> OnReceivedMessage = new();
    public readonly Signal<(string MsgId, int RecallResult)> OnMessageRecallUpdate = new();
    public readonly Signal<MeetEvent> OnMeetingScenery = new();

    protected abstract UIType Panel { get; }

    public FloatingStateInfo CurrentFloatingStateInfo => Model.CurrentFloatingStateInfo;
    public Signal<FloatingStateInfo> OnRefreshFloatingState => ParentNode.OnRefreshFloatingState;
    public Signal<string> OnUnLockStateChanged => Ctrls.FloatingChatCtrl.OnUnLockStateChanged;
    public bool IsUnLock => Ctrls.FloatingChatCtrl.IsUnLock;

    /// <summary>The other one has shown a photo.</summary>
    public bool IsHasMessageToBeReplied => _chatModels.Exists(static m => m.ImType == FloatingImType.Image && !m.IsMe);

    /// <summary>The newest line's; 0 without any.</summary>
    public long MaxMsgVersion => _chatModels.Select(static m => m.MsgVersion).DefaultIfEmpty().Max();

    /// <summary>
    /// From either side, unlike the photos in LockMessage; null when there is none.
    /// </summary>
    public FloatingChatModel LastImgChatModel => _chatModels.FindLast(static m => m.ImType == FloatingImType.Image);

    /// <summary>Photos that are still covered.</summary>
    public IEnumerable<string> LockMessage => IsUnLock ? [] : _chatModels.Where(static m => m.ImType == FloatingImType.Image && !m.IsMe).Select(static m => m.UId);

    /// <summary>
    /// Called at every resume, before names, panel and subscriptions, so it can't rely on any of
    /// them.
    /// </summary>
    protected abstract void BeginTalk();

    public override void OnResume()
    {
        base.OnResume();
        var told = Ctrls.FloatingMessageCtrl;
        BeginTalk();
        ShowNames();
        ShowBindUI(Panel);
        foreach (var line in new[] { told.OnReceivedMessageText, told.OnReceivedMessageImage, told.OnReceivedMessageAction, told.OnReceivedMessageQuestion })
            Front.Hear(line, OnReceivedChatMessage);
        Front.Hear(told.OnFloatingPublicIdentity, OnFloatingPublicIdentity);
        Front.Hear(told.OnFloatingInvitePublicIdentity, OnFloatingInvitePublicIdentity);
        Front.Hear(told.OnFloatingStageChange, OnFloatingStageChange);
        Front.Hear(told.OnFloatingSettlement, OnFloatingSettlement);
        Front.Hear(told.OnNetWorkTypeChange, OnNetWorkChange);
        Front.Hear(told.OnKMessageRecallUpdate, OnMessageRecallUpdate.Invoke);
        Front.Hear(told.OnFloatingMeetingScenery, OnMeetingScenery.Invoke);
        Front.Pair(ParentNode.SetBoatInputEvent, ParentNode.RemoveBoatInputEvent);
        // These dialogs aren't the bound panel, which ShowBindUI closes, so they are closed here.
        Front.OnEnd(() =>
        {
            foreach (var type in new[] { UIType.FloatingSettlementDialog, UIType.FloatingPublicWarningDialog, UIType.FloatingInviteDialog })
                UIManager.Instance.CloseUI(type);
        });
        Life.OnEnd(static () => NativeManager.SendNativeEvent("kHideProfileFloatCard"));
        // Replayed last, when the panel and the subscriptions are in place. At a later resume the
        // same lines are dropped by their ids.
        ParentNode.Early.ForEach(OnReceivedChatMessage);
    }

    void OnReceivedChatMessage(FloatingChatModel message)
    {
        // The same line can come more than once, for instance from Early and again as a live
        // message. Only the first has any effect.
        if (!known.Add(message.UId))
            return;
        _chatModels.Add(message);
        if (message.ImType == FloatingImType.Question)
            TakeIn(message.Content);
        if (message.ImType == FloatingImType.Action)
            Ctrls.FloatingAvatarComponentCtrl.PlayAvatarAnima(message.IsMe, message.Content.AssetId, message.Content.NodeId ?? "");
        FloatingProcessLogHelper.ImMessageReceived(message);
        OnReceivedMessage.Invoke(message);
    }

    /// <summary>Back from nowhere, one has missed something.</summary>
    void OnNetWorkChange(string networkType)
    {
        // Null says nothing about the connection, so the last known state stays.
        if (networkType == null)
            return;
        // Only the step from offline to online fetches: "none", "unknown", "wifi" leads to one
        // request at "wifi", and a change between two online types to none.
        bool isOffline = networkType is Unknown or "none";
        if (!isOffline && _isPreOffline)
            FetchMissed();
        _isPreOffline = isOffline;
    }

    /// <summary>
    /// Asks with the newest version in the log, or with 0 while it is empty.
    /// </summary>
    protected void FetchMissed() => Ctrls.FloatingChatCtrl.RequestFloatingOfflineMessage(CurrentFloatingStateInfo, MaxMsgVersion);

    public void OnTogBGM(bool isOn)
    {
        Count(isOn ? "bgm_open" : "bgm_close");
        Ctrls.FloatingChatCtrl.SetBGMIsPlay(isOn);
    }

    /// <summary>It shows in the boat when the message comes back.</summary>
    public void OnClickBtnActionPanel(Card card, int index)
    {
        string asset = card.GetFirstAssetId();
        var (me, other) = (CurrentFloatingStateInfo.MySelfInfo, CurrentFloatingStateInfo.OtherInfo);
        // An asset without a configuration is ignored, and nothing is sent or counted.
        if (AssetCfg.AssetConfig<AssetCfg.AssetConfArtItem>.Get(asset) is not { } art)
            return;
        // Compares both apps: with the other at 102309 and oneself at 102310 the action is
        // refused, but with both at 102309 it goes ahead. Only actions of type OnPose are
        // concerned.
        if (art.AnimType == OnPose && !other.FiveFlag && other.Version <= WithoutUpperBody && me.Version > WithoutUpperBody)
        {
            UIManager.Instance.ShowMessageWithKey("world_floating_matching_button_photo_toast_version");
            return;
        }
        // An index outside the list gives an empty node id instead of an exception.
        Ctrls.FloatingChatCtrl.CallNativePlayAnim(new() { assetId = asset, nodeId = card.itemList.ElementAtOrDefault(index)?.nodeId ?? "", actionIcon = card.thumbPath });
        FloatingBusinessTrackHelper.ClickWidgetFloatingAction(CurrentFloatingStateInfo.FloatingId, asset);
    }

    /// <summary>One of one's own: the other's are covered until then.</summary>
    public void OnClickBtnExchangeCamera()
    {
        Count("photo");
        CloseKeyBoard();
        // While photos are covered, the button answers the newest one of the other's. Without one,
        // or once unlocked, it just opens the camera.
        if (!IsUnLock && IsHasMessageToBeReplied)
            _ = Ctrls.FloatingChatCtrl.ExchangeMoment(_chatModels.FindLast(static m => m.ImType == FloatingImType.Image && !m.IsMe));
        else
            _ = Ctrls.FloatingChatCtrl.KivExchangeNowCameraPage();
    }

    /// <summary>A tap on a photo: the covered ones are answered, the others looked at.</summary>
    public void OnClickBtnReply(FloatingChatModel photo)
    {
        Count("send_photo_exchange_chatting");
        CloseKeyBoard();
        _ = Ctrls.FloatingChatCtrl.ExchangeMoment(photo);
    }

    public void OnClickBtnResend(FloatingChatModel failed)
    {
        // It comes back as the same message.
        known.Remove(failed.UId);
        // Taken out of the log as well, or the returning message would stand there twice.
        _chatModels.Remove(failed);
        Ctrls.FloatingChatCtrl.ResendMessage(failed);
    }

    public void CloseKeyBoard() => Ctrls.FloatingChatCtrl.CloseKeyBoard();

    /// <summary>Of this meeting.</summary>
    protected void Count(string action) => FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget(action);
}
