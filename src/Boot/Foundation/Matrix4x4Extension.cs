/*
 * Splits a matrix into translation, rotation and scale by reading its rows as axes. The longer
 * Decompose takes the translation and leaves the rest to the shorter one, which shares Axes and
 * the test for mirroring with IsNegative.
 */
using System.Numerics;

namespace framework.common;

/// <summary>Takes placements apart. The engine's matrices hold the axes in their rows.</summary>
public static class Matrix4x4Extension
{
    public static void Decompose(this Matrix4x4 matrix, out Vector3 translation, out Quaternion rotation, out Vector3 scale)
    {
        translation = matrix.Translation;
        Decompose(matrix, out rotation, out scale);
    }

    /// <summary>The linear part. A mirrored one gives three negative scales and the rotation that fits them.</summary>
    public static void Decompose(this Matrix4x4 matrix, out Quaternion rotation, out Vector3 scale)
    {
        var (x, y, z) = Axes(matrix);
        scale = new Vector3(x.Length(), y.Length(), z.Length());
        (x, y, z) = (x / scale.X, y / scale.Y, z / scale.Z);
        // The triple product is negative for a mirrored set of axes, which no rotation can
        // express; turning all three round makes it positive. Scales of -2, 3, 4 come out as -2,
        // -3, -4 with a half turn about x.
        if (Vector3.Dot(Vector3.Cross(x, y), z) < 0)
        {
            scale = -scale;
            (x, y, z) = (-x, -y, -z);
        }
        (x, y, z) = (Vector3.Normalize(x), Vector3.Normalize(y), Vector3.Normalize(z));
        rotation = Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0,
            y.X, y.Y, y.Z, 0,
            z.X, z.Y, z.Z, 0,
            0, 0, 0, 1)));
    }

    /// <summary>
    /// A matrix flattened to a plane has a product of 0 and counts as not negative.
    /// </summary>
    public static bool IsNegative(this Matrix4x4 matrix)
    {
        var (x, y, z) = Axes(matrix);
        return Vector3.Dot(Vector3.Cross(x, y), z) < 0;
    }

    static (Vector3, Vector3, Vector3) Axes(in Matrix4x4 m) =>
        (new(m.M11, m.M12, m.M13), new(m.M21, m.M22, m.M23), new(m.M31, m.M32, m.M33));
}
