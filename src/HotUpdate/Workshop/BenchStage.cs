using System;
using System.Numerics;

/// <summary>Light, a floor, and a camera around what stands in the middle: dragging turns it, the wheel or two fingers bring it nearer.</summary>
public class BenchStage : Behaviour
{
    const string Light = "Assets/GameRes/Prefab/Scene/DressUp/sc_avatar_DressUpLight.prefab";
    const float Lens = 20, DegreesAcross = 240, NearestZoom = 0.2f, FarthestZoom = 4, ANotch = 0.9f;

    static readonly Color backdrop = new(0.93f, 0.9f, 0.95f), ground = new(0.86f, 0.82f, 0.9f);

    ToolFrame frame;
    Vector3 centre = new(0, 1.1f, 0);
    Vector2 size = new(1.3f, 2.5f);
    float turn, rise = 6, zoom = 1, fingersApart;
    Vector2 last;
    bool isTurning;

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
        (Camera.FieldOfView, Camera.Near, Camera.Far, Camera.Background) = (Lens, 0.1f, 200, backdrop);
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.UserAvatarSettings);
        var light = ResourcesMgr.InstantiateSync(Light);
        if (light != null)
            light.Transform.SetParent(Transform);
        Floor = new SceneObject("Floor", Transform);
        Floor.SetActive(false);
        var shape = Floor.Add<PlainShape>();
        (shape.Kind, shape.Size, shape.Color) = (PlainShapeKind.Plane, new(12), ground);
        Floor.SetActive(true);
        Place();
    }

    /// <summary>Looks at a box of that width and height about a point.</summary>
    /// <param name="around">Degrees to the side.</param>
    public void LookAt(Vector3 point, float width, float height, float around = 0, float above = 6)
    {
        (centre, size, turn, rise, zoom) = (point, new(width, height), around, above, 1);
        Place();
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
        if (apart > 0 && fingersApart > 0)
            zoom *= fingersApart / apart;
        fingersApart = apart;
        zoom = Math.Clamp(zoom, NearestZoom, FarthestZoom);

        isTurning = Input.IsPointerPressed ? isFree : isTurning && Input.IsPointerHeld && apart == 0;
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
        float distance = zoom * MathF.Max(size.Y / (perHeight * free.Height), size.X / (perWidth * free.Width));
        var look = Quaternion.CreateFromYawPitchRoll((180 + turn) * Angles.ToRadians, rise * Angles.ToRadians, 0);
        var aside = new Vector3((0.5f - free.Center.X) * perWidth, (0.5f - free.Center.Y) * perHeight, -1) * distance;
        Camera.Transform.Place(centre + Vector3.Transform(aside, look), look);
    }
}
