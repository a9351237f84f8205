using System.Collections.Generic;

// Turning what stands on the floor, with all that it carries.
public partial class RoomGrid
{
    /// <summary>
    /// A quarter turn, or more where the next one doesn't fit. False when it can only stand as it did; then nothing changes. What no
    /// longer has anything to rest on is <paramref name="dropped"/>.
    /// </summary>
    public bool Rotate(string id, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        rotated = dropped = null;
        if (GetInfo(id).Placement.Direction != FaceDirection.FaceY)
            return false;
        var set = LayUp(id);
        for (int turn = 1; turn <= 4; turn++)
        {
            Turn(set);
            var (placement, conf) = (set.RootInfo.Placement, set.RootInfo.Conf);
            bool fits = CheckFoundationAndChild(set.ChildrenInfo, placement, placement, conf).Succeed;
            if (turn == 4)
            {
                foreach (var info in set.AllInfo())
                    AddEntity(info.Id, info.Placement, info.Conf);
                dropped = fits ? [] : null;
            }
            else if (fits)
            {
                var placed = new HashSet<string>();
                LayDown(set, placed);
                dropped = CollectFurniture(set, [], placed);
                rotated = [.. set.RootAndChildren()];
                return true;
            }
        }
        return false;
    }

    /// <summary>By a quarter, on the spot.</summary>
    public void Turn(GridItemSet set) => RotateYAll(set, TurningCenter(set.RootInfo));

    // Doubled, and half a cell aside where a turn wouldn't end on whole cells: to and fro, so that nothing wanders off.
    static Cells TurningCenter(in GridItemInfo info)
    {
        var (at, size) = (info.Placement.Position, GlobalSize(info));
        int aside = (size.x + size.z) % 2 == 0 ? 0 : size.x % 2 == 0 ? -1 : 1;
        return new(2 * at.x + size.x + aside, 2 * at.y + size.y, 2 * at.z + size.z);
    }

    public void RotateYAll(GridItemSet set, Cells center)
    {
        set.RootInfo = RotateY(set.RootInfo, center);
        for (int i = 0; i < set.ChildrenInfo.Count; i++)
            set.ChildrenInfo[i] = RotateY(set.ChildrenInfo[i], center);
    }

    /// <summary>From x towards z, about a doubled centre.</summary>
    public GridItemInfo RotateY(GridItemInfo info, Cells center)
    {
        ref var placement = ref info.Placement;
        // Models turn the other way with growing rotation.
        if (placement.Direction == FaceDirection.FaceY)
            placement.Rotation = GridHelper.PreviousRotation(placement.Rotation);
        else
            placement.Direction = GridHelper.NextFace(placement.Direction);
        var (old, size) = (placement.Position, GlobalSize(info));
        placement.Position = new((center.x + center.z - 2 * (old.z + size.x)) / 2, old.y, (center.z - center.x + 2 * old.x) / 2);
        return info;
    }
}
