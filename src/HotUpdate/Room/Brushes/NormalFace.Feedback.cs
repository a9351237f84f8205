using System;
using System.Collections.Generic;
using System.Numerics;
using static GridHelper;
using static RoomGrid;

// What a drag shows: where the thing would stand and whether it may, and on which faces it can go.
public abstract partial class NormalFace
{
    const int LiftOverPier = 4;

    /// <summary>In scene lengths, towards the viewer.</summary>
    const float BeforeOthers = 3;

    string _lastPierOutline = "";
    (FaceDirection Direction, bool IsPier)? _shownGrids;

    protected static CFurnitureView ViewOf(string uid) =>
        World.GetCFurnitureView(RoomEntityFactory.GetObjectIdByUID(uid), RoomEntityFactory.GetSpaceIdByUID(uid));

    static CFurnitureHighlight HighlightOf(string uid) =>
        World.GetCFurnitureHighlight(RoomEntityFactory.GetObjectIdByUID(uid), RoomEntityFactory.GetSpaceIdByUID(uid));

    protected void AddOutline(IEnumerable<string> uids, bool isDrop)
    {
        foreach (string uid in uids)
            AddOutline(uid, isDrop);
    }

    protected void RemoveOutline(IEnumerable<string> uids)
    {
        foreach (string uid in uids)
            RemoveOutline(uid);
    }

    protected static void AddOutline(string uid, bool isDrop) => HighlightOf(uid)?.AddOutline(isDrop, false);
    protected static void RemoveOutline(string uid) => HighlightOf(uid)?.RemoveOutline();

    // As AddOutline and RemoveOutline, in each frame: without the sequences.
    static void Outline(GridItemSet set, bool isShown, bool isDrop = false)
    {
        for (int i = -1; i < set.ChildrenInfo.Count; i++)
        {
            string uid = i < 0 ? set.Root : set.ChildrenInfo[i].Id;
            if (isShown)
                AddOutline(uid, isDrop);
            else
                RemoveOutline(uid);
        }
    }

    void ForgetPier()
    {
        if (_lastPierOutline != "")
            RemoveOutline(_lastPierOutline);
        _lastPierOutline = "";
    }

    /// <summary>Of the marker above it: red where it can't stay.</summary>
    protected static void SetArrowColor(bool isValid)
    {
        if (UIManager.Instance.GetUI(UIType.RoomFurniturePanel) != null)
            Messenger.Broadcast(MsgType.SetSelectArrowColor, isValid);
    }

    protected void ShowGrids(FaceDirection direction, bool isPier)
    {
        if (_shownGrids == (direction, isPier))
            return;
        _shownGrids = (direction, isPier);
        RoomTool.ShowGridWall(direction, isPier, _cRoomGrid.SpaceId);
    }

    protected void HideFeedback()
    {
        _shownGrids = null;
        _cGridShadow?.HideShader();
        _cGridWallMgr?.HideAllGrid();
    }

    static bool IsPier(GridItemSet set) => Test(set.RootInfo.Conf.StackType, StackType.IsPier);

    /// <summary>Once a frame, for what stands where the finger has it.</summary>
    /// <param name="pier">What it would be shown on, or "".</param>
    /// <param name="lift">In cells: how far it fell to where it can stand. The model stays at the finger.</param>
    protected virtual void RefreshGrid(GridItemSet set, RangeStrategy strategy, string pier, int lift)
    {
        var result = _cRoomGrid.CheckSpace(set);
        if (_lastPierOutline != pier)
            ForgetPier();
        if (string.IsNullOrEmpty(pier))
        {
            RefreshGridView(set, result, strategy == RangeStrategy.Drop, result.Succeed);
        }
        else
        {
            _lastPierOutline = pier;
            Outline(set, false);
            AddOutline(pier, false);
            _cGridShadow.HideShader();
            SetArrowColor(true);
            ShowGrids(result.Direction, IsPier(set));
            lift += LiftOverPier;
        }
        // What has no place there is drawn before walls and furniture, not half inside them.
        bool isInTheWay = !result.Succeed && set.RootInfo.Placement.Direction == FaceDirection.FaceY && Camera.Main != null;
        var nearer = isInTheWay ? -Camera.Main.Transform.Forward * BeforeOthers : default;
        var at = set.RootInfo.Placement.Position;
        if (lift != 0)
            set.SetPosition(at + new Cells(0, lift, 0));
        Show(set.RootInfo, result.Direction, nearer);
        foreach (var child in set.ChildrenInfo)
            Show(child, result.Direction, nearer);
        if (lift != 0)
            set.SetPosition(at);
        foreach (var affected in set.AffectedInfo)
            Show(affected, result.Direction);
    }

    static void Show(GridItemInfo item, FaceDirection direction, Vector3 offset = default) =>
        ViewOf(item.Id)?.SyncPos(item.Id, item.Placement, direction, false, offset);

    protected virtual void RefreshGridView(GridItemSet set, CshResult dir, bool isDrop, bool isSucceed)
    {
        Outline(set, isDrop, isDrop);
        if (isDrop)
            _cGridShadow.HideShader();
        else
            ShowShader(set, dir, isSucceed);
        SetArrowColor(isSucceed);
        ShowGrids(dir.Direction, IsPier(set));
    }

    /// <summary>One shadow for it and all that it carries.</summary>
    protected void ShowShader(GridItemSet set, CshResult dir, bool isSucceed)
    {
        var root = set.RootInfo.Placement;
        var ((x, y, z), (width, height, depth)) = (root.Position, GlobalSizeOf(set.RootInfo));
        foreach (var child in set.ChildrenInfo)
        {
            var (other, otherSize) = (child.Placement.Position, GlobalSizeOf(child));
            MergeRange(ref x, ref width, other.x, otherSize.x);
            MergeRange(ref y, ref height, other.y, otherSize.y);
            MergeRange(ref z, ref depth, other.z, otherSize.z);
        }
        var (at, size) = (new Cells(x, y, z), new Cells(width, height, depth));
        at = root.Direction switch
        {
            FaceDirection.FaceX => at with { x = root.Position.x },
            FaceDirection.FaceZ => at with { z = root.Position.z },
            _ => at with { y = root.Position.y },
        };
        var facing = dir.Direction == FaceDirection.None ? root.Direction : dir.Direction;
        var center = FurnitureHelper.GetCenterPosition(size, at, facing, root.Rotation, false);
        _cGridShadow.ShowShader(dir.Direction, center.position, size, isSucceed, root);
    }

    /// <summary>What one thing takes of the floor.</summary>
    protected void ShowFootprint(FurniturePlacement placement, Cells size, bool isValid)
    {
        var global = GetGlobalSize(placement.Direction, size, placement.Rotation);
        var center = FurnitureHelper.GetCenterPosition(global, placement.Position, placement.Direction, placement.Rotation, false);
        _cGridShadow.ShowShader(placement.Direction, center.position, global, isValid, placement);
    }

    static Cells GlobalSizeOf(GridItemInfo item) => GetGlobalSize(item.Placement.Direction, item.Conf.Size, item.Placement.Rotation);

    protected static void MergeRange(ref int start, ref int length, int otherStart, int otherLength)
    {
        int end = Math.Max(start + length, otherStart + otherLength);
        start = Math.Min(start, otherStart);
        length = end - start;
    }
}
