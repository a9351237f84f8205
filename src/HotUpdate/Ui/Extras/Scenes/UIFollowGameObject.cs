using System.Numerics;

/// <summary>Stays over a thing on the game board.</summary>
public partial class UIFollowGameObject : Behaviour
{
    public Transform target;
    public Vector3 offset;

    [Runtime] public bool change;
    [Runtime] public Vector3 offsetCam;

    // Written where the board's cameras are.
    static partial void FindBoardCamera(ref Camera camera);

    void FixedUpdate()
    {
        Camera board = null;
        FindBoardCamera(ref board);
        if (Camera.Main == null || target == null || board == null)
            return;
        float size = board.OrthographicSize;
        offsetCam = new(0, 0.1054f * size - 0.0013f * size * size - 0.5105f, 0);
        Transform.Position = Camera.Main.WorldToScreen(target.Position + offset + offsetCam);
        change = false;
    }

    /// <summary>Shows or hides what is drawn, and leaves the objects active.</summary>
    public void SetEnabled(bool enabled)
    {
        foreach (var part in SceneObject.GetAllInChildren<RectTransform>())
            if (part.Get<Graphic>() is { } drawn)
                drawn.Enabled = enabled;
    }
}
