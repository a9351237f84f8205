/*
 * Plays real skill assets on dressed avatars and checks what they do to the scene: where they put
 * the avatars, what their camera shows, and what is left at the end. Playback is asynchronous, so
 * a test first waits for the loaded callback and then steps frames of 1/30 second, which makes
 * frame counts a measure of time. The last test needs no skill; it drives SetUIParam with a camera
 * of its own and reads pixels from the rendered canvas.
 */
using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

/// <summary>Up to five avatars before the camera that their animation brings along.</summary>
public class StoryboardTests : AvatarTest
{
    const string Kill = "250224131334102400012310", Bomb = "250414034657103000000910", Four = "250414054502103000008910", Five = "250701075414103100003710";

    [Theory]
    [InlineData(Kill, 2.6f, "6230010110", "6230010210")]
    [InlineData(Bomb, 2.8f, "6240070110", "6240070210")]
    [InlineData(Four, 3, "6270010110", "6270010210", "6270010310", "6270010410")]
    [InlineData(Five, 6.4f, "6370060110", "6370060210", "6370060310", "6370060410", "6370060510")]
    public void Everybody_has_a_place_and_is_in_the_picture(string asset, float seconds, params string[] nodes)
    {
        // All start at one far-off spot, so the distances measured later can only come from the
        // animation placing them.
        var who = nodes.Select((_, i) => Dressed(Looks[i + 1], new(-200, -200, 0))).ToArray();
        bool begun = false, ended = false;
        void Created() => begun = true;
        void Finished() => ended = true;
        if (nodes.Length == 2)
            ShowOffUtility.PlayDoubleAni(who[0], who[1], asset, nodes[0], nodes[1], Created, Finished);
        else if (nodes.Length == 4)
            ShowOffUtility.PlayFourAni(asset, who[0], who[1], who[2], who[3], nodes[0], nodes[1], nodes[2], nodes[3], Created, Finished);
        else
            ShowOffUtility.PlayFiveAni(asset, who[0], who[1], who[2], who[3], who[4], nodes[0], nodes[1], nodes[2], nodes[3], nodes[4], Created, Finished);
        Until(() => begun);
        // The camera hangs below the first avatar, whichever overload played the asset.
        var camera = who[0].Transform.FindDeep("PlayCamera").SceneObject.Get<Camera>();
        // Same portrait shape as the 270 x 585 captures below, so the viewport limits apply to
        // what is saved.
        camera.Aspect = 540 / 1170f;
        var places = who.Select(w => w.GetBodyObj().Transform.Position).ToArray();
        // Smallest distance over all pairs: two avatars left on the same spot would give 0 and
        // fail the lower limit.
        float nearest = places.SelectMany((a, i) => places.Skip(i + 1).Select(b => Vector3.Distance(a, b))).Min();
        Assert.InRange(nearest, .5f, 3);

        int frames = 0;
        var seen = new bool[who.Length];
        // The cap of 300 frames is ten seconds, well above the longest expected 6.4, so a missing
        // Finished call ends the loop and fails the duration check.
        for (; !ended && frames < 300; frames++)
        {
            Loop.Frame(1 / 30.0);
            // The camera may no longer be live once Finished has been called, so the checks below
            // are left out for that frame.
            if (ended)
                break;
            Assert.True(camera.IsLive);
            for (int i = 0; i < who.Length; i++)
            {
                var head = camera.WorldToViewport(who[i].GetBodyObj().Transform.FindDeep("Head_M").Position);
                // Collected over the whole film: a head has to be well inside the picture and in
                // front of the camera at some time, not all heads at once.
                seen[i] |= head.X is > .05f and < .95f && head.Y is > .1f and < .95f && head.Z > .5f;
            }
            if (frames % 12 == 6)
                Save(() => camera.Capture(270, 585), $"story_{asset}_{frames:000}");
        }
        Assert.DoesNotContain(false, seen);
        // For 2.6 seconds that is about 78 frames, give or take six.
        Assert.InRange(frames / 30f, seconds - .2f, seconds + .2f);
        // As games do.
        foreach (var copy in who)
            copy.SetDestroy(true);
        Frame(3);
        // The camera came with the animation and has to go with the avatars.
        Assert.True(camera == null);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_game_finds_a_place_in_the_hand_and_loses_it_again()
    {
        var avatar = Dressed(Looks[1]);
        bool loaded = false;
        ShowOffUtility.AvatarPlay(avatar, "250224065155102400006210", "0", true, () => loaded = true, null, false);
        Until(() => loaded);
        Frame(3);
        var place = avatar.Transform.FindDeep("Kiv_game_flight_throw_002_LP").Find("touzi_root");
        var hand = avatar.GetBodyObj().Transform.FindDeep("Wrist_R");
        Assert.InRange(Vector3.Distance(place.Position, hand.Position), .02f, .25f);
        // Full size while it is in the hand; one second later the scale has dropped to 0, which is
        // how the place disappears.
        Assert.Equal(1, place.LocalScale.X, 2);
        for (int i = 0; i < 30; i++)
            Loop.Frame(1 / 30.0);
        Assert.Equal(0, place.LocalScale.X, 2);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_storyboards_picture_opens_over_the_screen_and_its_camera_ends_with_it()
    {
        Dressed(Looks[1]);
        Screen.Resize(540, 1170);
        var canvas = new SceneObject("canvas", null, ui: true).Add<Canvas>();
        canvas.Mode = CanvasMode.World;
        canvas.Rect.SizeDelta = new(540, 1170);
        // Brings 540 x 1170 canvas units down to 1.08 x 2.34 in the world, small enough for one
        // picture.
        canvas.Transform.LocalScale = new(.002f);
        canvas.Transform.Position = new(50, 1, 0);
        var image = new SceneObject("image", canvas.Transform, ui: true).Add<RawImage>();
        image.Rect.Stretch();
        image.Material = new(Shader.Find("UI/CameraInMask"));
        var mask = image.SceneObject.Add<SetUIParam>();
        mask.Init();
        var film = new SceneObject("film").Add<Camera>();
        (film.FieldOfView, film.Background) = (30, Color.Parse("#E7DCFF"));
        film.Transform.Position = new(0, 1.2f, 5);
        film.Transform.LookAt(new(0, 1.2f, 0));
        mask.SetCamera(film);
        uint bare = 0;
        foreach (float scale in new[] { 0, .3f, .7f, 1 })
        {
            mask.MaskScale = scale;
            Frame(3);
            var picture = Picture(canvas.Transform.Position, 7.2f, 180, 270, 585, 0);
            Save(picture, $"mask_{scale}");
            // Row 292, column 135 is the centre of the 270 x 585 picture; row 32, column 18 lies
            // near a corner of the canvas.
            uint middle = picture.Pixels[292 * 270 + 135], corner = picture.Pixels[32 * 270 + 18];
            if (scale == 0)
                bare = middle;
            // At 0 nothing differs from the bare canvas, at .3 and .7 the film shows in the middle
            // alone, and at 1 it reaches the corner too.
            Assert.Equal((scale > 0, scale == 1), (middle != bare, corner != bare));
        }
        // Taking the camera away must also switch it off, or it would go on rendering unseen.
        mask.SetCamera(null);
        Assert.False(film.Enabled);
        Assert.Empty(Errors);
    }
}
