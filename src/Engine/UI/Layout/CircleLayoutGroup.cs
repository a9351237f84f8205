/*
 * Arranges children around the rectangle's pivot. Measure and Place each take the start and step
 * from Angles and the position of each child from Centre, so the measured size and the placement
 * follow the same circle. Property setters go through Change, which marks the layout dirty even
 * for an equal value.
 */
using System;

namespace Engine;

public enum LayoutMode { Hypodispersion, Sector }

/// <summary>Puts its children on a circle, evenly all round or within a sector. Angles are degrees from the right, against the clock.</summary>
public sealed class CircleLayoutGroup : LayoutGroup
{
    [Authored] LayoutMode mode;
    /// <summary>
    /// Both angles are in degrees and become radians in Angles.
    /// </summary>
    [Authored] float radius, initAngle, keepRadLenVal, sectorAngle;
    [Authored] bool keepRadLen, sectorAlignCenter, sectorClockwise = true;

    public LayoutMode Mode { get => mode; set => Change(ref mode, value); }
    public float Radius { get => radius; set => Change(ref radius, value); }

    /// <summary>Of the first child.</summary>
    public float InitAngle { get => initAngle; set => Change(ref initAngle, value); }

    /// <summary>In a sector: neighbours stay that far apart instead of filling it.</summary>
    public bool KeepRadLen { get => keepRadLen; set => Change(ref keepRadLen, value); }
    /// <summary>
    /// A length along the circle, in the units of the radius; dividing by the radius makes it an
    /// angle.
    /// </summary>
    public float KeepRadLenVal { get => keepRadLenVal; set => Change(ref keepRadLenVal, value); }
    public float SectorAngle { get => sectorAngle; set => Change(ref sectorAngle, value); }

    /// <summary>The children have the sector's middle in theirs.</summary>
    public bool SectorAlignCenter { get => sectorAlignCenter; set => Change(ref sectorAlignCenter, value); }

    /// <summary>Angles grow from child to child; else they shrink.</summary>
    public bool SectorClockwise { get => sectorClockwise; set => Change(ref sectorClockwise, value); }

    void Change<T>(ref T field, T value)
    {
        field = value;
        SetDirty();
    }

    (float Start, float Step) Angles(int count)
    {
        float start = initAngle * MathF.PI / 180, sector = sectorAngle * MathF.PI / 180, sign = sectorClockwise ? 1 : -1;
        // The full circle ignores the sector settings: four children stand 90 degrees apart. The
        // count is above zero, as both callers leave early without children.
        if (mode == LayoutMode.Hypodispersion)
            return (start, MathF.Tau / count);
        // Three children in a sector of 90 degrees stand at 0, 45 and 90, or at 22.5, 45 and 67.5
        // when aligned to the centre, with a gap at both ends. A single child that isn't aligned
        // needs no step.
        float step = keepRadLen ? keepRadLenVal / radius : sectorAlignCenter ? sector / (count + 1) : count > 1 ? sector / (count - 1) : 0;
        // With a kept distance the row is centred on the sector: three children 20 degrees apart
        // in 90 start at 25 and end at 65.
        if (sectorAlignCenter)
            start += sign * (keepRadLen ? sector / 2 - (count - 1) * step / 2 : step);
        return (start, sign * step);
    }

    /// <summary>
    /// Distance from the circle's middle, to the right or upwards.
    /// </summary>
    float Centre(int axis, int index, (float Start, float Step) angles) =>
        radius * (axis == 0 ? MathF.Cos(angles.Start + index * angles.Step) : MathF.Sin(angles.Start + index * angles.Step));

    protected override void Measure(int axis, out float min, out float preferred, out float flexible)
    {
        var children = Children;
        (min, preferred, flexible) = (0, 0, 0);
        if (children.Count == 0)
            return;
        var angles = Angles(children.Count);
        float from = float.MaxValue, to = float.MinValue;
        for (int i = 0; i < children.Count; i++)
        {
            // Four children of size 20 on a radius of 100, the first at 0 degrees, reach from -110
            // to 110, so 220 is preferred.
            float centre = Centre(axis, i, angles), half = children[i].Size[axis] * children[i].LocalScale[axis] / 2;
            (from, to) = (MathF.Min(from, centre - half), MathF.Max(to, centre + half));
        }
        (min, preferred) = (radius, to - from);
    }

    protected override void Place(int axis)
    {
        var children = Children;
        if (children.Count == 0)
            return;
        var angles = Angles(children.Count);
        // The vertical axis is counted down from the top, hence 1 - Pivot.Y here and the minus
        // below: at height 200 with a middle pivot, a child of 20 at 90 degrees on radius 50
        // starts at 100 - 50 - 10 = 40.
        float middle = (axis == 0 ? Rect.Pivot.X : 1 - Rect.Pivot.Y) * Rect.Size[axis];
        for (int i = 0; i < children.Count; i++)
            Put(children[i], axis, middle + (axis == 0 ? 1 : -1) * Centre(axis, i, angles) - children[i].Size[axis] / 2);
    }
}
