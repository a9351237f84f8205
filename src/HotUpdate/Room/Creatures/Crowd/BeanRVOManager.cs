/*
 * Works out the ground beside the house, hands out spots and paths on it and keeps the creatures
 * that stand or walk there. UpdateSpaceInfo turns the corners of the cubes into squares of ground
 * and must come before spots are drawn; UpdateObstacles gives the crowd the shapes to walk round.
 * GetRandomPosInBlock notes its spots in _tempList, so that later draws keep off them until
 * ClearTempList. Creatures join through the Add methods, Update moves the shared Crowd and looks
 * for touches, and RemoveAgent takes a creature out again.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static RoomUtil;

/// <summary>
/// The creatures around the house: where they may go, and who they are. What is drawn from the room's seed is the same on every device, so the
/// order of the draws must stay.
/// </summary>
public partial class BeanRVOManager
{
    /// <summary>
    /// A square of ground is 4 wide and the pier 2; sizeplimmogroup is the margin kept round the
    /// pier, Gap the distance from the house, and Close the distance up to which a spot counts as
    /// taken.
    /// </summary>
    const float size = 4, sizeplimmogroup = .8f, Gap = .5f, Close = .5f, BlockSize = 2, Inset = .8f;
    const int MostDraws = 10, PathTries = 10;

    /// <summary>Corners of the squares of ground beside the house.</summary>
    public readonly List<Vector3> listSpaceRangePos = [];
    /// <summary>
    /// The index is the group's number. An entry is null where a group has died out or a number was
    /// skipped.
    /// </summary>
    public readonly List<BeanGroup> listGroupAgent = [];
    public readonly List<BeanSingle> listSingleAgent = [];

    /// <summary>Given to somebody who may not be there yet.</summary>
    readonly List<Vector3> _tempList = [];

    static RoomInfoNew Info => RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(DataManager.Instance.CurRoomSpaceId)?.RoomDataModule?.RoomInfo as RoomInfoNew;

    /// <summary>Whose room is shown: the next room's begins before the last one's ends.</summary>
    static BeanRVOManager current;

    static BeanRVOManager() => TestReset.Register(static () => current = null);

    public void Init(ReadOnlySpan<Vector2> outline)
    {
        current = this;
        var crowd = Crowd.Instance;
        (crowd.TimeStep, crowd.Usual) = (.25f, new(15, 10, 5, 5, .3f, .1f, default));
        if (outline.Length > 0)
        {
            crowd.ClearOutlines();
            crowd.AddOutline(outline);
        }
        crowd.UseOutlines();
    }

    public void Destroy()
    {
        // If the next room's Init has already run, clearing now would wipe its creatures and
        // outlines out of the shared Crowd.
        if (current != this)
            return;
        Crowd.Instance.ClearOutlines();
        Crowd.Instance.Clear();
        BeanManager.Instance.Destroy();
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        Crowd.Instance.Step();
        UpdateDoubleClick();
        UpdateLongPress();
    }

    /// <summary>One may walk beside each cube where no other one stands, on the open sides.</summary>
    public void UpdateSpaceInfo(List<Vector3> corners)
    {
        listSpaceRangePos.Clear();
        foreach (var corner in corners)
            foreach (var step in (ReadOnlySpan<Vector3>)[new(size, 0, 0), new(0, 0, size), new(size, 0, size)])
            {
                // One cube at (0, 0, 0) gives (4.5, 0, 0), (0, 0, 4.5) and (4.5, 0, 4.5). With a
                // second at (4, 0, 0) the first of these goes, as a cube stands there, and (8.5,
                // 0, 0) and (8.5, 0, 4.5) are added.
                var beside = corner + step;
                // Compared before the shift, as the cubes' corners have no gap; the list holds
                // shifted corners, so that comparison comes after it.
                if (HasSamePos(corners, beside))
                    continue;
                beside = Shifted(beside);
                if (!HasSamePos(listSpaceRangePos, beside))
                    listSpaceRangePos.Add(beside);
            }
    }

    static Vector3 Shifted(Vector3 corner) => new(corner.X >= size ? corner.X + Gap : corner.X, corner.Y, corner.Z >= size ? corner.Z + Gap : corner.Z);

    static bool HasSamePos(List<Vector3> list, Vector3 point) => list.Exists(p => MathF.Abs(p.X - point.X) <= .01f && MathF.Abs(p.Z - point.Z) <= .01f);

    /// <summary>The cubes and the pier, each with an outline of its own: one around all would run across open ground.</summary>
    public void UpdateObstacles(List<Vector3> corners)
    {
        var crowd = Crowd.Instance;
        crowd.ClearOutlines();
        foreach (var corner in corners)
            AddSquare(corner.X, corner.Z, size);
        // The pier's position is divided by 4, so 22 becomes 5.5; its width is in scene units
        // already.
        if (Info?.GetBlockInfo() is { } pier)
            AddSquare(pier.Position.x / size, pier.Position.z / size, BlockSize);
        crowd.UseOutlines();

        void AddSquare(float x, float z, float wide) => crowd.AddOutline([new(x, z), new(x + wide, z), new(x + wide, z + wide), new(x, z + wide)]);
    }

    /// <summary>A strip of the square that keeps off the pier; empty when the whole square will do.</summary>
    public (float X, float Z, float Width, float Depth) GetSmallRect(Vector3 corner, float inset)
    {
        if (Info?.GetBlockInfo() is not { } pier)
            return default;
        var (bx, bz) = (pier.Position.x / size, pier.Position.z / size);
        float x0 = corner.X + inset, x1 = corner.X + size - inset, z0 = corner.Z + inset, z1 = corner.Z + size - inset;
        float low = -sizeplimmogroup, high = BlockSize + sizeplimmogroup;
        if (z1 <= bz + low || z0 >= bz + high || x1 <= bx + low || x0 >= bx + high)
            return default;
        // The part of the square that the pier and its margin cover. Corner (4.5, 0, 0) with inset
        // .8 spans x 5.3 to 7.7 and z .8 to 3.2. A pier at x 5.5, z 0 covers x 4.7 to 8.3 and z
        // -.8 to 2.8, so the one strip left is (5.3, 2.8, 2.4, .4).
        float kx0 = MathF.Max(x0, bx + low), kx1 = MathF.Min(x1, bx + high), kz0 = MathF.Max(z0, bz + low), kz1 = MathF.Min(z1, bz + high);
        var strips = new List<(float, float, float, float)>();
        if (x0 < kx0)
            strips.Add((x0, z0, kx0 - x0, z1 - z0));
        if (x1 > kx1)
            strips.Add((kx1, z0, x1 - kx1, z1 - z0));
        if (z0 < kz0)
            strips.Add((kx0, z0, kx1 - kx0, kz0 - z0));
        if (z1 > kz1)
            strips.Add((kx0, kz1, kx1 - kx0, z1 - kz1));
        // When the pier covers the whole square no strip is left, and the caller draws from the
        // full inset square.
        return strips.Count == 0 ? default : strips[RandomGenerator.NetRange(0, strips.Count)];
    }

    /// <summary>Somebody stands there, or will. Who else has loaded makes no difference.</summary>
    public bool IsCrossPlimmos(Vector3 point)
    {
        foreach (var creature in Info?.PlimmoInfos ?? [])
            if (RoomMgr.Instance.ECSRoomWorld.GetCPlimmoView(creature.object_id, DataManager.Instance.CurRoomSpaceId) is { IsSetPositon: true, Go: { } shown }
                && Vector3.Distance(shown.Transform.Position, point) <= Close)
                return true;
        return _tempList.Exists(p => Vector3.Distance(p, point) <= Close);
    }

    public Vector3 GetRandomPosInBlock(bool mustBeFree, Vector3 corner, float inset)
    {
        var (x, z, width, depth) = GetSmallRect(corner, inset);
        if ((x, z, width, depth) == default)
            (x, z, width, depth) = (corner.X + inset, corner.Z + inset, size - 2 * inset, size - 2 * inset);
        Vector3 spot;
        // Up to ten tries of two draws each, x before z. The tenth spot is used even if it is
        // taken, with an error in the log; when mustBeFree is false the first one will do.
        int draws = 0;
        bool isTaken;
        do
        {
            float at = RandomGenerator.NetRangeFloat(x, x + width);
            spot = new(at, 0, RandomGenerator.NetRangeFloat(z, z + depth));
            isTaken = mustBeFree && IsCrossPlimmos(spot);
        }
        while (++draws < MostDraws && isTaken);
        if (isTaken)
            YLog.Error("GetRandomPosInBlock attempts exceeded: " + draws);
        _tempList.Add(spot);
        return spot;
    }

    /// <summary>
    /// Takes one draw when there are squares, and none when it falls back on the fixed corner.
    /// </summary>
    Vector3 AnyBlock() => listSpaceRangePos.Count == 0 ? new(size + Gap, 0, 0) : listSpaceRangePos[RandomGenerator.NetRange(0, listSpaceRangePos.Count)];

    public Vector3 GetRandomPosInSpaceRange(float inset) => GetRandomPosInBlock(true, AnyBlock(), inset);

    public void ClearTempList() => _tempList.Clear();

    /// <summary>A stroll over several blocks, or about one; from the given block when there is one.</summary>
    public (List<Vector2> Points, List<Block> Blocks) GetRandomPath(Block start = null)
    {
        // Whole numbers undo the gap: a corner at 8.5 becomes 8 and then block 2. For a longer
        // path CornerOf gives 8 back and Shifted adds the gap again.
        var blocks = listSpaceRangePos.ConvertAll(corner => new Block((int)corner.X / (int)size, (int)corner.Z / (int)size));
        var path = start != null ? BlockPathFinder.GetRandomPathWithStartBlock(start, blocks, PathTries) : BlockPathFinder.GetRandomPath(blocks, PathTries);
        var points = new List<Vector2>();
        if (path is not { Count: > 1 })
        {
            // Drawn even when path[0] replaces it; skipping the draw would change those that
            // follow from the seed.
            var corner = AnyBlock();
            if (path != null)
                corner = CornerOf(path[0]);
            for (int i = 0; i < 3; i++)
                Add(corner);
            // The path goes out as it came, so Blocks may be null here.
            return (points, path);
        }
        foreach (var block in path)
            Add(Shifted(CornerOf(block)));
        return (points, path);

        static Vector3 CornerOf(Block block) => new(block.X * size, 0, block.Y * size);

        void Add(Vector3 corner)
        {
            var spot = GetRandomPosInBlock(true, corner, Inset);
            points.Add(new(spot.X, spot.Z));
        }
    }

    public void AddSingleAgent(SceneObject creature, BeanSingleType kind, List<Vector2> points)
    {
        if (BeanSingle.On(creature) is not { } bean)
            return;
        bean.Init(kind, points);
        listSingleAgent.Add(bean);
        YLog.Debug($"add single {kind} id: {bean.sid}");
    }

    public void AddGroupAgentIdle(SceneObject creature, int at)
    {
        // Only the first creature of a group draws the middle. GroupAt also makes sure that the
        // index exists; a negative one throws.
        if (GroupAt(at) == null)
        {
            var middle = GetRandomPosInSpaceRange(.4f);
            listGroupAgent[at] = new(at, BeanGroupType.idle, [new(middle.X, middle.Z)]);
        }
        listGroupAgent[at].AddSingleAgent(creature);
    }

    public void AddGroupAgentMove(SceneObject creature, int at)
    {
        if (GroupAt(at) == null)
        {
            var (points, blocks) = GetRandomPath();
            // listBlock has to be set before AddSingleAgent, which hands it on to the creature.
            listGroupAgent[at] = new(at, BeanGroupType.move, points) { listBlock = blocks };
        }
        listGroupAgent[at].AddSingleAgent(creature);
        listGroupAgent[at].beanRvoManager = this;
    }

    /// <summary>For benches: it joins the last line, or begins one when five walk there.</summary>
    public void AddGroupAgent(SceneObject creature)
    {
        // A null last entry also begins a new line, whose number is again its index.
        if (listGroupAgent.Count == 0 || listGroupAgent[^1] is not { Count: < 5 })
            listGroupAgent.Add(new(listGroupAgent.Count, BeanGroupType.move, [GetRandomPosInSpace(), GetRandomPosInSpace(), GetRandomPosInSpace()]));
        listGroupAgent[^1].AddSingleAgent(creature);
    }

    /// <summary>Somewhere on the ground in the lowest quarter of the picture.</summary>
    static Vector2 GetRandomPosInSpace()
    {
        if (Camera.Main is not { } camera || camera == null)
            return default;
        var ray = camera.ScreenRay(new(RandomGenerator.NetRange(0, (int)Screen.Width), RandomGenerator.NetRange(0, (int)Screen.Height / 4)));
        // How far along the ray the ground at height 0 lies: from height 10 with a direction of
        // -.5 in y it is 20. A level ray gives infinity or NaN, and one that points up from above
        // the ground a negative number; both end in the default point.
        float far = -ray.Origin.Y / ray.Direction.Y;
        var place = ray.Origin + ray.Direction * far;
        return float.IsFinite(far) && far > 0 ? new(place.X, place.Z) : default;
    }

    BeanGroup GroupAt(int at)
    {
        // With one entry and 3 asked for, three nulls are added, so that index 3 exists.
        while (listGroupAgent.Count <= at)
            listGroupAgent.Add(null);
        return listGroupAgent[at];
    }

    public void RemoveAgent(int sid)
    {
        // A group's place stays its own: others know theirs by number.
        for (int i = 0; i < listGroupAgent.Count; i++)
        {
            listGroupAgent[i]?.RemoveAgent(sid);
            if (listGroupAgent[i] is { Count: 0 })
                listGroupAgent[i] = null;
        }
        if (listSingleAgent.RemoveAll(b => b.sid == sid) > 0)
            YLog.Debug("remove single id: " + sid);
        Crowd.Instance.Remove(sid);
    }
}
