/*
 * Finds the room object under the pointer. GetClickObj and GetClickObjForAR each cast one ray from
 * MainCamera into the shared list hits, let Pick or PickNearest choose from it, and clear it
 * again. The choosers and their helpers read that list as ordered from near to far, so hits[0]
 * counts as what lies in front. Initial has to set the layer masks first: with a mask of 0, First
 * finds nothing. Pick goes by a fixed order of kinds, PickNearest mainly by distance from the
 * camera.
 */
using System.Collections.Generic;
using System.Numerics;

// What lies under the finger.
public partial class RoomWaitInput
{
    const string Board = "DisplayBoard";
    const float Near = 1000, Far = 10000;

    /// <summary>
    /// Shared by all instances and filled anew for each pick, so one pick must end before another
    /// starts.
    /// </summary>
    static readonly List<RaycastHit> hits = [];

    /// <summary>
    /// Pictures and creatures only when nothing lies before them; then avatars before furniture, signs, flowers and wall pictures,
    /// whatever is nearest; and the room itself last.
    /// </summary>
    public IRoomObj GetClickObj(bool isOnUI)
    {
        if (isOnUI || MainCamera == null || RaycastUtility.IsPointerOverUIObject())
            return null;
        // One walk through all colliders serves every question.
        Physics.RaycastAll(MainCamera.ScreenRay(Input.PointerPosition), hits, Far);
        var picked = Pick();
        hits.Clear();
        return picked;
    }

    IRoomObj Pick()
    {
        if (hits.Count == 0)
            return null;
        var first = hits[0].SceneObject;
        // Only the foremost hit is asked, so a board behind a chair isn't taken here. One that is
        // 1200 away is passed over too, and the layers below decide.
        if (hits[0].Distance <= Near && ((IRoomObj)BoardOf(first) ?? CreatureOf(first)) is { } near)
            return near;
        // Once a layer has a hit, the layers after it aren't asked, even if the component looked
        // for is missing.
        if (First(_playerLayer) is { } player)
            return player.GetInParents<RoomPlayer>();
        if (First(_furnitureLayer) is { } thing)
            return Using(thing.GetInParents<Furniture>());
        if (First(_ui3dLayer) is { } icon)
            return icon.GetInParents<Room3dIcon>();
        if (First(_flowerLayer) is { } flower)
            return flower.Get<Flower>();
        if (First(wallContainerLayer) is { } container)
            return container.Get<WallContainer>();
        return (IRoomObj)first.GetInParents<POIRoomContentClick>() ?? (IRoomObj)first.GetInParents<Wall>() ?? (IRoomObj)first.GetInParents<Floor>()
            ?? first.GetInParents<NewFlowerSlot>();
    }

    /// <summary>The creature on it, if the finger points at that, too.</summary>
    static IRoomObj Using(Furniture furniture)
    {
        foreach (var hit in hits)
            if (hit.SceneObject.GetInParents<Plimmo>() is { } creature && creature != null && creature.GetInParents<Furniture>() == furniture)
                return creature;
        return furniture;
    }

    static SceneObject First(int mask)
    {
        // The shift binds tighter than the and: layer 5 gives 1 << 5 = 32, and that bit is looked
        // up in the mask.
        foreach (var hit in hits)
            if ((mask & 1 << hit.SceneObject.Layer) != 0)
                return hit.SceneObject;
        return null;
    }

    static Furniture BoardOf(SceneObject o) => o.Tag == Board ? o.GetInParents<Furniture>() : null;

    /// <summary>One that sits on a piece of furniture doesn't stand for it.</summary>
    static Plimmo CreatureOf(SceneObject o) => o.GetInParents<Plimmo>() ?? (o.GetInParents<Furniture>() == null ? o.GetInChildren<Plimmo>() : null);

    /// <summary>What stands nearest, of any kind.</summary>
    public IRoomObj GetClickObjForAR()
    {
        if (MainCamera == null)
            return null;
        Physics.RaycastAll(MainCamera.ScreenRay(Input.PointerPosition), hits, Far);
        var picked = PickNearest();
        hits.Clear();
        return picked;
    }

    IRoomObj PickNearest()
    {
        if (hits.Count == 0)
            return null;
        var first = hits[0].SceneObject;
        if (hits[0].Distance <= Near && BoardOf(first) is { } board)
            return board;
        Component nearest = null;
        // Nearer asks for strictly less, so a thing 1000 or more away isn't picked, and of two
        // equally far the one asked first stays.
        float distance = Near;
        Nearer(First(_playerLayer)?.GetInParents<RoomPlayer>(), ref nearest, ref distance);
        Nearer(First(_furnitureLayer)?.GetInParents<Furniture>(), ref nearest, ref distance);
        Nearer(First(_ui3dLayer)?.GetInParents<Room3dIcon>(), ref nearest, ref distance);
        Nearer(First(wallContainerLayer)?.Get<WallContainer>(), ref nearest, ref distance);
        Nearer(first.GetInParents<POIRoomContentClick>(), ref nearest, ref distance);
        return nearest as IRoomObj;
    }

    /// <summary>
    /// Measures to the thing's own position, not to where the ray met it. With an avatar at 400,
    /// furniture at 300 replaces it, and an icon at 350 then changes nothing.
    /// </summary>
    void Nearer(Component found, ref Component nearest, ref float distance)
    {
        if (found != null && Vector3.Distance(_camera.Transform.Position, found.Transform.Position) is var away && away < distance)
            (nearest, distance) = (found, away);
    }
}
