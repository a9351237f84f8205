/*
 * Dresses an avatar in a furry suit and counts the fur materials on its renderers while the global
 * fur switch and layer count change. The settings are static, so each step changes them, runs two
 * frames and then looks at the same avatar again.
 */
using System.Linq;

namespace HotUpdate.Tests.Avatar;

public class FurTests : AvatarTest
{
    [Fact]
    public void Fur_follows_the_quality_and_goes_with_the_suit()
    {
        var look = Looks[1];
        // Top and bottom make room for the suit, which covers both.
        look.dress["normal"].item.RemoveAll(id => id.StartsWith("top_") || id.StartsWith("bottom_"));
        look.dress["normal"].item.Add("suit_bear_onesie");
        var avatar = Dressed(look);
        (RendererGlobalControllerFeature.enableFurEffect, RendererGlobalControllerFeature.furLayerCount) = (false, 10);
        Frame(2);
        // Max throws on an empty sequence, so this also demands that the suit has a ShellBasedFur
        // at all.
        int Shells() => avatar.SceneObject.GetAllInChildren<ShellBasedFur>().Max(f => f.Get<Renderer>().SharedMaterials.Count(m => m.Shader.Name == "Avatar/Fur"));
        Assert.Equal(0, Shells());
        Save(() => Picture(new(0, 1.2f, 0), 8), "fur_none");
        RendererGlobalControllerFeature.enableFurEffect = true;
        Frame(2);
        Assert.Equal(10, Shells());
        // Behind a mask, as in the circles of a voice room.
        SceneStencil.Set(avatar.SceneObject, 103, CompareFunction.NotEqual, 2607);
        RendererGlobalControllerFeature.furLayerCount = 5;
        Frame(2);
        Assert.Equal(5, Shells());
        // The stencil was set before the layer count fell from 10 to 5, so the materials in use
        // after that change must still carry 103.
        Assert.All(avatar.SceneObject.GetAllInChildren<ShellBasedFur>().SelectMany(f => f.Get<Renderer>().SharedMaterials), m => Assert.Equal(103, m.GetInt("_Stencil")));
        SceneStencil.Clear(avatar.SceneObject);
        RendererGlobalControllerFeature.furLayerCount = 20;
        Frame(2);
        Save(() => Picture(new(0, 1.2f, 0), 8), "fur_whole");
        Save(() => Picture(new(0, 1.4f, 0), 3, 20, 720, 720), "fur_near");

        avatar.GetCom<CM_DressUp>().RemoveDressUpPart("suit_bear_onesie");
        Until(() => avatar.IsSkinComplete() && avatar.SceneObject.GetAllInChildren<ShellBasedFur>().Count == 0);
        Assert.Empty(Errors);
    }
}
