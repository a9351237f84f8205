using System.Numerics;

/// <summary>Keeps an element of the screen over a thing in the scene.</summary>
public class UIFollow3D : Behaviour
{
    public Transform target;

    /// <summary>In the world, right and up.</summary>
    public Vector2 offset;
    public bool followX = true, followY = true;

    /// <summary>Once for each target and each time that it is switched on.</summary>
    public bool updateOnce;

    [Runtime] public Vector2 tempVector;

    RectTransform rectTransform;
    bool updated;

    void Awake()
    {
        rectTransform = Transform as RectTransform;
        if (rectTransform != null)
            rectTransform.AnchorMin = rectTransform.AnchorMax = rectTransform.Pivot = new(0.5f);
    }

    void OnDisable() => updated = false;

    // After the camera has moved.
    void LateUpdate()
    {
        if (target == null || updateOnce && updated)
            return;
        AdjustFollowPos();
        updated = true;
    }

    public void SetFollow(Transform target)
    {
        this.target = target;
        updated = false;
        if (target != null && rectTransform != null)
            AdjustFollowPos();
    }

    public void AdjustFollowPos()
    {
        if (rectTransform == null || target == null || rectTransform.Parent is not RectTransform parent)
            return;
        var screen = Camera.Main == null ? default : Camera.Main.WorldToScreen(target.Position + new Vector3(offset, 0));
        if (!parent.ScreenToLocal(new(screen.X, screen.Y), out var local))
            return;
        var now = rectTransform.LocalPosition;
        tempVector = new(followX ? local.X : now.X, followY ? local.Y : now.Y);
        rectTransform.LocalPosition = new(tempVector, 0);
    }
}
