using System.Numerics;

namespace AI;

public static class AIHelper
{
    public static readonly int HashIdWalk = HashOf("Walk");

    /// <summary>Thousandths of a unit.</summary>
    public static Vector3 GetPosFromArray(int[] a) => new Vector3(a[0], a[1], a[2]) * 0.001f;

    public static float GetYawFromArray(int[] a) => a[3] * 0.001f;

    /// <summary>The id of a name, the same in every run; never 0.</summary>
    public static int HashOf(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name)
            hash = (hash ^ c) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }
}
