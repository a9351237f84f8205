using System.Numerics;

/// <summary>Shrinks a text of the scene until it fits the screen's width, then places it at the upper left.</summary>
public class TextSizeHelper : Behaviour
{
    const float FirstSize = 100;

    [Runtime] public Camera cam;
    [Runtime] public WorldLabel tmp;

    /// <summary>The text's extent on the screen.</summary>
    [Runtime] public Vector3 minBound, maxBound;

    /// <summary>Margins in pixels.</summary>
    public float offsetLeft, offsetRight, offsetTop;
    [Runtime] public float previousMinBound, previousMaxBound;
    public float minFontSize = 10;

    /// <summary>Where it is placed, in pixels; z is the distance from the camera.</summary>
    public Vector3 offset;
    [Runtime] public Vector3 newPos;

    /// <summary>Where it is measured.</summary>
    public Vector3 originalOffset;
    [Runtime] public bool needChangePos, gotPos;

    void OnEnable()
    {
        minBound = maxBound = default;
        previousMinBound = previousMaxBound = float.PositiveInfinity;
        cam = Camera.Main;
        if (cam != null)
            Transform.Position = cam.ScreenToWorld(originalOffset);
        tmp = Get<WorldLabel>();
        tmp.FontSize = FirstSize;
        needChangePos = gotPos = false;
    }

    void OnDisable()
    {
        minBound = maxBound = default;
        gotPos = false;
    }

    void Update()
    {
        var characters = tmp.Layout.Characters;
        if (cam == null || characters.Length == 0)
            return;
        minBound = cam.WorldToScreen(Transform.ToWorldPoint(characters[0].BottomLeft));
        maxBound = cam.WorldToScreen(Transform.ToWorldPoint(characters[^1].TopRight));
        (previousMinBound, previousMaxBound) = (minBound.X, maxBound.X);
    }

    void LateUpdate()
    {
        if (tmp.FontSize < minFontSize || minBound == default && maxBound == default)
            return;
        if (maxBound.X - minBound.X > Screen.Width - offsetLeft - offsetRight)
        {
            tmp.FontSize--;
            tmp.Rect.SetSize(1, tmp.FontSize / 10);
            needChangePos = false;
            return;
        }
        needChangePos = true;
        if (gotPos)
            return;
        offset.X = originalOffset.X - minBound.X + offsetLeft;
        offset.Y = Screen.Height - offsetTop;
        newPos = cam.ScreenToWorld(offset);
        Transform.Position = newPos;
        gotPos = true;
    }
}
