/*
 * Checks calculations for creatures without any scene: seeded random draws, the joining of wall
 * segments, free ground beside cubes, and walks over blocks. The random generator keeps its seeds
 * and counts in static state, so the tests that draw from it set a seed first.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;
using static RoomUtil.RandomGenerator;
using static SRoomPlimmoWallGroup;

namespace HotUpdate.Tests;

/// <summary>Where creatures may go, and the chance that all devices share.</summary>
public class CreatureGroundTests
{
    [Theory]
    [InlineData(0, 726243269, 817325359)]
    [InlineData(1, 248668584, 110743977)]
    [InlineData(42, 668106465, 140907298)]
    public void All_devices_draw_the_same(int seed, int first, int second)
    {
        SetNetSeed(seed);
        Assert.Equal((first, second), (NetRange(0, 1_000_000_000), NetRange(0, 1_000_000_000)));
        SetPlimmoSeedAndCount(seed, 5);
        Assert.Equal(7, PlimmoSeedCount + 2);
        ResetNetSeed();
        // The tuple is evaluated from left to right, so the count is read as 0 before the draw,
        // which then repeats the first number.
        Assert.Equal((0, first), (NetSeedCount, NetRange(0, 1_000_000_000)));
        SetPlimmoSeedAndCount(seed, 0);
        // With count 0 the plimmo draw gives what the net draw gives second, and raises its own
        // count to 1.
        Assert.Equal((second, 1), (PlimmoRange(0, 1_000_000_000), PlimmoSeedCount));
    }

    /// <summary>
    /// Walls that meet at a right angle stay apart. In the third case 0 to 16, 16 to 32 and 32 to
    /// 48 are joined although they come out of order, while the parallel wall at height 16 stays
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("0,0>16,0 0,0>0,16", "(0, 0) -> (16, 0)", "(0, 0) -> (0, 16)")]
    [InlineData("0,0>16,0 16,0>32,0", "(0, 0) -> (32, 0)")]
    [InlineData("16,0>32,0 0,16>16,16 0,0>16,0 32,0>48,0", "(0, 0) -> (48, 0)", "(0, 16) -> (16, 16)")]
    public void Walls_in_one_line_make_one_stretch(string walls, params string[] stretches)
    {
        var segments = walls.Split(' ').Select(w => w.Split('>').Select(p => p.Split(',').Select(int.Parse).ToArray()).ToArray())
            .Select(w => new LineSegment((w[0][0], w[0][1]), (w[1][0], w[1][1]))).ToList();
        Assert.Equal(stretches.Order(), VectorProcessor.CreateNewVectorsFromConnected(segments).Select(s => s.ToString()).Order());
        // The method uses up the list it is given, so a caller who still needs the segments must
        // keep a copy.
        Assert.Empty(segments);
    }

    [Fact]
    public void The_ground_lies_beside_the_cubes()
    {
        var crowd = new BeanRVOManager();
        crowd.UpdateSpaceInfo([default]);
        Assert.Equal([new(4.5f, 0, 0), new(0, 0, 4.5f), new(4.5f, 0, 4.5f)], crowd.listSpaceRangePos);
        crowd.UpdateSpaceInfo([default, new(4, 0, 0)]);
        // The second cube at x 4 takes away the point (4.5, 0, 0) and adds points at 8.5, which is
        // 4 + 4.5.
        Assert.Equal([new(0, 0, 4.5f), new(4.5f, 0, 4.5f), new(8.5f, 0, 0), new(8.5f, 0, 4.5f)], crowd.listSpaceRangePos);
    }

    [Fact]
    public void A_stroll_leads_from_block_to_block()
    {
        List<Block> blocks = [new(1, 0), new(0, 1), new(1, 1), new(5, 5)];
        // The blocks (1, 0) and (0, 1) touch only at a corner, so the way leads through (1, 1).
        // The block (5, 5) has no neighbour, and the answer is null, not an empty path.
        Assert.Equal([(1, 0), (1, 1), (0, 1)], BlockPathFinder.FindPathBetweenBlocks(blocks[0], blocks[1], blocks).Select(b => (b.X, b.Y)));
        Assert.Null(BlockPathFinder.FindPathBetweenBlocks(blocks[0], blocks[3], blocks));

        SetNetSeed(3);
        var crowd = new BeanRVOManager();
        crowd.UpdateSpaceInfo([default]);
        for (int i = 0; i < 50; i++)
        {
            var (points, path) = crowd.GetRandomPath();
            // A path of one block still gives three points to walk; a longer one gives one point
            // for each block.
            Assert.Equal(path.Count == 1 ? 3 : path.Count, points.Count);
            Assert.All(points, p => Assert.True(p.X >= 4.8f || p.Y >= 4.8f, p.ToString()));
        }
    }
}
