/*
 * Gives a thing a place for people's pictures, once in the room and once on a flat panel. Write
 * adds a mesh for the picture to the room's levels and to the model, and fills the row with the
 * textures and measures that a panel needs. Border draws the thing from the front and cuts the
 * opening out, Oval makes the mask of round ones, and Mesh builds the surface. Border has to run
 * before Oval, because it sets the size in the row that Oval is given.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using AssetCfg;
using Content.Build;
using Content.Layouts;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Vector3 = System.Numerics.Vector3;

namespace Content.Rooms;

/// <summary>Where a thing shows pictures that people put in: its middle, half its width and height. Round ones are ovals.</summary>
public sealed record Opening(Vector3 Place, float Wide, float High, bool IsRound = false)
{
    /// <summary>Of walls that turn through several.</summary>
    public bool Turns { get; init; }

    /// <summary>
    /// Write swaps the file's name at the end for "screen_off.txt" when the thing plays, so
    /// "photo.txt" has to stay in this path.
    /// </summary>
    public const string Drawing = "content/drawings/" + FurnitureFiles.Folder + "/photo.txt";

    /// <summary>What shows before there is one.</summary>
    public const string Empty = FurnitureFiles.Folder + "/photo.png";

    /// <summary>A screen says with a second picture that there is a video.</summary>
    public bool Plays { get; init; }

    const string Off = FurnitureFiles.Folder + "/screen_off.png", On = FurnitureFiles.Folder + "/screen_on.png";
    /// <summary>
    /// The width of the border picture is fixed; its height follows from the shape of the thing.
    /// </summary>
    const int PixelsAcross = 640;
    const float Far = 40;

    /// <summary>Adds the place to the model, and to its row how a panel shows the thing with a picture in it. Returns the resources that the row names.</summary>
    internal OrderedDictionary<string, string> Write(Stage stage, string id, Model model, JArray levels, PrivateRoomItem row)
    {
        string folder = $"{FurnitureFiles.Folder}/{id}/";
        var resources = new OrderedDictionary<string, string> { ["content"] = Plays ? Off : Empty, ["border"] = folder + "border.png" };
        // This comes before the photo is added to the model, so the thing is drawn without it, and
        // it sets ContentWidth and ContentHeight for the mask below.
        stage.Write(resources["border"], Border(model, row));
        (row.ContenTexture, row.ModelTexture) = ("content", "border");
        if (IsRound)
        {
            (row.BgBaseTexture, resources["mask"]) = ("mask", folder + "mask.png");
            stage.Write(resources["mask"], Oval(row.ContentWidth, row.ContentHeight));
        }
        if (Plays)
            (row.BgBaseTexture, resources["mask"]) = ("mask", On);
        var mesh = Mesh(id + "_photo");
        // The folder loses its slash, since Models puts in its own before the mesh's name. Turns
        // goes before Plays in the choice of the material.
        levels.Add(Models.Drawn(stage, folder[..^1], mesh, material: Turns ? Models.PhotoWall : Plays ? Models.ScreenPicture : Models.Picture));
        model.Textures["photo"] = Drawings.Paint(stage, stage.Input(Plays ? Drawing.Replace("photo.txt", "screen_off.txt") : Drawing));
        // Models.Levels takes the root's children for levels of detail, so it has to be done with
        // this model before the photo joins them.
        model.Root.Add(new() { Name = mesh.Name, Mesh = mesh, Materials = [new() { Name = "Picture", Textures = { ["_BaseMap"] = "photo" } }] });
        return resources;
    }

    MeshData Mesh(string name)
    {
        var maker = new MeshMaker();
        const int around = 40;
        if (IsRound)
        {
            // A fan of 40 triangles around the middle. It runs from x towards y like the two
            // triangles of the rectangle, so both face the same way.
            int middle = Corner(0, 0);
            for (int i = 0; i < around; i++)
                maker.Triangle(middle, At(i), At(i + 1));
        }
        else
        {
            int a = Corner(-1, -1), b = Corner(1, -1), c = Corner(1, 1), d = Corner(-1, 1);
            maker.Triangle(a, b, c);
            maker.Triangle(a, c, d);
        }
        return maker.Finish(name, null, null, null);

        int At(int i) => Corner(MathF.Cos(i * MathF.Tau / around), MathF.Sin(i * MathF.Tau / around));

        // Whoever looks at its front has x on the left.
        int Corner(float x, float y) =>
            maker.Corner(Place + new Vector3(x * Wide, y * High, 0), Vector3.UnitZ, new(1, 1, 1, .3f), new(.5f - x / 2, .5f + y / 2));
    }

    /// <summary>The thing from the front, clear where the picture goes.</summary>
    byte[] Border(Model model, PrivateRoomItem row)
    {
        // Only the first child is measured, which has to be the thing itself at its finest.
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var place in model.Root.Children[0].Mesh.Positions)
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
        // Pixels for one unit of length: a thing 1.6 wide gets 640 / 1.6 = 400, and an opening
        // with Wide = .3 becomes 2 * .3 * 400 = 240 pixels across.
        float pixels = PixelsAcross / (high.X - low.X);
        int tall = (int)((high.Y - low.Y) * pixels);
        (row.ContentWidth, row.ContentHeight) = ((int)MathF.Round(2 * Wide * pixels), (int)MathF.Round(2 * High * pixels));
        // Counted from high.X, because x grows to the left in this view. If the thing ends at .8
        // and the opening has its middle at .2 and Wide = .3, it starts at (.8 - .2 - .3) * 400 =
        // 120. Rows count down from high.Y in the same way.
        row.ContentPositionX = (int)MathF.Round((high.X - Place.X - Wide) * pixels);
        row.ContentPositionY = (int)MathF.Round((high.Y - Place.Y - High) * pixels);
        var middle = ((low + high) / 2) with { Z = Place.Z };
        // From 40 away the view is nearly parallel. The angle takes in just the thing's height at
        // the depth of the opening, so pixels measured there fit the drawing; a height of 1.6
        // gives about 2.3 degrees.
        var view = new Modelling.Preview.Stage
        {
            Clear = true, Floor = false, Target = middle, Eye = middle + new Vector3(0, 0, Far),
            FieldOfView = 2 * MathF.Atan((high.Y - low.Y) / 2 / Far) * 180 / MathF.PI,
        };
        view.Add(model, 0, _ => Matrix4x4.Identity, Matrix4x4.Identity);
        var picture = view.Draw(PixelsAcross, tall);
        // Zero makes a pixel clear. For ovals the pixel's middle is scaled to -.5 to .5 both ways,
        // so one circle of radius .5 serves any proportions. The opening has to lie within the
        // thing's outline, as the index counts on it.
        for (int y = 0; y < row.ContentHeight; y++)
            for (int x = 0; x < row.ContentWidth; x++)
                if (!IsRound || new Vector2((x + .5f) / row.ContentWidth - .5f, (y + .5f) / row.ContentHeight - .5f).Length() < .5f)
                    picture.Pixels[row.ContentPositionX + x + (row.ContentPositionY + y) * picture.Width] = 0;
        return picture.ToPng();
    }

    static byte[] Oval(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        using var pen = new SKPaint { Color = SKColors.White, IsAntialias = true };
        surface.Canvas.DrawOval(width / 2f, height / 2f, width / 2f, height / 2f, pen);
        using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
