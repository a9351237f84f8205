/*
 * Tries out a camera rig on three avatars: a brain on the Stage camera, and several virtual
 * cameras it can show. Build makes the figures first, because the views, the plates and the
 * buttons take them from the list. View makes a virtual camera with common settings, and Offer
 * switches it off and gives it a toggle. Follow gets no toggle and so stays on when the others are
 * off. The text on the panel is renewed whenever the brain reports an update.
 */
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Numerics;

/// <summary>What docs/cameras.md tells, to be tried.</summary>
[Description("The camera rig: all bodies, aims and blends, a path and its cart")]
public class sc_test_cameras : Bench
{
    static readonly float[] blends = [0, 0.5f, 1, 3];

    readonly List<ET_Avatar> figures = [];
    CameraBrain brain;
    Label live;
    int followed;

    protected override void Build()
    {
        brain = Stage.Camera.SceneObject.Add<CameraBrain>();
        Stage.Floor.Transform.LocalScale = new(4);
        // Draws no objects, only the background colour, for the part of the screen that the
        // viewport set in Update leaves free.
        var behind = new SceneObject("Behind the controls", Transform).Add<Camera>();
        (behind.CullingMask, behind.Depth, behind.Background) = (0, -5, Stage.Camera.Background);
        // The figures stand at X -2.2, 0 and 2.2, with the middle one 1.5 further along Z.
        for (int i = 0; i < 3; i++)
            figures.Add(AddAvatar(new(i * 2.2f - 2.2f, 0, i == 1 ? 1.5f : 0), (DemoAvatarType)i));

        var follow = View("Follow", new(35, -135, 0), 2.4f);
        var framing = follow.SceneObject.Add<CameraFraming>();
        (framing.Offset, framing.Distance, framing.Damping) = (new(0, 1.1f, 0), 30, new(0.8f));
        live = Panel.Text("");
        // The counter runs on and the remainder picks the figure: 1, 2, then 3 gives 0 again. Nod
        // uses the same remainder, so the figure being followed is the one that moves.
        Panel.Button("Next figure", () => follow.Follow = figures[++followed % figures.Count].Transform);
        Panel.Button("Nod", () => figures[followed % figures.Count].Transform.TweenPunchScale(new(0.15f), 0.6f, 4, 0.5f));
        // The words are made from blends, so an index fits both. Index 1 is half a second.
        Panel.Choice("Blend", [.. blends.Select(b => b == 0 ? "cut" : $"{b} s")], 1, i => brain.BlendTime = blends[i]);
        Panel.Slider("Size", 1, 8, follow.OrthographicSize, v => follow.OrthographicSize = v);
        Panel.Slider("Damping", 0, 3, 0.8f, v => framing.Damping = new(v));

        var far = View("Far", new(35, -135, 0), 6);
        // Stepping back 30 along its own direction puts the point 0, 1, 0 in the middle of the
        // view. The turn must be set before, which View does.
        far.Transform.Position = new Vector3(0, 1, 0) - far.Transform.Forward * 30;
        Offer("Far view", far);
        AddRide();
        AddRound();
        AddSinger();
        // The number 20 ranks this view by priority, where the other views keep the value they
        // were made with.
        var above = View("Above", new(80, 180, 0), 5);
        (above.Priority, above.Transform.Position) = (20, new(0, 12, 2));
        Offer("Above, before all others", above);

        follow.Follow = figures[0].Transform;
        foreach (var figure in figures)
            AddPlate(figure);
        brain.Updated += () => live.Text = $"{brain.Live.Alive()?.Name}{(brain.IsBlending ? " …" : "")}";
    }

    // The views have their middle where nothing lies over it.
    void Update() => Stage.Camera.Viewport = new(0, Free.Y, Free.Width, 1 - Free.Y);

    /// <summary>
    /// The near plane at -100 lets an orthographic view also show what lies behind its position.
    /// Callers that want perspective pass a size of 0, then turn Orthographic off and set a near
    /// plane of 0.1.
    /// </summary>
    VirtualCamera View(string name, Vector3 turn, float size)
    {
        var view = new SceneObject(name, Transform).Add<VirtualCamera>();
        view.Transform.Euler = turn;
        (view.Orthographic, view.OrthographicSize, view.Near) = (true, size, -100);
        return view;
    }

    void Offer(string word, VirtualCamera view)
    {
        // The object is switched off to match the toggle, which starts at false.
        view.SceneObject.SetActive(false);
        Panel.Toggle(word, false, view.SceneObject.SetActive);
    }

    WaypointPath Loop(string name, float radius, float height)
    {
        var path = new SceneObject(name, Transform).Add<WaypointPath>();
        path.Looped = true;
        // Eight points, 45 degrees apart, at one height and distance from the middle. Looped joins
        // the last, at 315 degrees, to the first.
        path.Waypoints = [.. Enumerable.Range(0, 8).Select(i => Vector3.Transform(new(0, height, radius), Angles.ToRotation(0, i * 45, 0)))];
        return path;
    }

    void AddRide()
    {
        var cart = new SceneObject("Cart", Transform).Add<PathCart>();
        // Off while the box gets its numbers, because PlainShape reads them on waking.
        cart.SceneObject.SetActive(false);
        var box = cart.SceneObject.Add<PlainShape>();
        (box.Size, box.Color) = (new(0.5f, 0.4f, 0.9f), Color.Parse("#F2776B"));
        cart.SceneObject.SetActive(true);
        cart.Path = Loop("Rails", 4, 0.2f);
        Panel.Slider("Cart's speed", 0, 6, 1.5f, v => cart.Speed = v);
        // Set by hand to the value the slider starts with, so that the two agree before anyone
        // moves it.
        cart.Speed = 1.5f;
        var ride = View("Ride", new(25, 180, 0), 2.5f);
        ride.Follow = cart.Transform;
        ride.SceneObject.Add<CameraFraming>().Damping = new(0.5f);
        Offer("Along with the cart", ride);
    }

    void AddRound()
    {
        // Looks at the middle figure, while CameraOnPath gives the place: a ring of radius 7 at
        // height 2.5, wider than the row of figures.
        var round = View("Round", default, 0);
        (round.Orthographic, round.FieldOfView, round.Near, round.LookAt) = (false, 40, 0.1f, figures[1].Transform);
        var place = round.SceneObject.Add<CameraOnPath>();
        (place.Path, place.Damping) = (Loop("Round the figures", 7, 2.5f), 0.6f);
        round.SceneObject.Add<CameraAim>().Offset = new(0, 1, -1);
        Offer("On a path round them", round);
        Panel.Slider("Waypoint", 0, 16, 0, v => place.Position = v);
    }

    void AddSinger()
    {
        var moved = View("Moved", default, 0);
        (moved.Orthographic, moved.FieldOfView, moved.Near, moved.LookAt) = (false, 30, 0.1f, figures[1].Transform);
        var aim = moved.SceneObject.Add<CameraAim>();
        aim.Offset = new(0, 1.1f, 0);
        // The clip only moves the camera, and CameraAim turns it to the figure. First and last key
        // hold the same place, so the loop has no jump.
        var clip = ClipText.Read("""{ "loop": true, "tracks": { "": { "position": [[0, -2, 1, 8], [4, 2, 3, 9], [8, -2, 1, 8]] } } }""");
        moved.SceneObject.Add<ClipPlayer>().Clip = clip;
        Offer("Moved by an animation", moved);
        // Starts from the ScreenY of the moment, so switching back halfway does not jump. It ends
        // at 0.3 when on and 0.5 when off.
        Panel.Toggle("Room below for a board", false, on =>
            Tween.To(() => aim.ScreenY, v => aim.ScreenY = v, on ? 0.3f : 0.5f, 0.5f).SetTarget(aim));
    }

    void AddPlate(ET_Avatar figure)
    {
        var canvas = new SceneObject("Plates", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        var paper = ToolLook.Box("Plate", canvas.Transform, ToolLook.White, 20);
        paper.Rect.SizeDelta = new(150, 44);
        // The number is the place in figures plus one, so the figure must already be in the list.
        ToolLook.Word($"{figures.IndexOf(figure) + 1}", paper.Transform, 28, TextAlign.Center);
        var plate = paper.SceneObject.Add<UIFollow3D>();
        // Lifts the plate 2.35 above the point the figure stands on, over its head.
        plate.offset = new(0, 2.35f);
        plate.SetFollow(figure.Transform);
    }
}
