/// <summary>The suit, combination or blind box that a status wears; at most one of them.</summary>
public class DressupGroupInfo : DataCloneable
{
    /// <summary>
    /// The fields can be set directly, but GetSuitId reports just the first filled one: style, then
    /// collocation, then blindBox.
    /// </summary>
    public string style;
    public string collocation;
    public string blindBox;

    /// <summary>The id and, behind a "$", what it is.</summary>
    public string GetSuitId() =>
        !string.IsNullOrEmpty(style) ? style + "$style"
        : !string.IsNullOrEmpty(collocation) ? collocation + "$collocation"
        : !string.IsNullOrEmpty(blindBox) ? blindBox + "$blindBox"
        : "";

    /// <summary>
    /// Reads what GetSuitId writes: "7$blindBox" sets blindBox to "7" and the other two to null,
    /// which keeps the suit single.
    /// </summary>
    public void SetSuitId(string suitId)
    {
        if (string.IsNullOrEmpty(suitId))
        {
            ClearSuitId();
            return;
        }
        // Two parts are needed, so an id may not contain "$" itself; a bad text is logged and
        // changes nothing.
        if (suitId.Split('$') is not [var id, var kind])
            YLog.Error("DressupGroupInfo SetSuitId id formate is error! suitId : " + suitId);
        else if (kind is not ("style" or "collocation" or "blindBox"))
            YLog.Error("DressupGroupInfo SetSuitId id type is unknow! suitId : " + suitId);
        else
            (style, collocation, blindBox) = (kind == "style" ? id : null, kind == "collocation" ? id : null, kind == "blindBox" ? id : null);
    }

    public void ClearSuitId() => style = collocation = blindBox = null;

    public bool IsNull() => GetSuitId() == "";
}
