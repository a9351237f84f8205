/*
 * Receives what the host sends into a voice room and hands it to the running game. Init hangs the
 * listeners on one life; their handlers decode the bytes or JSON and forward to the common handler
 * or game message receiver registered at that moment. Each of these has a single slot, filled by a
 * Register method and emptied by a Remove method. The room info stored by _OnReceiveGroupInSuccess
 * decides who owns the room and which chat messages belong to it. Dispose ends life, and with it
 * the listening.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Im;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf;
using LiveRooms;
using Newtonsoft.Json.Linq;
using static VoiceRooms.IVoiceRoomCommonHandle;
using static VoiceRooms.IVoiceRoomGameIMReceiver;
using static VoiceRooms.VoiceRoomServiceConstant;
using MicInfo = Kivoro.Liveroom.Protobuf.Api.Party.ApiRoomMultiMicInfo;

namespace VoiceRooms;

/// <summary>The voice room's link to the host. Here: what comes in, and who in the running game gets it.</summary>
public partial class VoiceRoomManager
{
    /// <summary>The board that the host shows.</summary>
    public enum EVoiceRoomDialogStatus { None, Gift, Emotion, Keyboard }

    const string UserVoiceVolumeActionName = "onUserVoiceVolume", Tag_Log_VoiceRoomManager = "[VoiceRoomManager]";
    const int SwitchOver = (int)PartyCommon.RoomSwitchoverBiztype;

    VoiceRoomMdu _VoiceRoomMdu;
    IVoiceRoomGameIMReceiver _currentVoiceRoomGameImReceiver;
    IVoiceRoomCommonHandle _currentVoiceRoomCommonHandle;
    ECommonBizType _currentGameBizType = ECommonBizType.None;
    /// <summary>
    /// Null until the host reports entry into the group. Until then IsRoomOwner is false and IsOurs
    /// refuses every message.
    /// </summary>
    RoomBaseInfo _VoiceRoomInfo;
    AbsVoiceRoomSound _currentVoiceRoomSound;
    Lifetime life;

    public bool IsRoomOwner => _VoiceRoomInfo != null && _VoiceRoomInfo.RoomOwner == DataManager.GetMyUid();

    /// <summary>
    /// Must run before a node starts, as VoiceRoomMdu.Init has it: requests that expect an answer
    /// need life.
    /// </summary>
    public void Init(VoiceRoomMdu voiceRoomMdu)
    {
        _VoiceRoomMdu = voiceRoomMdu;
        life = new();
        life.HearPb(IMServiceName, IMActionName, call => Try(() => _HandleGameMsg(call.ByteString)));
        life.Serve("LiveToUnityService", OnVoice);
        life.HearMessages(ImType.VoiceRoom, OnReceiveVoiceRoomChat);
        life.HearHost(XEvent_VoiceRoomBoardStatus, OnBoard);
        Common(Action_GroupInSuccess, call => _OnReceiveGroupInSuccess(call.ByteString));
        // With no game registered, call.Result.Value stays untouched. A game that returns null is
        // answered with an empty response.
        Common(Action_QueryWhetherCanMakeAction, call =>
        {
            var asked = UnityWhetherCanMakeActionRequest.Parser.ParseFrom(call.ByteString);
            if (_currentVoiceRoomCommonHandle is { } game)
                call.Result.Value = UnityPbBridgeService.ReturnPBResultToNA(game.AskForWhetherCanMakeAction(asked.AssetId) ?? new());
        });
        Common(Action_IsInGaming, call =>
        {
            var asked = IsInGamingRequest.Parser.ParseFrom(call.ByteString);
            if (_currentVoiceRoomCommonHandle is { } game)
                call.Result.Value = UnityPbBridgeService.ReturnPBResultToNA(new IsInGamingResponse { IsInGaming = game.IsDoingGame(asked.GameId) });
        });
        Common(Action_UpdateBlockUids, call =>
        {
            if (BlockUidData.Parser.ParseFrom(call.ByteString).BlockUids is not { Count: > 0 } blocked)
                return;
            if (_currentVoiceRoomCommonHandle == null)
                YLog.Error("[VoiceRoomManager]-[_HandleUpdateBlockList] GetCurrentCommonHandle() returned null!");
            else
                _currentVoiceRoomCommonHandle.VMUpdateBlockList([.. blocked]);
        });
        // With no handler, ?. skips the argument as well, so the bytes aren't parsed at all. The
        // same holds for the next three.
        Common(Action_MicInfoUpdate, call => _currentVoiceRoomCommonHandle?.MicUpdate(MicInfo.Response.Parser.ParseFrom(call.ByteString)));
        Common(Action_UpdateSelectedAvatar, call => _currentVoiceRoomCommonHandle?.UpdateSelectedAvatarList([.. UpdateSelectedAvatarListData.Parser.ParseFrom(call.ByteString).Uids]));
        Common(Action_UpdateKivkaraInfo, call => _currentVoiceRoomCommonHandle?.VMUpdateKivkaraInfo(KivkaraInfo.Parser.ParseFrom(call.ByteString)));
        Common(Action_AccuracyScore, call => _currentVoiceRoomCommonHandle?.VMAccuracyScore(Kivoro.Kivkara.Protobuf.IMSongAccuracyScore.Message.Parser.ParseFrom(call.ByteString)));
        life.HearHost(XEvent_VoiceRoomVolumeUpdate, OnVolumes);
    }

    /// <summary>
    /// VoiceRoomMdu.Dispose clears the nodes first, so life is still running while they end.
    /// </summary>
    public void Dispose()
    {
        life.End();
        _VoiceRoomMdu = null;
    }

    public void Update() { }

    public void RegisterIVoiceRoomHandles(ECommonBizType bizType, IVoiceRoomCommonHandle commonHandle) =>
        (_currentGameBizType, _currentVoiceRoomCommonHandle) = (bizType, commonHandle);

    public void RegisterIVoiceRoomGameIMReceiver(EIMBizType bizType, IVoiceRoomGameIMReceiver gameIMReceiver) => _currentVoiceRoomGameImReceiver = gameIMReceiver;

    /// <summary>After the handler, which gets the answer about the volumes.</summary>
    public void RegisterVoiceRoomSound(AbsVoiceRoomSound voiceRoomSound)
    {
        _currentVoiceRoomSound = voiceRoomSound;
        SendQueryVolumeVibration(null);
    }

    /// <summary>
    /// Empties the slot whatever bizType says, so a game that goes must do this before the next one
    /// registers, or the new handler is lost.
    /// </summary>
    public void RemoveIVoiceRoomHandles(ECommonBizType bizType) => (_currentGameBizType, _currentVoiceRoomCommonHandle) = (ECommonBizType.None, null);

    public void RemoveIVoiceRoomGameIMReceiver(EIMBizType bizType) => _currentVoiceRoomGameImReceiver = null;

    /// <summary>All sounds as before the game.</summary>
    public void RemoveVoiceRoomSound()
    {
        // GiveBack comes before the reference is dropped; a second call finds null and does
        // nothing.
        _currentVoiceRoomSound?.GiveBack();
        _currentVoiceRoomSound = null;
    }

    public IVoiceRoomCommonHandle GetCurrentCommonHandle() => _currentVoiceRoomCommonHandle;

    public void SetCurrentGameBizType(ECommonBizType bizType) => _currentGameBizType = bizType;

    /// <summary>
    /// Each call gets its own Try, so bytes that can't be parsed are logged and the next call is
    /// still handled.
    /// </summary>
    void Common(string action, Action<UnityPbBridgeService.PBResult> handle) => life.HearPb(ToUnityVoiceRoomCommonService, action, call => Try(() => handle(call)));

    /// <summary>What can't be read, or breaks a game, ends no other's hearing.</summary>
    static void Try(Action what)
    {
        try
        {
            what();
        }
        catch (Exception e)
        {
            YLog.Error(e, Tag_Log_VoiceRoomManager);
        }
    }

    /// <summary>
    /// Two layers: the IMMessage envelope tells the type, and only for LiveRoom is its Body parsed
    /// as LiveRoomData.
    /// </summary>
    void _HandleGameMsg(ByteString data)
    {
        var push = IMMessage.Parser.ParseFrom(data);
        if (push.Type != (int)Com.Kivoro.Quorvel.Proto.Im.Type.LiveRoom)
            return;
        var message = LiveRoomData.Parser.ParseFrom(push.Body);
        switch (message.BizType)
        {
            // With no receiver registered the guard fails and the whole case is skipped, the move
            // to another room included.
            case LiveRoomBizType.LiveroomBizVoiceRoom when _currentVoiceRoomGameImReceiver != null:
                // Has its own Try, so that a game failing on the message can't keep the
                // switch-over below from happening.
                Try(() => _currentVoiceRoomGameImReceiver.OnReceiveRoomIMMessage(message));
                // DataCode is checked first, because DataContent is read as a switch-over only for
                // that code. Without RoomInfo nothing changes.
                if (message.DataCode == SwitchOver
                    && Kivoro.Liveroom.Protobuf.IMRoomSwitchoverBizType.IMRoomSwitchoverBizType.Parser.ParseFrom(message.DataContent).RoomIntoInfo?.RoomInfo is { } room)
                    GoOverTo(room);
                break;
            case LiveRoomBizType.LiveroomBizKivshow or LiveRoomBizType.LiveroomBizKivkara or LiveRoomBizType.LiveroomBizKivchat:
                NativeUtil.LogService($"OriginGameData--{Tag_Log_VoiceRoomManager}-[_HandleGameMsg]:IMMessage=>{push}");
                _currentVoiceRoomGameImReceiver?.OnReceiveGameIMMessage(message);
                break;
        }
    }

    /// <summary>Also to the running game: it then begins anew.</summary>
    void GoOverTo(RoomBaseInfo room)
    {
        // The model comes first, so nodes pushed by Change find the new ids there. Of encodes the
        // room and the model decodes it again, so it works on its own copy. Should Take throw on
        // an unreadable Remark, Change isn't reached.
        _VoiceRoomMdu.Model.Take(VoiceRoomEnterParams.Of(room));
        // There is no comparison with the current game, unlike in VoiceRoomRefreshCtrl, so even
        // the same gameId is pushed again.
        _VoiceRoomMdu.BusinessNodeManager.Change(room.RoomId, room.GameId, room.ShowId);
    }

    IEnumerator OnVoice(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (_currentVoiceRoomCommonHandle == null || request.action != UserVoiceVolumeActionName)
            yield break;
        var volumes = new List<(string, float)>();
        // The host's whole numbers become fractions: a volume of 45 reaches the game as 0.45.
        foreach (var one in JObject.Parse(Json.TextOf(request.param))["data"])
            volumes.Add(((string)one["uid"], (int)one["volume"] / 100f));
        _currentVoiceRoomCommonHandle.VoiceVolumeChange(volumes);
    }

    IEnumerator OnReceiveVoiceRoomChat(string action, JToken param, ServiceBusCaller.Result result)
    {
        if (string.IsNullOrEmpty(action) || param == null)
            YLog.Error($"OnReceiveVoiceRoomChat: action={action},param={param}");
        else
            Try(() => Hear(param));
        // Makes the method an iterator, as its return type needs; the body above therefore runs
        // only once the caller steps through it.
        yield break;
    }

    void Hear(JToken param)
    {
        switch ((string)param["objectName"])
        {
            // The guard covers both kinds. Messages marked offline are dropped here, while
            // movements below let them through.
            case "RC:TxtMsg" or "RC:ImgMsg" when IsOurs(param, out var said) && !said.IsOffline:
                _currentVoiceRoomCommonHandle?.OnReceivedChatMessage(said);
                break;
            // One's own movement gets through only with MsgVersion below 1 or when offline:
            // version 1 while online is dropped, version 0 is passed on. Other people's movements
            // pass either way.
            case "QV:ActiveAction" when IsOurs(param, out var acted):
                // One has seen one's own movement already.
                if (acted.SenderUserId != DataManager.GetMyUid() || acted.MsgVersion < 1 || acted.IsOffline)
                    _currentVoiceRoomCommonHandle?.OnReceivedAnimMessage(acted.SenderUserId, (string)param["content"]?["assetId"], (string)param["content"]?["nodeId"]);
                break;
            // content holds JSON as text, hence the second parse. A missing id or nickname reaches
            // the game as an empty string.
            case "QV:ServerToUnityStatusIMMessage" when param["content"] is JObject content && (string)content["content"] is { Length: > 0 } text:
                YLog.Notice("contentStr: " + text);
                var status = JObject.Parse(text);
                if ((string)status["msgName"] == "OnLudoFollowd")
                    _currentVoiceRoomCommonHandle?.FollowedBySomebody((string)status["data"]?["user_id"] ?? "", (string)status["data"]?["nickname"] ?? "");
                break;
        }
    }

    /// <summary>Private messages come this way, too: their content is a text.</summary>
    bool IsOurs(JToken param, out ChatMessage message)
    {
        // Converted only once targetId matches the room's group, because the content of a private
        // message may not fit ChatMessage.
        message = _VoiceRoomInfo != null && (string)param["targetId"] == _VoiceRoomInfo.ImGroupId ? param.ToObject<ChatMessage>() : null;
        return message is { IsSentSuccess: true };
    }

    void OnBoard(JToken body)
    {
        try
        {
            // type is cast by number, so EVoiceRoomDialogStatus must keep its order: 3 arrives as
            // Keyboard. A missing type or height throws and is logged below.
            var told = JObject.Parse(Json.TextOf(body));
            if (_currentVoiceRoomCommonHandle == null)
                YLog.Error("[VoiceRoomManager]-[OnReceiveXEventVoiceRoomBoardStatus] GetCurrentCommonHandle() returned null!");
            else
                _currentVoiceRoomCommonHandle.VMBoardStatus((EVoiceRoomDialogStatus)(int)told["type"], (int)told["boardHeight"]);
        }
        catch (Exception e)
        {
            YLog.Error($"{Tag_Log_VoiceRoomManager}-[OnReceiveXEventVoiceRoomBoardStatus] Exception: {e}");
        }
    }

    /// <summary>Also the answer to the question about it.</summary>
    void _OnReceiveGroupInSuccess(ByteString byteString)
    {
        // Nothing to read leaves the earlier room info in place.
        if (byteString == null || byteString.IsEmpty)
        {
            YLog.Error("VoiceRoomManager_Receive_LiveRoomCommon: _HandleGroupInSuccess: byteString is null");
            return;
        }
        var into = RoomIntoInfo.Parser.ParseFrom(byteString);
        _VoiceRoomInfo = into.RoomInfo;
        // The info is stored before the game hears, so IsRoomOwner already speaks of this room
        // inside GroupInSuccess.
        _currentVoiceRoomCommonHandle?.GroupInSuccess(into);
    }

    void OnVolumes(JToken body)
    {
        string data = (string)JObject.Parse(Json.TextOf(body))["data"];
        if (string.IsNullOrEmpty(data))
            YLog.Error("[VoiceRoomManager]-[_HandleBGMStateSwitch]-byteString is null");
        else
            ParseVolume(Convert.FromBase64String(data));
    }

    /// <summary>Null for what can't be read or says nothing; else the running game knows of it already.</summary>
    VolumeData ParseVolume(byte[] data)
    {
        VolumeData volumes = null;
        try
        {
            volumes = VolumeData.Parser.ParseFrom(data);
        }
        catch (InvalidProtocolBufferException e)
        {
            YLog.Error(e, Tag_Log_VoiceRoomManager);
        }
        // Also true after a failed parse, where volumes is still null, so bad bytes are logged
        // twice: the exception, then this.
        if (volumes is not { VolumeList.Count: > 0 })
        {
            YLog.Error("[VoiceRoomManager]-[_HandleBGMStateSwitch]-BGMStateSwitchData is null or VolumeList is empty");
            return null;
        }
        // Done before returning, so the game knows the volumes before a caller's callback runs.
        _currentVoiceRoomCommonHandle?.UpdateVolumeVibration(volumes);
        return volumes;
    }
}
