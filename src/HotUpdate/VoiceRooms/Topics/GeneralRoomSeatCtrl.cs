/*
 * Builds the seats from the room's template and keeps them by seat number. Init makes the node
 * where spare avatar frames are parked. CreateMicroSeat needs the template in the model, the
 * loaded prefabs and the stage with its UI roots; it sorts, builds and then places the seats.
 * Later calls pass arrivals, departures and swaps on to the seat objects, which read the user from
 * their SeatUserData, so that data must be up to date before the call. OnDispose takes down the
 * seats and the spare frames.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;

namespace VoiceRooms;

/// <summary>The seats of the room, and what fingers do with them.</summary>
public partial class GeneralRoomSeatCtrl(GeneralRoomMdu mdu) : GeneralRoomBaseCtrl(mdu)
{
    static readonly Vector3 avatarOffset = new(0, -1.65f, 0);
    const float AvatarScale = 1.1f;

    /// <summary>
    /// The key is the seat number of the template, not the order on the screen that GetSeatOrder
    /// gives.
    /// </summary>
    readonly Dictionary<uint, MicrophoneSeatObject> microSeatDict = [];
    readonly Dictionary<string, Queue<SceneObject>> freeAfObjPool = [];
    List<TemplatePlayerSeatItem> seatOrderList;
    SceneObject freeAfAttachNode;
    /// <summary>
    /// The window size that the seats were last placed for. OnUpdate compares it with the present
    /// one.
    /// </summary>
    Vector2 shownOn;

    GeneralRoomResourceCtrl Resources => GeneralRoomMdu.CtrlGroup.ResourceCtrl;
    GeneralRoomGame Stage => GeneralRoomMdu.CtrlGroup.GameCtrl.Game;

    public override void Init() => CreateFreeAFAttachNode();

    public void CreateFreeAFAttachNode()
    {
        // A second call keeps the node that is there, along with the frames parked under it.
        if (freeAfAttachNode != null)
            return;
        freeAfAttachNode = new SceneObject("FreeAvatarFrameNode");
        freeAfAttachNode.Transform.Position = new(0, 10000, 0);
        Game.GeneralVoiceRoomWorld.SetWorldParent(freeAfAttachNode);
    }

    public void CreateMicroSeat()
    {
        var model = GeneralRoomMdu.Model;
        // A missing template, missing seats and an empty list all end here, and no seat is made.
        if (model.UsedTopicTemplate?.Seats is not { PlayerSeats.Count: > 0 } seats)
        {
            YLog.Error("General room template is null, check it.");
            return;
        }
        // Must come before the loop, because GetSeatOrder looks the seats up in the list that this
        // fills.
        SortSeat();
        // A room without a scene gets the Lark look.
        int looks = (int)(model.UsedScene?.NameCardType ?? (int)ETemplateColorType.Lark);
        foreach (var item in seats.PlayerSeats)
        {
            int order = GetSeatOrder(item);
            // The seat keeps this SeatUserData for good and reads UserInfo from it at each
            // refresh.
            microSeatDict[item.Seat] = new(
                GeneralRoomMdu, order, item, model.GetOrAddUserDataBySeatId(item.Seat), CreateSeat(item, order), CreateNameComponent(looks), CreateEmptyComponent(looks));
        }
        // Placed only after the loop, since the depth of a seat depends on how many there are.
        PlaceSeats();
    }

    GeneralRoomAvatarHeadCircle CreateSeat(TemplatePlayerSeatItem item, int order)
    {
        var circle = EngineObject.Instantiate(Resources.goVoiceRoomHeadMask, GeneralRoomMdu.CtrlGroup.GameCtrl.GameSeat).GetOrAdd<GeneralRoomAvatarHeadCircle>();
        circle.SetSeat((int)item.Seat, order);
        circle.SetAvatarRootRotation(Quaternion.Identity);
        circle.SetAvatarRootOffset(avatarOffset, AvatarScale);
        // With eleven materials the orders 0 to 10 get a mask of their own. A seat with any other
        // order keeps the material of its prefab.
        if (order >= 0 && order < Resources.aryHeadMat.Length)
            circle.SetCoverBodyMaskMaterial(Resources.aryHeadMat[order]);
        return circle;
    }

    GeneralRoomSeatNameUI CreateNameComponent(int looks)
    {
        var name = EngineObject.Instantiate(Resources.SeatNameAsset, Stage.nameUIRoot).GetOrAdd<GeneralRoomSeatNameUI>();
        name.Init(looks);
        return name;
    }

    GeneralRoomSeatEmptyUI CreateEmptyComponent(int looks)
    {
        var empty = EngineObject.Instantiate(Resources.SeatEmptyAsset, Stage.emptyUIRoot).GetOrAdd<GeneralRoomSeatEmptyUI>();
        empty.Init(looks);
        return empty;
    }

    void PlaceSeats()
    {
        shownOn = new(Screen.Width, Screen.Height);
        foreach (var seat in microSeatDict.Values)
            seat.Place(Stage.gameMap, microSeatDict.Count, Stage);
    }

    /// <summary>From the upper left on.</summary>
    public void SortSeat() => seatOrderList = [.. GeneralRoomMdu.Model.UsedTopicTemplate.Seats.PlayerSeats.OrderBy(static s => s.Y).ThenBy(static s => s.X)];

    /// <summary>
    /// Counts from 0 by rising Y, then X: seats at (3,1), (1,1) and (2,2) get 1, 0 and 2. It is -1
    /// for a seat that is not in the list, and 0 before anything was sorted.
    /// </summary>
    public int GetSeatOrder(TemplatePlayerSeatItem item) => seatOrderList?.FindIndex(s => s.Seat == item.Seat) ?? 0;

    public void RefreshSeat()
    {
        foreach (var seat in microSeatDict.Values)
            seat.RefreshSeatPlayer();
    }

    /// <summary>One after the other, so that nobody waits for all of them.</summary>
    public async Task PresetSeatAvatar(CancellationTokenSource cancellation)
    {
        // Goes over a copy, because the dictionary may change while a frame is awaited.
        foreach (var seat in microSeatDict.Values.ToList())
        {
            seat.EquipUserVirtualAvatar();
            // Ends when the avatar has dressed, when the person leaves or when the loading is
            // cancelled. Without the second test an emptied seat could hold up those after it.
            while (!seat.AvatarPrepared && seat.SeatUserData.UserInfo != null && !cancellation.IsCancellationRequested)
                await Loop.NextFrame();
        }
    }

    /// <summary>
    /// A number without a seat object is ignored, here and in the methods below.
    /// </summary>
    public void HandlePlayerEnterSeat(uint seat) => GetSeatById(seat)?.BindPlayer();

    public void HandlePlayerLeaveSeat(uint seat) => GetSeatById(seat)?.UnbindPlayer();

    public void HandlePlayerChangeSeat(uint from, uint to)
    {
        var (one, two) = (GetSeatById(from), GetSeatById(to));
        // Kept aside because the next line overwrites it. If A moves from seat 1 to the free seat
        // 2, seat 2 gets A's controller and seat 1 the one that seat 2 had, so both still have
        // one.
        var mover = one?.AvatarCtrl;
        one?.ChangeBindPlayer(two?.AvatarCtrl);
        two?.ChangeBindPlayer(mover);
    }

    public void RefreshUserAvatarFrame(int seat) => GetSeatById((uint)seat)?.RefreshAvatarFrame();

    public MicrophoneSeatObject GetSeatById(uint seat) => microSeatDict.GetValueOrDefault(seat);

    public MicrophoneSeatObject GetSeatByUid(string uid) => microSeatDict.Values.FirstOrDefault(s => s.SeatUserData.UserInfo?.Uid == uid);

    /// <summary>
    /// Hands out the live dictionary, not a copy: callers see later changes, and it is emptied by
    /// OnDispose.
    /// </summary>
    public Dictionary<uint, MicrophoneSeatObject> GetAllSeatObj() => microSeatDict;

    public void UnselectAllSeatName()
    {
        foreach (var seat in microSeatDict.Values)
            seat.SetNameSelectStatus(false);
    }

    /// <summary>
    /// Takes over a frame that a seat no longer shows. The 2 is only the starting size of the
    /// queue, which grows when more come back.
    /// </summary>
    public void RecycleAFObject(string assetId, SceneObject frame)
    {
        if (!freeAfObjPool.TryGetValue(assetId, out var spare))
            freeAfObjPool.Add(assetId, spare = new(2));
        spare.Enqueue(frame);
        frame.Transform.SetParent(freeAfAttachNode.Transform, false);
        frame.SetActive(false);
    }

    /// <summary>
    /// The frame leaves the pool still inactive and under the parking node. The taker has to attach
    /// and show it, and recycle it later under the same id.
    /// </summary>
    public bool TryGetAFObject(string assetId, out SceneObject frame)
    {
        frame = null;
        return freeAfObjPool.TryGetValue(assetId, out var spare) && spare.TryDequeue(out frame);
    }

    public override void OnDispose()
    {
        foreach (var seat in microSeatDict.Values)
            seat.Dispose();
        // With no seats left OnUpdate returns at once, so nothing touches the disposed ones.
        microSeatDict.Clear();
        if (freeAfAttachNode != null)
            EngineObject.Destroy(freeAfAttachNode);
        freeAfObjPool.Clear();
    }
}
