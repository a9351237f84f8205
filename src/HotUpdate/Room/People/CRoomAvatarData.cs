/*
 * Holds one avatar's record and edits it when the avatar sits down, gets up, takes a thing or lets
 * it go. SetData has to bring Info first; without it these changes do nothing. For a thing in use,
 * the avatar's interacted_by names the thing and the thing's hold_with names the avatar; for a
 * thing in the hand the two maps swap. StopInteractOrHold finds out which applies and passes on to
 * StopInteract or StopHold, and the latter can also put the thing back on the grid.
 */
using System.Collections.Generic;
using System.Linq;
using static RoomEntityFactory;

/// <summary>
/// The record of an avatar, and every change of what it does with things. Both sides of each relation change together:
/// see <see cref="FurnitureInfo"/> for how the two maps cross over.
/// </summary>
public partial class CRoomAvatarData(string uid) : RoomBaseComponent(uid)
{
    const int Standing = 2;

    /// <summary>Shared with the room's data.</summary>
    public UserAvatarInfo Info { get; private set; }

    /// <summary>How it takes its place on the grid.</summary>
    public FurnitureConf Conf { get; private set; }

    /// <summary>Somebody pokes it: it does nothing of its own meanwhile.</summary>
    public bool IsPoke;

    public override bool IsComplete() => Info != null && Conf != null;

    /// <summary>
    /// A record of another kind becomes null through "as", and IsComplete stays false.
    /// </summary>
    public void SetData(FurnitureInfo info, FurnitureConf conf) => (Info, Conf) = (info as UserAvatarInfo, conf);
    public void SetData(FurnitureInfo info) => Info = info as UserAvatarInfo;

    public void SetAvatarAnimIndex(int index)
    {
        if (Info != null)
            Info.AvatarAnimIndex = index;
    }

    public void SetCoord(Cells position)
    {
        if (Info != null)
            Info.Position = position;
    }

    /// <summary>
    /// Null when the thing has no data component in that space; callers then change the avatar's
    /// side alone.
    /// </summary>
    FurnitureInfo Thing(string id, string spaceId) => World.GetCFurnitureData(id, spaceId)?.FurnitureInfo;

    /// <summary>Removes an entry, and the map with its last one.</summary>
    static void Drop<T>(ref Dictionary<string, T> map, string key)
    {
        // Passed by ref because the field itself becomes null. From {a, b}, dropping a leaves {b},
        // and dropping b leaves null; a null map stays null.
        map?.Remove(key);
        if (map?.Count == 0)
            map = null;
    }

    /// <summary>Sits or lies down there. Whoever sat elsewhere ends that first: the old seat still names them.</summary>
    public void Interact(CFurniture furniture, int seatIndex, int animIndex)
    {
        if (furniture == null || Info == null)
            return;
        // Emptied first, so that the new entry is the only one: the two setters below write to the
        // first entry and would otherwise hit the old seat. They also need StartInteract to have
        // made it.
        Info.interacted_by?.Clear();
        StartInteract(furniture.BussinessId, furniture.SpaceId);
        SetSeatIndex(seatIndex);
        SetInteractAnimIndex(animIndex);
    }

    public void StartInteract(string furnitureId, string spaceId)
    {
        if (Info == null || string.IsNullOrEmpty(furnitureId))
            return;
        (Info.interacted_by ??= [])[furnitureId] = new();
        // Added to the map and not put in its place, as several avatars can use one thing.
        if (Thing(furnitureId, spaceId) is { } thing)
            (thing.hold_with ??= [])[Info.userid] = new();
    }

    public void StopInteract(string furnitureUid)
    {
        if (string.IsNullOrEmpty(furnitureUid) || Info == null)
            return;
        // The avatar's side is dropped even when the thing itself can't be found any more.
        Drop(ref Info.interacted_by, GetObjectIdByUID(furnitureUid));
        if (Thing(GetObjectIdByUID(furnitureUid), GetSpaceIdByUID(furnitureUid)) is { } thing)
            Drop(ref thing.hold_with, Info.userid);
    }

    public InteractByParam GetFirstInteractByParam() => FirstOf(Info?.interacted_by).Value;
    public string GetFirstInteractFurnitureId() => FirstOf(Info?.interacted_by).Key ?? "";
    public int GetSeatIndex() => GetFirstInteractByParam()?.interact_furniture_pos_index ?? 0;
    /// <summary>
    /// -1 tells that nothing is in use, while GetSeatIndex gives 0 both for the first seat and for
    /// none.
    /// </summary>
    public int GetInteractAnimIndex() => GetFirstInteractByParam()?.interact_furniture_anim_index ?? -1;

    // Asked for every frame.
    static KeyValuePair<string, T> FirstOf<T>(Dictionary<string, T> map)
    {
        // Leaves on the first pass. Going through the dictionary itself uses its struct enumerator
        // and allocates nothing; a null or empty map falls through to a pair with a null key.
        if (map != null)
            foreach (var entry in map)
                return entry;
        return default;
    }

    /// <summary>
    /// Taking a seat also resets the avatar's own animation index to Standing. Without anything in
    /// use, neither is changed.
    /// </summary>
    public void SetSeatIndex(int index)
    {
        if (GetFirstInteractByParam() is not { } use)
            return;
        use.interact_furniture_pos_index = index;
        SetAvatarAnimIndex(Standing);
    }

    public void SetInteractAnimIndex(int index)
    {
        if (GetFirstInteractByParam() is { } use)
            use.interact_furniture_anim_index = index;
    }

    /// <summary>Takes it out of anybody else's hands.</summary>
    public void StartHold(CFurniture furniture)
    {
        if (furniture == null || Info == null)
            return;
        var thing = Thing(furniture.BussinessId, furniture.SpaceId);
        // Each earlier holder loses the thing from their own map. This avatar is skipped, since
        // its entry is renewed below.
        foreach (string other in thing?.interacted_by?.Keys.ToArray() ?? [])
            if (other != Info.userid && World.GetCRoomAvatarData(other, furniture.SpaceId)?.Info is { } holder)
                Drop(ref holder.hold_with, furniture.BussinessId);
        (Info.hold_with ??= [])[furniture.BussinessId] = new();
        // A new map and not an added entry: a thing in the hand has one holder, while the avatar's
        // hold_with can name several things.
        if (thing != null)
            thing.interacted_by = new() { [Info.userid] = new() };
    }

    /// <param name="restore">Puts it back into the room, and answers with its record.</param>
    public FurnitureInfo StopHold(string furnitureUid, bool restore)
    {
        if (string.IsNullOrEmpty(furnitureUid) || Info == null)
            return null;
        string id = GetObjectIdByUID(furnitureUid);
        // Without an entity there is nothing to put back, so only the avatar's entry goes and the
        // answer is null, even with restore. The thing is looked up in the avatar's own space.
        if (World.EntityManager.FindEntity(furnitureUid) != null && World.GetCFurniture(id, SpaceId) is { } furniture)
            return StopHold(furniture, restore);
        Drop(ref Info.hold_with, id);
        return null;
    }

    public FurnitureInfo StopHold(CFurniture furniture, bool restore)
    {
        if (furniture == null || Info == null)
            return null;
        string id = furniture.BussinessId, space = furniture.SpaceId;
        var thing = Thing(id, space);
        // The whole map can go, because StartHold left a single holder in it.
        if (thing != null)
            thing.interacted_by = null;
        Drop(ref Info.hold_with, id);
        // The record is the answer even if PutBack found no place and took the thing out of the
        // room.
        if (restore)
        {
            PutBack(furniture, thing);
            return thing;
        }
        World.GetCFurnitureView(id, space)?.SyncPos(furniture.UID, false);
        return null;
    }

    // In its old place, else as near as it can stand, else it leaves the room.
    void PutBack(CFurniture furniture, FurnitureInfo thing)
    {
        string id = furniture.BussinessId, space = furniture.SpaceId;
        if (World.GetCFurnitureTransform(id, space) is not { } place)
            return;
        // PlaceSucceed tells how the latest attempt went, so it is read again after RandomPlace.
        place.Place();
        if (place.PlaceSucceed)
            return;
        place.RandomPlace(true, true, true);
        if (!place.PlaceSucceed)
        {
            // Entity and room record go together; otherwise the room's data would still list a
            // thing that isn't there.
            World.RoomEntityMgr.RemoveFurnitureEntity(space, id, true);
            World.GetCRoomDataModuleData(space)?.RoomDataModule?.RoomInfo?.DeleteFurnitureInfo(id);
            return;
        }
        World.GetCFurnitureView(id, space)?.SyncPos(furniture.UID, false);
        // RandomPlace may have found another spot, so the grid's answer is copied into the record.
        // The "is var" pattern always matches and only names the value; the default is never used.
        if (thing != null && World.GetCRoomGrid(space) is { } grid)
            (thing.Position, thing.Direction, thing.Rotation) = grid.GetInfo(furniture.UID).Placement is var found
                ? (found.Position, found.Direction, found.Rotation) : default;
    }

    public void StopInteractOrHold(string furnitureUid, bool restore)
    {
        if (string.IsNullOrEmpty(furnitureUid))
            return;
        string id = GetObjectIdByUID(furnitureUid);
        // The two tests are independent, so a thing both used and held is ended in both ways.
        // StopInteract doesn't touch the avatar's hold_with, which leaves the second test valid.
        if (Info?.interacted_by?.ContainsKey(id) == true)
            StopInteract(furnitureUid);
        if (Info?.hold_with?.ContainsKey(id) == true)
            StopHold(furnitureUid, restore);
    }

    /// <summary>The room's own things in its hands. They stay there.</summary>
    public void StopAllHold_NotBag(out List<CFurnitureView> held, string spaceId)
    {
        // Only gathers views and changes no record. Things without a view or from the bag are left
        // out, and the list is empty rather than null.
        held = [];
        foreach (string id in GetHeldFurnitureIds())
            if (World.GetCFurnitureView(id, spaceId) is { } view && !view.FurnitureSourceFromBag())
                held.Add(view);
    }

    /// <summary>
    /// A new list, so a caller can end holds while going through it; empty without a record.
    /// </summary>
    public List<string> GetHeldFurnitureIds() => [.. Info?.hold_with?.Keys ?? Enumerable.Empty<string>()];

    /// <summary>
    /// Null for an empty id, a missing record or a thing not in the hand. GetHeldAnimIndex then
    /// gives 0, and SetHeldAnimIndex does nothing.
    /// </summary>
    HoldWithParam Held(string id) => string.IsNullOrEmpty(id) ? null : Info?.hold_with?.GetValueOrDefault(id);

    public int GetHeldAnimIndex(string furnitureId) => Held(furnitureId)?.hold_furniture_anim_index ?? 0;

    public void SetHeldAnimIndex(string furnitureId, int index)
    {
        if (Held(furnitureId) is { } hold)
            hold.hold_furniture_anim_index = index;
    }
}
