/*
 * Connects the messages of host and server with the model and the seats, and sends the room's own
 * requests. Init subscribes and OnDispose takes the same handlers off again. A seat message
 * changes the model first and the scene's seat afterwards, as both share one record. Prop and
 * animation messages look up the seat by its person, play on the avatar and return to idle.
 * Requests mostly run on life, which ends with this controller, and what they bring of people's
 * profiles is cached by uid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Kivoro.Base.Protobuf.GameCommon;
using Kivoro.Liveroom.Protobuf.IMRoomLevelUP;
using Kivoro.Liveroom.Protobuf.IMRoomPropResult;
using Newtonsoft.Json.Linq;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;
using Placard = Kivoro.Base.Protobuf.IMPlayerUpdatePlacardProp;
using PlacardRequest = Kivoro.Base.Protobuf.APIPlayerUpdatePlacardProp;
using ResourcesConfig = Kivoro.Kivchat.Protobuf.APIGameResourcesConfig;
using RoomInfo = Kivoro.Kivchat.Protobuf.IMGameRoomInfo;
using SeatUpdate = Kivoro.Kivchat.Protobuf.IMPlayerSeatUpdate;
using Status = Kivoro.Base.Protobuf.IMPlayerChoseStatusProp;

namespace VoiceRooms;

/// <summary>What the room hears and asks, and what follows from it for the seats.</summary>
public class GeneralRoomNetCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    const string GameResourcesConfigUrl = "game/kivchat/game/resources/config", APIPlayerUpdatePlacardPropUrl = "game/kivchat/update/placard/prop",
        GetUserContentDataUrl = "api/proxy/content-core-server/soulmate/profile", GetUserInfoUrl = "user/user/info/profile", GetGreetingKeysUrl = "kivoro-im-hub/api/v2/greeting_keys/get";

    const string Reconnected = "kIMReconnectSuccessStr";
    const int GreetingScene = 3, FromVoiceRoom = 2, SwitchWait = 3000;

    readonly Lifetime life = new();
    /// <summary>
    /// Filled by two separate requests, so one may know a uid that the other doesn't.
    /// </summary>
    readonly Dictionary<string, JObject> _userDataDic = [], _userInfoDic = [];

    GeneralRoomModel Model => GeneralRoomMdu.Model;
    GeneralRoomSeatCtrl Seats => GeneralRoomMdu.CtrlGroup.SeatCtrl;

    /// <summary>
    /// Model and CtrlGroup have to exist by now, because handlers of both are subscribed directly.
    /// GeneralRoomMdu.Init creates them before it calls this.
    /// </summary>
    public override void Init()
    {
        life.Fetch<Greetings.Response>(GetGreetingKeysUrl, new Greetings.Request { Scene = GreetingScene }, answer =>
        {
            // Without a good answer the keys stay as they are, and an unknown outcome isn't logged
            // as an error.
            if (answer is { IsGood: true, Value: not null })
                Model.GreetingKeys = [.. answer.Value.Keys];
            else if (!answer.IsUnknown)
                YLog.Error("MedNet.GetGreetingKeys: GetGreetingKeys failed!");
        });
        // Who came and went while the phone was out of reach: the server tells how all stands after its answer.
        life.HearHost(Reconnected, _ => GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.AskForVoiceRoomGroupInStatus(null));
        var host = GeneralRoomMdu.VoiceRoomCommonHandle;
        host.VMVoiceVolumeChangeAction += OnVoiceVolumeChange;
        host.VMMicUpdateAction += OnMicUpdate;
        host.VMGroupInSuccess += Model.SetRoomIntoInfo;
        host.UpdateSelectedAvatarListAction += GeneralRoomMdu.CtrlGroup.GameCtrl.OnUpdateSelectPlayer;
        host.VMAskForWhetherCanMakeAction += OnAskForWhetherCanMakeAction;
        host.VMReceivedAnimMessageAction += OnReceivedAnimMessage;
        var server = GeneralRoomMdu.GeneralRoomImpIMReceiver;
        server.GRReceivedGameReady += OnRecvGameRoomInfo;
        server.GRReceivedPlayerSeatUpdate += OnPlayerSeatUpdate;
        server.GRReceivedPlayerChoseStatusProp += OnPlayerChoseStatusProp;
        server.GRReceivedPlayerUpdatePlacardProp += OnPlayerUpdatePlacardProp;
        server.GRReceivedRoomPropUseResultAction += OnRoomPropUseResultAction;
        server.GRReceivedRoomLevelUp += OnRoomLevelUpAction;
    }

    public override void OnDispose()
    {
        // Ended first, so that nothing bound to it works on a room that is being taken down.
        life.End();
        var host = GeneralRoomMdu.VoiceRoomCommonHandle;
        host.VMVoiceVolumeChangeAction -= OnVoiceVolumeChange;
        host.VMMicUpdateAction -= OnMicUpdate;
        // A delegate is only removed if its target is the same object as when it was added, so the
        // model must not be exchanged between Init and here. The same goes for GameCtrl below.
        host.VMGroupInSuccess -= Model.SetRoomIntoInfo;
        host.UpdateSelectedAvatarListAction -= GeneralRoomMdu.CtrlGroup.GameCtrl.OnUpdateSelectPlayer;
        host.VMAskForWhetherCanMakeAction -= OnAskForWhetherCanMakeAction;
        host.VMReceivedAnimMessageAction -= OnReceivedAnimMessage;
        var server = GeneralRoomMdu.GeneralRoomImpIMReceiver;
        server.GRReceivedGameReady -= OnRecvGameRoomInfo;
        server.GRReceivedPlayerSeatUpdate -= OnPlayerSeatUpdate;
        server.GRReceivedPlayerChoseStatusProp -= OnPlayerChoseStatusProp;
        server.GRReceivedPlayerUpdatePlacardProp -= OnPlayerUpdatePlacardProp;
        server.GRReceivedRoomPropUseResultAction -= OnRoomPropUseResultAction;
        server.GRReceivedRoomLevelUp -= OnRoomLevelUpAction;
    }

    /// <summary>
    /// Asks on the caller's lifetime and not on life: the question belongs to the loading node and
    /// ends with it.
    /// </summary>
    public void GameResourcesConfig(Lifetime asking, Action<Answer<ResourcesConfig.Response>> then) =>
        asking.Ask(GameResourcesConfigUrl, new ResourcesConfig.Request { GameId = Model.GeneralRoomGameId }, then);

    public void RequestPlayerUpdatePlacardProp(string assetId, string url)
    {
        if (Model.GeneralRoomId is not { } room)
        {
            YLog.Warning("A photo for a room that isn't known yet");
            return;
        }
        // Changes nothing on the seat. The answer is only shown as a tip, and the placard appears
        // when the server's message reaches OnPlayerUpdatePlacardProp. Null texts become empty,
        // because protobuf fields refuse null.
        life.Ask<PlacardRequest.Response>(APIPlayerUpdatePlacardPropUrl, new PlacardRequest.Request
        {
            GameId = Model.GeneralRoomGameId, RoomId = room, PlacardProp = new() { PlacardAssetId = assetId ?? "", PlacardImgUrl = url ?? "" },
        }, static answer => UIManager.Instance.ShowTips(answer));
    }

    /// <summary>
    /// The reply takes the same way as an update that comes unasked.
    /// </summary>
    public void ActiveQueryMicInfo() => GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.SendQueryMicInfo(OnMicUpdate);

    /// <summary>What the card of somebody shows, before anybody asks for it.</summary>
    public void LoadUserData(string uid)
    {
        if (string.IsNullOrEmpty(uid))
            return;
        life.Fetch<JObject>(GetUserContentDataUrl, new { user_ids = uid, from_source = FromVoiceRoom }, answer =>
        {
            // Only the first profile counts, as one uid was asked for. If the list is missing or
            // empty, or its first entry is no object, an older profile stays in the cache.
            if (!answer.IsGood || answer.Value?["profiles"] is not JArray { Count: > 0 } profiles || profiles[0] is not JObject profile)
                return;
            // Puts the same pictures under a second key. Newtonsoft clones a token that already
            // has a parent, so user_visions keeps its own.
            profile["image_wall"] = profile["user_visions"];
            _userDataDic[uid] = profile;
        });
        life.Fetch<JObject>(GetUserInfoUrl, new { userid = uid }, answer =>
        {
            // An empty object isn't stored, so GetUserData goes on reporting the person as not
            // loaded.
            if (answer is { IsGood: true, Value.Count: > 0 })
                _userInfoDic[uid] = answer.Value;
        });
    }

    /// <summary>
    /// The single &amp; is needed: both lookups must run, because both out values have to be set.
    /// The result is true only if both are known, yet one of them may be filled when it is false. A
    /// null uid is looked up as empty text, since a dictionary throws on a null key.
    /// </summary>
    public bool GetUserData(string uid, out JObject content, out JObject profile) => _userDataDic.TryGetValue(uid ?? "", out content) & _userInfoDic.TryGetValue(uid ?? "", out profile);

    void OnRecvGameRoomInfo(RoomInfo.Message message)
    {
        // A null message still goes to the model, which logs it; the loop below then has nobody to
        // load.
        Model.SetRoomInfo(message);
        foreach (var player in message?.PanoramicInfo?.PlayerInfos ?? [])
            LoadUserData(player.PlayerUid);
    }

    void OnPlayerSeatUpdate(SeatUpdate.Message message)
    {
        // The records must be right before the seats in the scene are told, since they share them.
        Apply(message);
        var (seat, from) = ((uint)message.PlayerSeat, (uint)message.PlayerSeatFrom);
        switch ((EPlayerSeatUpdateType)message.PlayerSeatUpdateType)
        {
            case EPlayerSeatUpdateType.ENTER_SEAT:
                Seats.HandlePlayerEnterSeat(seat);
                break;
            case EPlayerSeatUpdateType.LEAVE_SEAT:
                Seats.HandlePlayerLeaveSeat(seat);
                break;
            case EPlayerSeatUpdateType.CHANGE_SEAT:
                Seats.HandlePlayerChangeSeat(from, seat);
                break;
        }
    }

    /// <summary>Only to what is known of the seats.</summary>
    public void Apply(SeatUpdate.Message message)
    {
        // A type outside the three changes nothing, here or in the scene.
        switch ((EPlayerSeatUpdateType)message.PlayerSeatUpdateType)
        {
            case EPlayerSeatUpdateType.ENTER_SEAT:
                // Only on entering: whoever leaves or moves has been loaded when they came or with
                // the room message.
                LoadUserData(message.PlayerUid);
                Model.HandlePlayerEnterSeat(message);
                break;
            case EPlayerSeatUpdateType.LEAVE_SEAT:
                Model.HandlePlayerLeaveSeat(message);
                break;
            case EPlayerSeatUpdateType.CHANGE_SEAT:
                Model.HandlePlayerChangeSeat(message);
                break;
        }
    }

    /// <summary>Null when somebody else sits there by now.</summary>
    MicrophoneSeatObject SeatOf(PlayerInfo player) =>
        player != null && Seats.GetSeatById((uint)player.PlayerSeat) is { } seat && seat.SeatUserData.UserInfo?.Uid == player.PlayerUid ? seat : null;

    void OnPlayerChoseStatusProp(Status.Message message)
    {
        // A message that comes late, after the person has left the seat, must not change whoever
        // sits there now.
        if (SeatOf(message.Player) is not { } seat)
            return;
        // The record comes before the idle animation. The null takes a placard away, as nobody
        // holds both.
        seat.SeatUserData.SetPropData(message.StatusProp, null);
        seat.PlayIdle();
    }

    void OnPlayerUpdatePlacardProp(Placard.Message message)
    {
        if (SeatOf(message.Player) is not { } seat)
            return;
        // The other way round: the placard replaces the status.
        seat.SeatUserData.SetPropData(null, message.PlacardProp);
        if (message.ClearPlacard)
            seat.AvatarCtrl?.PlayIdle(true);
        else
            seat.PlayIdle();
    }

    void OnRoomPropUseResultAction(IMRoomPropResult message)
    {
        if (Seats.GetSeatByUid(message.Uid) is not { AvatarCtrl: { } avatar })
            return;
        // Numbers the results from 1 and joins each to its place: "4,2" becomes "1-4,2-2".
        string keys = string.Join(',', message.Results.Split(',').Select(static (side, i) => $"{i + 1}-{side}"));
        avatar.PlayProp(message.AssetId, "0", null, true, false, false, () => life.Play(async () =>
        {
            // It comes into the hand some frames later.
            ChildSwitchController thing = null;
            // The wait ends when the switch is found, when the avatar's body is gone or when the
            // time is up. A body that is gone also ends it with success but leaves thing null,
            // hence the second test.
            if (await life.Until(() => avatar.Avatar is not { data.isDestroy: false } body || (thing = body.GetModelObj().Alive()?.GetInChildren<ChildSwitchController>(true)) != null, SwitchWait) && thing != null)
                thing.SwitchChildrenByKeys(keys);
        }), () => Rest(message.Uid));
    }

    /// <summary>They may have changed seats meanwhile.</summary>
    void Rest(string uid) => Seats.GetSeatByUid(uid)?.PlayIdle();

    void OnRoomLevelUpAction(IMRoomLevelUP message)
    {
        // Without an anchor there is no frame to change.
        if (message.Anchor is not { } host)
            return;
        Model.UpdateRoomOwnerAvatarFrame(host.Uid, host.FrameAssetId, out int seat);
        // -1 means that the host has no seat, so there is nothing in the scene to refresh.
        if (seat != -1)
            Seats.RefreshUserAvatarFrame(seat);
    }

    static void OnVoiceVolumeChange(List<(string uid, float volume)> volumes)
    {
        foreach (var (uid, volume) in volumes)
            Messenger.Broadcast(MsgType.MedMicVolumeChange, uid, volume);
    }

    /// <summary>
    /// Serves both the host's event and the reply to ActiveQueryMicInfo. A null reply keeps the
    /// last known state.
    /// </summary>
    void OnMicUpdate(MicInfo.Response reply)
    {
        if (reply == null)
            return;
        // Stored before the broadcast, so that a listener who looks into the model finds the new
        // state.
        Model.MultiMicInfo = reply;
        foreach (var microphone in reply.MicInfoMap.Values)
            Messenger.Broadcast(MsgType.MedUpdateMic, microphone.Uid, microphone.MicType);
    }

    static UnityWhetherCanMakeActionResponse OnAskForWhetherCanMakeAction(string assetId)
    {
        var (texture, ratio, type) = new GeneralRoomPropTool().GetPropConf(assetId);
        return new() { CanMakeAction = true, Texture = texture ?? "", CutRatio = ratio ?? "", Type = type };
    }

    void OnReceivedAnimMessage(string sender, string assetId, string nodeId)
    {
        const int sits = 1, holds = 2;
        if (Seats.GetSeatByUid(sender) is not { AvatarCtrl: { } avatar })
            return;
        // An asset without a configuration has no type and is played once.
        bool isLoop = AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType is sits or holds;
        avatar.PlayProp(assetId, "0", null, true, false, isLoop, null, () =>
        {
            // A looped animation is left alone at its end. After a single one the person goes back
            // to idle, found again by uid.
            if (!isLoop)
                Rest(sender);
        });
    }
}
