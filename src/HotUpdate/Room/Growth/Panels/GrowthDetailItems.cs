/*
 * Fills the rows and tabs of a room's growth record, finding their parts by name below each
 * object. The owner's row is the base class; the visitor's row lets it write first, then
 * overwrites the name and adds description, icons and face. A tab takes its title from its index
 * and can change its number and colour later.
 */
using App.Common.Localization;

namespace KivoroFramework;

public interface IFlowerGrowthDetailItem
{
    void SetData(RoomFlowerGrowthDetailItem record);
    void SetDividerImgActive(bool isShown);
}

/// <summary>Something that the owner did for the room.</summary>
public class RoomFlowerGrowthDetailItemMeMono : Behaviour, IFlowerGrowthDetailItem
{
    [Runtime] protected RoomFlowerGrowthDetailItem _detailItem;

    protected static LanguageManager Words => LanguageManager.Instance;

    /// <summary>
    /// A missing part, or one without a label, is passed over, so rows with different parts can
    /// share this code.
    /// </summary>
    protected void Write(string part, string text)
    {
        if (Transform.FindDeep(part) is { } found && found.Get<Label>() is { } label && label != null)
            label.Text = text;
    }

    protected void Show(string part, bool isShown)
    {
        if (Transform.FindDeep(part) is { } found)
            found.SceneObject.SetActiveIfNeed(isShown);
    }

    public virtual void SetData(RoomFlowerGrowthDetailItem record)
    {
        _detailItem = record;
        // The owner's row shows the action in the place where a visitor's name would stand.
        Write("UserNameText", Words.GetStringForKey(record.ActionText));
        Write("CreateTimeText", TimeUtility.GetLocalNowRealAccurateTime(record.CreateTime));
        Write("AddPointText", "+" + record.AddPoints);
    }

    public void SetDividerImgActive(bool isShown) => Show("DividerImg", isShown);
}

/// <summary>Somebody who came by.</summary>
public class RoomFlowerGrowthDetailItemMono : RoomFlowerGrowthDetailItemMeMono
{
    const int Man = 1, Woman = 2;

    [Runtime] ImageLoader pictures;

    public override void SetData(RoomFlowerGrowthDetailItem record)
    {
        base.SetData(record);
        // The base has just put the action here, so the name must be written after it. The action
        // goes to DescribeText instead.
        Write("UserNameText", record.Username);
        // For a friend the tag, a dot and the action share one line; for others the action stands
        // alone.
        string friend = record.IsFriend ? Words.GetStringForKey("global_relationship_tag_friend_singular") + " • " : "";
        Write("DescribeText", friend + Words.GetStringForKey(record.ActionText));
        // With a value other than 1 or 2 both icons are hidden, which also clears what a reused
        // row showed before.
        Show("GenderManImg", record.Gender == Man);
        Show("GenderWomanImg", record.Gender == Woman);
        Show("VipIcon", record.IsVip);
        Show("BFFIcon", record.IsBFF);
        // The loader is made when a face is first found, so OnDestroy may meet none.
        if (Transform.FindDeep("ProfileImg")?.Get<RawImage>() is { } face)
            (pictures ??= new()).SetRawImage(face, record.Profile);
    }

    void OnDestroy() => pictures?.Dispose();
}

/// <summary>One of the two tabs, with what it has given in all.</summary>
public class RoomFlowerGrowthToggleItemMono : Behaviour
{
    /// <summary>
    /// Indexed by the tab's position, so InitializeTabItem takes just 0 or 1.
    /// </summary>
    static readonly string[] names = ["room_growth_mine", "room_growth_visitors"];

    public int ToggleIndex { get; private set; }

    public void InitializeTabItem(int index, string number, bool isOn)
    {
        ToggleIndex = index;
        // Unlike in the rows, nothing is checked here: a tab needs its Name and Number parts with
        // labels.
        Transform.FindDeep("Name").Get<Label>().Text = LanguageManager.Instance.GetStringForKey(names[index]);
        UpdateGrowthValueNumberText(number);
        SetSelected(isOn);
    }

    public void SetSelected(bool isOn) => Transform.FindDeep("Name").Get<Label>().Color = isOn ? Color.Parse("#3B2A3A")
        : Color.Parse("#8D7A86");

    /// <summary>
    /// The star and the plus sign are added here, so callers pass the bare number: "12" reads as a
    /// star and +12.
    /// </summary>
    public void UpdateGrowthValueNumberText(string number) => Transform.FindDeep("Number").Get<Label>().Text = """<sprite name="star">+""" + number;
}
