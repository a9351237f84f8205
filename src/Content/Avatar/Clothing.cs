using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

public static class Clothing
{
    /// <summary>The last worn piece that says something about a zone counts; 1 hides nothing.</summary>
    public static float Threshold(IReadOnlyList<Model> worn, string key) =>
        worn.Where(m => m.Facts.ContainsKey(key)).Select(m => float.Parse(m.Facts[key], CultureInfo.InvariantCulture)).LastOrDefault(1);

    /// <summary>Says by the second coordinates of a skin corner whether the worn clothes cover it.</summary>
    public static Func<Vector2, bool> Covered(IReadOnlyList<Model> worn)
    {
        float foot = Threshold(worn, "FootThres"), leg = Threshold(worn, "LegWaistThres"), body = Threshold(worn, "BodyThres"), body1 = Threshold(worn, "BodyThres1"),
            arm = Threshold(worn, "ArmThres"), hand = Threshold(worn, "HandThres"), body2 = Threshold(worn, "BodyThres2");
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
