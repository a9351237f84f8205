/*
 * Places plates and clickable bubbles over a parent in the square and keeps their size on the
 * screen steady as the camera zooms. A concrete class loads its prefab through Create, and Init
 * then gives it camera and parent. From there LateUpdate asks the subclass for Place and Scale in
 * each frame. Head bubbles also need SetData, which connects the button, and OnDestroy disconnects
 * it.
 */
using System.Numerics;

/// <summary>Stands over somebody of the square and keeps its size on the screen.</summary>
public abstract class SquarePlate<T> : UIItemViewRef<T> where T : IPrefabRef
{
    protected const string Folder = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";
    const int SortingOrder = 10;
    /// <summary>
    /// The orthographic size at which Scale applies unchanged.
    /// </summary>
    const float UsualSize = 8.4f;

    static readonly Quaternion _defaultRotation = Angles.ToRotation(30, 0, 0);

    protected Camera _camera;

    protected static TPlate Create<TPlate>(string template) where TPlate : SquarePlate<T>
    {
        var made = ResourcesMgr.InstantiateSync(Folder + template + ".prefab");
        if (made.Get<Canvas>() is var canvas && canvas != null)
            canvas.SortingOrder = SortingOrder;
        return made.GetOrAdd<TPlate>();
    }

    protected void Init(Transform parent, Camera camera)
    {
        _camera = camera;
        if (Get<Canvas>() is var canvas && canvas != null)
            canvas.Camera = camera;
        Transform.SetParent(parent, keepWorld: true);
        // A first placing only; LateUpdate overwrites position, rotation and scale once there are
        // a camera and a parent.
        Transform.LocalPosition = new(0, .95f, 2);
        Transform.LocalScale = new(.0073f);
        Utility.SetLayer(SceneObject, "UI", true);
    }

    protected virtual void LateUpdate()
    {
        // Without a camera or parent the plate stays where it was.
        if (_camera == null || Transform.Parent == null)
            return;
        float size = _camera.OrthographicSize;
        Transform.Rotation = _defaultRotation;
        // World space, so a turned or scaled parent doesn't affect the offset. At a camera size of
        // 8.4 the lift is .84 and the scale factor 1; at 4.2 they are .42 and .5.
        Transform.Position = Place(Transform.Parent.Position, size / 10);
        Transform.LocalScale = Scale * (size / UsualSize);
    }

    /// <summary>
    /// Gets the parent's world position and a lift that grows with the camera size, and returns the
    /// world position of the plate.
    /// </summary>
    protected abstract Vector3 Place(Vector3 parent, float up);
    protected abstract Vector3 Scale { get; }

    public virtual void SetBubbleActive(bool active)
    {
        // This can be null only by an overloaded comparison, as for an object already destroyed;
        // such a plate is left alone.
        if (this != null)
            SceneObject.SetActive(active);
    }
}

/// <summary>A bubble over a head.</summary>
public abstract class SquareHeadBubble<T> : SquarePlate<T> where T : IPrefabRef
{
    protected Vector3 _headPosition;
    /// <summary>
    /// Remembered so that OnDestroy takes the handler off the very button it was put on, and does
    /// nothing if SetData never ran.
    /// </summary>
    Button clicked;

    protected abstract Button Button { get; }
    protected override Vector3 Scale => new(.01f);

    public void Init(Transform parent, Camera camera, Vector3 headPosition)
    {
        // Set before the plate gets its parent, since Place reads it from then on.
        _headPosition = headPosition;
        Init(parent, camera);
    }

    public void SetData()
    {
        clicked = Button;
        clicked.OnClick.Add(OnBubbleClick);
    }

    public virtual void OnBubbleClick() { }

    void OnDestroy()
    {
        if (clicked != null)
            clicked.OnClick.Remove(OnBubbleClick);
    }
}

/// <summary>Over the user in the park.</summary>
public class SquareBoopBubble : SquareHeadBubble<APP.SquareBoopBubbleRef>
{
    public static SquareBoopBubble CreateSquareBoopBubble() => Create<SquareBoopBubble>("commonItem/Bubble/SquareBoopBubble");

    protected override Button Button => viewRef.Bg;
    /// <summary>
    /// With a head at 1.7 and a camera size of 8.4 this is 1.7 - .9 + .84 = 1.64 above the parent.
    /// </summary>
    protected override Vector3 Place(Vector3 parent, float up) => parent + new Vector3(0, _headPosition.Y - .9f + up, 0);
}

/// <summary>Invites the user to say something.</summary>
public class SquareBigBoopBubble : SquareHeadBubble<APP.SquareBoopBigBubbleRef>
{
    public static SquareBigBoopBubble CreateSquareBigBoopBubble() => Create<SquareBigBoopBubble>("commonItem/Bubble/SquareBoopBigBubble");

    protected override Button Button => viewRef.BtnBoopBubble;
    /// <summary>
    /// A fifth taller than other head bubbles, which use .01 on each axis.
    /// </summary>
    protected override Vector3 Scale => new(.01f, .012f, .01f);
    protected override Vector3 Place(Vector3 parent, float up) => parent + new Vector3(0, _headPosition.Y + .2f + up, 0);

    public override void OnBubbleClick()
    {
        MapSquareBusinessTrackHelper.ClickBoopBtn("show_off_bubble");
        ShowOffInteract.Instance.OnShowOffClicked(ShowOffInteract.ShowOffContext.Square4600, "MapSquareScene");
    }
}

/// <summary>Over people with a status.</summary>
public class IntimateSquareBubble : SquareHeadBubble<APP.IntimateSquareBubbleRef>
{
    public static IntimateSquareBubble CreateIntimateSquareHomePageBubble() => Create<IntimateSquareBubble>("donotdistory/IntimateSquareBubble");

    protected override Button Button => viewRef.Bg;
    protected override Vector3 Place(Vector3 parent, float up) => parent + new Vector3(0, parent.Y + _headPosition.Y - .19f + up, 0);

    public override void SetBubbleActive(bool active)
    {
        base.SetBubbleActive(active);
        if (this != null && viewRef.Bg.Get<AlphaTween>() is var tween && tween != null)
            tween.PlayTween();
    }
}
