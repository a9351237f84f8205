/*
 * Keeps a suit's id and a part's colour values in the form the dress caches store.
 * DressupGroupInfo packs its one suit into a text, made of the id, a "$" and the kind, and
 * SetSuitId reads the same text back. ColorProperty rounds its slider value when it is assigned.
 */
using System;

// What the dress caches keep; they know no blind boxes.
namespace App.Data.Models;

public class ColorInfo : global::ColorInfo;

public class DressupGroupInfo : DataCloneable
{
    public string style;
    public string collocation;

    /// <summary>
    /// style wins when both are set; "12" in it gives "12$style".
    /// </summary>
    public string GetSuitId() =>
        !string.IsNullOrEmpty(style) ? style + "$style" : !string.IsNullOrEmpty(collocation) ? collocation + "$collocation" : "";

    public void SetSuitId(string suitId)
    {
        if (string.IsNullOrEmpty(suitId))
        {
            ClearSuitId();
            return;
        }
        // Exactly one "$" is accepted. A text with another form or kind is logged and leaves the
        // fields unchanged.
        if (suitId.Split('$') is not [var id, var kind])
            YLog.Error("DressupGroupInfo SetSuitId id formate is error! suitId : " + suitId);
        else if (kind is not ("style" or "collocation"))
            YLog.Error("DressupGroupInfo SetSuitId id type is unknow! suitId : " + suitId);
        else
            (style, collocation) = (kind == "style" ? id : null, kind == "collocation" ? id : null);
    }

    public void ClearSuitId() => style = collocation = null;

    public bool IsNull() => GetSuitId() == "";
}

public class ColorProperty : DataCloneable
{
    float percent;

    public string asset_id { get; set; }
    public string tag { get; set; }
    public string select_color { get; set; }

    /// <summary>Whole percents.</summary>
    public float slide_percent
    {
        get => percent;
        // A half goes to the even neighbour: 12.5 becomes 12 and 13.5 becomes 14.
        set => percent = MathF.Round(value);
    }

    public string left_hsv { get; set; }
    public string mid_hsv { get; set; }
    public string right_hsv { get; set; }
    public string addcolor_left_hsv { get; set; }
    public string addcolor_mid_hsv { get; set; }
    public string addcolor_right_hsv { get; set; }
    public string curve_factor { get; set; }
    public string left { get; set; }
    public string mid { get; set; }
    public string right { get; set; }
    public int color_type { get; set; }
}
