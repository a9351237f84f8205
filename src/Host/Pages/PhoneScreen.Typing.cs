using System;
using Host.Shell;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>Lifts the page or dialog that holds a field above the tray. Fields over the 3D picture are moved by the 3D part.</summary>
    internal void KeepInSight(TextField field, float tray)
    {
        if (Top.Lift(field != null && Holds(Top.View, field) ? tray : 0)) return;
        foreach (var holder in new[] { pages, popups })
        {
            var lift = 0f;
            if (field != null && Holds(holder, field))
            {
                var bottom = field.OnScreen(field.Bounds).Bottom - holder.Y;
                lift = Math.Max(0, bottom + 16 - (Display.Points.Height - tray));
            }
            if (Math.Abs(holder.Y + lift) > 0.5f || Display.Motion.Runs(holder, "lift"))
                Display.Motion.Spring(holder, "lift", holder.Y, y => holder.Y = y, -lift, 0.3f);
        }
    }

    static bool Holds(View holder, View view)
    {
        for (; view != null; view = view.Parent)
            if (view == holder) return true;
        return false;
    }
}
