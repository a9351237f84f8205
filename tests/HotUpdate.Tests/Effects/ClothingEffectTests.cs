/*
 * Switches frost and glitch on a dressed avatar and checks them in two ways: by comparing encoded
 * pictures, and by reading the renderers' RenderingLayers, where 1 is the value without an effect.
 */
using System;
using System.Linq;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Effects;

public class ClothingEffectTests : AvatarTest
{
    readonly ET_Avatar avatar;

    public ClothingEffectTests() => avatar = Dressed(Looks[1]);

    byte[] Look(string name)
    {
        // Two frames pass before the picture, so that an effect switched on just before the call
        // can reach it.
        Frame(2);
        var picture = Picture(new(0, 1.1f, 0), 7, 15);
        Save(picture, name);
        return picture.EncodePng();
    }

    [Fact]
    public void Frost_and_glitch_show_and_leave_no_trace()
    {
        var before = Look("plain");
        avatar.ShowFrozenEffect();
        var frozen = Look("frozen");
        avatar.ShowGlitchEffect();
        var torn = Look("glitch");
        Look("glitch2");
        avatar.HideClothingEffects();
        Assert.Equal(before, Look("plain again"));
        Assert.NotEqual(before, frozen);
        Assert.NotEqual(before, torn);
        Assert.NotEqual(frozen, torn);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Frost_goes_with_its_avatar_and_not_with_its_clothes()
    {
        Renderer[] All() => [.. avatar.SceneObject.GetAllInChildren<Renderer>(true).Where(r => r is SkinnedRenderer or MeshRenderer)];
        avatar.ShowFrozenEffect();
        var worn = All();
        Assert.All(worn, r => Assert.NotEqual(1, r.RenderingLayers));
        avatar.RefreshDressUpData(GameUtility.CreateDressUp(GameUtility.Normal, Looks[3], false));
        Frame();
        Until(avatar.IsSkinComplete);
        Frame(2);
        Assert.All(All(), r => Assert.NotEqual(1, r.RenderingLayers));
        // Keeps renderers that still exist but have left the avatar, since destroyed ones can't be
        // read. The check for a non-empty list matters because Assert.All passes on an empty one.
        var gone = worn.Where(r => r != null && !r.Transform.IsBelow(avatar.Transform)).ToArray();
        Assert.NotEmpty(gone);
        Assert.All(gone, r => Assert.Equal(1, r.RenderingLayers));
        avatar.HideClothingEffects();
        Assert.All(All(), r => Assert.Equal(1, r.RenderingLayers));
    }
}
