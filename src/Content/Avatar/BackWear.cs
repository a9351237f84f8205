using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>Worn on the back, over whatever else is worn there. It is put away where somebody leans back.</summary>
public abstract class BackWear(string name, params int[] colours) : Garment(name, "back", colours)
{
    /// <summary>So far behind the body's middle that coats stay before it.</summary>
    protected const float Behind = -.140f;

    protected override BoneWeight Weigh(Vector3 p) => new() { Bone0 = (ushort)AvatarRig.Rig["Chest_M"], Weight0 = 1 };

    /// <summary>A strap over each shoulder and under the arm, thick enough for every coat.</summary>
    protected void Straps(float low, float half = .019f)
    {
        var colour = Colour.Of(Deeper(.12f));
        for (int side = -1; side <= 1; side += 2)
        {
            Vector4 At(float x, float y, float z) => new(x * side, y, z, half);
            Add(new Strand(p => Vector3.Normalize(p - new Vector3(0, 1.42f, -.02f)),
                At(.072f, 1.470f, Behind), At(.080f, 1.555f, -.118f), At(.084f, 1.592f, -.030f), At(.088f, 1.555f, .064f), At(.094f, 1.480f, .108f), At(.108f, 1.400f, .100f),
                At(.136f, 1.340f, .040f), At(.140f, 1.300f, -.050f), At(.118f, (1.3f + low) / 2, -.130f), At(.090f, low, Behind))
            { Root = colour, Tip = colour, Flat = .62f, Ridge = 0, Steps = 26, Around = 8 });
        }
    }
}
