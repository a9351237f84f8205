/*
 * Sets up a stage for tests that draw avatars. AvatarTest's constructor opens the built content
 * and makes a world, a sun and a camera; Dispose ends the world before the base class cleans up. A
 * test takes an outfit from Looks or Any, has Dressed turn it into a loaded avatar and draws it
 * with Picture. Worlds passes each frame's time on to the world, so the world moves on as frames
 * run.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Avatar;

public class StageWorld : LogicWorld
{
    public override void OpenWorld() { }
}

/// <summary>A world with a camera and the program's own content, as the content build left it.</summary>
public abstract class AvatarTest : FeatureTest, IClassFixture<HiddenWindow>
{
    /// <summary>
    /// Parsed once, when a test first asks for it, and then shared by the tests of the run, so
    /// nobody may change this object.
    /// </summary>
    static readonly Lazy<JObject> wardrobe = new(() => JObject.Parse(File.ReadAllText(Path.Combine(BuiltContent.Folder, "server", "dress.json"))));

    protected StageWorld World { get; }
    protected Camera Camera { get; }
    protected Light Sun { get; }

    protected AvatarTest()
    {
        MainThread.Adopt();
        // In full detail, though the processor draws.
        SharePreference.SaveInt("key_performance_device_level", (int)DeviceLevel.High);
        TypeNames.Add(typeof(ET_Avatar).Assembly);
        BuiltContent.Open();

        World = new StageWorld { Root = new("[StageWorld]") };
        new SceneObject("worlds").Add<Worlds>().World = World;
        Sun = new SceneObject("sun").Add<Light>();
        Sun.Transform.LookAt(new(-.42f, -.78f, -.62f));
        Camera = new SceneObject("cam").Add<Camera>();
        Camera.FieldOfView = 20;
        Camera.Background = Color.Parse("#FBE2D4");
        // Picture draws through Capture and doesn't need the camera in the frame loop. A subclass
        // that does need it there turns it on.
        Camera.Enabled = false;
    }

    public override void Dispose()
    {
        World.SetDead();
        base.Dispose();
    }

    sealed class Worlds : Behaviour
    {
        [Runtime] public StageWorld World;

        void Update() => World.DoUpdate(Time.Delta);
    }

    /// <summary>
    /// ToObject builds new objects on each access, so a caller may change the look it gets, as Any
    /// does, without touching the shared wardrobe.
    /// </summary>
    protected static List<Equipments> Looks => wardrobe.Value["looks"].ToObject<List<Equipments>>();

    protected static List<string> PiecesOf(string menu) =>
        [.. wardrobe.Value["menus"].First(m => (string)m["name_key"] == "wardrobe_" + menu.ToLowerInvariant())["items"].Select(i => (string)i["asset_id"])];

    protected static IEnumerable<JToken> Offers => wardrobe.Value["menus"].SelectMany(m => m["items"]);

    /// <summary>An outfit drawn from all that the wardrobe offers, colours too.</summary>
    protected static Equipments Any(Random random)
    {
        string One(string menu) => PiecesOf(menu) is var all ? all[random.Next(all.Count)] : null;
        // One time in four a single outfit takes the place of a top and a bottom.
        List<string> items = [One("Hair"), One("Eyes"), One("Brows"), One("Shoes"), .. random.Next(4) == 0 ? [One("Outfits")] : new[] { One("Tops"), One("Bottoms") }];
        if (random.Next(3) == 0)
            items.Add(One("Hats"));
        if (random.Next(3) == 0)
            items.Add(One("Glasses"));
        var look = Looks[random.Next(Looks.Count)];
        // Items and face are replaced; whatever else the look holds stays as the wardrobe has it.
        look.dress["normal"].item = items;
        look.facial = [One("Face")];
        return look;
    }

    protected ET_Avatar Dressed(Equipments outfit, Vector3 position = default)
    {
        var avatar = World.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, outfit, false), position);
        // The skin loads over several frames. Returning earlier would let a test draw an
        // unfinished avatar.
        Until(avatar.IsSkinComplete);
        return avatar;
    }

    /// <summary>From in front when <paramref name="turn"/> is 0.</summary>
    protected Texture2D Picture(Vector3 target, float distance, float turn = 0, int width = 360, int height = 720, float up = .1f)
    {
        // The turn is in degrees about the vertical axis, so 90 puts the camera on the target's +X
        // side. Height is a share of the distance: 7 away with .1 stands .7 higher.
        var from = Vector3.Transform(new Vector3(0, up * distance, distance), Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn * Angles.ToRadians));
        Camera.Transform.Position = target + from;
        Camera.Transform.LookAt(target);
        return Camera.Capture(width, height);
    }

    protected static void Save(Texture2D picture, string name) => Save(() => picture, name);

    /// <summary>A picture that is only there to be looked at isn't taken unless somebody wants it.</summary>
    protected static void Save(Func<Texture2D> take, string name)
    {
        // Without the variable the delegate isn't called, so no picture is drawn or written.
        if (Environment.GetEnvironmentVariable("AVATAR_PICTURES") is not { } folder)
            return;
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), take().EncodePng());
    }
}
