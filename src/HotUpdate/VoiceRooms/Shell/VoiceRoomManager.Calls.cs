/*
 * Sends the running game's questions and wishes to the host and brings the answers back. Protobuf
 * requests go through Call, which ties each answer to life and runs it inside Try, so Init must
 * have set life before a request that expects an answer. What the host should show ends in Layout,
 * which fills the shared paramDic anew, with Answering as the base for several states. The other
 * requests go straight to NativeManager. Below stand the service, action and event names for both
 * directions.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using static VoiceRooms.VoiceRoomConst;
using static VoiceRooms.VoiceRoomServiceConstant;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

// What the room's games ask of the host.
public partial class VoiceRoomManager
{
    /// <summary>
    /// Sent as its number, Right as 0 and UnderTitle as 1, so the order here is part of what the
    /// host reads.
    /// </summary>
    public enum EOnlineUserShareStatus { Right, UnderTitle }

    public enum EChatAreaStyle { Default, Small }

    const string _SceneName = "VoiceRoom";

    static readonly Dictionary<string, string> ofVoiceRoom = new() { ["sceneName"] = "VoiceRoomScene" };

    /// <summary>
    /// Shared by all layouts. Layout empties it before filling, so nothing else should keep keys in
    /// it.
    /// </summary>
    readonly Dictionary<string, object> paramDic = [];

    /// <summary>
    /// VoiceRoomMdu.Init sets this as OnStackPopToEmpty, so it also runs when the last node has
    /// gone.
    /// </summary>
    public void SendQuitVoiceRoom()
    {
        NativeUtil.LogService("start:[VoiceRoomManager]-[SendQuitVoiceRoom]");
        Call(Action_QuitVoiceRoom);
    }

    public void SendQueryBoardState() => Call(Action_QueryBoardState);

    /// <summary>
    /// An empty list brings no callback, because Give drops it; a caller can't wait for one to
    /// learn that nobody is blocked.
    /// </summary>
    public void QueryBlockUserList(Action<List<string>> callback) => Call(Action_QueryBlockList, null, data => Give(callback, BlockUidData.Parser.ParseFrom(data).BlockUids));

    public void SendQueryMicInfo(Action<MicInfo.Response> callback) => Call(Action_QueryMicInfo, null, data => callback(MicInfo.Response.Parser.ParseFrom(data)));

    public void SendPlacardPreview(string imgUrl, string uId, float ratio) => Call(Action_PlacardPreview, new PlacardPreview { ImgUrl = imgUrl, Uid = uId, Ratio = ratio });

    public void RequestChangeSeats(ERoomBizType bizType, int seatIndex) => Call(Action_UnitySeatUpdate, new SeatUpdateData { RoomBizType = (int)bizType, Seat = seatIndex });

    public void SendQueryExtraAssets(Action<List<string>> callback) => Call(Action_QueryExtraAssets, null, data => Give(callback, QueryExtraAssetsResponse.Parser.ParseFrom(data).AssetIds));

    /// <summary>
    /// Calls back for 0 as well, unlike the lists that pass through Give.
    /// </summary>
    public void SendQueryOnlineNum(Action<int> callback) => Call(Action_QueryOnlineNum, null, data => callback(OnlineNumResponse.Parser.ParseFrom(data).OnlineNum));

    /// <summary>Answers 1 for connected, 0 while it isn't yet.</summary>
    public void AskForVoiceRoomGroupInStatus(Action<int> callback) => Call(Action_QueryGroupStatus, null, data =>
    {
        const string Asked = "AskForVoiceRoomGroupInStatus:=>";
        var answer = GroupStatusResponse.Parser.ParseFrom(data);
        // Comes before the callback, so the room info is stored and the running game told by the
        // time the caller hears the status. It runs whatever the status is; an empty IntoInfo is
        // only logged there.
        _OnReceiveGroupInSuccess(answer.IntoInfo);
        string state = answer.GroupInStatus switch { 1 => "Connected", 0 => "Connecting,Ask Native for help!!!", _ => "Unknown status" };
        if (answer.GroupInStatus == 0)
            YLog.Notice(Asked + state);
        else if (answer.GroupInStatus != 1)
            YLog.Error($"{Asked}{state},Response:{answer.GroupInStatus}");
        NativeUtil.LogService($"response:[VoiceRoomManager]-[AskForVoiceRoomGroupInStatus]=>response:{answer.GroupInStatus}, state:{state}");
        // Statuses other than 0 and 1 are passed on too: 2 is logged as an error, and the caller
        // still gets 2.
        callback?.Invoke(answer.GroupInStatus);
    });

    public void SendQueryVolumeVibration(Action<VolumeData> callback) => Call(Action_QueryVolume, Volumes(VolumeType.Call, VolumeType.Music, VolumeType.Vibration), data =>
    {
        // ParseVolume has already given the volumes to the running game, so callback may be null,
        // as in RegisterVoiceRoomSound. Unreadable or empty volumes bring no callback.
        if (ParseVolume(data) is { } volumes)
            callback?.Invoke(volumes);
    }, ToNAVolumeSettingServiceName);

    public void ShowVolumeSettingPage() => Call(Action_ShowVolumeSettingPage, Volumes(VolumeType.Music, VolumeType.Vibration, VolumeType.Call), null, ToNAVolumeSettingServiceName);

    public void AskForIsVibrationOn(Action<bool> callback) => SendQueryVolumeVibration(volumes =>
    {
        // No callback where the answer has no vibration entry. As this goes through
        // SendQueryVolumeVibration, the running game gets the volumes as well.
        if (volumes.VolumeList.FirstOrDefault(item => item.Type == VolumeType.Vibration) is { } vibration)
            callback(vibration.Switch);
    });

    /// <summary>
    /// followed gets null when the host reports failure, so it must cope with that. This bypasses
    /// Call, so neither life nor Try wraps the answer.
    /// </summary>
    public void FollowUser(string targetUserId, int sourceCode, Action<CollectModel> followed) => NativeManager.SendNativeService(
        "FriendService", "followFriend", new Dictionary<string, object> { ["toUserId"] = targetUserId, ["source"] = sourceCode })?.AddCallback(
        answer => followed(Json.Read<CollectModel>(Json.TextOf(answer))), _ => followed(null));

    public void UpdateGroupTagInfo() => NativeManager.SendNativeService("IMConversationService", "updateGroupTagInfo", new Dictionary<string, string> { ["tag"] = "1" })?.AddCallback(
        answer => NativeUtil.LogService($"response:{Tag_Log_VoiceRoomManager}-[UpdateGroupTagInfo]->Success: {answer}"),
        error => YLog.Error($"response:{Tag_Log_VoiceRoomManager}-[UpdateGroupTagInfo]->Fail: {error.msg}"));

    public void SendSetVolumeInterval(int volumeIntervalMillisecond) =>
        NativeManager.SendNativeService("LiveService", Action_SetVolumeInterval, new Dictionary<string, int> { ["volumeInterval"] = volumeIntervalMillisecond });

    public void EnterPrepareState() => Layout(("onlineUserShareStyle", (int)EOnlineUserShareStatus.Right), ("applyMultiVisible", true));

    public void EnterKivchatPrepareState() => Layout(("onlineUserShareStyle", (int)EOnlineUserShareStatus.UnderTitle), ("applyMultiVisible", true));

    public void EnterAnsweringState() => Answering();

    public void SendShowVoiceBar(bool isShowVoiceBar) => Answering(("inputAreaStyle", isShowVoiceBar ? 1 : 0));

    /// <summary>
    /// Showing again sends the Answering layout, not the one from before hiding: after
    /// EnterPrepareState with applyMultiVisible true, hiding and showing ends with false and
    /// UnderTitle.
    /// </summary>
    public void SendSetAllUIVisible(bool isVisible)
    {
        if (isVisible)
            Answering();
        else
            Layout(("allUIVisible", false));
    }

    public void SettlementState(EChatAreaStyle chatAreaStyle) => Answering(("chatAreaStyle", (int)chatAreaStyle));

    public void SendCloseVoiceRoomDialogEvent() => NativeManager.SendNativeEvent(XEvent_CloseVoiceRoomDialog);

    public void SendHideInputKeyboardEvent() => NativeManager.SendNativeEvent(XEvent_HideInputKeyboard);

    public void SendVoiceRoomGameStartEvent(object data) => NativeManager.SendNativeEvent(XEVENT_VOICEROOM_GAMESTART, data);

    /// <summary>
    /// The entries in more come last and win over a base entry with the same key.
    /// SendShowVoiceBar(true), for instance, sends allUIVisible true, onlineUserShareStyle 1,
    /// applyMultiVisible false and inputAreaStyle 1.
    /// </summary>
    void Answering(params (string Key, object Value)[] more) =>
        Layout([("allUIVisible", true), ("onlineUserShareStyle", (int)EOnlineUserShareStatus.UnderTitle), ("applyMultiVisible", false), .. more]);

    /// <summary>How the host arranges its own part of the room.</summary>
    void Layout(params (string Key, object Value)[] parts)
    {
        // Without this, keys of the last layout would go along: a chatAreaStyle from
        // SettlementState would be sent again by EnterPrepareState.
        paramDic.Clear();
        foreach (var (key, value) in parts)
            paramDic[key] = value;
        NativeUtil.LogService("[VoiceRoomManager]-[_SendUIUpdateToNative] actionName:updateUIState param:" + Json.Write(paramDic));
        NativeManager.SendNativeService("SceneUiUpdateService", Action_UpdateUIState, paramDic, ofVoiceRoom);
    }

    static VolumeParam Volumes(params VolumeType[] types)
    {
        var asked = new VolumeParam { Scene = _SceneName };
        asked.TypeList.AddRange(types);
        return asked;
    }

    static void Give(Action<List<string>> callback, IEnumerable<string> found)
    {
        if (found.Any())
            callback([.. found]);
    }

    /// <summary>Whoever has left hears no answer.</summary>
    void Call(string action, IMessage message = null, Action<byte[]> answered = null, string service = ToNAVoiceRoomCommonService) =>
        UnityPbBridgeService.Instance.CallNaPbService(service, action, message, answered == null ? null : life.Guard<byte[]>(data => Try(() => answered(data))));
}

/// <summary>
/// The host knows these by their text, so a changed value cuts the link without a compile error.
/// Names beginning with ToNA are services called from here; the one with ToUnity is heard here.
/// </summary>
public static class VoiceRoomServiceConstant
{
    public const string
        ToNAVoiceRoomCommonService = "NAVoiceRoomCommonService",
        ToUnityVoiceRoomCommonService = "UnityVoiceRoomCommonService",
        IMServiceName = "IMPbService",
        IMActionName = "receiveMessage",
        XEVENT_VOICEROOM_GAMESTART = "XEvent_Voiceroom_GameStart",
        XEvent_VoiceRoomBoardStatus = "VoiceRoomBoardStatus",
        XEvent_CloseVoiceRoomDialog = "VoiceRoomCloseDialog",
        XEvent_HideInputKeyboard = "VoiceRoomHideInputKeyboard",
        Action_GroupInSuccess = "groupInSuccess",
        Action_QueryWhetherCanMakeAction = "queryWhetherCanMakeAction",
        Action_PlacardPreview = "placardPreview",
        Action_UnitySeatUpdate = "seatUpdate",
        Action_QueryBoardState = "queryBoardState",
        Action_QuitVoiceRoom = "quitVoiceRoom",
        Action_IsInGaming = "isInGaming",
        Action_QueryBlockList = "queryBlockUids",
        Action_UpdateBlockUids = "updateBlockUids",
        Action_QueryMicInfo = "queryMicInfo",
        Action_QueryExtraAssets = "queryExtraAssets",
        Action_QueryOnlineNum = "queryOnlineNum",
        Action_MicInfoUpdate = "micInfoUpdate",
        Action_UpdateUIState = "updateUIState",
        Action_UpdateSelectedAvatar = "updateSelectedAvatars",
        Action_QueryGroupStatus = "queryGroupStatus",
        Action_SetVolumeInterval = "setVolumeInterval",
        Action_AccuracyScore = "AccuracyScore",
        Action_UpdateKivkaraInfo = "updateKivkaraInfo",
        ToNAVolumeSettingServiceName = "NAVolumeSettingService",
        Action_ShowVolumeSettingPage = "showVolumeSettingPage",
        Action_QueryVolume = "queryVolume",
        XEvent_VoiceRoomVolumeUpdate = "kVolumeUpdate";
}
