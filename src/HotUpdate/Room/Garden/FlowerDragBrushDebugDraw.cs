/*
 * Draws a ringed disc at each of a list of screen positions, on a canvas of its own that stays
 * when scenes change. Create makes it or returns the one that is there; nothing is seen until
 * SetEnabled and UpdateScreenPositions have been called. The setters for radius, switch and
 * positions mark the mesh as stale, and Fill builds it anew from the fields.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Draws how near a seed must come to the places of a garden. Made and switched on by hand, for developers.</summary>
public class FlowerDragBrushDebugDraw : RawImage
{
    const int Side = 64, AboveAll = 30000;
    const float Middle = Side / 2, Ring = 30, Soft = 2, Paleness = 0.8f;

    readonly List<Vector2> _screenPositions = [];
    bool _isEnabled;
    float _circleRadiusPixels = 20;

    public static FlowerDragBrushDebugDraw Instance { get; private set; }

    /// <summary>The one that is there, if any.</summary>
    public static FlowerDragBrushDebugDraw Create()
    {
        if (Instance != null)
            return Instance;
        // Sorted at 30000 to lie over other canvases, and takes no input, so that it doesn't catch
        // the drag that it illustrates.
        var canvas = new SceneObject("[FlowerDragBrushDebugDraw]", null, ui: true).DontDestroyOnLoad().Add<Canvas>();
        (canvas.SortingOrder, canvas.ReceivesInput) = (AboveAll, false);
        return canvas.SceneObject.Add<FlowerDragBrushDebugDraw>();
    }

    public static void DestroyInstance()
    {
        if (Instance != null)
            EngineObject.Destroy(Instance.SceneObject);
    }

    void Awake()
    {
        Instance = this;
        Color = new(0, 1, 1, 1);
        Texture = DrawCircle();
    }

    static Texture2D DrawCircle()
    {
        var circle = new Texture2D(Side, Side);
        for (int i = 0; i < circle.Pixels.Length; i++)
        {
            float far = Vector2.Distance(new(i / Side, i % Side), new(Middle));
            // Clear beyond 32 pixels from the middle, solid from there down to 30, then a soft
            // rise to the paler inside: 31 gives 1, 29 gives 0.4, and 28 or less gives 0.8.
            float alpha = far > Middle ? 0 : far > Ring ? 1 : Math.Clamp((Ring - far) / Soft, 0, 1) * Paleness;
            circle.Pixels[i] = alpha > 0 ? new Color(1, 1, 1, alpha).Pack() : 0;
        }
        circle.Apply();
        return circle;
    }

    public void SetEnabled(bool enabled) => Change(ref _isEnabled, enabled);

    public void SetColor(Color color) => Color = color;

    public void SetRadius(float radius) => Change(ref _circleRadiusPixels, radius);

    /// <summary>In pixels of the screen; null for none.</summary>
    public void UpdateScreenPositions(IEnumerable<Vector2> positions)
    {
        _screenPositions.Clear();
        // Copied at once, so the caller may reuse its collection.
        _screenPositions.AddRange(positions ?? []);
        SetVerticesDirty();
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        SetVerticesDirty();
    }

    protected override void Fill(MeshBuilder mesh)
    {
        if (!_isEnabled)
            return;
        // A position that can't be brought into this rectangle is left out. The others get a
        // square of twice the radius, centred on them.
        foreach (var position in _screenPositions)
            if (Rect.ScreenToLocal(position, out var at))
                mesh.Quad(new(at.X - _circleRadiusPixels, at.Y - _circleRadiusPixels, _circleRadiusPixels * 2, _circleRadiusPixels * 2), new(0, 0, 1, 1), Color.Pack());
    }

    void OnDestroy()
    {
        // The texture was made in Awake for this object alone, so it goes with it.
        EngineObject.Destroy(Texture);
        // Instance may already be a newer one, which must stay.
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }
}
