using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Bends a text around a circle after it was laid out flat; marks turn with their letters.
/// Angles are radians, counted from the right against the clock.
/// </summary>
[Serializable]
public sealed class TextCircle
{
    /// <summary>What a unit of width covers at a spacing of 1, whatever the radius.</summary>
    const float Step = 0.05f;

    public bool On;
    public float Radius;
    public float Spacing = 1;
    public float Turn;

    /// <summary>The middle of the text stands at the turn, not its beginning.</summary>
    public bool Middle;

    /// <summary>Added to the reported arc when the text was shortened.</summary>
    public float EllipsisOffset;

    /// <summary>"#" and "&amp;" hold a place for icons and are not drawn.</summary>
    public bool IconPlaces;

    /// <summary>The first character holds a place for an icon.</summary>
    public bool NameIconPlace;

    /// <summary>Room that the letters leave for an icon.</summary>
    public float IconOffset;

    /// <summary>Hides everything from <see cref="CutAt"/> on.</summary>
    public bool Cuts;
    public int CutAt;

    /// <summary>The arc that the text covers.</summary>
    [Runtime] public float Arc;

    /// <summary>The angle of half the first character.</summary>
    [Runtime] public float HalfFirst;

    /// <summary>In the scene the angles grow along the text, on the canvas they fall.</summary>
    public void Bend(TextLayout layout, bool inScene)
    {
        var all = layout.Characters;
        int first = -1, last = -1;
        for (int i = 0; i < all.Length; i++)
            if (all[i].Visible)
            {
                first = first < 0 ? i : first;
                last = i;
            }
        Arc = HalfFirst = 0;
        if (first < 0)
            return;

        float start = all[0].TopLeft.X, k = Step * Spacing;
        float Along(in TextCharacter c) => (c.TopLeft.X + c.TopRight.X) / 2 - start;
        float begin = Along(all[first]), end = Along(all[last]);
        for (int i = last; i > first && all[i].IsMark; i--)
            end = Along(all[i - 1]);
        Arc = k * end + (inScene && layout.EllipsisAt >= 0 ? EllipsisOffset : 0);
        HalfFirst = k * begin / 2;

        float middle = inScene
            ? Middle ? MathF.PI / 2 - k * (begin + end) / 2 : -k * begin
            : Middle ? k * (begin + end) / 2 : k * begin;
        int icon = 0, eventIcon = 0;
        Matrix3x2 move = default;
        for (int i = 0; i < all.Length; i++)
        {
            ref var c = ref all[i];
            bool placeholder = false;
            if (inScene && IconPlaces && c.Code is '#' or '&')
            {
                placeholder = true;
                if (c.Code == '#')
                    icon = i;
                else
                    eventIcon = i;
            }
            else if (inScene && NameIconPlace && !IconPlaces)
            {
                placeholder = i == 0;
            }

            // A mark keeps its place on the letter that it belongs to.
            if (!c.IsMark || i == 0)
            {
                float angle = (inScene ? k : -k) * Along(c) + MathF.PI / 2 + middle + Turn;
                if (inScene)
                    angle += Shift(i, icon, eventIcon) * (1 + Spacing);
                // Every letter's pivot lies at half the capitals' height, so that all share one bent baseline.
                var pivot = new Vector2((c.BottomLeft.X + c.TopRight.X) / 2, c.Baseline + layout.CapHeight * c.Size / 2);
                move = Matrix3x2.CreateTranslation(-pivot)
                    * Matrix3x2.CreateRotation(angle - MathF.PI / 2)
                    * Matrix3x2.CreateTranslation(Radius * MathF.Cos(angle), Radius * MathF.Sin(angle));
            }
            if (Cuts && i >= CutAt)
            {
                c.BottomLeft = c.TopLeft = c.TopRight = c.BottomRight = default;
                continue;
            }
            if (placeholder)
            {
                var center = c.Center;
                c.BottomLeft = c.TopLeft = c.TopRight = c.BottomRight = center;
            }
            Move(ref c.BottomLeft, move);
            Move(ref c.TopLeft, move);
            Move(ref c.TopRight, move);
            Move(ref c.BottomRight, move);
        }
    }

    float Shift(int at, int icon, int eventIcon)
    {
        if (!IconPlaces)
            return NameIconPlace && at > 0 ? 2 * IconOffset : 0;
        if (icon == 0 || at < icon)
            return 0;
        return at == icon ? IconOffset : at == icon + 1 || eventIcon == 0 ? 2 * IconOffset : 0;
    }

    static void Move(ref Vector3 corner, in Matrix3x2 by)
    {
        var p = Vector2.Transform(new(corner.X, corner.Y), by);
        corner = new(p, corner.Z);
    }
}
