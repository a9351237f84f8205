/*
 * Orders avatar pictures from SnapshotService and checks the files that come out: their content,
 * their tag, and their independence from the rest of the scene. Take is the common path: it turns
 * an outfit into a request, steps frames until the run completes, and returns the paths. Two tests
 * go other ways, through the tab film manager and through a call from the host. The constructor
 * adds a component that updates the game world, since the work advances with frames.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Snapshots;

public class AvatarPictureTests : AvatarTest
{
    public AvatarPictureTests()
    {
        new SceneObject("game worlds").Add<GameWorlds>();
        SnapshotService.Instance.Init();
    }

    sealed class GameWorlds : Behaviour
    {
        /// <summary>
        /// Moves the basic world on by the frame's time whenever the scene is stepped.
        /// </summary>
        void Update() => Game.BasicWorld.DoUpdate(Time.Delta);
    }

    /// <summary>
    /// Fails on any error in the run, so callers can read the paths without checking.
    /// </summary>
    SnapshotResponseBean Take(Equipments outfit, params string[] pictures)
    {
        var run = SnapshotService.Instance.StartSnapshotDressUp((SnapshotUtility.CreateDressUp(outfit), new SnapshotRequestBean { snapImages = [.. pictures] }));
        UntilPictured(() => run.IsCompleted);
        Assert.Null(run.Result.Error);
        return (SnapshotResponseBean)run.Result.Value;
    }

    static Texture2D Open(string path) => TextureFile.Decode(File.ReadAllBytes(path));

    [Fact]
    public void An_avatar_is_photographed_in_every_pose()
    {
        string[] keys = ["a_pose_path", "head_path", "toy_card_path", "collocation_path", "empty_state_path", "has_state_path", "sit_state_path"];
        // As a JSON object, the answer can be read by the same names that were requested.
        var paths = JObject.FromObject(Take(Looks[1], keys));
        foreach (string key in keys)
        {
            var picture = Open((string)paths[key]);
            Save(picture, key);
            // The top byte of a pixel is its alpha; 255 means fully covered.
            var seen = picture.Pixels.Count(p => p >> 24 == 255);
            Assert.InRange(seen / (float)picture.Pixels.Length, .1f, .8f);
            // Nothing of the background at the upper corners.
            Assert.Equal(0u, picture.Pixels[^1] >> 24);
            // Rows run from the bottom up, so the last row is the top one: its last pixel is the
            // right corner, its first the left.
            Assert.Equal(0u, picture.Pixels[^picture.Width] >> 24);
        }
        Assert.Equal((640, 640), (Open((string)paths["head_path"]).Width, Open((string)paths["head_path"]).Height));
        // The stage built for the pictures must not stay in the scene.
        Assert.Null(Scene.FindFirst<SkinAPoseSnapshot>(true));
        Assert.Empty(Errors);
    }

    [Fact]
    public void No_film_of_who_has_signed_out_is_finished()
    {
        int Told() => Host.Told.Count(t => t == "BelowTabCaptureFinish");
        DataManager.SetMe("me");
        DataManager.Instance.SetAvatarInfo(new() { uid = "me", assetInfo = new() { user_asset = Looks[0] } });
        NaBelowTabAnimCaptureMgr.Check();
        UntilPictured(() => Told() == 1);
        Messenger.Broadcast(MsgType.UserLogOutEvent);
        Assert.False(NaBelowTabAnimCaptureMgr.IsCapturing);
        // Gives a film that was still running 300 frames in which it could wrongly report its end.
        Frame(300);
        Assert.Equal(1, Told());
    }

    [Fact]
    public void Pictures_carry_a_tag_that_names_their_content()
    {
        byte[] file = File.ReadAllBytes(Take(Looks[0], "head_path").head_path);
        // The file's last 72 characters are the tag: seven characters, a colon, and 64 of Base64,
        // which hold 48 encrypted bytes.
        string tag = Encoding.ASCII.GetString(file[^72..]), key = new PictureTag().Key;
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        string plain = Encoding.UTF8.GetString(aes.DecryptEcb(Convert.FromBase64String(tag[8..]), PaddingMode.PKCS7));
        Assert.Equal(':', tag[7]);
        // The text starts with the MD5 of everything before the tag, as 32 hex digits. With "_"
        // and 14 digits it has 47 bytes, which padding fills up to 48.
        Assert.Equal(Convert.ToHexStringLower(MD5.HashData(file[..^72])), plain[..32]);
        Assert.Matches(@"^_\d{14}$", plain[32..]);
    }

    [Fact]
    public void The_light_is_the_same_whatever_page_and_quality()
    {
        uint[] Head() => Open(Take(Looks[1], "head_path").head_path).Pixels;
        var first = Head();
        int quality = Drawing.Quality;
        // Picks a level other than the current one, so the setting really changes.
        Drawing.SetQuality(quality == 0 ? 3 : 0);
        RenderEnvironment.Current.AmbientSky = Color.Parse("#2030FF");
        new SceneObject("another page's lamp").Add<Light>().Intensity = 5;
        try
        {
            // Compared pixel by pixel: sky colour, foreign lamp and quality level may not alter
            // anything.
            Assert.Equal(first, Head());
        }
        finally
        {
            // Quality and environment are shared by the whole process and would otherwise leak
            // into later tests.
            Drawing.SetQuality(quality);
            RenderEnvironment.Current = new();
        }
    }

    [Fact]
    public void Clothes_whose_file_is_missing_are_left_out()
    {
        // Announces the two messages the missing item causes; the picture must succeed all the
        // same.
        Expect("get AssetItem:gone failed", "warning!!! asset path is empty:gone");
        var outfit = new Equipments { dress = new() { ["normal"] = new() { item = [.. Looks[1].dress["normal"].item, "gone"] } } };
        var pictures = Take(outfit, "a_pose_path");
        Assert.True(pictures.success);
        Save(Open(pictures.a_pose_path), "missing");
    }

    [Fact]
    public void The_host_gets_pictures_of_the_signed_in_user()
    {
        string reply = Host.Call("SnapshotService", "Snapshot", new { snapImages = new[] { "empty_state_path", "unknown" } });
        UntilPictured(() => Host.Replies.ContainsKey(reply));
        var result = Host.Replies[reply]["result"];
        Assert.True((bool)result["success"]);
        Assert.True(File.Exists((string)result["empty_state_path"]));
        // has_state_path was not requested, yet it is filled with the path of the empty state.
        Assert.Equal(result["empty_state_path"], result["has_state_path"]);
    }
}
