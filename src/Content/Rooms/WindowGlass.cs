/*
 * Paints a night sky with stars and a crescent moon, and makes the pane that shows it in a window.
 * Write stores the picture first, then a material that uses it as its emission map, and returns a
 * node that the caller must put into its own tree. The picture is always square; the node's scale
 * stretches it to Size.
 */
using System;
using System.Numerics;
using Content.Build;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Content.Rooms;

/// <summary>What glows in a window at night.</summary>
/// <param name="Size">In metres.</param>
/// <param name="Depth">Just before the glass, behind the bars.</param>
public sealed record WindowGlass(Vector2 Size, float Depth, bool IsRound = false)
{
    const int Pixels = 128;

    /// <summary>
    /// File names come from the id, so two windows with the same id would write to the same paths.
    /// </summary>
    internal JObject Write(Stage stage, string id)
    {
        string picture = $"{FurnitureFiles.Folder}/{id}_night.png", material = $"{FurnitureFiles.Folder}/{id}_pane.mat";
        stage.Write(picture, Night());
        stage.Write(material, new JObject { ["shader"] = FurnitureFiles.Folder + "/Shell/Pane.shader", ["properties"] = new JObject { ["_EmissionMap"] = picture } }.ToString());
        return new JObject
        {
            ["name"] = "pane", ["position"] = new JArray(0, 0, Depth), ["scale"] = new JArray(Size.X, Size.Y, 1),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "MeshRenderer", ["Mesh"] = FurnitureFiles.Folder + "/Shell/quad.mesh", ["SharedMaterials"] = new JArray(material), ["CastsShadow"] = false,
            }),
        };
    }

    byte[] Night()
    {
        // The alpha channel matters for round windows, whose corners stay undrawn.
        using var surface = SKSurface.Create(new SKImageInfo(Pixels, Pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        using var edge = new SKPath();
        if (IsRound)
            edge.AddOval(new(0, 0, Pixels, Pixels));
        else
            edge.AddRect(new(0, 0, Pixels, Pixels));
        using var sky = new SKPaint
        {
            IsAntialias = true,
            Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Pixels), [SKColor.Parse("#2A2C66"), SKColor.Parse("#5A56A0"), SKColor.Parse("#C08FB8")], [0, .6f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawPath(edge, sky);
        // From here on nothing is painted outside the pane's outline, so stars near the corners
        // can't spill out of a round one.
        canvas.ClipPath(edge, antialias: true);
        using var light = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#FFF1C9") };
        // A fixed seed puts the stars in the same places on each run.
        var random = new Random(7);
        // The upper bound of Next is exclusive: x runs from 6 to 121 and y from 6 to 84, which
        // keeps stars out of the lowest third. Radii run from 1 to just under 2.4.
        for (int i = 0; i < 16; i++)
            canvas.DrawCircle(random.Next(6, Pixels - 6), random.Next(6, Pixels * 2 / 3), 1 + random.NextSingle() * 1.4f, light);
        using var moon = new SKPath();
        using var bite = new SKPath();
        moon.AddCircle(Pixels * .68f, Pixels * .3f, 15);
        bite.AddCircle(Pixels * .68f + 7, Pixels * .3f - 4, 13);
        // Taking the smaller circle, moved right and up, out of the larger one leaves a crescent
        // that is thickest at the lower left.
        using var crescent = moon.Op(bite, SKPathOp.Difference);
        canvas.DrawPath(crescent, light);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
