using System;
using System.Numerics;

/// <summary>
/// Keeps a bubble by an avatar's head: of the same size on the screen at any distance, inside the view, never over the face.
/// Stands on the object that the bubble lies below.
/// </summary>
public class BubbleStand : Behaviour
{
    const float Gap = 16, Edge = 24, HeadRadius = 0.4f, HeadMiddle = 0.3f;

    public enum Side { Right, Left, Above, Below }

    /// <summary>What is seen. Its pivot lies on this object.</summary>
    public RectTransform Bubble;

    /// <summary>Have a sharp corner towards the head.</summary>
    public Image[] Frames = [];

    /// <summary>How far the bubble itself stands from here towards the camera.</summary>
    public float Nearer;

    [Runtime] public ET_Avatar Avatar;
    [Runtime] public Camera Camera;

    /// <summary>Somebody else stands beside the head.</summary>
    [Runtime] public bool StaysAbove;

    public Side At { get; private set; }

    /// <summary>Not for one frame where it was last.</summary>
    void OnEnable() => LateUpdate();

    void LateUpdate()
    {
        if (Avatar == null || Camera == null || Avatar.GetHeadObj() is var head && head == null)
            return;
        var middle = head.Transform.Position + Vector3.UnitY * HeadMiddle * HeadScale;
        float depth = ScreenScale.Depth(Camera, middle), unit = ScreenScale.UnitAt(Camera, depth);
        var view = new Vector2(Camera.Aspect, 1) * ScreenScale.DesignHeight;
        var place = Camera.WorldToViewport(middle);
        float radius = HeadRadius * HeadScale / unit;
        var size = Bubble.Size;
        var corner = Place(new Vector2(place.X, place.Y) * view, radius, size, view, At, out var side, StaysAbove);
        At = side;
        Sharpen();
        var pivot = (corner + size * Bubble.Pivot) / view;
        Transform.Position = Camera.ViewportToWorld(new(pivot, place.Z));
        // Touches are looked for in this plane: from another one they would miss what stands before it.
        Transform.Rotation = Angles.Look(Camera.Transform.Forward);
        Transform.LocalScale = new(ScreenScale.UnitAt(Camera, depth - Nearer));
    }

    float HeadScale => Avatar.Transform.WorldScale.Y * Avatar.GetCom<CM_DressUp>().HeadSize;

    /// <summary>The bubble's lower left corner. It keeps its side as long as there is room.</summary>
    public static Vector2 Place(Vector2 head, float radius, Vector2 size, Vector2 view, Side last, out Side side, bool staysAbove = false)
    {
        float right = head.X + radius + Gap, left = head.X - radius - Gap - size.X, above = head.Y + radius + Gap;
        bool fitsRight = !staysAbove && right + size.X <= view.X - Edge, fitsLeft = !staysAbove && left >= Edge;
        bool fitsAbove = above + size.Y <= view.Y - Edge;
        side = last switch
        {
            Side.Left when fitsLeft => Side.Left,
            Side.Above when fitsAbove && !fitsRight => Side.Above,
            _ => fitsRight ? Side.Right : fitsLeft ? Side.Left : fitsAbove ? Side.Above : Side.Below,
        };
        float x = side switch { Side.Right => right, Side.Left => left, _ => Within(head.X - size.X / 2, size.X, view.X) };
        float y = side switch { Side.Above => above, Side.Below => head.Y - radius - Gap - size.Y, _ => Within(head.Y, size.Y, view.Y) };
        return new(x, y);
    }

    static float Within(float start, float length, float whole) => Math.Clamp(start, Edge, Math.Max(Edge, whole - Edge - length));

    void Sharpen()
    {
        foreach (var frame in Frames)
        {
            float round = frame.Radii.Z, sharp = round / 5;
            var radii = At switch
            {
                Side.Left => new Vector4(round, round, round, sharp),
                Side.Below => new Vector4(round, sharp, round, round),
                _ => new Vector4(sharp, round, round, round),
            };
            if (frame.Radii != radii)
                frame.Radii = radii;
        }
    }
}
