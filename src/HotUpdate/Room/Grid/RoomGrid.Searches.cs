/*
 * Finds places for things on the grid and works out what would have to make way for them.
 * TryRandomPosition gathers places per surface through GetValidPosition and GetValidPositionFace,
 * which test every cell of the room against the grid as it is now, and then picks one.
 * VacateCandidateY uses that search as its test while it takes things up and lays some back, so it
 * leaves the grid changed. The other candidate methods ask WalkGrid in Check mode and return ids.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static App.Data.Models.StackType;

// Finding a place, and making one.
public partial class RoomGrid
{
    /// <summary>
    /// A place on any of the surfaces in <paramref name="direction"/>: the nearest to <paramref name="center"/> when given, else by chance.
    /// With <paramref name="onlyCheck"/> it only tells whether there is one. <paramref name="checkSize"/> has to fit in, too.
    /// </summary>
    public bool TryRandomPosition(List<GridItemInfo> children, FurniturePlacement oldPlacement, Cells oriSize, FaceDirection direction,
        ObjRotation? rotation, StackType stackType, bool onlyGround, Vector3? center, bool onlyCheck, out FurniturePlacement placement,
        Cells checkSize)
    {
        var list = new List<FurniturePlacement>();
        // The list fills in the order floor, x, z, and random picks index into it, so reordering
        // the searches changes the outcome for a given seed. A cube is sought on the floor only.
        Search(FaceDirection.FaceY);
        if (!Has(stackType, StackType.IsCube))
        {
            Search(FaceDirection.FaceX);
            Search(FaceDirection.FaceZ);
        }
        placement = new() { Direction = FaceDirection.FaceX };
        // Leaves before any random number is drawn, so a mere check doesn't shift later picks. The
        // placement is then only a default and not a place that was found.
        if (list.Count == 0 || onlyCheck)
            return list.Count > 0;
        // The search tries two of the four rotations; the other two take the same cells.
        bool flip = rotation == null && _random.Next(2) == 1;
        // A lone place is taken as it is. Otherwise the centre decides, and when it is missing or
        // no place is near enough, checkSize or else chance does.
        var chosen = list.Count == 1 ? list[0] : center is { } middle && Nearest(list, oriSize, middle) is { } nearest ? nearest
            : checkSize != default ? list.MaxBy(p => GlobalSize(p, p.Size).sqrMagnitude) : list[_random.Next(list.Count)];
        // Size only carried checkSize through the search, so it is cleared. The half turn comes
        // only when the caller left the rotation open.
        placement = chosen with { Rotation = Flip(chosen.Rotation, flip), Size = default };
        return true;

        void Search(FaceDirection face)
        {
            // When only checking, one place on an earlier surface makes the later ones needless.
            if ((direction & face) != 0 && !(onlyCheck && list.Count > 0))
                GetValidPosition(children, oldPlacement, oriSize, face, rotation, stackType, onlyGround, list, checkSize, onlyCheck);
        }
    }

    FurniturePlacement? Nearest(List<FurniturePlacement> list, Cells size, Vector3 center)
    {
        // Also a limit: places at this distance or beyond never count, and if all are that far the
        // answer is null and the caller chooses otherwise.
        float least = 100000;
        var tied = new List<FurniturePlacement>();
        foreach (var place in list)
        {
            // Measured from the middle of the thing and not from its corner: at x 4 with a turned
            // size of 6 the middle is 7.
            float distance = Vector3.Distance(place.Position.ToVector() + GlobalSize(place, size).ToVector() / 2, center);
            if (distance < least)
            {
                least = distance;
                tied.Clear();
            }
            else if (distance > least || tied.Count == 0)
                continue;
            tied.Add(place);
        }
        // Places at exactly the same distance are kept together, and chance decides between them.
        return tied.Count switch { 0 => null, 1 => tied[0], _ => tied[_random.Next(tied.Count)] };
    }

    /// <summary>Half a turn.</summary>
    public static ObjRotation Flip(ObjRotation rot, bool enable) => (rot, enable) switch
    {
        (ObjRotation.Zero, true) => ObjRotation.Turn2,
        (ObjRotation.Turn1, true) => ObjRotation.Turn3,
        (ObjRotation.Turn2, true) => ObjRotation.Zero,
        (ObjRotation.Turn3, true) => ObjRotation.Turn1,
        _ => rot,
    };

    /// <summary>Adds every valid place to <paramref name="list"/>; without a rotation, those of both footprints.</summary>
    public void GetValidPosition(List<GridItemInfo> children, FurniturePlacement oldPlacement, Cells oriSize, FaceDirection objFd,
        ObjRotation? rotation, StackType stackType, bool onlyGround, List<FurniturePlacement> list, Cells checkSize, bool onlyFirst = false)
    {
        // The list may hold places from other surfaces already; only those from here on may be
        // copied below.
        int first = list.Count;
        GetValidPositionFace(children, oldPlacement, oriSize, objFd, rotation ?? ObjRotation.Zero, stackType, onlyGround, list,
            checkSize, onlyFirst);
        if (rotation != null || onlyFirst && list.Count > 0)
            return;
        // On a wall, or with a square base such as 4 by 4, the quarter turn is taken to need the
        // same cells, so the places found are copied instead of searched again. With a checkSize
        // both rotations are tested.
        bool isSame = checkSize == default && (objFd != FaceDirection.FaceY || oriSize.x == oriSize.z);
        // The end is read once before the loop, which would otherwise run on over its own
        // additions.
        if (isSame)
            for (int i = first, end = list.Count; i < end; i++)
                list.Add(list[i] with { Rotation = ObjRotation.Turn1 });
        else
            GetValidPositionFace(children, oldPlacement, oriSize, objFd, ObjRotation.Turn1, stackType, onlyGround, list, checkSize,
                onlyFirst);
    }

    /// <summary>Chance picks from the list, so its order matters: x outermost, then y, then z.</summary>
    public void GetValidPositionFace(List<GridItemInfo> children, FurniturePlacement oldPlacement, Cells oriSize, FaceDirection objFd,
        ObjRotation objRotation, StackType stackType, bool onlyGround, List<FurniturePlacement> list, Cells checkSize,
            bool onlyFirst = false)
    {
        var (min, max) = (RoomMin, RoomMax);
        // With onlyGround the y loop covers the lowest layer alone.
        int topY = onlyGround ? min.y + 1 : max.y;
        bool isPier = Has(stackType, IsPier);
        for (int x = min.x; x < max.x; x++)
            for (int y = min.y; y < topY; y++)
                for (int z = min.z; z < max.z; z++)
                {
                    var place = new FurniturePlacement { Position = new(x, y, z), Direction = objFd, Rotation = objRotation };
                    // A place needs both: something to rest on, with its children considered, and
                    // free cells.
                    if (!CheckFoundationAndChild(children, oldPlacement, place, oriSize, stackType).Succeed
                        || !CheckSpace(oriSize, place, isPier, stackType))
                        continue;
                    if (onlyGround && checkSize != default)
                    {
                        if (!FitsInside(place, GlobalSize(place, oriSize), checkSize, stackType))
                            continue;
                        // Marks the place as one where checkSize fits; TryRandomPosition reads the
                        // size when it chooses.
                        place.Size = checkSize;
                    }
                    list.Add(place);
                    if (onlyFirst)
                        return;
                }
    }

    bool FitsInside(FurniturePlacement place, Cells size, Cells checkSize, StackType stackType)
    {
        var corner = place.Position;
        // Slides the smaller box over the larger: 4 within 6 tries offsets 0, 1 and 2, and a box
        // that is too large tries none, giving false. The y loop ends at 0, so a corner above that
        // has no room either.
        for (int x = 0; x + checkSize.x <= size.x; x++)
            for (int y = corner.y; y <= 0; y++)
                for (int z = 0; z + checkSize.z <= size.z; z++)
                {
                    place.Position = new(corner.x + x, y, corner.z + z);
                    if (CheckSpace(checkSize, place, false, stackType))
                        return true;
                }
        return false;
    }

    /// <summary>Clears the floor for something of that size, with as little as possible. What it answers is off the grid.</summary>
    public HashSet<string> VacateCandidateY(Cells oriSize)
    {
        // Only things that nothing carries are scored, since LayUp takes up a whole set and what
        // stands on them goes along.
        var scores = new List<VacateScore>();
        foreach (var info in _items.Values)
            if (!IsCarried(info))
                scores.Add(new(info.Id, CalScore(info)));
        // The highest score comes first and the loop below starts at the end, so the things with
        // the lowest scores are lifted first.
        scores.Sort((a, b) => b.Score.CompareTo(a.Score));

        var lifted = new List<GridItemSet>();
        var gone = new HashSet<string>();
        // Room is tested before each lift, so nothing is touched when there is enough already, and
        // lifting stops at the first success.
        for (int i = scores.Count - 1; i >= 0 && !HasRoom(); i--)
            if (IsInRoomGrid(scores[i].Id))
                lifted.Add(Lift(scores[i].Id));
        // Some may have been taken up in vain. The last one made the room.
        for (int i = 0; i < lifted.Count - 1; i++)
        {
            // Each set but the last goes back on trial and is lifted again if the room is lost.
            // With A, B and C lifted, A and B are tried while C stays up.
            LayDown(lifted[i], null);
            if (!HasRoom())
                Lift(lifted[i].Root);
        }
        // Holds everything that was ever lifted, so what was laid down again has to leave it. The
        // rest stays off the grid when the method returns, and the caller has to deal with it.
        gone.RemoveWhere(IsInRoomGrid);
        return gone;

        // Asks for the unturned size on the lowest floor layer only, and as a check, so no random
        // number is used.
        bool HasRoom() => TryRandomPosition(null, default, oriSize, FaceDirection.FaceY, ObjRotation.Zero, None, true, null, true,
            out _, default);

        GridItemSet Lift(string id)
        {
            var set = LayUp(id);
            gone.UnionWith(set.All());
            return set;
        }
    }

    /// <summary>
    /// The score is taken once, before anything is lifted, and isn't updated as the grid changes.
    /// </summary>
    readonly record struct VacateScore(string Id, int Score);

    /// <summary>Who is in the cells that something would take.</summary>
    public HashSet<string> CollectConflict(Cells oriSize, FurniturePlacement placement, StackType stackType)
    {
        var found = new HashSet<string>();
        // WalkGrid's own answer is not needed here; the ids it adds to the set are the result.
        WalkGrid(null, oriSize, placement, WalkMode.Check, found, stackType);
        return found;
    }

    /// <summary>What would make way: nothing that something stands on.</summary>
    public HashSet<string> InteractCandidate(FurniturePlacement placement, GridItemConf conf)
    {
        var size = conf.Size;
        // A size.x of 0 has no extent to collide with, so it is widened to 1. Facing x or z, the
        // box also steps one cell back: a FaceX placement at x 16 asks about x 15.
        if (size.x == 0)
        {
            if (placement.Direction == FaceDirection.FaceZ)
                placement.Position.z--;
            else if (placement.Direction == FaceDirection.FaceX)
                placement.Position.x--;
            size.x = 1;
        }
        var found = CollectConflict(size, placement, conf.StackType);
        // Runs before the flat things are added, so this filter applies to the first pass only.
        found.RemoveWhere(id => HasAffected(GetInfo(id)));
        // A second pass with thickness 0 finds flat things. Each is added only if WalkGrid answers
        // true for it at its own place when made 1 thick.
        foreach (string id in CollectConflict(SetThick(conf.Size, placement.Direction, 0), placement, conf.StackType))
        {
            var flat = GetInfo(id);
            if (WalkGrid(null, SetThick(flat.Conf.Size, flat.Placement.Direction, 1), flat.Placement, WalkMode.Check, null,
                flat.Conf.StackType))
                found.Add(id);
        }
        return found;
    }

    /// <summary>What is in the way of a pier, down to the ground.</summary>
    public HashSet<string> PierCandidate(FurniturePlacement placement, GridItemConf conf)
    {
        var size = GlobalSize(placement, conf.Size);
        // Sides of 0 become 1, so that something flat still covers cells that can conflict.
        size = new(size.x == 0 ? 1 : size.x, size.y < 1 ? 1 : size.y, size.z == 0 ? 1 : size.z);
        // Takes in one more cell below while the top stays where it is: y 3 with height 5 becomes
        // y 2 with height 6, and both end at 8.
        if (placement.Position.y > 0)
        {
            placement.Position.y--;
            size.y++;
        }
        // The size is turned already, so the placement is passed facing up and unrotated; keeping
        // its own rotation would turn the size twice.
        return CollectConflict(size, placement with { Direction = FaceDirection.FaceY, Rotation = ObjRotation.Zero }, conf.StackType);
    }
}
