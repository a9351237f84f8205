/*
 * Keeps one child Spot for each pressable place in the 3D picture, reusing Spots by position and
 * adding or removing only at the end.
 */
using System;
using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Stops for the keyboard over everything that can be pressed in the 3D picture. Fingers go through them.</summary>
sealed class SceneSpots : View
{
    /// <summary>
    /// Places come in pixels and are divided by PixelsPerPoint for layout, but press gets the
    /// centre in pixels. A null list removes the Spots.
    /// </summary>
    public void Find(IEnumerable<SKRect> places, Action<SKPoint> press)
    {
        var used = 0;
        foreach (var place in places ?? [])
        {
            if (used == Children.Count) Add(new Spot());
            var (spot, scale) = (Children[used++], Display.PixelsPerPoint);
            // Set even for a Spot that has not moved, since press may be a new one.
            spot.Tapped = () => press?.Invoke(new SKPoint(place.MidX, place.MidY));
            var margin = new Edges(place.Left / scale, place.Top / scale, 0, 0);
            if (spot.Margin == margin && spot.Width == place.Width / scale && spot.Height == place.Height / scale) continue;
            (spot.Margin, spot.Width, spot.Height) = (margin, place.Width / scale, place.Height / scale);
            spot.Relayout();
        }
        while (Children.Count > used) Remove(Children[^1]);
        Display.Layout();
    }

    sealed class Spot : View
    {
        public Spot()
        {
            Across = Down = Align.Start;
            Corner = 14;
            Springy = false;
        }

        internal override bool TakesTouches => false;
    }
}
