/*
 * Settles where an avatar is and whether it shows while it uses things, and steps through its ways
 * of using them. ShowWith hides the model until its seat has loaded and decides HasNoSeat, which
 * the default animation reads to let the avatar stand instead. StopObjInteract ends one use
 * according to the thing's AnimType, and RemovePropFurniture calls it before it takes furniture
 * out of the room. AllExtraAnimCount and NextAnim work on the same state, pose, sitting and
 * holding components.
 */
using System;
using System.Linq;

// What it does with things, as others see and end it.
public partial class CRoomAvatarView
{
    /// <summary>Its record names a seat that can't be had: it stands meanwhile.</summary>
    public bool HasNoSeat { get; private set; }

    CSitAnim Sitting => World.GetCSitAnim(BussinessId, SpaceId);

    /// <summary>At its place, or as near as there is room.</summary>
    public void StandSomewhere()
    {
        // A place found by PlaceNear is enough for somebody on their feet. If none is found, or
        // the record still names a thing in use, the model goes to the recorded place.
        if (_trans?.PlaceNear() != true || _data.Info.interacted_by is { Count: > 0 })
            SyncPos();
    }

    /// <summary>Nobody is seen before their seat is.</summary>
    public void ShowWith(CFurnitureView seat)
    {
        if (Go is not { } shown || !IsComplete())
            return;
        // A seat that is missing or has failed doesn't count as loading, so nobody stays hidden
        // because of it.
        bool isLoading = seat is { HasFailed: false } && !seat.IsComplete(), hadNoSeat = HasNoSeat;
        // A null seat passes every test: it isn't loading, null != false holds, and IsState(null)
        // is false, so HasNoSeat becomes true unless the avatar already sits.
        HasNoSeat = !isLoading && !InteractingSit && seat?.Conf?.canInteraction != false && !IsState(seat);
        // Only at the change to true, or each call would place the avatar again.
        if (HasNoSeat && !hadNoSeat)
            StandSomewhere();
        // Equal means wrong: visible while the seat loads, or hidden when it doesn't.
        if (shown.ActiveSelf == isLoading)
            shown.SetActive(!isLoading);
    }

    static bool IsState(CFurnitureView thing) =>
        thing is { HasFailed: false } && RoomAnimHelper.GetAssetConf(thing.Info?.asset_id)?.AnimType == (int)AnimType.State;

    /// <summary>Ends what it does with that thing.</summary>
    /// <param name="align">Afterwards it stands where the thing is.</param>
    public void StopObjInteract(string furnitureUid, bool align, bool resetSkill)
    {
        if (string.IsNullOrEmpty(furnitureUid))
            return;
        string id = RoomEntityFactory.GetObjectIdByUID(furnitureUid), space = RoomEntityFactory.GetSpaceIdByUID(furnitureUid);
        if (World.GetCFurnitureData(id, space) is not { } thing)
            return;
        var kind = (AnimType?)thing.AssetConfArtItem?.AnimType;
        // A State thing passes its place on whatever align says, a SitItem only with align; for
        // the rest the avatar keeps its own.
        if ((kind == AnimType.State || kind == AnimType.SitItem && align) && World.GetCFurnitureView(id, space) is { } seat)
            Placement = seat.Placement;
        if (kind == AnimType.State)
            World.GetCStateAnim(BussinessId, SpaceId)?.Stop();
        else if (kind == AnimType.HeldItem)
            World.GetCHeldAnim(id, space)?.Stop(resetSkill);
        else if (kind == AnimType.SitItem)
            Sitting?.Stop();
        // Looked at later, as something else may have begun by then. The avatar gets an animation
        // from its record only if no skill graph is left on it; without a model the comparison
        // with false fails and nothing happens.
        MonoManager.Instance.DelayCall(1, () =>
        {
            if (avatar?.GetCom<CM_AvatarSkillPlayController>()?.HasSkillGraph() == false
                && RoomAnimHelper.TrySetAnimation(_data?.Info, SpaceId))
                SyncPos();
        });
    }

    /// <summary>It sits down: what it brought along leaves the room.</summary>
    public void RemovePropFurniture()
    {
        if (World.GetCRoomDataModuleData(SpaceId)?.RoomDataModule?.RoomInfo is not { } info || _data?.IsComplete() != true)
            return;
        if (Go is { } shown)
            RoomUtil.SetFurnitureToRoot(shown.Transform, SpaceId);
        if (_defaultAnim?.IsComplete() == true && _data.Info.OwnFurnitureID is { Count: > 0 } brought)
        {
            // The record gets a new list while the loop walks the old one, so changes to the
            // record's list during removal can't upset the loop.
            _data.Info.OwnFurnitureID = [];
            foreach (string id in brought)
            {
                // The place is copied while the prop can still be looked up, before its removal
                // below. Users with "_preview" in their id keep their own.
                if (!_data.Info.userid.Contains("_preview") && info.FindFurnitureInfo(id) is FurnitureInfo prop)
                {
                    (_data.Info.Position, _data.Info.Rotation) = (prop.Position, prop.Rotation);
                    _trans?.Place();
                }
                _defaultAnim.SaveAnimIndex();
                StopObjInteract(RoomEntityFactory.GetEntityUid(SpaceId, id), true, true);
                World.RoomEntityMgr.RemoveFurnitureEntity(SpaceId, id, true);
            }
        }
        string used = _data.GetFirstInteractFurnitureId();
        // Any other thing in use is left alone; fireworks are stopped, struck from the record and
        // removed.
        if (World.GetCFurnitureData(used, SpaceId)?.FurnitureConf?.furnitureType != nameof(FURNITURETYPE.fireworks))
            return;
        StopObjInteract(RoomEntityFactory.GetEntityUid(SpaceId, used), true, true);
        _defaultAnim?.SetAPoseAnimation();
        _data.Info.interacted_by = null;
        _trans?.Place();
        World.RoomEntityMgr.RemoveFurnitureEntity(SpaceId, used, true);
    }

    CHeldAnim[] Held => [.. _data.GetHeldFurnitureIds().Select(id => World.GetCHeldAnim(id, SpaceId)).Where(h => h != null)];

    /// <summary>
    /// The way in use isn't an extra one: 3 give 2, and 0 gives 0, not -1.
    /// </summary>
    static int Extra(int animations) => Math.Max(0, animations - 1);

    /// <summary>How many other ways there are to do what it does.</summary>
    public int AllExtraAnimCount()
    {
        if (World.GetCStateAnim(BussinessId, SpaceId)?.GetTotalAnimCount() is > 1 and var states)
            return states - 1;
        // With 3 ways to sit, 2 poses and one held thing with 4 ways, this is 2 + 1 + 3 = 6. A
        // state with more than one way has returned above and is counted alone.
        return Extra(Sitting?.GetTotalAnimCount() ?? 0) + Extra(World.GetCPoseAnim(BussinessId, SpaceId)?.GetTotalAnimCount() ?? 0)
            + Held.Sum(h => Extra(h.GetTotalAnimCount()));
    }

    /// <summary>The next of them: all ways to sit, then those to hold each thing, then anew.</summary>
    public void NextAnim()
    {
        var state = World.GetCStateAnim(BussinessId, SpaceId);
        var pose = World.GetCPoseAnim(BussinessId, SpaceId);
        // A state whose index is in range comes first, then a pose; sitting and holding have their
        // turn only when neither applies.
        if (state != null && state.CurAnimIndexState >= 0 && state.CurAnimIndexState < state.GetTotalAnimCount())
        {
            state.NextInteractAnimState();
            return;
        }
        if (pose != null && pose.CurAnimIndex >= 0 && pose.CurAnimIndex < pose.GetTotalAnimCount())
        {
            pose.PlayNextAnim();
            return;
        }
        var (sitting, held) = (Sitting, Held);
        // The first try looks for a way not reached yet. With sitting and one held thing both at
        // index 1 of 2, 1 + 1 < 2 fails for each, so NextRound is set on both and the second try
        // takes sitting. The held thing's flag stays set for a later call.
        if (Step())
            return;
        if (sitting != null)
            sitting.NextRound = true;
        foreach (var hold in held)
            hold.NextRound = true;
        Step();

        bool Step()
        {
            if (sitting?.GetTotalAnimCount() is > 0 and var ways && (sitting.CurAnimIndexSit + 1 < ways || sitting.NextRound))
            {
                sitting.NextRound = false;
                sitting.NextInteractAnimSit();
                return true;
            }
            if (Array.Find(held, h => h.CurAnimIndexHeld + 1 < h.GetTotalAnimCount() || h.NextRound) is not { } hold)
                return false;
            hold.NextRound = false;
            hold.NextAnimHeld();
            return true;
        }
    }
}
