/*
 * Writes one prefab with a fixed number of bubbles, each a round image with an endless tween that
 * carries it upwards, and adds it as an asset. Write passes one seeded generator through all calls
 * of Bubble, so sizes, places and speeds repeat from run to run but depend on the order of the
 * calls.
 */
using System;
using System.Linq;
using AssetCfg;
using Content.Build;
using Content.Catalogue;
using Newtonsoft.Json.Linq;

namespace Content.Chat;

/// <summary>Small bubbles that rise at both sides of the page of backgrounds, clear of faces and title.</summary>
static class Bubbles
{
    const string Id = "25111003461010030000320";
    const int Count = 9, Nearest = 270, Furthest = 350, Half = 900;

    public static void Write(Stage stage)
    {
        string path = ChatFiles.Folder + "/Bubbles.prefab";
        var random = new Random(12);
        stage.Write(path, new JObject { ["name"] = "Bubbles", ["rect"] = new JObject { ["stretch"] = new JArray(0, 0, 0, 0) }, ["children"] = new JArray(Enumerable.Range(0, Count).Select(i => Bubble(i, random))) }.ToString());
        stage.Add(Id, new Asset { Type = EquipmentConfType.PrivateRoom, Model = path });
    }

    static JObject Bubble(int number, Random random)
    {
        // Even numbers go right, odd ones left. The sway has the sign of the side, so a bubble
        // only drifts outwards and never comes nearer to the middle than 270.
        int size = random.Next(12, 36), side = number % 2 == 0 ? 1 : -1, x = side * random.Next(Nearest, Furthest), sway = side * random.Next(0, 30);
        // The tween finds its image through "#b" plus the number, which must match the id. The
        // start equals the position in the rect, and delays grow by .9 so that the bubbles do not
        // rise together.
        return new()
        {
            ["name"] = "bubble" + number,
            ["id"] = "b" + number,
            ["rect"] = new JObject { ["anchors"] = new JArray(.5, .5), ["position"] = new JArray(x, -Half), ["size"] = new JArray(size, size) },
            ["components"] = new JArray(
                new JObject { ["type"] = "Image", ["Color"] = "#FFFFFF3C", ["Radius"] = size / 2f, ["RaycastTarget"] = false },
                new JObject
                {
                    ["type"] = "TweenGroup", ["loop"] = true, ["delay"] = number * .9f,
                    ["tweenItems"] = new JArray(new JObject
                    {
                        ["targetObject"] = "#b" + number, ["tweenType"] = "LocalMove", ["easeType"] = "Linear", ["duration"] = random.Next(8, 14),
                        ["startValue"] = new JArray(x, -Half, 0), ["endValue"] = new JArray(x + sway, Half, 0),
                    }),
                }),
        };
    }
}
