/*
 * Checks the geometry below the square: how posts share ground, when areas collide, where a ray
 * meets the ground and how things are found by place. The helpers are called directly with small
 * numbers, so the expected values can be worked out by hand. The stencil helper keeps its values
 * and counts between calls, so the order of the calls in its test matters.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Square;

public class SquareLandTests : FeatureTest
{
    static RectSize Ground(string id, int width, int height) => new(width, height, id);

    [Fact]
    public void Posts_get_ground_beside_each_other()
    {
        Dictionary<string, (int, Vector3)> places = [];
        Assert.Equal(((6, 4), (3, 2)), SquareItemLandAreaSizeHelper.HandleSingleRectSize([Ground("a", 6, 4)], places));
        Assert.Equal((0, new Vector3(3, 0, 2)), places["a"]);
        // The result is the size of the common box and its middle. Here a covers -3 to 3 in X and
        // b, 4 wide at 5, covers 3 to 7, which makes 10 with the middle at 2.
        Assert.Equal(((10, 6), (2, 0)), SquareItemLandAreaSizeHelper.HandleTwoRectSizes([Ground("a", 6, 6), Ground("b", 4, 4)], places));
        Assert.Equal(((1, Vector3.Zero), (0, new Vector3(5, 0, 1))), (places["a"], places["b"]));
        Assert.Equal(((12, 12), (1, 3)), SquareItemLandAreaSizeHelper.HandleThreeRectSizes([Ground("a", 6, 6), Ground("b", 6, 4), Ground("c", 4, 4)], places));
        Assert.Equal(((2, Vector3.Zero), (1, new Vector3(-2, 0, 7)), (0, new Vector3(5, 0, 5))), (places["a"], places["b"], places["c"]));
        Assert.Equal(default, SquareItemLandAreaSizeHelper.CalculateMaxBox([]));
    }

    /// <summary>
    /// Two areas of 4 by 4 touch when their middles are 4 apart, and overlap by 1 at 3.
    /// </summary>
    [Theory]
    [InlineData(4, 0, true)]
    [InlineData(3, 0, false)]
    [InlineData(0, -4, true)]
    public void Edges_may_touch(int x, int z, bool isFree) => Assert.Equal(isFree, new RectCheck(4, 4, (0, 0)).IsNotConflict(new(4, 4, (x, z))));

    [Fact]
    public void Kinds_of_ground_keep_their_stencil_value()
    {
        Assert.Equal([210, 211, 210], new[] { "sand", "snow", "sand" }.Select(SquareLandSurfaceHelper.GetStencilValueByLandSurfaceType));
        foreach (string kind in new[] { "sand", "unknow" })
        {
            SquareLandSurfaceHelper.GetStencilMaterialUsedCount(kind);
            SquareLandSurfaceHelper.RemoveStencilMaterialUsedCount(kind);
        }
        // Getting the count also raises it. For sand the removal took the earlier use back, so it
        // is 1 again, while for "unknow" the removal changes nothing and the count reaches 2.
        Assert.Equal((1, 2), (SquareLandSurfaceHelper.GetStencilMaterialUsedCount("sand"), SquareLandSurfaceHelper.GetStencilMaterialUsedCount("unknow")));
    }

    [Theory]
    [InlineData(0, -1, 1, true, 4)]
    [InlineData(0, -1, 9, true, 8)]
    [InlineData(0, 1, 1, false, 4)]
    public void A_ray_meets_the_ground_not_too_far_away(float x, float y, float z, bool isDown, float far)
    {
        // From height 4 the first ray lands at 4. The second would land at 36 and is held at 8.
        // The third points upwards and is not valid, yet still yields a point on the ground in
        // front.
        var hit = SquarePositionHelper.CalculateIntersection(out bool valid, new(0, 4, 0), new(x, y, z), Vector3.UnitY, Vector3.Zero, 8, 1);
        Assert.Equal((isDown, 0f), (valid, hit.Y));
        Assert.InRange(hit.Z, far - .1f, far + .1f);
    }

    sealed class Thing(float x, float z) : IPositionProvider
    {
        public Vector3 GetPosition() => new(x, 0, z);
        public void SetPosition(Vector3 position) { }
    }

    [Fact]
    public void Things_are_found_by_their_place_however_many_there_are()
    {
        // Fifty things on one point cannot be separated by dividing the area, so inserting them
        // must still come to an end. Lower edges belong to an area and upper ones do not: (8, 0)
        // is not taken in, and a query from 0 to 4 misses (4, 4).
        var tree = new SquareQuadTree<Thing>(new(0, 0, 8, 8));
        Thing outside = new(8, 0), alone = new(7, 7);
        foreach (var thing in Enumerable.Range(0, 50).Select(_ => new Thing(4, 4)).Concat([outside, alone]))
            tree.Insert(thing);
        Assert.Equal((50, 51), (tree.Query(new(4, 4, 1, 1)).Count, tree.Query(new(0, 0, 9, 9)).Count));
        Assert.Equal([alone], tree.Query(new(5, 5, 3, 3)));
        Assert.Empty(tree.Query(new(0, 0, 4, 4)));
        tree.Clear();
        Assert.Empty(tree.Query(new(0, 0, 9, 9)));
    }
}
