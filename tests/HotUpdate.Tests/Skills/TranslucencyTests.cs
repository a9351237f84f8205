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
            return pixels.Count(p => p != pixels[0]);
        }
        int whole = Painted();
        foreach (var part in parts)
        {
            part.EnableTranslucent(before[0][0].Shader);
            part.AddOutLine(outline);
            part.AddOutLine(outline);
            part.SetAlpha(.5f);
            Assert.Equal(part.Original.Length + 1, part.Render.SharedMaterials.Length);
            part.RemoveOutLine();
        }
        Assert.InRange(Painted(), whole / 4, whole * 9 / 10);
        parts.ForEach(p => p.Dispose());
        Assert.Equal(before, parts.Select(p => p.Render.SharedMaterials));
    }
}
