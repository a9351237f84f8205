using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class PleatedSkirt() : Skirt("bottom_pleated_skirt", 0xFFF3E4, 0xF4B9B4)
{
    protected override void Make()
    {
        Add(new Flare(Colours[0], new(1.262f, .126f, .100f, -.021f), new(1.215f, .146f, .114f, -.024f), new(1.120f, .182f, .148f, -.020f), new(.965f, .232f, .196f, -.014f))
        {
            Pleats = 18, Pressed = true, PleatDepth = .016f, HemRgb = Colours[1], HemWidth = .014f,
        });
    }
}
