/*
 * Gives a circular lens, its rim .082 at every angle.
 */
namespace Content.Avatar.Wardrobe;

sealed class RoundGlasses() : Eyewear("glasses_round", 0xD9A65B)
{
    protected override float Rim(float angle) => .082f;
}
