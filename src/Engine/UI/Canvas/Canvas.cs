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
public sealed partial class Canvas : Behaviour
{
    static readonly List<Canvas> live = [];

    /// <summary>Counts up when a canvas appears or goes: whoever remembers the nearest one looks again.</summary>
    internal static int Generation { get; private set; } = 1;

    [Authored] CanvasMode mode;
    [Authored] int sortOrder;
    [Authored] bool overrideSorting;

    /// <summary>The pointer can hit what lies on it.</summary>
    public bool ReceivesInput = true;

    /// <summary>Distance from its camera.</summary>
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
    public int SortOrder
    {
        get => DrawsItself ? sortOrder : RootCanvas.SortOrder;
        set
        {
            sortOrder = value;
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

    void OnEnable()
    {
        UiFrame.Start();
        live.Add(this);
        treeDirty = true;
        Reorder();
        FitScreen();
    }

    void OnDisable()
    {
        live.Remove(this);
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
        return overlayA == overlayB ? a.sortOrder < b.sortOrder : overlayB;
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

    /// <summary>An overlay canvas covers the screen: its lower left corner is the world's origin.</summary>
    void FitScreen()
    {
        if (!IsRoot)
        {
            ScaleFactor = RootCanvas.ScaleFactor;
            return;
        }
        var scaler = Owner.Get<CanvasScaler>();
        ScaleFactor = scaler is { Enabled: true } ? scaler.Factor : 1;
        if (mode != CanvasMode.Overlay)
            return;
        var screen = new Vector2(Screen.Width, Screen.Height);
        var rect = Rect;
        rect.Pivot = rect.AnchorMin = rect.AnchorMax = new(0.5f);
        rect.SizeDelta = screen / ScaleFactor;
        if (rect.Parent is null)
        {
            rect.LocalScale = new(ScaleFactor);
            rect.LocalPosition = new(screen / 2, 0);
            rect.LocalRotation = Quaternion.Identity;
            return;
        }
        var m = rect.Parent.LocalToWorld;
        rect.LocalScale = new(ScaleFactor / m.M11, ScaleFactor / m.M22, 1);
        rect.Position = new(screen / 2, 0);
        rect.Rotation = Quaternion.Identity;
    }
}
