/*
 * Checks two ways of making renderers see-through and of giving them back their look. RendererMats
 * is driven directly, with the result judged by counting painted pixels. ARTransparent is fed
 * camera distances frame by frame and judged by the alpha values it reports.
 */
using System.Linq;
using App.Modules.Common.Player;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

public class TranslucencyTests : AvatarTest
{
    [Fact]
    public void An_avatar_fades_and_has_its_own_materials_afterwards()
    {
        var avatar = Dressed(Looks[1]);
        var parts = avatar.SceneObject.GetAllInChildren<Renderer>(true).ConvertAll(r => new RendererMats(r));
        var before = parts.ConvertAll(p => p.Render.SharedMaterials);
        var outline = new Material(before[0][0].Shader) { Name = "outline" };
        int Painted()
        {
            uint[] pixels = Picture(new(0, 1.1f, 0), 7, 0, 90, 180).Pixels;
            // The first pixel counts as background, and whatever differs from it as painted.
            return pixels.Count(p => p != pixels[0]);
        }
        int whole = Painted();
        foreach (var part in parts)
        {
            part.EnableTranslucent(before[0][0].Shader);
            part.AddOutLine(outline);
            part.AddOutLine(outline);
            part.SetAlpha(.5f);
            // Adding the same outline twice must leave one extra material, not two.
            Assert.Equal(part.Original.Length + 1, part.Render.SharedMaterials.Length);
            part.RemoveOutLine();
        }
        // Half alpha has to let background through, yet keep at least a quarter of the pixels
        // painted.
        Assert.InRange(Painted(), whole / 4, whole * 9 / 10);
        parts.ForEach(p => p.Dispose());
        Assert.Equal(before, parts.Select(p => p.Render.SharedMaterials));
    }

    [Fact]
    public void A_thing_gives_way_to_a_camera_that_comes_close()
    {
        var box = new SceneObject("box").Add<PlainShape>().Get<MeshRenderer>();
        var own = box.SharedMaterials;
        var outline = new Material(own[0].Shader) { Name = "outline" };
        var fading = new ARTransparent(own[0].Shader, outline);
        fading.RefreshRender(box.SceneObject);
        var told = new System.Collections.Generic.List<float>();
        fading.OnAlphaChange += alpha => told.Add(System.MathF.Round(alpha, 2));
        fading.ShowOutLine();
        foreach (float distance in new[] { 1.8f, 1.6f, 0.1f, 0.1f, 0.1f, 1.8f, 1.8f })
        {
            Loop.Frame(.2f);
            fading.ShowTransparent(distance);
        }
        // Seven calls give four reports, as an unchanged alpha is not told again. It falls by .4
        // for each .2 seconds, stops at 0, and comes back to 1 in one step.
        Assert.Equal([.6f, .2f, 0, 1], told);
        Assert.Equal(outline, box.SharedMaterials[^1]);
        fading.HideOutLine();
        // The material in use may be a copy whose name has an ending in brackets, so the part
        // before " (" is compared.
        Assert.Equal((true, own[0].Name), (fading.Visable, box.SharedMaterials[0].Name.Split(" (")[0]));
        fading.Dispose();
    }
}
