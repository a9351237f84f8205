/*
 * Fills the cells and rows of the growth pages: a level's card, a benefit that comes with it, and
 * a task with its reward. The same object can be filled again with other content, so its image
 * loader is made once and reused, and click handlers are either added once or cleared first.
 * OnDestroy disposes of the loader. Task rows pass through GrowthTaskRow.Fill, which sets the
 * texts and then picks one of two places for the membership hint.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The card of a level.</summary>
public class RoomLevelFlowerItemMono : Behaviour
{
    [Runtime] ImageLoader pictures;

    public SpaceXpPointItem UpgradeItem { get; private set; }

    public void SetData(SpaceXpPointItem level)
    {
        UpgradeItem = level;
        (pictures ??= new()).SetImage(Transform.FindDeep("FlowerImg").Get<Image>(), level.level_show_Img);
    }

    void OnDestroy() => pictures?.Dispose();
}

/// <summary>Something that comes with a level.</summary>
public class RoomLevelBenefitsItemMono : Behaviour
{
    [Runtime] ImageLoader pictures;
    [Runtime] Action<UnlockItemListItem> _onItemSelected;
    [Runtime] Toggle toggle;

    public UnlockItemListItem UpgradeItem { get; private set; }

    public void SetData(UnlockItemListItem gift, ToggleGroup group, Action<UnlockItemListItem> selected)
    {
        (UpgradeItem, _onItemSelected) = (gift, selected);
        // Only the first call finds and wires the toggle; adding the listener on each fill would
        // report one tap several times.
        if (toggle == null)
        {
            toggle = GetInChildren<Toggle>();
            toggle.OnValueChanged.Add(OnToggled);
        }
        toggle.Group = group;
        Transform.FindDeep("DescribeText").Get<Label>().Text = LanguageManager.Instance.StringFormat(gift.name, gift.num.ToString());
        (pictures ??= new()).SetImage(Transform.FindDeep("FlowerImg").Get<Image>(), gift.icon);
    }

    void OnToggled(bool isOn)
    {
        if (!isOn)
            return;
        // The toggle serves as a button: it goes off again at once, so that the same gift can be
        // chosen anew. The check above ignores the change to off.
        toggle.IsOn = false;
        _onItemSelected?.Invoke(UpgradeItem);
    }

    void OnDestroy() => pictures?.Dispose();
}

/// <summary>A way to let the room grow, how much it gives and how often it was done today.</summary>
public class RoomLevelInteractItemMono : GrowthTaskRow
{
    /// <summary>
    /// With a reward of 10 and 5 extra, a member's row reads 15; anyone else's reads 10, and the
    /// hint names the 5.
    /// </summary>
    public void InitializeTaskItem(bool isVipMember, bool isReachLimit, SpaceInteractTask task) =>
        Fill(isVipMember, "PageSpaceLevel", task.Image,
        task.TaskTitle, task.Suffix, "mine_kzone_gradepage_task_text_useprop", isVipMember ? task.GetVip() : task.RewardNumber,
            task.ExtraRewardNumber);
}

/// <summary>A row about something to do, with what members get for it.</summary>
public abstract class GrowthTaskRow : Behaviour
{
    [Runtime] ImageLoader pictures;
    [Runtime] Label reward;
    [Runtime] SceneObject beside, below;
    [Runtime] bool isHinting;

    static LanguageManager Words => LanguageManager.Instance;

    /// <summary>
    /// Finds a part by its name in the prefab, so renaming it there breaks the row.
    /// </summary>
    protected T Part<T>(string name) where T : Component => Transform.FindDeep(name).Get<T>();

    protected void Fill(bool isMember, string page, string picture, string title, string suffix, string rewardKey, string points,
        string more)
    {
        (pictures ??= new()).SetImage(Part<Image>("TaskIcon"), picture, needHide: false);
        Part<Label>("TaskNameText").Text = Words.GetStringForKey(title) + suffix;
        reward = Part<Label>("RewardText");
        reward.Text = (isMember ? """<sprite name="greenBean">""" : "") + Words.StringFormat(rewardKey, points);
        (beside, below) = (Transform.FindDeep("DailyLimitLayoutBtnHorizontal").SceneObject,
            Transform.FindDeep("DailyLimitLayoutBtnVertical").SceneObject);
        // Members already have the extra reward, so the hint is for the others, and only while the
        // ecosystem is enabled.
        isHinting = RoomFlowerGrowthModel.IsEcoSystemEnable && !isMember;
        // Both places get text and handler, because the choice between them comes only afterwards.
        foreach (var hint in (SceneObject[])[beside, below])
        {
            hint.GetInChildren<Label>(includeInactive: true).Text = Words.StringFormat("mine_kzone_flowers_growthpage_member_rules", more);
            var button = hint.Get<Button>();
            // Rows are filled more than once; without this, one tap would open the purchase
            // several times.
            button.OnClick.RemoveAll();
            button.OnClick.Add(() => RechargePurchaseHelper.GoToPurchaseVip(page));
        }
        // Comes last, since it measures the reward text set above.
        ShowHint();
    }

    // Below the reward when that takes more than one line.
    void ShowHint()
    {
        // With a font size of 20 the limit is 32: a text 24 high stays on one line and has the
        // hint beside it, one 48 high has it below.
        bool wraps = reward.PreferredHeight > 1.6f * reward.FontSize;
        beside.SetActiveIfNeed(isHinting && !wraps);
        below.SetActiveIfNeed(isHinting && wraps);
    }

    protected virtual void OnDestroy() => pictures?.Dispose();
}
