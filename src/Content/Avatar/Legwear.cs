/*
 * Builds the solid of a leg garment from a given field, opens it at waist and bottom, and adds
 * Knees when the cloth ends below the knee joint.
 */
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Trousers and shorts.</summary>
public abstract class Legwear(string name, params int[] colours) : Garment(name, "bottom", colours)
{
    protected const float Waist = 1.262f;

    protected Solid Legs(Field shape, float bottom, Hem hem, Hem waist = null)
    {
        var cloth = Add(new Solid(shape, Colours[0], new(-.24f, -.02f, -.20f), new(.24f, 1.32f, .18f)) { Cell = .0088f, Budget = [1800, 700, 480] });
        cloth.Open(Fields.Above(Waist), waist ?? Hem.Roll(.007f));
        cloth.Open(Fields.Below(bottom), hem);
        if (bottom < AvatarRig.Knee.Y)
            Knees(shape, Colours[0]);
        // A bottom at .6 counts as .77 and one at .1 as .16, before BodyZones.LegTop turns it into
        // a share.
        Fact("LegWaistThres", (bottom + (bottom > .5f ? .17f : .06f)) / BodyZones.LegTop);
        return cloth;
    }
}
