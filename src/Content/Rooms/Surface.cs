/*
 * Holds the catalogue of walls and floors for sale and turns each entry into a mesh, a picture and
 * a server record. Each entry carries a function that picks a colour from two cell numbers, and
 * Write hands it to Shell to colour the mesh. Walls makes a left and a right entry from one
 * pattern, and Sets offers such a pair at one and a half times the price of one, in whole numbers:
 * 40 becomes 60, 35 becomes 52. Sets and Names find the pairs by the endings that Walls gives to
 * ids and names, so these must change together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>A wall or a floor that is sold. Nearly white, like those that everybody has: the room's colours tint it.</summary>
/// <param name="Kind">"wallleft", "wallright" or "floor".</param>
sealed record Surface(string Id, string English, string Chinese, string Kind, int Price, Func<int, int, int> Colour)
{
    /// <summary>
    /// Cells is the length that ForServer reports along each side that isn't flat.
    /// </summary>
    const int White = 0xFAF6F4, Pale = 0xE3CFC6, Deep = 0xCDB4A9, Cells = 16;

    /// <summary>
    /// Walls mostly use the first number, floors both. For "dusk" the share is 0 up to v = 3, .5 at
    /// 9 and 1 from 15 on. For "floor_rings" the distance to the nearest edge of an 8 by 8 field
    /// decides: the outermost ring is 0 and Pale, the next is 1 and White. "floor_quilt" makes
    /// blocks of two by two, plain Pale ones in turn with small checks.
    /// </summary>
    public static IReadOnlyList<Surface> All { get; } =
    [
        .. Walls("stripes", "Candy stripes", "糖果条纹", 40, (i, _) => i / 4 % 2 == 0 ? White : Pale),
        .. Walls("lines", "Fine lines", "细线", 30, (i, _) => i % 6 == 0 ? Deep : White),
        .. Walls("soft", "Soft waves", "柔和渐变", 50, (i, _) => Content.Modelling.Colour.Mix(White, Deep, .5f + .5f * MathF.Sin(i * MathF.Tau / 16))),
        .. Walls("ribbons", "Wide ribbons", "宽丝带", 35, (i, _) => i / 8 % 2 == 0 ? White : Pale),
        .. Walls("dusk", "Dusk", "黄昏渐变", 55, (_, v) => Content.Modelling.Colour.Mix(Deep, White, Math.Clamp((v - 3) / 12f, 0, 1))),
        new("floor_checks", "Checkered floor", "棋盘地板", "floor", 50, (x, z) => (x + z) % 2 == 0 ? White : Deep),
        new("floor_rings", "Framed tiles", "回纹地砖", "floor", 60, (x, z) => Math.Min(Math.Min(x, z), Math.Min(7 - x, 7 - z)) % 2 == 0 ? Pale : White),
        new("floor_stripes", "Long stripes", "长条纹地板", "floor", 40, (x, _) => x % 2 == 0 ? White : Pale),
        new("floor_quilt", "Quilt tiles", "拼布地砖", "floor", 55, (x, z) => (x / 2 + z / 2) % 2 == 0 ? Pale : (x + z) % 2 == 0 ? White : Deep),
        new("floor_dots", "Dotted tiles", "点缀地砖", "floor", 45, (x, z) => x % 2 == 1 && z % 2 == 1 ? Deep : White),
    ];

    /// <summary>
    /// Both sides share the price and the colour function; only the id, the names and the kind tell
    /// them apart.
    /// </summary>
    static IEnumerable<Surface> Walls(string id, string english, string chinese, int price, Func<int, int, int> colour) =>
    [
        new($"wall_{id}_left", english + ", left", chinese + "（左）", "wallleft", price, colour), new($"wall_{id}_right", english + ", right", chinese + "（右）", "wallright", price, colour),
    ];

    /// <summary>Both walls together bear the name of one without its side.</summary>
    public static IEnumerable<(string English, string Chinese)> Names =>
        [.. All.Select(one => (one.English, one.Chinese)), .. All.Where(one => one.Kind == "wallleft").Select(left => (left.OfBoth, left.Chinese.Replace("（左）", "")))];

    /// <summary>
    /// Relies on the exact ending that Walls appends to the English name.
    /// </summary>
    string OfBoth => English.Replace(", left", "");

    /// <summary>Both walls of a corner, cheaper than one by one.</summary>
    public static IEnumerable<JObject> Sets => All.Where(s => s.Kind == "wallleft").Select(left => new JObject
    {
        ["id"] = left.Id.Replace("_left", ""), ["name_key"] = left.OfBoth, ["category"] = "wall", ["price"] = left.Price * 3 / 2,
        ["parts"] = new JArray(left.Id, left.Id.Replace("_left", "_right")),
    });

    bool IsFloor => Kind == "floor";

    /// <summary>
    /// Write stores the card here and ForServer reports the same path, so the record leads to the
    /// picture.
    /// </summary>
    string Picture => $"server/furniture/{Id}.png";

    public void Write(Stage stage, string column)
    {
        // Only a left wall passes the column on; a right wall gives null and a floor has no use
        // for it.
        var mesh = IsFloor ? Shell.AddFloor(stage, Id, Colour) : Shell.AddWall(stage, [Id], Kind == "wallleft", Kind == "wallleft" ? column : null, Colour);
        var model = new Model { Name = Id };
        model.Root.Add(new ModelNode { Name = Id, Mesh = mesh, Materials = [new() { Name = "Soft" }] });
        stage.Write(Picture, FurnitureFiles.Card(model, Kind switch { "wallleft" => new(.45f, .35f, 1), "wallright" => new(1, .35f, .45f), _ => new(.6f, .8f, 1) }));
    }

    /// <summary>
    /// The flat side of the size is 0: a left wall is 16, 16, 0, a right wall 0, 16, 16 and a floor
    /// 16, 0, 16.
    /// </summary>
    public JObject ForServer() => new()
    {
        ["id"] = Id, ["name_key"] = English, ["english"] = English, ["chinese"] = Chinese, ["category"] = IsFloor ? "floor" : "wall", ["kind"] = Kind,
        ["price"] = Price, ["thumb_path"] = Picture, ["size"] = new JArray(Kind == "wallright" ? 0 : Cells, IsFloor ? 0 : Cells, Kind == "wallleft" ? 0 : Cells),
        ["hangs"] = false, ["carries"] = false, ["on_top"] = false, ["seats"] = 0,
    };
}
