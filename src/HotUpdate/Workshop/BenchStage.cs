/*
 * Holds a camera on an orbit around a box, with a floor and lights beside it. Turn only changes
 * the angles and the zoom; Place then works out the camera's position from them in each frame, so
 * the box still fits when the window or the controls change size. Create must set the frame before
 * Build, because Place reads the free part of the window from it.
 */
using System;
using System.Numerics;

/// <summary>Light, a floor, and a camera around what stands in the middle: dragging turns it, the wheel or two fingers bring it nearer.</summary>
public class BenchStage : Behaviour
{
    const string Studio = "Assets/GameRes/Prefab/Scene/DressUp/sc_avatar_DressUpLight.prefab";
    /// <summary>
    /// Zoom multiplies the distance: 0.2 is five times nearer, 4 four times farther, and a notch of
    /// the wheel takes off a tenth. Dragging over the whole height of the screen turns by 240
    /// degrees.
    /// </summary>
    const float Lens = 20, DegreesAcross = 240, NearestZoom = 0.2f, FarthestZoom = 4, ANotch = 0.9f;

    public static readonly Color Backdrop = new(0.93f, 0.9f, 0.95f);
    static readonly Color ground = new(0.62f, 0.57f, 0.68f);

    /// <summary>What <see cref="SetLight(int)"/> chooses from.</summary>
    public static readonly string[] Lights = ["studio", "room", "morning", "night"];

    ToolFrame frame;
    SceneObject light;
    Vector3 centre = new(0, 1.1f, 0);
    Vector2 size = new(1.3f, 2.5f);
    /// <summary>
    /// A fingersApart of 0 means that there were not two fingers in the last frame.
    /// </summary>
    float turn, rise = 6, zoom = 1, fingersApart;
    Vector2 last, pressed;
    bool isTurning;

    /// <summary>The finger has moved since it was put down: it meant the camera, nothing in the scene.</summary>
    public bool HasTurned => Vector2.Distance(pressed, Input.PointerPosition) > Screen.Height / 80f;

    public Camera Camera { get; private set; }

    public SceneObject Floor { get; private set; }

    internal static BenchStage Create(Transform parent, ToolFrame frame)
    {
        var stage = new SceneObject("Stage", parent).Add<BenchStage>();
        stage.frame = frame;
        stage.Build();
        return stage;
    }

    void Build()
    {
        Camera = new SceneObject("Camera", Transform) { Tag = "MainCamera" }.Add<Camera>();
        (Camera.FieldOfView, Camera.Near, Camera.Far, Camera.Background) = (Lens, 0.1f, 200, Backdrop);
        SetLight(0);
        Floor = Shapes.Add(Transform, PlainShapeKind.Plane, new(40), ground, default);
        Place();
    }

    /// <summary>
    /// 0 is the studio; the others stand one lower in BenchLight.All, so "morning", 2, takes
    /// All[1]. The old lights go at once, so that two sets never shine together.
    /// </summary>
    public void SetLight(int chosen)
    {
        if (light != null)
            EngineObject.DestroyNow(light);
        if (chosen > 0)
        {
            light = BenchLight.All[chosen - 1].Put(Transform);
            return;
        }
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.UserAvatarSettings);
        light = ResourcesMgr.InstantiateSync(Studio);
        if (light != null)
            light.Transform.SetParent(Transform);
    }

    /// <summary>A light with numbers of one's own.</summary>
    public void SetLight(BenchLight own)
    {
        if (light != null)
            EngineObject.DestroyNow(light);
        light = own.Put(Transform);
    }

    /// <summary>Looks at a box of that width and height about a point.</summary>
    /// <param name="around">Degrees to the side.</param>
    public void LookAt(Vector3 point, float width, float height, float around = 0, float above = 6)
    {
        (centre, size, turn, rise, zoom) = (point, new(width, height), around, above, 1);
        Place();
    }

    /// <summary>Where the pointer meets the floor.</summary>
    public bool OnGround(out Vector3 place)
    {
        var ray = Camera.ScreenRay(Input.PointerPosition);
        // From a height of 2 with a direction of -0.5 downwards, the floor at 0 is 4 away. A ray
        // away from the floor gives a negative number and a level one no finite number; both
        // answer false, and place then means nothing.
        float away = (Floor.Transform.Position.Y - ray.Origin.Y) / ray.Direction.Y;
        place = ray.Origin + ray.Direction * away;
        return away > 0 && float.IsFinite(away);
    }

    void Update()
    {
        Turn();
        Place();
    }

    void Turn()
    {
        bool isFree = !RaycastUtility.IsPointerOverUIObject();
        if (isFree && Input.Wheel.Y != 0)
            zoom *= MathF.Pow(ANotch, Input.Wheel.Y);
        float apart = Input.TouchCount > 1 ? Vector2.Distance(Input.GetTouch(0).Position, Input.GetTouch(1).Position) : 0;
        // Fingers that go from 100 to 200 apart halve the distance. The first frame with two
        // fingers only notes how far apart they are.
        if (apart > 0 && fingersApart > 0)
            zoom *= fingersApart / apart;
        fingersApart = apart;
        zoom = Math.Clamp(zoom, NearestZoom, FarthestZoom);

        if (Input.IsPointerPressed)
            pressed = Input.PointerPosition;
        // A drag must begin off the controls, but may then pass over them. A second finger ends it
        // until the next press.
        isTurning = Input.IsPointerPressed ? isFree : isTurning && Input.IsPointerHeld && apart == 0;
        // A new touch may land far from the last one; counting that as movement would make the
        // camera jump.
        var moved = Input.IsPointerPressed ? default : Input.PointerPosition - last;
        last = Input.PointerPosition;
        if (!isTurning)
            return;
        turn += moved.X / Screen.Height * DegreesAcross;
        rise = Math.Clamp(rise - moved.Y / Screen.Height * DegreesAcross, -80, 85);
    }

    /// <summary>So that the box fills what the controls leave free of the window.</summary>
    void Place()
    {
        var free = frame.Free;
        float perHeight = 2 * MathF.Tan(Lens / 2 * Angles.ToRadians), perWidth = perHeight * Screen.Width / Screen.Height;
        // The tighter side decides. At a lens of 20 degrees the view is about 0.35 high at
        // distance 1, so a height of 2.5 in a wholly free window needs about 7.1.
        float distance = zoom * MathF.Max(size.Y / (perHeight * free.Height), size.X / (perWidth * free.Width));
        var look = Quaternion.CreateFromYawPitchRoll((180 + turn) * Angles.ToRadians, rise * Angles.ToRadians, 0);
        // Moves the camera against the free part's offset: with its centre at 0.7 across, by a
        // fifth of the view's width to the other side, which brings the box to that centre.
        var aside = new Vector3((0.5f - free.Center.X) * perWidth, (0.5f - free.Center.Y) * perHeight, -1) * distance;
        Camera.Transform.Place(centre + Vector3.Transform(aside, look), look);
    }
}
