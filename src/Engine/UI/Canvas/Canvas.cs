using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public enum CanvasMode
{
    /// <summary>Over everything; its units in the world are pixels of the screen.</summary>
    Overlay,

    /// <summary>Fills the view of a camera, at a distance from it.</summary>
    Camera,

    /// <summary>Stands in the scene like any object.</summary>
    World,
}

/// <summary>
/// Draws the graphics below it, in the order of the tree. A canvas within another one draws with it unless it sorts by itself.
/// </summary>
[Requires(typeof(RectTransform))]
public sealed partial class Canvas : Behaviour, ICanvasSource
{
    static readonly List<Canvas> live = [];

    /// <summary>Counts up when a canvas appears or goes: whoever remembers the nearest one looks again.</summary>
    internal static int Generation { get; private set; } = 1;

    [Authored] CanvasMode mode;
    [Authored] int sortingOrder;
    [Authored] bool overrideSorting;

    /// <summary>The pointer can hit what lies on it.</summary>
    public bool ReceivesInput = true;

    /// <summary>The camera that a canvas of the camera mode fills, and through which the pointer looks at one in the world.</summary>
    public Camera Camera;

    /// <summary>From its camera.</summary>
    public float PlaneDistance = 100;

    /// <summary>Live canvases that draw by themselves, the lowest first.</summary>
    public static IReadOnlyList<Canvas> Drawn
    {
        get
        {
            SortDrawn();
            return drawn;
        }
    }

    static readonly List<Canvas> drawn = [];
    static bool drawnDirty = true;

    public RectTransform Rect => (RectTransform)Transform;

    public CanvasMode Mode
    {
        get => IsRoot ? mode : RootCanvas.mode;
        set
        {
            mode = value;
            Reorder();
        }
    }

    /// <summary>Higher ones are drawn later.</summary>
    public int SortingOrder
    {
        get => DrawsItself ? sortingOrder : RootCanvas.SortingOrder;
        set
        {
            sortingOrder = value;
            Reorder();
        }
    }

    /// <summary>A canvas within another one takes its own place in the order.</summary>
    public bool OverrideSorting
    {
        get => overrideSorting;
        set
        {
            if (overrideSorting == value)
                return;
            overrideSorting = value;
            Reorder();
            TreeChanged(Rect);
            if (Rect.Parent is RectTransform parent)
                TreeChanged(parent);
        }
    }

    Canvas Outer => Rect.Parent is RectTransform parent ? parent.Canvas : null;

    public bool IsRoot => Outer is null;

    public Canvas RootCanvas
    {
        get
        {
            var canvas = this;
            while (canvas.Outer is { } outer)
                canvas = outer;
            return canvas;
        }
    }

    internal bool DrawsItself => overrideSorting || IsRoot;

    /// <summary>Pixels a canvas unit.</summary>
    public float ScaleFactor { get; private set; } = 1;

    /// <summary>What it draws, in its own space; up to date after the layout phase.</summary>
    public UiGeometry Geometry { get; } = new();

    /// <summary>Null on an overlay canvas, whose world is the screen.</summary>
    public Camera EventCamera
    {
        get
        {
            var root = RootCanvas;
            if (root.mode == CanvasMode.Overlay)
                return null;
            return root.Camera != null ? root.Camera : Camera.Main;
        }
    }

    UiGeometry ICanvasSource.Geometry => DrawsItself && Geometry.Draws.Count > 0 ? Geometry : null;
    CanvasSpace ICanvasSource.Space => Mode == CanvasMode.Overlay ? CanvasSpace.Screen : CanvasSpace.World;
    Matrix4x4 ICanvasSource.Placement => Transform.LocalToWorld;
    Camera ICanvasSource.Camera => RootCanvas is { mode: CanvasMode.Camera } root ? root.Camera : null;
    int ICanvasSource.DrawLayer => Owner.Layer;

    void OnEnable()
    {
        UiFrame.Start();
        live.Add(this);
        Drawing.Canvases.Add(this);
        treeDirty = true;
        Reorder();
        FitScreen();
    }

    void OnDisable()
    {
        live.Remove(this);
        Drawing.Canvases.Remove(this);
        Reorder();
        if (Owner.Transform.Parent is RectTransform parent)
            TreeChanged(parent);
    }

    protected internal override void OnParentChanged() => Reorder();

    static void Reorder()
    {
        Generation++;
        drawnDirty = true;
    }

    static void SortDrawn()
    {
        if (!drawnDirty)
            return;
        drawnDirty = false;
        drawn.Clear();
        foreach (var canvas in live)
        {
            if (!canvas.DrawsItself)
                continue;
            int at = drawn.Count;
            while (at > 0 && IsBelow(canvas, drawn[at - 1]))
                at--;
            drawn.Insert(at, canvas);
        }
    }

    /// <summary>Equals keep the order in which they appeared.</summary>
    static bool IsBelow(Canvas a, Canvas b)
    {
        bool overlayA = a.Mode == CanvasMode.Overlay, overlayB = b.Mode == CanvasMode.Overlay;
        return overlayA == overlayB ? a.sortingOrder < b.sortingOrder : overlayB;
    }

    /// <summary>Lays out and collects whatever has changed, on every canvas. Runs once a frame by itself.</summary>
    public static void RefreshAll()
    {
        SortDrawn();
        foreach (var canvas in live)
            canvas.FitScreen();
        Layout.Run();
        SortDrawn();
        foreach (var canvas in drawn)
            canvas.Refresh();
    }

    /// <summary>An overlay canvas covers the screen, its lower left corner the world's origin; one before a camera fills the camera's view.</summary>
    void FitScreen()
    {
        if (!IsRoot)
        {
            ScaleFactor = RootCanvas.ScaleFactor;
            return;
        }
        var scaler = Owner.Get<CanvasScaler>();
        ScaleFactor = scaler is { Enabled: true } && mode != CanvasMode.World ? scaler.Factor : 1;
        if (mode == CanvasMode.World || mode == CanvasMode.Camera && Camera == null)
            return;

        var screen = new Vector2(Screen.Width, Screen.Height);
        var place = new Vector3(screen / 2, 0);
        var turn = Quaternion.Identity;
        float pixel = 1;
        if (mode == CanvasMode.Camera)
        {
            screen = new(Camera.PixelWidth, Camera.PixelHeight);
            turn = Camera.Transform.Rotation;
            place = Camera.Transform.Position + Camera.Transform.Forward * PlaneDistance;
            float height = Camera.Orthographic
                ? 2 * Camera.OrthographicSize
                : 2 * PlaneDistance * MathF.Tan(Camera.FieldOfView * Angles.ToRadians / 2);
            pixel = height / screen.Y;
        }
        var rect = Rect;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new(0.5f);
        rect.SizeDelta = screen / ScaleFactor;
        float outer = rect.Parent is null ? 1 : rect.Parent.WorldScale.X;
        rect.LocalScale = new(pixel * ScaleFactor / (outer == 0 ? 1 : outer));
        rect.Place(place, turn);
    }
}
