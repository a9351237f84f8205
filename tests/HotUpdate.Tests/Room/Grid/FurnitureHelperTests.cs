/*
 * Checks the pure geometry of FurnitureHelper, where four cells make one unit of length and 16
 * cells one cube.
 */
using System.Numerics;
using static FurnitureHelper;

namespace HotUpdate.Tests;

public class FurnitureHelperTests
{
    static void Near(Vector3 expected, Vector3 found) => Assert.True(Vector3.Distance(expected, found) < 0.001f,
        $"{found} instead of {expected}");

    /// <summary>
    /// The size is (4, 8, 2) throughout. In the first row a quarter turn swaps the footprint to 2
    /// by 4, so the middle is ((8 + 1) / 4, 0, (4 + 2) / 4) = (2.25, 0, 1.5). On a wall the height
    /// is the middle, (4 + 4) / 4 = 2, or with the root at the foot 4 / 4 = 1.
    /// </summary>
    [Theory]
    [InlineData(FaceDirection.FaceY, ObjRotation.Turn1, 8, 0, 4, false, 2.25f, 0, 1.5f, 0, 0, -1)]
    [InlineData(FaceDirection.FaceX, ObjRotation.Zero, 0, 4, 4, false, 0, 2, 1.25f, 1, 0, 0)]
    [InlineData(FaceDirection.FaceX, ObjRotation.Zero, 0, 4, 4, true, 0, 1, 1.25f, 1, 0, 0)]
    [InlineData(FaceDirection.FaceZ, ObjRotation.Zero, 4, 4, 0, false, 1.25f, 2, 0, 0, 0, 1)]
    [InlineData(FaceDirection.FaceXB, ObjRotation.Zero, 4, 4, 4, false, 2, 2, 1.25f, -1, 0, 0)]
    [InlineData(FaceDirection.FaceZB, ObjRotation.Zero, 4, 4, 4, false, 1.25f, 2, 2, 0, 0, -1)]
    public void A_model_stands_on_its_base_or_hangs_from_its_back_and_looks_into_the_room(
        FaceDirection facing, ObjRotation rotation, int x, int y, int z, bool rootAtFoot, float px, float py, float pz, float fx,
            float fy, float fz)
    {
        var found = GetCenterPosition(new Cells(x, y, z), facing, new(4, 8, 2), rotation, rootAtFoot);
        Near(new(px, py, pz), found.position);
        Near(new(fx, fy, fz), Vector3.Transform(Vector3.UnitX, found.angle));
    }

    [Fact]
    public void Cells_and_cubes_are_found_from_lengths_and_back()
    {
        // 0.3 * 4 = 1.2 becomes 1 and 4.52 becomes 5, but the height of -1.2 becomes 0.
        Assert.Equal(new(1, 0, 5), ScaleRound(new(0.3f, -0.3f, 1.13f)));
        Assert.Equal(new(-16, 0, 16), GetSpacePosByCoord(new(-1, 5, 17)));
        // Here x -1 falls into the cube at 0, unlike the line above, where it falls into the one
        // at -16.
        Near(new(0, 0, 4), GetPositionBySpaceCoord(new(-1, 0, 17), false));
        Near(new(2, 0, 6), GetPositionBySpaceCoord(new(-1, 0, 17), true));
        // Follows the direction back to x 0: two along x cost one in height, so 2 becomes 1 and z
        // stays.
        Near(new(0, 1, 3), ProjectX(new Vector3(2, 2, 3), new(2, 1, 0)));
        Assert.Equal(new(0, 4, 12), ProjectX(new Cells(8, 8, 12), new(2, 1, 0)));
        var both = new FurnitureSize { Size = new(4, 4, 4), AddSize = new(2, 2, 2), AddPosition = new(-2, 0, 3) };
        // The box around both parts: z runs from 0 to 3 + 2 = 5, and x from -2 to 4, which is 6.
        Assert.Equal((new Cells(-2, 0, 0), new Cells(6, 4, 5)), (both.BoundPosition, both.BoundSize));
    }
}
