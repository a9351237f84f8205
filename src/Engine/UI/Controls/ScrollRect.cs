using System;
using System.Numerics;

namespace Engine;

public enum ScrollMovement { Unrestricted, Elastic, Clamped }

/// <summary>
/// Lets the finger move a content through a window. The place always follows from where the finger is, never from steps added up,
/// so the same drag event may arrive twice, or from another object.
/// </summary>
public class ScrollRect : Behaviour, IPrepareDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    const float WheelStep = 140;
    const float WheelPerSecond = 12;
    const float LeastSpeed = 1;
    const float CatchSpeed = 200;

    /// <summary>So many pixels of a step may pass before a drag is told from a tap.</summary>
    const float LostToTelling = 20;

    public RectTransform Content;

    /// <summary>The window; its own rectangle when none is set.</summary>
    public RectTransform Viewport;
    public bool Horizontal = true, Vertical = true;
    public ScrollMovement Movement = ScrollMovement.Elastic;

    /// <summary>Seconds that the content takes to come back from beyond its end.</summary>
    public float Elasticity = 0.1f;
    public bool Inertia = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float DecelerationRate = 0.135f;
    public float WheelSensitivity = 1;

    /// <summary>Leaves drags across its axis to the scroll view around it, unless other components here listen to drags.</summary>
    public bool HandsDragsOn = true;

    [Authored] Scrollbar horizontalScrollbar, verticalScrollbar;

    /// <summary>A row that leaves room beside it stands in the middle instead of at its start.</summary>
    public bool Centered;

    /// <summary>The normalised position, whenever the content has moved.</summary>
    public Signal<Vector2> OnValueChanged = new();

    Vector2 velocity, contentStart, pointerStart, wheelLeft;
    int pointer;
    bool isShown;

    /// <summary>Where the content was when its speed was taken last; set it along with the content to move that without speed.</summary>
    protected Vector2 PreviousPosition;

    /// <summary>Canvas units a second.</summary>
    public Vector2 Velocity { get => velocity; set => velocity = value; }

    public bool IsDragging { get; private set; }

    public RectTransform Rect => (RectTransform)Transform;

    public RectTransform View => Viewport != null ? Viewport : Rect;

    public Scrollbar HorizontalScrollbar
    {
        get => horizontalScrollbar;
        set => SetScrollbar(ref horizontalScrollbar, value, OnHorizontalScrollbar);
    }

    public Scrollbar VerticalScrollbar
    {
        get => verticalScrollbar;
        set => SetScrollbar(ref verticalScrollbar, value, OnVerticalScrollbar);
    }

    /// <summary>0 at the left and at the bottom, 1 at the right and at the top; beyond them while the content is pulled further.</summary>
    public virtual Vector2 NormalizedPosition
    {
        get => new(Normalized(0), Normalized(1));
        set
        {
            SetNormalized(value.X, 0);
            SetNormalized(value.Y, 1);
        }
    }

    public float HorizontalNormalizedPosition
    {
        get => NormalizedPosition.X;
        set => SetNormalized(value, 0);
    }

    public float VerticalNormalizedPosition
    {
        get => NormalizedPosition.Y;
        set => SetNormalized(value, 1);
    }

    public void StopMovement() => velocity = wheelLeft = default;

    /// <summary>The content's box in the window's space.</summary>
    protected void Measure(out Vector2 min, out Vector2 max)
    {
        var rect = Content.Rect;
        var matrix = ReferenceEquals(Content.Parent, View) ? Content.LocalMatrix : Content.LocalToWorld * View.WorldToLocal;
        var a = Vector3.Transform(new(rect.Min, 0), matrix);
        var b = Vector3.Transform(new(rect.Max, 0), matrix);
        min = new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
        max = new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
    }

    float Normalized(int axis)
    {
        if (Content == null)
            return 0;
        Measure(out var min, out var max);
        var view = View.Rect;
        float hidden = max[axis] - min[axis] - view.Size[axis];
        if (hidden > 0.01f)
        {
            float place = (view.Min[axis] - min[axis]) / hidden;
            float end = MathF.Round(place);
            return MathF.Abs(place - end) < 1e-4f ? end : place;
        }
        // All of it fits: it rests at the left or the top, and only a pull leads beyond.
        float pulled = (axis == 0 ? view.Min.X - min.X : max.Y - view.Max.Y) / MathF.Max(view.Size[axis], 1);
        if (axis == 0)
            return pulled > 0.001f ? 1 + pulled : pulled;
        return pulled > 0.001f ? -pulled : 1 - pulled;
    }

    /// <summary>Places the content; the vertical one from the bottom.</summary>
    protected virtual void SetNormalized(float value, int axis)
    {
        if (Content == null)
            return;
        Layout.Run();
        Measure(out var min, out var max);
        var view = View.Rect;
        float hidden = max[axis] - min[axis] - view.Size[axis];
        if (hidden <= 0)
            return;
        float step = view.Min[axis] - value * hidden - min[axis];
        if (MathF.Abs(step) < 0.001f)
            return;
        var position = Content.AnchoredPosition;
        SetContentAnchoredPosition(position.With(axis, position[axis] + step));
        velocity = velocity.With(axis, 0);
        PreviousPosition = Content.AnchoredPosition;
    }

    protected virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (!Horizontal)
            position.X = Content.AnchoredPosition.X;
        if (!Vertical)
            position.Y = Content.AnchoredPosition.Y;
        Content.AnchoredPosition = position;
    }

    /// <summary>The next late update tells the position even if it looks the same.</summary>
    protected void Announce() => isShown = false;

    /// <summary>Moves the content without anybody noticing: speed and drag go on from there.</summary>
    protected void Shift(Vector2 by)
    {
        Content.AnchoredPosition += by;
        PreviousPosition += by;
        contentStart += by;
    }

    /// <summary>What brings the content back within its bounds after a further move.</summary>
    protected Vector2 Excess(Vector2 move)
    {
        if (Movement == ScrollMovement.Unrestricted)
            return default;
        Measure(out var min, out var max);
        var view = View.Rect;
        var back = Vector2.Zero;
        if (Horizontal)
        {
            float left = min.X + move.X - view.X, right = max.X + move.X - view.Right;
            if (Centered && max.X - min.X <= view.Width)
                back.X = -(left + right) / 2;
            else if (left > 0 || max.X - min.X <= view.Width)
                back.X = -left;
            else if (right < 0)
                back.X = -right;
        }
        if (Vertical)
        {
            float top = max.Y + move.Y - view.Top, bottom = min.Y + move.Y - view.Y;
            if (top < 0 || max.Y - min.Y <= view.Height)
                back.Y = -top;
            else if (bottom > 0)
                back.Y = -bottom;
        }
        if (MathF.Abs(back.X) < 0.001f)
            back.X = 0;
        if (MathF.Abs(back.Y) < 0.001f)
            back.Y = 0;
        return back;
    }

    /// <summary>The further beyond the end, the less it gives.</summary>
    static float Rubber(float over, float size) =>
        size <= 0 ? 0 : (1 - 1 / (MathF.Abs(over) * 0.55f / size + 1)) * size * MathF.Sign(over);

    /// <summary>A finger on a moving content stops it, and presses nothing on it.</summary>
    public virtual void OnPrepareDrag(PointerEvent e)
    {
        if (velocity.Length() > CatchSpeed)
            e.CanClick = false;
        StopMovement();
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        if (Content == null || IsDragging && pointer != e.PointerId)
            return;
        if (FindOuter(e) is { } outer)
        {
            e.DragObject = outer.SceneObject;
            Handling.Send(e.DragObject, e, Handling.BeginDrag);
            return;
        }
        // Where frames are few, the finger may have come to its end with the first step.
        float step = e.Delta.Length();
        var begin = step > LostToTelling ? e.Position - e.Delta * (1 - LostToTelling / step) : e.Position;
        if (!View.ScreenToLocal(begin, out pointerStart))
            return;
        pointer = e.PointerId;
        contentStart = Content.AnchoredPosition;
        IsDragging = true;
    }

    ScrollRect FindOuter(PointerEvent e)
    {
        if (!HandsDragsOn || Horizontal == Vertical || !ReferenceEquals(e.DragObject, Owner) || Owner.Transform.Parent is not { } parent)
            return null;
        var way = Vector2.Abs(e.Position - e.PressPosition);
        if (way.X == way.Y || way.X > way.Y == Horizontal)
            return null;
        foreach (var component in Owner.Components)
            if (component is IBeginDrag or IDrag && component.IsLive && !ReferenceEquals(component, this))
                return null;
        for (var outer = parent.Owner.GetInParents<ScrollRect>(); outer != null;)
        {
            if (outer.IsLive && (way.X > way.Y ? outer.Horizontal : outer.Vertical))
                return outer;
            if (outer.Transform.Parent is not { } further)
                break;
            outer = further.Owner.GetInParents<ScrollRect>();
        }
        return null;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        // Switched on in the middle of a gesture it follows the finger from here.
        if (!IsDragging)
            OnBeginDrag(e);
        if (!IsDragging || pointer != e.PointerId || !View.ScreenToLocal(e.Position, out var local))
            return;
        var position = contentStart + local - pointerStart;
        var back = Excess(position - Content.AnchoredPosition);
        position += back;
        if (Movement == ScrollMovement.Elastic)
            position -= new Vector2(Rubber(back.X, View.Size.X), Rubber(back.Y, View.Size.Y));
        SetContentAnchoredPosition(position);
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (pointer != e.PointerId)
            return;
        // What was moved in the frame of the release, and perhaps only there.
        if (IsDragging && Content != null && Content.AnchoredPosition != PreviousPosition)
            TakeSpeed(Time.UnscaledDelta);
        IsDragging = false;
    }

    void TakeSpeed(float delta)
    {
        if (Inertia && delta > 0)
            velocity = Vector2.Lerp(velocity, (Content.AnchoredPosition - PreviousPosition) / delta, MathF.Min(delta * 10, 1));
    }

    public virtual void OnScroll(PointerEvent e)
    {
        var way = e.ScrollDelta * WheelStep * WheelSensitivity;
        if (Vertical)
            wheelLeft.Y -= way.Y;
        else
            wheelLeft.X += way.Y;
        if (Horizontal)
            wheelLeft.X -= way.X;
        velocity = default;
    }

    /// <summary>What the wheel was turned has been scrolled, or the content's end is reached.</summary>
    protected virtual void OnWheelEnded() { }

    protected virtual void Awake() { }

    protected virtual void Start() { }

    protected virtual void OnEnable()
    {
        isShown = false;
        Connect(horizontalScrollbar, OnHorizontalScrollbar);
        Connect(verticalScrollbar, OnVerticalScrollbar);
        if (Content != null)
            PreviousPosition = Content.AnchoredPosition;
    }

    protected virtual void OnDisable()
    {
        IsDragging = false;
        StopMovement();
        if (horizontalScrollbar != null)
            horizontalScrollbar.OnValueChanged.Remove(OnHorizontalScrollbar);
        if (verticalScrollbar != null)
            verticalScrollbar.OnValueChanged.Remove(OnVerticalScrollbar);
    }

    protected virtual void LateUpdate()
    {
        float delta = Time.UnscaledDelta;
        if (Content == null || delta <= 0)
            return;
        if (wheelLeft != default)
            TurnOn(delta);
        var back = Excess(default);
        bool hasNewSize = HasSizeChanged();
        if (Centered && hasNewSize && !IsDragging)
        {
            Shift(back);
            back = default;
        }
        if (!IsDragging && (back != default || velocity != default))
            Glide(back, delta);
        if (IsDragging)
            TakeSpeed(delta);
        if (isShown && Content.AnchoredPosition == PreviousPosition && !hasNewSize)
            return;
        isShown = true;
        PreviousPosition = Content.AnchoredPosition;
        ShowScrollbars();
        OnValueChanged.Invoke(NormalizedPosition);
    }

    Vector2 contentSize, viewSize;

    bool HasSizeChanged()
    {
        if (Content.Size == contentSize && View.Size == viewSize)
            return false;
        contentSize = Content.Size;
        viewSize = View.Size;
        return true;
    }

    void TurnOn(float delta)
    {
        var step = wheelLeft.LengthSquared() < 1 ? wheelLeft : wheelLeft * MathF.Min(delta * WheelPerSecond, 1);
        wheelLeft -= step;
        if (Movement != ScrollMovement.Unrestricted)
        {
            var back = Excess(step);
            if (back != default)
                wheelLeft = default;
            step += back;
        }
        SetContentAnchoredPosition(Content.AnchoredPosition + step);
        if (wheelLeft == default)
            OnWheelEnded();
    }

    void Glide(Vector2 back, float delta)
    {
        var position = Content.AnchoredPosition;
        position = new(Glide(position.X, ref velocity.X, back.X, delta), Glide(position.Y, ref velocity.Y, back.Y, delta));
        if (Movement == ScrollMovement.Clamped)
            position += Excess(position - Content.AnchoredPosition);
        SetContentAnchoredPosition(position);
    }

    float Glide(float position, ref float speed, float back, float delta)
    {
        if (Movement == ScrollMovement.Elastic && back != 0)
        {
            float end = position + back;
            position = Damping.Follow(position, end, ref speed, Elasticity, delta);
            if (MathF.Abs(speed) >= LeastSpeed)
                return position;
            speed = 0;
            return MathF.Abs(back) < 1 ? end : position;
        }
        speed = Inertia ? speed * MathF.Pow(DecelerationRate, delta) : 0;
        if (MathF.Abs(speed) < LeastSpeed)
            speed = 0;
        return position + speed * delta;
    }

    void SetScrollbar(ref Scrollbar field, Scrollbar value, Action<float> listener)
    {
        if (field != null)
            field.OnValueChanged.Remove(listener);
        field = value;
        if (IsLive)
            Connect(value, listener);
    }

    static void Connect(Scrollbar bar, Action<float> listener)
    {
        if (bar == null)
            return;
        bar.OnValueChanged.Remove(listener);
        bar.OnValueChanged.Add(listener);
    }

    void OnHorizontalScrollbar(float value) => SetFromScrollbar(value, 0);

    void OnVerticalScrollbar(float value) => SetFromScrollbar(value, 1);

    bool isShowing;

    void SetFromScrollbar(float value, int axis)
    {
        if (!isShowing)
            SetNormalized(value, axis);
    }

    void ShowScrollbars()
    {
        if (horizontalScrollbar == null && verticalScrollbar == null)
            return;
        isShowing = true;
        var place = NormalizedPosition;
        Measure(out var min, out var max);
        Show(horizontalScrollbar, place.X, View.Size.X, max.X - min.X);
        Show(verticalScrollbar, place.Y, View.Size.Y, max.Y - min.Y);
        isShowing = false;
    }

    /// <summary>Pulled beyond its end, the content squeezes the handle.</summary>
    static void Show(Scrollbar bar, float place, float view, float content)
    {
        if (bar == null)
            return;
        float over = MathF.Max(0, MathF.Max(-place, place - 1)) * MathF.Max(content - view, 0);
        bar.Size = content <= 0 ? 1 : Math.Clamp((view - over) / content, 0, 1);
        bar.Value = place;
    }
}
