/*
 * Writes the effect files of each rarity and of the luck effect, handing every path and tree to
 * the callback it was given. Write goes through the table of rarities, then does luck by itself.
 * Glitter turns a list of twinkles into a clip and a prefab, and the two belong together because
 * track "t3" moves the child node "t3". Around scatters twinkles, and Burst and Shimmer describe
 * how one of them moves. BoxFiles lists many of these paths for the server, so file names have to
 * agree with it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;
using static Content.Boxes.BoxClips;
using static Content.Boxes.Tree;

namespace Content.Boxes;

/// <summary>Lamps along a strip, and glitter on panels. What flies about in the scene stands in content/effects.</summary>
static class BoxEffects
{
    const string Folder = BoxFiles.Folder + "Effects/";
    const int Lamps = 5;

    /// <param name="Place">Of its middle, in points of the panel.</param>
    sealed record Twinkle(Vector2 Place, float Size, string Colour, float Start, string Sprite = "star");

    /// <summary>
    /// Every rarity needs at least two colours, since Write takes the first for its materials and
    /// the second for a glint. The letters end up in file names.
    /// </summary>
    static readonly (string Rarity, string[] Colours, int Stars)[] all =
    [
        ("b", ["#8FE0BC", "#FFE7A8"], 0), ("a", ["#7DC2FF", "#FFE08A"], 10), ("s", ["#C08CFF", "#FFC2DC", "#FFE08A"], 15), ("ss", ["#FFC53A", "#FF9FB5", "#FFF3C4"], 22),
    ];

    public static void Write(Action<string, JObject> write)
    {
        foreach (var (rarity, colours, stars) in all)
        {
            write($"{Folder}{rarity}.mat", new() { ["shader"] = BoxFiles.Folder + "Glow.shader", ["queue"] = 3010, ["properties"] = new JObject { ["_TintColor"] = colours[0] } });
            write($"{Folder}turnon_{rarity}.prefab", Strip(rarity));
            write($"{Folder}rays_{rarity}.mat", new() { ["shader"] = BoxFiles.Folder + "Rays.shader", ["properties"] = new JObject { ["_TintColor"] = colours[0] } });
            // The rays turn up through a clip played on the quad, while the sparks are brought in
            // by the path of another prefab.
            write($"{Folder}huode_{rarity}.prefab", Node("huode_" + rarity, [],
            [
                Node("rays", [Mesh("quad", "Effects/rays_" + rarity), Part("ClipPlayer", ("Clip", $"{BoxFiles.Folder}Clips/rays.anim"))]).At(0, 0, .08f),
                Node("sparks").With("template", $"{Folder}sparks_{rarity}.prefab"),
            ]));
            Glitter(write, "star_" + rarity, [new(default, 52, colours[0], 0), new(new(-24, 16), 24, colours[1], .15f, "glint"), new(new(22, 22), 18, "#FFFFFF", .3f, "glint")], Shimmer, true);
            // Rarity b has no stars and gets no file here; a is written as "ui_ab", the name that
            // BoxFiles lists. The reach grows with the number: 10 stars give 105, 22 give 141.
            if (stars > 0)
                Glitter(write, rarity == "a" ? "ui_ab" : "ui_" + rarity, [.. Around(stars, 75 + stars * 3, colours)], Burst, false);
        }
        // Kept in a variable because both luck clips must come from the same twinkles, or their
        // tracks would not fit the nodes of the one prefab.
        Twinkle[] luck = [.. Around(7, 66, ["#FFD45E", "#FFF3C4", "#9BE0AE"])];
        Glitter(write, "luck", luck, Shimmer, true);
        write($"{Folder}luck_open.anim", Clip(luck, Burst, false));
        // Joins the looping clip and the burst; "open" names "open_idle" as the state it leads to.
        write($"{Folder}luck.controller", new()
        {
            ["states"] = new JObject { ["open_idle"] = $"{Folder}luck.anim", ["open"] = new JObject { ["clip"] = $"{Folder}luck_open.anim", ["to"] = new JObject { ["open_idle"] = "" } } },
        });
    }

    /// <summary>A lamp behind each fifth of the strip, and the light that runs with the finger.</summary>
    static JObject Strip(string rarity)
    {
        JObject Light(string name, float x, float wide, float high) =>
            Node(name, [Part("MeshRenderer", ("Mesh", BoxFiles.Folder + "quad.mesh"), ("SharedMaterials", new JArray($"{Folder}{rarity}.mat")), ("CastsShadow", false))])
                .At(x, BoxModel.Seam, -BoxModel.Half - .02f).Sized(wide, high, 1);

        // The width .26 shared by five lamps is .052, which puts their middles at -.104, -.052, 0,
        // .052 and .104. Each is 2.2 times as wide as that, so their light overlaps without dark
        // gaps.
        float apart = BoxModel.Half * 2 / Lamps;
        // The half turn about y swaps the signs of x and z, so the spark's z of Half + .02 comes
        // out in front of the face, level with the lamps.
        return Node("turnon_" + rarity, [],
        [
            // It runs against its own x.
            Node("way", [], [Node("mask_01", [], [Light("spark", BoxModel.Half, .13f, .13f).At(BoxModel.Half, BoxModel.Seam, BoxModel.Half + .02f)])]).Turned(0, 180, 0),
            .. Enumerable.Range(0, Lamps).Select(i => Light("light_00" + (i + 1), -BoxModel.Half + apart * (i + .5f), apart * 2.2f, .16f)),
        ]);
    }

    static IEnumerable<Twinkle> Around(int count, float far, string[] colours) => Enumerable.Range(0, count).Select(i =>
    {
        // Steps of about 137.5 degrees never line up into spokes, and the sine varies the distance
        // between .24 and 1 of the reach.
        float angle = i * 2.39996f, away = far * (.62f + .38f * MathF.Sin(i * 5.1f + 1));
        // Sizes run from 16 to 35 and starts from 0 to .24, both by remainder: index 3 gets 16 +
        // 21 % 20 = 17 and starts at .18.
        return new Twinkle(new(away * MathF.Cos(angle), away * MathF.Sin(angle)), 16 + i * 7 % 20, colours[i % colours.Length], i % 5 * .06f, i % 3 == 0 ? "star" : "glint");
    });

    /// <summary>
    /// Only "luck" gets an Animator, because it alone has two clips to choose from; the others play
    /// their single clip.
    /// </summary>
    static void Glitter(Action<string, JObject> write, string name, Twinkle[] twinkles, Func<Twinkle, string> move, bool loops)
    {
        write($"{Folder}{name}.anim", Clip(twinkles, move, loops));
        var root = Node(name, [name == "luck" ? Part("Animator", ("Controller", $"{Folder}luck.controller")) : Part("ClipPlayer", ("Clip", $"{Folder}{name}.anim"))],
            [.. twinkles.Select((t, i) => Node("t" + i, [Part("Image", ("Sprite", $"{BoxFiles.Folder}Ui/{t.Sprite}.png"), ("Color", t.Colour), ("RaycastTarget", false))])
                .With("rect", new JObject { ["position"] = new JArray(MathF.Round(t.Place.X), MathF.Round(t.Place.Y)), ["size"] = new JArray(t.Size, t.Size) }))]);
        write($"{Folder}{name}.prefab", root.With("rect", new JObject { ["size"] = new JArray(0, 0) }));
    }

    /// <summary>
    /// Named like the method in BoxClips and hides it, hence the full name in the call. The length
    /// must hold the last key of the move: Shimmer ends at 1.2, and Burst at .84 for the latest
    /// start that Around gives.
    /// </summary>
    static JObject Clip(Twinkle[] twinkles, Func<Twinkle, string> move, bool loops) =>
        BoxClips.Clip(loops ? 1.2f : .9f, string.Join(',', twinkles.Select((t, i) => $"\"t{i}\": {{{move(t)}}}")), loops);

    static string Scales(params (float Time, float Size)[] keys) => $"\"scale\": [{string.Join(',', keys.Select(k => $"[{N(k.Time)},{N(k.Size)},{N(k.Size)},1]"))}]";

    /// <summary>
    /// Flies from the middle to its place in .3, then drifts a tenth further and 14 down while it
    /// shrinks to nothing.
    /// </summary>
    static string Burst(Twinkle t) =>
        $"{Scales((0, 0), (t.Start, 0), (t.Start + .14f, 1.2f), (t.Start + .32f, .9f), (t.Start + .6f, 0))}, \"position\": [[0,0,0,0],[{N(t.Start)},0,0,0],[{N(t.Start + .3f)},{N(t.Place.X)},{N(t.Place.Y)},0],[{N(t.Start + .6f)},{N(t.Place.X * 1.1f)},{N(t.Place.Y * 1.1f - 14)},0]]";

    /// <summary>
    /// Starts and ends at .75 so that the loop has no jump. A start has to stay below .5, or the
    /// third key would not come before the last; the latest one used is .3.
    /// </summary>
    static string Shimmer(Twinkle t) => $"{Scales((0, .75f), (t.Start + .2f, 1.1f), (t.Start + .7f, .55f), (1.2f, .75f))}, \"position\": [[0,{N(t.Place.X)},{N(t.Place.Y)},0]]";
}
