using System;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace VoiceRooms;

public static class VoiceRoomConst
{
    public const int KivShowGameId = 100201, KTVGameId = 100202, GeneralRoomGameId = 100203, RoomTypeVoiceRoom = 3;

    /// <summary>The kind of room that a request for a seat names.</summary>
    public enum ERoomBizType { KivShow = 3, KivChat = 5 }
}

/// <summary>What the host opens the page with.</summary>
public class VoiceRoomEnterParams
{
    RoomBaseInfo info;

    /// <summary>An encoded <see cref="Kivoro.Liveroom.Protobuf.RoomBaseInfo"/>.</summary>
    [JsonProperty("roomInfo")] public string RoomBaseInfoStr;

    [JsonIgnore] public RoomBaseInfo RoomBaseInfo => info ??= RoomBaseInfo.Parser.ParseFrom(Convert.FromBase64String(RoomBaseInfoStr ?? ""));

    public static VoiceRoomEnterParams Of(RoomBaseInfo room) => new() { RoomBaseInfoStr = room.ToByteString().ToBase64() };
}

public class VoiceRoomModel
{
    public VoiceRoomEnterParams EnterParams { get; set; }
    public string CurrentRoomId { get; set; }
    public int CurrentGameId { get; set; }

    /// <summary>One run of the game inside the room.</summary>
    public string CurrentShowId { get; set; }

    public string RoomOwnerUserId { get; set; }

    /// <summary>Games only run with exactly these resources.</summary>
    public long CurrentGameConfigVersion { get; set; }

    /// <summary>When the room is entered, and when it goes on to another game.</summary>
    public void Take(VoiceRoomEnterParams parameters)
    {
        EnterParams = parameters;
        var room = parameters.RoomBaseInfo;
        (CurrentRoomId, CurrentGameId, CurrentShowId, RoomOwnerUserId) = (room.RoomId, room.GameId, room.ShowId, room.RoomOwner);
        CurrentGameConfigVersion = PartyRoomGameExt.Parser.ParseFrom(room.Remark).GameResourcesVersion;
    }
}

/// <summary>
/// An open voice room. The host runs it (who is there, seats, voices, chat); this is the stage for its game: one node at a time, and
/// <see cref="VoiceRoomManager"/> as the only link to the host.
/// </summary>
public class VoiceRoomMdu
{
    readonly Lifetime life = new();

    public VoiceRoomBusinessNodeManager BusinessNodeManager { get; private set; }
    public VoiceRoomModel Model { get; } = new();
    public VoiceRoomManager VoiceRoomManager { get; private set; }
    public VoiceRoomRefreshCtrl VoiceRoomRefreshCtrl { get; private set; }

    /// <summary>The model is filled before.</summary>
    public void Init()
    {
        VoiceRoomManager = new();
        VoiceRoomManager.Init(this);
        BusinessNodeManager = new(this) { OnStackPopToEmpty = VoiceRoomManager.SendQuitVoiceRoom };
        VoiceRoomRefreshCtrl = new(this);
        VoiceRoomRefreshCtrl.Init();
        life.EachFrame(BusinessNodeManager.OnUpdate);
        BusinessNodeManager.Start();
    }

    public void Dispose()
    {
        life.End();
        BusinessNodeManager.Clear();
        VoiceRoomManager.Dispose();
        VoiceRoomRefreshCtrl.OnDispose();
    }
}

public abstract class VoiceRoomBaseCtrl(VoiceRoomMdu mdu)
{
    public VoiceRoomMdu Mdu = mdu;

    public abstract void Init();
    public virtual void OnUpdate() { }
    public virtual void OnPause() { }
    public virtual void OnResume() { }
    public abstract void OnDispose();
}

/// <summary>The host may name another game for the room at any time.</summary>
public class VoiceRoomRefreshCtrl(VoiceRoomMdu mdu) : VoiceRoomBaseCtrl(mdu)
{
    public const string RefreshGameEvent = "XVoiceRoomRefreshGame";

    struct Told
    {
        public string roomId, showId;
        public int gameId;
    }

    readonly Lifetime life = new();

    public override void Init() => life.HearHost(RefreshGameEvent, Refresh);

    public override void OnDispose() => life.End();

    void Refresh(JToken body)
    {
        var told = Json.Read<Told>(Json.TextOf(body));
        if (string.IsNullOrEmpty(told.roomId) || told.gameId == 0)
            return;
        if (string.IsNullOrEmpty(told.showId))
            YLog.Error($"VoiceRoomRefreshCtrl showId is null~ roomId:{told.roomId}, gameId:{told.gameId}, showId:{told.showId}");
        if (told.gameId == Mdu.Model.CurrentGameId)
            return;
        (Mdu.Model.CurrentRoomId, Mdu.Model.CurrentGameId, Mdu.Model.CurrentShowId) = (told.roomId, told.gameId, told.showId);
        Mdu.BusinessNodeManager.Change(told.roomId, told.gameId, told.showId);
    }
}
