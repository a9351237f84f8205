using Content.Modelling;

namespace Content.Avatar;

/// <summary>Worn on the upper body.</summary>
public abstract class Top(string name, params int[] colours) : Garment(name, "top", colours)
{
    protected override float Loose => 1.6f;

    /// <summary>The cloth of the trunk and the sleeves, open below and at the sleeves.</summary>
    protected Solid Cloth(Field shape, float hem, Hem below, float sleeve, float sleeveRadius, Hem cuff, Field trunk = null)
    {
        var cloth = Add(new Solid(shape, Colours[0], new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f)) { Cell = .0085f, Budget = [1900, 720, 480] });
        cloth.Open(Tailor.HemAt(hem), below);
        cloth.Open(Tailor.SleeveEnd(sleeve, sleeveRadius, trunk), cuff);
        Covers(hem, sleeve);
        return cloth;
    }

    protected Solid Knitwear(Field shape, float hem, float sleeve, float sleeveRadius, int? trim = null) =>
        Cloth(shape, hem, Hem.Knit(.036f, .010f, trim, 30), sleeve, sleeveRadius, Hem.Knit(.030f, .009f, trim, 14, deep: .034f));

    /// <summary>Which skin the cloth hides, well inside its edges.</summary>
    protected void Covers(float hem, float sleeve, float neck = 1.50f)
    {
        Fact("BodyThres", (BodyZones.TrunkTop - neck) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", (hem + .05f - BodyZones.LegTop) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("ArmThres", 1 - (sleeve - .30f) / 2);
    }
}
