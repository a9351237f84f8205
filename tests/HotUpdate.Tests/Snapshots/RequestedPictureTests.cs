/*
 * Asks the snapshot service for pictures as the phone app does and checks the replies and the
 * picture files they lead to. The constructor sets up the scene, the service, the own outfit, the
 * outfit of others and a stub for the webp maker. Ask then sends an action, runs frames until the
 * host has its reply and returns it; Open decodes the file named there, and Covered measures how
 * much of it is opaque. Runs share one scene, so the test about leftovers compares object names
 * before and after a mix of finished, replaced and failed runs.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using App.Data.Models;
using Boot.Tests;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Snapshots;

/// <summary>Pictures that the phone app asks for, through the pipe.</summary>
public class RequestedPictureTests : AvatarTest
{
    public RequestedPictureTests()
    {
        new SceneObject("game worlds").Add<GameWorlds>();
        SnapshotService.Instance.Init();
        Wear(Looks[1]);
        // Whoever is asked about by id wears Looks[4], while the own outfit starts as Looks[1].
        OnServer("api/proxy/user/info/getusersdress", request =>
            new { user_profile_list = new[] { new { user_info = new { user_id = request["user_id"] }, user_asset = Looks[4] } } });
        // Only writes a word to the requested path, so the test of the moving picture can check
        // that this file exists but has to look for movement in the single frames.
        Host.On("ImageService/generateAndSaveWebpFromDirectory", p =>
        {
            File.WriteAllText((string)p["outputPath"], "moves");
            return FakeHost.Success(null);
        });
    }

    /// <summary>
    /// Converts a server-style record into the own avatar; called again in mid-test, it changes the
    /// clothes for later pictures.
    /// </summary>
    static void Wear(Equipments outfit)
    {
        new asset_user_info { user_info = new() { user_id = "me" }, state_info = new() { is_default = 1 },
            user_asset = outfit }.TryGetAvatarInfo(out var me);
        DataManager.SetMe("me");
        DataManager.Instance.SetAvatarInfo(me);
    }

    sealed class GameWorlds : Behaviour
    {
        void Update()
        {
            Game.BasicWorld.DoUpdate(Time.Delta);
            AppEntry.Update(Time.Delta);
        }
    }

    /// <summary>
    /// Host.Call returns the key under which the reply will appear, and frames must run until it is
    /// there.
    /// </summary>
    JToken Ask(string action, object parameters = null)
    {
        string call = Host.Call("SnapshotService", action, parameters ?? new { });
        UntilPictured(() => Host.Replies.ContainsKey(call));
        return Host.Replies[call];
    }

    static Texture2D Open(JToken path) => TextureFile.Decode(File.ReadAllBytes((string)path));

    static float Covered(Texture2D picture) => picture.Pixels.Count(p => p >> 24 == 255) / (float)picture.Pixels.Length;

    /// <summary>
    /// The last two numbers bound the share of opaque pixels, which rules out both an empty and a
    /// filled picture: for 108 by 108, .4 to .95 means about 4666 to 11080 of 11664 pixels.
    /// </summary>
    public static TheoryData<string, object, string, int, int, float, float> Stills => new()
    {
        { "CreatePublishSnapshot", new { }, "publish_image", 108, 108, .4f, .95f },
        { "RatingScoreSnapshot", new { }, "image_path", 1125, 759, .08f, .6f },
        { "SnapshotAmoretTarotCardAction", new { assetId = "card_wave", nodeId = "Null" }, "image_path", 726, 726, .1f, .7f },
        { "SnapshotAmoretTarotCardAction", new { assetId = "sofa_cloud" }, "image_path", 726, 726, .1f, .8f },
        { "CoupleSnapshot", new { otherUid = "2", assetId = "couple_dance" }, "image_path", 1404, 480, .1f, .7f },
        { "CreatePoiSpace", new { assetId = "sofa_cloud" }, "space_image", 1024, 1024, .2f, .8f },
    };

    [Theory]
    [MemberData(nameof(Stills))]
    public void A_still_picture_has_its_size_and_shows_somebody(string action, object parameters, string key, int width, int height,
        float least, float most)
    {
        var reply = Ask(action, parameters);
        Assert.Equal((0, "success"), ((int)reply["code"], (string)reply["msg"]));
        var picture = Open(reply["result"][key]);
        // The hash of the parameters keeps the two tarot card pictures apart, as their action is
        // the same.
        Save(picture, action + parameters.GetHashCode());
        Assert.Equal((width, height), (picture.Width, picture.Height));
        Assert.InRange(Covered(picture), least, most);
        Assert.Equal(0u, picture.Pixels[^1] >> 24);
    }

    [Fact]
    public void A_round_has_one_picture_of_all_who_played_it()
    {
        var players = Looks.Take(5).Select((look, i) => new { dressDataGzip = CompressUtility.GZipCompressStr(Json.Write(look)), Seat = i, Uid = $"{i + 1}" }).ToArray();
        JToken Take(string round, int people) => Ask("CreateMedianSnapshot", new { RoundId = round, AssetId = "quiz_group", PlayerList = players.Take(people) });
        string path = (string)Take("round-1", 5)["result"]["median_image"];
        var picture = Open(path);
        Save(picture, "round");
        Assert.Equal((1536, 2048, 1f), (picture.Width, picture.Height, Covered(picture)));
        // Once for all: it isn't taken anew.
        File.WriteAllText(path, "kept");
        Assert.Equal(path, (string)Take("round-1", 5)["result"]["median_image"]);
        Assert.Equal("kept", File.ReadAllText(path));
        // Three players of the same round need a picture of their own: the file for five now holds
        // plain text, which would not decode.
        Save(Open(Take("round-1", 3)["result"]["median_image"]), "round of three");
        Expect("no such round");
        Assert.Equal(1, (int)Take("../elsewhere", 5)["code"]);
    }

    [Fact]
    public void Two_who_met_in_boats_sit_as_the_server_says()
    {
        // The seat also picks the look, so whoever sits in seat 1 wears the same in each picture
        // and only the pose or the company changes.
        Texture2D Take(string name, params (int Seat, string Pose)[] people)
        {
            var picture = Open(Ask("CreateFloatingSnapshot", new
            {
                photo = new
                {
                    photo_id = name, art_res = new { asset_id = "boat_photo" }, seats = people.Select(one => new
                    {
                        seat_index = one.Seat, user_dress = CompressUtility.GZipCompressStr(Json.Write(Looks[one.Seat])),
                        ani_name = new { head_anim = one.Pose + "_face.anim", body_anim = one.Pose + ".anim" },
                    }),
                },
            })["result"]["floating_image"]);
            Save(picture, name);
            return picture;
        }

        // Counts clearly different pixels in the left and right half, comparing one colour byte
        // with a tolerance of 50. The half comes from whole-number division: at a width of 100,
        // column 49 gives 98 / 100 = 0 and column 50 gives 1.
        static (int Left, int Right) Different(Texture2D one, Texture2D other)
        {
            int[] sides = [0, 0];
            // Hair never hangs quite the same.
            for (int i = 0; i < one.Pixels.Length; i++)
                if (Math.Abs((int)(one.Pixels[i] >> 8 & 255) - (int)(other.Pixels[i] >> 8 & 255)) > 50)
                    sides[i % one.Width * 2 / one.Width]++;
            return (sides[0], sides[1]);
        }

        var both = Take("still", (0, "boat_sit"), (1, "boat_sit_other"));
        var (left, right) = Different(both, Take("cheer", (0, "boat_cheer"), (1, "boat_sit_other")));
        // Only seat 0 changed its pose, so the left half must differ far more: with 50 changed
        // pixels on the right, at least 1200 on the left.
        Assert.InRange(left, 4 * right + 1000, int.MaxValue);
        // Whoever can't be shown leaves a place free, but not the other one's.
        (left, right) = Different(both, Take("alone", (1, "boat_sit_other")));
        Assert.InRange(left, 4 * right + 1000, int.MaxValue);
        Take("wave", (0, "boat_wave"), (1, "boat_peace_other"));
    }

    /// <summary>Those of the phone's own list.</summary>
    static JObject StickerPage(params string[] wanted)
    {
        var page = (JObject)JObject.Parse(File.ReadAllText(Path.Combine(BuiltContent.Folder, "server", "stickers.json")))["tabs"][0];
        page["list"] = new JArray(page["list"].Where(sticker => wanted.Contains((string)sticker["photo_id"])));
        return page;
    }

    [Fact]
    public void Stickers_are_announced_one_by_one_and_kept_until_the_clothes_change()
    {
        var told = new List<JToken>();
        Host.On("SceneUiUpdateService/shotCompleted", p =>
        {
            told.Add(p);
            return FakeHost.Success(null);
        });
        // The paths come from the announcements, not from the reply, so the list is emptied before
        // each request.
        string[] Taken(object page)
        {
            told.Clear();
            Assert.Equal(0, (int)Ask("RawData", page)["code"]);
            return [.. told.Select(t => (string)t["paster_path"])];
        }
        var page = StickerPage("card_wave", "card_laugh");
        var first = Taken(page);
        Save(Open(first[0]), "sticker");
        Assert.Equal(["card_wave 0 1", "card_laugh 0 1"], told.Select(t => $"{t["photo_id"]} {t["code"]} {t["type_id"]}"));
        Assert.All(first, path => Assert.InRange(Covered(Open(path)), .3f, .9f));

        // Asking again in the same clothes must give the same bytes and add no file to the folder.
        int files = Directory.GetFiles(Path.GetDirectoryName(first[0])).Length;
        Assert.Equal(File.ReadAllBytes(first[1]), File.ReadAllBytes(Taken(page)[1]));
        Assert.Equal(files, Directory.GetFiles(Path.GetDirectoryName(first[0])).Length);

        // Read before the clothes change, so the comparison holds even if the new sticker is
        // written to the same path.
        uint[] before = Open(first[0]).Pixels;
        Wear(Looks[3]);
        Assert.NotEqual(Open(Taken(page)[0]).Pixels, before);
    }

    [Fact]
    public void Nothing_stays_in_the_scene_however_a_run_ends()
    {
        Expect("the first node id is null", "no animation nonsense", "photoData is null");
        // Runs 300 frames of .2 seconds, a minute of game time, before it lists the names; sorting
        // makes two lists comparable whatever the order of the objects.
        string[] Names()
        {
            // Models rest for a while before they go.
            for (int i = 0; i < 300; i++)
                Loop.Frame(.2f);
            return [.. Scene.FindAll<Transform>(true).Select(t => t.Name).Where(n => !n.StartsWith("(singleton)")).Order()];
        }
        // One run comes first, so that what stays loaded after it is already part of the list to
        // compare with.
        Assert.Equal(0, (int)Ask("RatingScoreSnapshot")["code"]);
        var before = Names();
        // In order: a rating picture that the next request of its kind replaces, that next one, an
        // unknown asset, a round without data, and four stickers that are to be interrupted.
        string[] calls =
        [
            Host.Call("SnapshotService", "RatingScoreSnapshot", new { }), Host.Call("SnapshotService", "RatingScoreSnapshot", new { }),
            Host.Call("SnapshotService", "SnapshotSequenceFrames", new { assetId = "nonsense" }),
            Host.Call("SnapshotService", "CreateMedianSnapshot", new { }),
            Host.Call("SnapshotService", "RawData", StickerPage("card_wave", "card_laugh", "card_heart", "card_kiss")),
        ];
        UntilPictured(() => Scene.FindFirst<SkinAPoseSnapshot>() != null);
        // These three are answered before the stickers' turn; eight frames later the stickers are
        // under way, and FinishScreenshot ends them with code 1.
        UntilPictured(() => calls[1..4].All(Host.Replies.ContainsKey));
        Frame(8);
        calls = [.. calls, Host.Call("SnapshotService", "FinishScreenshot", new { }),
            Host.Call("SnapshotService", "CreatePublishSnapshot", new { })];
        UntilPictured(() => calls.All(Host.Replies.ContainsKey));
        Assert.Equal([1, 0, 1, 1, 1, 0, 0], calls.Select(c => (int)Host.Replies[c]["code"]));
        Assert.Equal(before, Names());
    }

    [Fact]
    public void A_moving_picture_moves()
    {
        var reply = Ask("SnapshotSequenceFrames", new { assetId = "card_wave" });
        Assert.Equal((0, "success"), ((int)reply["code"], (string)reply["msg"]));
        Assert.True(File.Exists((string)reply["result"]["sequenceFramesPath"]));
        // Neighbours are compared below, so the file names have to sort in the order of time.
        var files = Directory.GetFiles(Path.GetDirectoryName((string)reply["result"]["coverPath"]), "frame_*.png").Order().ToArray();
        Assert.InRange(files.Length, 20, 60);
        var pictures = files.Select(f => Open(f)).ToArray();
        Save(pictures[0], "moving_first");
        Save(pictures[files.Length / 3], "moving_middle");
        Save(pictures[^1], "moving_last");
        Assert.All(pictures, p => Assert.Equal((458, 458), (p.Width, p.Height)));
        for (int i = 1; i < pictures.Length; i++)
            Assert.NotEqual(pictures[i - 1].Pixels, pictures[i].Pixels);
    }
}
