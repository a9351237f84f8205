/*
 * Draws real frames into a hidden window and compares single pixels with what the canvases should
 * show. Picture brings the canvases up to date, draws one frame and reads it back as a Shown,
 * whose At gives the colour at a point. The constructor lays a white sheet behind the test canvas,
 * so white means that nothing covers the point. A Shown is a snapshot: after a change a test has
 * to call Picture again. The last test also taps the points it looks at, to tie input to the
 * picture.
 */
using System.Numerics;
using Xunit;

namespace Engine.Tests;

/// <summary>
/// The class fixture is one window that the tests of this class share, while canvases are made for
/// each test by the constructors.
/// </summary>
public class CanvasPictureTests : UiTest, IClassFixture<HiddenWindow>
{
    public CanvasPictureTests()
    {
        var paper = new SceneObject("paper", null, ui: true).Add<Canvas>();
        // Below the test canvas, so the sheet shows only where nothing else is drawn.
        paper.SortingOrder = -1;
        paper.SceneObject.Add<Image>();
    }

    readonly struct Shown(Texture2D picture)
    {
        /// <summary>
        /// Pixels lie row after row, and a fraction is cut off to the pixel it falls in. Rows count
        /// in the direction of the layout: moving a rect by +200 moves its pixels 200 rows on.
        /// </summary>
        public Color At(float x, float y) => Color.Unpack(picture.Pixels[(int)y * picture.Width + (int)x]);
    }

    static Shown Picture()
    {
        Canvas.RefreshAll();
        // A busy drawing thread would leave this frame out.
        Drawing.Finish();
        Drawing.DrawFrame();
        return new(Drawing.ScreenPicture.Read());
    }

    [Fact]
    public void Changes_of_any_kind_reach_the_picture()
    {
        var red = Make<Image>("red", canvas.Transform, 100, 100, 100, 100);
        red.Color = new(1, 0, 0);
        var group = Make<CanvasGroup>("group", canvas.Transform, 300, 100, 100, 100);
        Make<Image>("blue", group.Transform, 0, 0, 100, 100).Color = new(0, 0, 1);
        // Draws a fresh frame at each call, so the asserts below see the change made just before
        // them.
        Color At(float x, float y) => Picture().At(x, y);

        Assert.Equal(new Color(1, 0, 0), At(150, 150));
        red.Color = new(0, 1, 0);
        Assert.Equal(new Color(0, 1, 0), At(150, 150));
        red.Enabled = false;
        Assert.Equal(Color.White, At(150, 150));
        red.Enabled = true;
        red.Rect.AnchoredPosition += new Vector2(0, 200);
        Assert.Equal(Color.White, At(150, 150));
        Assert.Equal(new Color(0, 1, 0), At(150, 350));

        // Blue over white leaves half of the red light, and half the light is stored as about
        // 0.735 and not 0.5.
        group.Alpha = 0.5f;
        // Half of the light, not half of the number.
        Assert.Equal(0.735f, At(350, 150).R, 0.01f);
        // A disabled group no longer fades its content, so the blue covers the white fully and no
        // red is left.
        group.Enabled = false;
        Assert.Equal(0, At(350, 150).R);
        EngineObject.DestroyNow(group.SceneObject);
        Assert.Equal(Color.White, At(350, 150));
        // Straight onto an object that is there already.
        canvas.SceneObject.Add<Image>().Color = Color.Black;
        Assert.Equal(Color.Black, At(350, 150));
    }

    [Fact]
    public void What_fills_something_round_stays_within_it()
    {
        // A circle around (200, 200), filled up to 100 + 0.4 * 200 = 180. The point (110, 174) is
        // just inside both limits, (102, 150) is low enough but outside the circle, and (200, 190)
        // is inside the circle but above the fill.
        var level = Make<Image>("level", canvas.Transform, 100, 100, 200, 200);
        (level.Color, level.Radius, level.Type, level.FillMethod, level.FillAmount) = (Color.Black, 100, ImageType.Filled, FillMethod.Vertical, 0.4f);
        var shown = Picture();
        Assert.Equal((Color.Black, Color.Black), (shown.At(200, 110), shown.At(110, 174)));
        Assert.Equal((Color.White, Color.White, Color.White), (shown.At(110, 110), shown.At(102, 150), shown.At(200, 190)));
        // Fills from the other end, which is now 220 to 300.
        level.FillOrigin = 1;
        shown = Picture();
        Assert.Equal((Color.Black, Color.White, Color.White), (shown.At(200, 290), shown.At(110, 290), shown.At(200, 210)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Masks_cut_what_lies_below_them(bool turned)
    {
        var window = Make<RectMask>("window", canvas.Transform, 100, 100, 200, 200);
        // Turned by 45 degrees the square loses its corner near (105, 105) and reaches about 141
        // from its middle, so (200, 330) is inside only then.
        if (turned)
            window.Transform.LocalEuler = new(0, 0, 45);
        Make<Image>("content", window.Transform, -300, -300, 800, 800).Color = Color.Black;
        var round = Make<Image>("round", canvas.Transform, 400, 100, 200, 200);
        round.Radius = 100;
        round.SceneObject.Add<Mask>().ShowGraphic = false;
        // Covers the left half of the circle. Its content must pass both masks: (450, 200) does,
        // (405, 105) fails the circle and (550, 200) fails this one.
        var inner = Make<Image>("inner", round.Transform, 0, 0, 100, 200);
        inner.SceneObject.Add<Mask>();
        Make<Image>("content", inner.Transform, -300, -300, 800, 800).Color = Color.Black;
        // Comes after the masks and outside of them, so it shows that their cutting ends with
        // their content.
        Make<Image>("after", canvas.Transform, 590, 290, 20, 20).Color = Color.Black;

        var picture = Picture();
        Assert.Equal(Color.Black, picture.At(200, 200));
        Assert.Equal(turned ? Color.White : Color.Black, picture.At(105, 105));
        Assert.Equal(turned ? Color.Black : Color.White, picture.At(200, 330));
        Assert.Equal(Color.Black, picture.At(450, 200));
        Assert.Equal(Color.White, picture.At(405, 105));
        Assert.Equal(Color.White, picture.At(550, 200));
        Assert.Equal(Color.Black, picture.At(600, 300));
    }

    [Theory]
    [InlineData(CanvasMode.World, false)]
    [InlineData(CanvasMode.World, true)]
    [InlineData(CanvasMode.Camera, false)]
    [InlineData(CanvasMode.Camera, true)]
    public void A_canvas_before_a_camera_is_hit_where_it_is_seen(CanvasMode mode, bool orthographic)
    {
        // Removes the sheet and the test canvas, which would cover the view and catch the taps.
        // The white camera background takes the place of the sheet.
        foreach (var overlay in Scene.FindAll<Canvas>())
            EngineObject.DestroyNow(overlay.SceneObject);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Place(new(5, 3, -10), Angles.ToRotation(10, 20, 0));
        (camera.Orthographic, camera.OrthographicSize, camera.Background) = (orthographic, 8, Color.White);
        camera.Shadows = false;
        camera.SceneObject.Tag = "MainCamera";

        var board = new SceneObject("board", null, ui: true).Add<Canvas>();
        board.Mode = mode;
        board.Camera = camera;
        board.PlaneDistance = 12;
        if (mode == CanvasMode.World)
        {
            // 800 by 400 at a scale of 0.01 makes a board of 8 by 4 units. It stands aslant to the
            // camera, so a mistake in the projection would shift the points.
            board.Rect.SizeDelta = new(800, 400);
            board.Transform.LocalScale = new(0.01f);
            board.Transform.Place(camera.Transform.Position + camera.Transform.Forward * 12 + new Vector3(1, 0, 0), Angles.ToRotation(0, -15, 30));
        }
        Canvas.RefreshAll();
        var button = Make<Image>("button", board.Transform, 100, 100, 150, 80);
        button.Color = Color.Black;
        int clicks = 0;
        button.SceneObject.Add<Button>().OnClick.Add(() => clicks++);

        var picture = Picture();
        // The button reaches 75 and 40 from its middle. The hits lie 5 inside its edges, the
        // misses 4 and 5 outside, and LocalToScreen gives the one point used for both pixel and
        // tap.
        foreach (var (local, hit) in new[] { (new Vector2(-70, -35), true), (new(70, 35), true), (new(0, 44), false), (new(-80, 0), false) })
        {
            var screen = button.Rect.LocalToScreen(local);
            Assert.Equal(hit ? Color.Black : Color.White, picture.At(screen.X, screen.Y));
            int before = clicks;
            Tap(screen.X, screen.Y);
            Assert.Equal(hit ? 1 : 0, clicks - before);
        }
    }
}
