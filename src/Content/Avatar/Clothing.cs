using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

public static class Clothing
{
    /// <summary>Says by the second coordinates of a skin corner whether the worn clothes cover it.</summary>
    public static Func<Vector2, bool> Covered(IReadOnlyList<Model> worn)
    {
        float Threshold(string key) => worn.Where(m => m.Facts.ContainsKey(key)).Select(m => float.Parse(m.Facts[key], CultureInfo.InvariantCulture)).LastOrDefault(1);
        float foot = Threshold("FootThres"), leg = Threshold("LegWaistThres"), body = Threshold("BodyThres"), body1 = Threshold("BodyThres1"),
            arm = Threshold("ArmThres"), hand = Threshold("HandThres"), body2 = Threshold("BodyThres2");
        return at => at.X switch
        {
            BodyZones.Leg => at.Y > leg || 1 - at.Y > foot,
            BodyZones.Trunk => at.Y > body && 1 - at.Y > body1,
            BodyZones.Arm => at.Y > arm,
            BodyZones.Hand => at.Y > hand,
            BodyZones.Neck => at.Y > body2,
            _ => false,
        };
    }
}
