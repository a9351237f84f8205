/*
 * Loads gallery pages from the repository, lets them run for a moment and captures them through
 * their own camera. Show does this for both tests and keeps the camera in a field, because the ray
 * test needs it again for the picture just taken. One test asks merely for a rich picture, the
 * other compares physics with drawing, pixel by pixel.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Avatar;

/// <summary>The pages of content/gallery/scenes, which show what the engine can. With KIVORO_PICTURES set the pictures are kept in that folder.</summary>
public class SceneGalleryTests : AvatarTest
{
    const int Wide = 720, High = 900;

    Camera camera;

    /// <summary>
    /// Fails on template problems before anything is instantiated, and on logged errors after the
    /// capture, so that errors while drawing count as well.
    /// </summary>
    Texture2D Show(string page)
    {
        string file = Path.Combine(TestPackage.Repository(), "content", "gallery", "scenes", page + ".prefab");
        // Assets that a page refers to are loaded through ResourcesMgr; the page itself is read
        // straight from disk.
        var reader = new TemplateReader(page, (path, _) => ResourcesMgr.LoadAssetSyncByHandle<EngineObject>(path).GetAssetObject<EngineObject>());
        var template = reader.Read(JObject.Parse(File.ReadAllText(file)));
        Assert.Empty(reader.Problems);
        Sun.Enabled = false;
        camera = EngineObject.Instantiate(template).GetAllInChildren<Camera>(true)[0];
        // The cast matters: 720 / 900 in whole numbers would be 0 instead of 0.8. The same aspect
        // serves the capture and the rays.
        camera.Aspect = (float)Wide / High;
        // Dolls of cloth rather than bare ones.
        var blue = new PropertyBlock();
        blue.SetFloat("_Hue", 185);
        foreach (var body in camera.Transform.Parent.SceneObject.GetAllInChildren<SkinnedRenderer>(true).Where(r => r.Name.StartsWith("body_")))
            body.SetProperties(blue);
        // 40 frames are about 1.3 seconds, so particles and movements have begun.
        for (int i = 0; i < 40; i++)
            Loop.Frame(1 / 30.0);
        var picture = camera.Capture(Wide, High);
        // Unset and empty both mean that nothing is written.
        if (Environment.GetEnvironmentVariable("KIVORO_PICTURES") is { Length: > 0 } folder)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(folder).FullName, page + ".png"), picture.EncodePng());
        Assert.Empty(Errors);
        return picture;
    }

    /// <summary>
    /// Take stops at 500, so the equality means at least 500 different colours; a blank picture
    /// would give 1.
    /// </summary>
    [Theory]
    [InlineData("particles")]
    [InlineData("skins_and_shapes")]
    [InlineData("light_and_shadow")]
    public void Shows(string page) => Assert.Equal(500, Show(page).Pixels.Distinct().Take(500).Count());

    [Fact]
    public void What_a_ray_hits_is_what_is_seen_there()
    {
        var picture = Show("ray_casts");
        // The corner pixel stands for the background, so the page must leave it empty.
        uint background = picture.Pixels[0];
        int compared = 0;
        // The margin of 12 keeps the neighbours 4 pixels away inside the picture. The grid has 87
        // * 110 = 9570 places.
        for (int y = 12; y < High - 12; y += 8)
            for (int x = 12; x < Wide - 12; x += 8)
            {
                uint seen = picture.Pixels[x + y * Wide];
                bool Same(int dx, int dy) => picture.Pixels[x + dx + (y + dy) * Wide] == seen;
                // Edges belong to both sides.
                if (!Same(4, 0) || !Same(-4, 0) || !Same(0, 4) || !Same(0, -4))
                    continue;
                compared++;
                // Half a pixel is added to aim at the pixel's centre.
                bool isHit = Physics.Raycast(camera.ViewportRay(new((x + .5f) / Wide, (y + .5f) / High)), out var hit);
                var shape = isHit ? hit.SceneObject.Get<PlainShape>() : null;
                // Something hit that has no PlainShape has no known colour, so whatever is seen
                // there passes.
                uint expected = !isHit ? background : shape == null ? seen : shape.Color.Pack();
                Assert.True(expected == seen, $"at {x}, {y} a ray hits {(isHit ? hit.SceneObject.Name : "nothing")}, but {Color.Unpack(seen).ToHex()} is seen");
            }
        // Guards against a picture so full of edges that hardly anything was compared.
        Assert.True(compared > 5000, $"only {compared} places");
    }
}
