using System;
using System.Numerics;

/// <summary>Stays over a thing on the game board, whose camera comes nearer and goes away.</summary>
public partial class UIFollowGameObject : Behaviour
{
    public Transform target;
    public Vector3 offset;

    const float Edge = 10;

    [Runtime] public bool change;
    [Runtime] public Vector3 offsetCam;

    /// <summary>What is seen whole as long as the thing itself is on the screen; null for nothing.</summary>
    public RectTransform Whole { get; set; }

    /// <summary>Where that is among this one's neighbours.</summary>
    public Vector2 Place { get; private set; }

    /// <summary>How far above it this is shown.</summary>
    public float Lift { get; set; }

    // Written where the board's cameras are.
    static partial void FindBoardCamera(ref Camera camera);

    // After the camera has moved: it would tremble otherwise.
    void LateUpdate()
    {
        Camera board = null;
        FindBoardCamera(ref board);
        if (target == null || board == null || Transform.Parent is not RectTransform parent)
            return;
        float size = board.OrthographicSize;
        offsetCam = new(0, 0.1054f * size - 0.0013f * size * size - 0.5105f, 0);
        var screen = board.WorldToScreen(target.Position + offset + offsetCam);
        if (parent.ScreenToLocal(new(screen.X, screen.Y), out var local))
        {
            Place = new(Within(parent.Rect.Width / 2, local.X), local.Y);
            Transform.LocalPosition = new(Place.X, Place.Y + Lift, 0);
        }
        change = false;
    }

    float Within(float half, float place)
    {
        if (Whole == null || MathF.Abs(place) > half)
            return place;
        float most = MathF.Max(0, half - Whole.Rect.Width / 2 - Edge);
        return Math.Clamp(place, -most, most);
    }

    /// <summary>Shows or hides what is drawn, and leaves the objects active.</summary>
    public void SetEnabled(bool enabled)
    {
        foreach (var part in SceneObject.GetAllInChildren<RectTransform>())
        {
            if (part.Get<Graphic>() is { } drawn)
                drawn.Enabled = enabled;
            // A text that isn't drawn takes no room.
            Layout.Changed(part);
        }
    }
}
