/*
 * Changes the local state of the user's own avatar at once and queues the matching changes for the
 * server. Use chooses by animation type between Sit and Hold; both work out the conflicts, clear
 * them, change the avatar's data and then call Tell. GiveBack ends the holding and reports through
 * the same Tell. All of them share one static queue, which Send empties in a single post when the
 * room's sync can take it, and otherwise tries again later.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using AssetCfg;

/// <summary>The user's own avatar sits down, takes something into its hand and gives it back: here first, then on the server.</summary>
public static class RoomHands
{
    internal const int FramesToWait = 10;

    // Changes made before the server has answered the last ones; they go out together, in their order.
    static readonly List<PostDynamicData> waiting = [];

    /// <summary>
    /// The reset is bound to this one list object, so the queue has to be emptied in place and
    /// never swapped for a new list.
    /// </summary>
    static RoomHands() => TestReset.Register(waiting.Clear);

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static string Me => DataManager.GetMyUid();

    static void Say(string key) => UIManager.Instance.ShowMessageWithKey(key);

    /// <summary>What an avatar does with a thing that was chosen.</summary>
    /// <returns>False when it can't.</returns>
    public static bool Use(CFurnitureData thing, AssetConfArtItem art)
    {
        string id = thing.BussinessId, space = thing.SpaceId;
        if (World.GetCRoomAvatarData(Me, space) is not { Info: not null } me)
        {
            YLog.Error("no avatar of " + Me);
            return false;
        }
        // The guarded cases must stay above the plain ones, which would otherwise catch the same
        // types. A seat that the avatar already uses, or a thing that anybody holds, itself
        // included, only gets the message and counts as handled.
        switch ((AnimType)art.AnimType)
        {
            case AnimType.SitItem when me.GetFirstInteractFurnitureId() == id:
            case AnimType.HeldItem when thing.FurnitureInfo?.interacted_by is { Count: > 0 }:
                Say("mine_kzone_flowers_toast_occupied");
                return true;
            case AnimType.SitItem:
                // An art without listed seats still counts as one seat, hence the Max. With no
                // free seat the index is -1, which skips both CanSeat and Sit.
                int seat = RoomAnimHelper.HasEmptySeat(thing.UID, art, space)
                    ? RoomAnimHelper.GetEmptySeatIndex(id, System.Math.Max(1, art.Seats.Count)) : -1;
                if (seat >= 0 && RoomAnimHelper.CanSeat(id, seat, Me, space) && Sit(thing.UID, seat, null, false))
                    return true;
                Say("mine_kzone_flowers_toast_occupied");
                return false;
            case AnimType.HeldItem:
                return Hold(thing.UID);
            default:
                return true;
        }
    }

    /// <param name="oldSeat">What it leaves, when its record no longer names it.</param>
    /// <param name="withRecord">The server gets the avatar's whole record, too.</param>
    public static bool Sit(string seatUid, int seatIndex, string oldSeat, bool withRecord)
    {
        string id = RoomEntityFactory.GetObjectIdByUID(seatUid), space = RoomEntityFactory.GetSpaceIdByUID(seatUid);
        var (data, view) = (World.GetCRoomAvatarData(Me, space), World.GetCRoomAvatarView(Me, space));
        // Whatever can fail is checked here, before anything is changed, so a false result leaves
        // the avatar as it was.
        if (data == null || view == null || World.GetCFurniture(id, space) is not { } seat
            || RoomAnimHelper.GetTrap(view, World.GetCFurnitureView(id, space), seatIndex, out _) is not { } place)
            return false;
        // Must come before Interact: the conflicts are worked out from what the avatar does now,
        // and Interact changes that.
        var result = RoomAnimHelper.GetConflictResult(
            data, World.GetCRoomAvatar(Me, space), view, seatUid, World.GetCFurnitureData(id, space)?.AssetConfArtItem, false,
                seatIndex, oldSeat);
        List<FurnitureInfo> restored = null;
        result.RemoveConflicted(ref restored);
        data.Interact(seat, seatIndex, 0);
        // A seated avatar is carried by its seat and no longer takes up cells of its own in the
        // grid.
        World.GetCRoomGrid(space)?.Remove(data.UID);
        if (view.Go is { } shown)
        {
            // A tween still running would go on moving the avatar after it has been put on the
            // seat. With its parent set to the seat's place, a local position of zero puts it
            // exactly there.
            shown.Transform.KillTweens();
            shown.Transform.SetParent(place);
            (shown.Transform.LocalPosition, shown.Transform.LocalRotation) = (default, Quaternion.Identity);
        }
        RoomSound.SitDown();
        Tell(result, restored, withRecord);
        return true;
    }

    /// <summary>Gets up first where that is in the way.</summary>
    public static bool Hold(string itemUid)
    {
        string id = RoomEntityFactory.GetObjectIdByUID(itemUid), space = RoomEntityFactory.GetSpaceIdByUID(itemUid);
        var (data, view) = (World.GetCRoomAvatarData(Me, space), World.GetCRoomAvatarView(Me, space));
        if (data == null || view == null || World.GetCFurniture(id, space) is not { } item)
            return false;
        var result = RoomAnimHelper.GetConflictResult(
            data, World.GetCRoomAvatar(Me, space), view, itemUid, World.GetCFurnitureData(id, space)?.AssetConfArtItem, false, 0, null);
        // Getting up comes before RemoveConflicted and StartHold, because it can fail for want of
        // room; then the user is told and nothing has been taken in hand.
        if (result.AvatarChange == AvatarChange.SitToStand && !GetUp(result, view))
        {
            Say("kzone_personalspace_spacepage_toast_changepositionforuse");
            return false;
        }
        List<FurnitureInfo> restored = null;
        result.RemoveConflicted(ref restored);
        // Once in the hand, the thing gives up its cells in the grid.
        World.GetCRoomGrid(space)?.Remove(itemUid);
        data.StartHold(item);
        if (World.GetCHeldAnim(id, space) is { } held)
        {
            held.BindAvatar(Me);
            held.PlayHeldAnim(true);
        }
        Tell(result, restored, false);
        return true;
    }

    /// <summary>
    /// Looks for a standing place of A-pose size, 4x11x4, starting from the placement of the seat
    /// that is left. False when the room has no grid or the grid finds no place; the view is then
    /// untouched.
    /// </summary>
    static bool GetUp(ConflictResult result, CRoomAvatarView view)
    {
        if (World.GetCRoomGrid(view.SpaceId) is not { HasRoomGrid: true } grid
            || !grid.TryPlaceHard(view.UID, RoomAnimHelper.GetAPoseSize(),
            StackType.None, grid.GetInfo(result.OldSeat).Placement, result.ReplaceList, result.AvoidList, FaceDirection.FaceY, true))
            return false;
        // Read back from the grid, which may have settled on another place than the seat's. The
        // avatar leaves the seat's transform for the room's root before it is placed, so that it
        // no longer hangs on the seat.
        view.Placement = grid.GetInfo(view.UID).Placement;
        RoomUtil.SetFurnitureToRoot(view.Go?.Transform, view.SpaceId);
        view.Place(false, false);
        return true;
    }

    /// <summary>The room's own things in its hands go back to their places.</summary>
    public static void GiveBack()
    {
        string space = Store.SpaceId;
        if (World.GetCRoomAvatarData(Me, space) is not { } data || World.GetCRoomSync(space)?.RoomSyncModuel is not { } sync)
            return;
        data.StopAllHold_NotBag(out var held, space);
        var changes = new List<PostDynamicData>();
        // Each thing's animation is stopped before its hold is ended. Only those for which
        // StopHold returns a thing are reported to the server.
        foreach (var item in held)
        {
            World.GetCHeldAnim(item.BussinessId, space)?.Stop(true);
            if (data.StopHold(item.UID, true) is { } thing)
                changes.Add(sync.PostDynamicData2Server_RestoreHeld(thing, Me, false));
        }
        Tell(changes);
    }

    /// <summary>
    /// Collects the server changes of a conflict and queues them, then moves the views of the
    /// restored things to their positions. A null list of restored things counts as none.
    /// </summary>
    static void Tell(ConflictResult result, List<FurnitureInfo> restored, bool withRecord)
    {
        var changes = new List<PostDynamicData>();
        result.CollectPost2Server_Room(changes, restored, withRecord);
        Tell(changes);
        foreach (var thing in restored ?? [])
            if (World.GetCFurnitureView(thing.object_id, Store.SpaceId) is { } view)
                view.SyncPos(view.UID, false);
    }

    /// <summary>At once, or as soon as the server has answered what it was told before.</summary>
    public static void Tell(List<PostDynamicData> changes)
    {
        // Read before adding: a queue that isn't empty means that a delayed Send is already under
        // way and will take these changes along. Starting another would give two retry loops. Null
        // entries are dropped, and if nothing is left Send returns at once.
        bool isWaiting = waiting.Count > 0;
        waiting.AddRange(changes.Where(c => c != null));
        if (!isWaiting)
            Send(Store.SpaceId);
    }

    static void Send(string space)
    {
        if (waiting.Count == 0)
            return;
        // The room is compared again on each try, since the user may have left it during the
        // delay. Whatever waits is then discarded, as it is when the room has no sync.
        if (Store.SpaceId != space || World?.GetCRoomSync(space)?.RoomSyncModuel is not { } sync)
        {
            waiting.Clear();
        }
        else if (!sync.CanPostSyncMsg())
        {
            // The queue is kept, and its not being empty is what stops Tell from starting a second
            // loop.
            MonoManager.Instance.DelayCall(FramesToWait, () => Send(space));
        }
        else
        {
            // A copy is handed over, because the queue itself is cleared right after.
            sync.PostSyncData2ServerMain([.. waiting]);
            waiting.Clear();
        }
    }
}
