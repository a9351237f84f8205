/*
 * Lets a post stand as an item on the square. Its JSON strings are parsed at first use and kept,
 * and its size follows the animation they name.
 */
using Newtonsoft.Json;

public partial class SquareShowOffInfo : ISquareItemBase
{
    /// <summary>
    /// SetAnswer replaces these without touching the strings. A null here makes the next read parse
    /// the string again.
    /// </summary>
    ShowData showData;
    AIMatchResult_Action actionData;

    [JsonIgnore] public ShowData ShowData => showData ??= Json.Read<ShowData>(_ShowDataStr ?? "");
    [JsonIgnore] public AIMatchResult_Action ActionData => actionData ??= Json.Read<AIMatchResult_Action>(_ActionDataStr ?? "");

    /// <summary>Says something else from now on.</summary>
    public void SetAnswer(ShowData show, AIMatchResult_Action action) => (showData, actionData) = (show, action);

    [JsonIgnore] public SquareItemType ItemType => SquareItemType.SquareShowOff;
    [JsonIgnore] public virtual string UniqueId => ShowOffId;
    [JsonIgnore] public int SlotsIndex => Index;

    /// <summary>
    /// Worked out at each read. Parsing happens inside the delegate, so a failure there ends in the
    /// fallback size.
    /// </summary>
    [JsonIgnore] public Cells Size => SquareFootprint.Of(() =>
        ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId(ActionData?.preceding_id, ActionData?.resident_id, ShowData?.assest_id));
}

/// <summary>A post in the list of those that answer another one.</summary>
public class EchoListInfo : SquareShowOffInfo
{
    public int echo_type;
    public string echo_id = "", echo_show_off_id = "";
    public bool isPlayAudio = true, needFouceToEcho;
    public string TODO_show_off_id;
    public bool IsHostShowOff;

    /// <summary>
    /// With the user added, answers of different users under one ShowOffId keep distinct ids.
    /// </summary>
    [JsonIgnore] public override string UniqueId => $"{ShowOffId}_{UserId}";
}
