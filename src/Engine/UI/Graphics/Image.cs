using System;
using System.Numerics;

namespace Engine;

public enum ImageType { Simple, Sliced, Tiled, Filled }

public enum FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>Draws a sprite, or its colour when it has none; corners can be rounded either way.</summary>
public class Image : Graphic, ILayoutElement
{
    [Authored] Sprite sprite;
    [Authored] ImageType type;
    [Authored] bool preserveAspect;
    [Authored] bool fillCenter = true;
    [Authored] FillMethod fillMethod = FillMethod.Radial360;
    [Authored] int fillOrigin;
    [Authored] float fillAmount = 1;
    [Authored] bool fillClockwise = true;
    [Authored] float borderScale = 1;
    [Authored] Vector4 radius;
    [Authored] float strokeWidth;

    Sprite overrideSprite;

    public Sprite Sprite
    {
        get => sprite;
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            var before = Shown;
            sprite = value;
            SpriteChanged(before);
        }
    }

    /// <summary>Shown in the sprite's place while it is set; not kept in templates.</summary>
    public Sprite OverrideSprite
    {
        get => Shown;
        set
        {
            if (ReferenceEquals(overrideSprite, value))
                return;
            var before = Shown;
            overrideSprite = value;
            SpriteChanged(before);
        }
    }

    public ImageType Type { get => type; set => Set(ref type, value); }

    /// <summary>Fits the sprite into the rectangle without stretching it.</summary>
    public bool PreserveAspect { get => preserveAspect; set => Set(ref preserveAspect, value); }

    /// <summary>Sliced and tiled: whether the part inside the borders is drawn.</summary>
    public bool FillCenter { get => fillCenter; set => Set(ref fillCenter, value); }

    public FillMethod FillMethod { get => fillMethod; set => Set(ref fillMethod, value); }

    /// <summary>Where filling starts: left, right; bottom, top; a corner from the lower left clockwise; bottom, left, top, right; bottom, right, top, left.</summary>
    public int FillOrigin { get => fillOrigin; set => Set(ref fillOrigin, value); }

    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    public bool FillClockwise { get => fillClockwise; set => Set(ref fillClockwise, value); }

    /// <summary>Makes the sprite's borders and tiles larger (above 1) or smaller.</summary>
    public float BorderScale { get => borderScale; set => Set(ref borderScale, MathF.Max(value, 0.01f)); }

    /// <summary>Of all four corners in canvas units; more than fits gives a round end.</summary>
    public float Radius { get => radius.X; set => Radii = new(value); }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector4 Radii { get => radius; set => Set(ref radius, value); }

    /// <summary>Above 0 only a frame of that width is drawn along the (rounded) edge.</summary>
    public float StrokeWidth { get => strokeWidth; set => Set(ref strokeWidth, value); }

    Sprite Shown => overrideSprite != null ? overrideSprite : sprite;

    public override Texture MainTexture => Shown is { IsDestroyed: false } s && s.Texture != null ? s.Texture : Texture2D.White;

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void SetNativeSize()
    {
        if (Shown == null)
            return;
        Rect.AnchorMax = Rect.AnchorMin;
        Rect.SizeDelta = Shown.Size;
        SetAllDirty();
    }

    void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        SetVerticesDirty();
    }

    void SpriteChanged(Sprite before)
    {
        SetVerticesDirty();
        SetMaterialDirty();
        if (before == null || Shown == null || before.Size != Shown.Size)
            SetLayoutDirty();
    }

    protected internal override void Fill(MeshBuilder mesh)
    {
        var rect = Rect.Rect;
        uint color = Color.Pack();
        var shown = Shown;
        if (shown == null)
        {
            if (type == ImageType.Filled && radius != Vector4.Zero && fillMethod is FillMethod.Horizontal or FillMethod.Vertical)
                FillRound(mesh, rect, color);
            else if (type == ImageType.Filled)
                ImageMeshes.Filled(mesh, rect, new(0, 0, 1, 1), color, fillMethod, fillAmount, fillOrigin, fillClockwise);
            else
                RoundMesh.Fill(mesh, rect, new(0, 0, 1, 1), radius, strokeWidth, color);
            return;
        }
        if (preserveAspect && type is ImageType.Simple or ImageType.Filled)
            rect = Fit(rect, shown.Size);
        switch (type)
        {
            case ImageType.Sliced when shown.Border != Vector4.Zero:
                ImageMeshes.Sliced(mesh, rect, shown, borderScale, fillCenter, color);
                break;
            case ImageType.Tiled:
                ImageMeshes.Tiled(mesh, rect, shown, borderScale, fillCenter, color);
                break;
            case ImageType.Filled:
                ImageMeshes.Filled(mesh, Unpadded(rect, shown), shown.OuterUv, color, fillMethod, fillAmount, fillOrigin, fillClockwise);
                break;
            default:
                RoundMesh.Fill(mesh, Unpadded(rect, shown), shown.OuterUv, radius, strokeWidth, color);
                break;
        }
    }

    void FillRound(MeshBuilder mesh, Rect rect, uint color)
    {
        if (fillAmount <= 0)
            return;
        var way = (fillMethod == FillMethod.Horizontal ? Vector2.UnitX : Vector2.UnitY) * (fillOrigin == 0 ? 1 : -1);
        float first = Vector2.Dot(fillOrigin == 0 ? rect.Min : rect.Max, way), whole = Vector2.Dot(rect.Size, Vector2.Abs(way));
        RoundMesh.Fill(mesh, rect, new(0, 0, 1, 1), radius, strokeWidth, color, fillAmount < 1 ? (way, first + fillAmount * whole) : null);
    }

    Rect Fit(Rect rect, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0 || rect.Width <= 0 || rect.Height <= 0)
            return rect;
        float scale = MathF.Min(rect.Width / size.X, rect.Height / size.Y);
        var fitted = size * scale;
        var at = rect.Min + (rect.Size - fitted) * Rect.Pivot;
        return new(at.X, at.Y, fitted.X, fitted.Y);
    }

    /// <summary>Where the pixels lie that are left of a sprite with a cut-off rim.</summary>
    static Rect Unpadded(Rect rect, Sprite sprite)
    {
        var p = sprite.Padding;
        if (p == Vector4.Zero)
            return rect;
        float w = rect.Width / (sprite.Rect.Width + p.X + p.Z), h = rect.Height / (sprite.Rect.Height + p.Y + p.W);
        return new(rect.X + p.X * w, rect.Y + p.Y * h, sprite.Rect.Width * w, sprite.Rect.Height * h);
    }

    public virtual float MinWidth => 0;
    public virtual float MinHeight => 0;
    public virtual float PreferredWidth => Preferred(0);
    public virtual float PreferredHeight => Preferred(1);
    public virtual float FlexibleWidth => -1;
    public virtual float FlexibleHeight => -1;
    public virtual int LayoutPriority => 0;

    float Preferred(int axis)
    {
        if (Shown == null)
            return 0;
        if (type is ImageType.Sliced or ImageType.Tiled)
            return (axis == 0 ? Shown.Border.X + Shown.Border.Z : Shown.Border.Y + Shown.Border.W) * borderScale * 100 / Shown.PixelsPerUnit;
        return axis == 0 ? Shown.Size.X : Shown.Size.Y;
    }
}
