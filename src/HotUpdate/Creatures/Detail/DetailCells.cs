/*
 * Fills three views from the data handed to them: the front of a card, the back with time and
 * place, and one row of a list. The front and the row add their click handlers once in Awake; the
 * handlers read a field at the moment of the click, so the latest SetData decides what a click
 * does. On the front, SetData also starts the light effect through ShowEffect.
 */
using System;
using System.Globalization;
using System.Numerics;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>The front of a creature's card: who it is, where it comes from, how many of it one has.</summary>
public class PlimmoCollectDetailCell : Behaviour
{
    public Image BG, ImageLevel, ImageCountry;
    public Label NameTxt, RegionTxt, RegionSecondTxt, NumberTxt, BottomBtnText, TxtTitleTip;
    public Button BottomBtn, ButtonNum, ButtonTitle, GameObjectTip;
    public SceneObject Creature, Home, Shine;

    /// <summary>It lives in the room already.</summary>
    public SceneObject BottomBtnIcon;

    /// <summary>
    /// Read by the handler of BottomBtn only at click time, because that handler is added before a
    /// creature is known.
    /// </summary>
    PlimmoDetailPanelParams shown;

    /// <summary>
    /// Looked up on each click, so it may be assigned after Awake; while it is null the click does
    /// nothing.
    /// </summary>
    [Runtime] public Action actionShowList;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// Handlers belong here and not in SetData, where a second call would add them twice and run
    /// each click twice.
    /// </summary>
    void Awake()
    {
        ButtonNum.OnClick.Add(() => actionShowList?.Invoke());
        ButtonTitle.OnClick.Add(() => GameObjectTip.SceneObject.SetActive(true));
        GameObjectTip.OnClick.Add(() => GameObjectTip.SceneObject.SetActive(false));
        BottomBtn.OnClick.Add(() =>
        {
            // An open main panel is told where to come back to before the invitation starts;
            // without one this step is skipped. Only three values are handed on, not the loaded
            // details or the effect type.
            UIManager.Instance.GetUI<PlimmoMainPanel>(UIType.PlimmoMainPanel)?.ComeBackTo(
                new() { NeedFlip = shown.NeedFlip, AssetID = shown.AssetID, UrlImage = shown.UrlImage });
            PlimmoMgr.Instance.InviteToKZone(shown.AssetID, shown.UrlImage);
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoUnlock").SetActionID("invite_to_K-zone").SetParam("plimmo_id", shown.AssetID));
        });
    }

    /// <summary>What its kind has heard isn't asked for here.</summary>
    public void HideNum() => ButtonNum.SceneObject.SetActive(false);

    /// <summary>
    /// OwnDetailURLMsg must be filled, as it is read without a check.
    /// </summary>
    public void SetData(PlimmoDetailPanelParams creature)
    {
        shown = creature;
        var known = creature.OwnDetailURLMsg;
        // The region wins if both are there. Both may be missing, and then name and icon are asked
        // for with null.
        var home = known.region_plimmo ?? known.poi_plimmo;
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PagePlimmoUnlock"));
        NameTxt.Text = known.region_plimmo == null ? Text(known.name) : $"{known.GetRegionName()} {Text(known.name)}";
        TxtTitleTip.Text = NameTxt.Text;
        RegionTxt.Text = Text(home?.name_key);
        RegionSecondTxt.Text = Text(known.region_plimmo?.region_level_key);
        RegionSecondTxt.SceneObject.SetActive(known.region_plimmo != null);
        ImageCountry.ShowFromUrl(home?.icon);
        // The button appears from two on; with a count of 0 or 1 it stays hidden.
        ButtonNum.SceneObject.SetActive(known.total_count > 1);
        // The translated sentence carries %s where the count belongs: "No. %s" with 3 becomes "No.
        // 3".
        NumberTxt.Text = Text("plimmo_myplimmo_details_bottom_plimmonumber").Replace("%s", $"{known.total_count}");
        BottomBtnText.Text = Text("plimmo_myplimmo_status_bottom_invite");
        BottomBtnIcon.SetActive(known.GetIsInvited());
        PlimmoConst.Dress(known.rarity, BG, ImageLevel);
        ShowEffect(creature.effectType, known.rarity);
    }

    /// <summary>What has only just come shines in its grade's colour. Who was hurried comes first, and then the light.</summary>
    /// <param name="effectType">0: it was here before. 1: its time had come. 2: it was paid for.</param>
    public void ShowEffect(int effectType, string rarity)
    {
        const float begins = 0.2f, appears = 0.8f;
        // An earlier effect must end first: its rotation loops forever and would otherwise go on
        // beside the new one. With type 0 the light simply stays hidden.
        Shine.SetActive(false);
        Shine.Transform.KillTweens();
        if (effectType is not (1 or 2))
            return;
        // Goes 60 percent of the way to white: a channel of 0.5 becomes 0.5 + 0.5 * 0.6 = 0.8.
        Shine.Get<Image>().Color = Color.Lerp(PlimmoConst.GetMarkColor(rarity), Color.White, 0.6f);
        if (effectType == 2)
            foreach (var part in new[] { Creature, NameTxt.SceneObject, Home, ImageLevel.SceneObject, BottomBtn.SceneObject })
            {
                // Shrunk at once, because the tween waits 0.2 first and the part would stand there
                // in full size until then.
                part.Transform.LocalScale = Vector3.Zero;
                part.Transform.TweenScale(1, appears).SetDelay(begins).SetEase(Ease.OutBack);
            }
        // For type 2 the light waits until the parts have grown, 0.2 + 0.8 = 1; for type 1 it
        // waits only 0.2.
        this.Life.After(effectType == 2 ? begins + appears : begins, () =>
        {
            Shine.SetActive(true);
            Shine.Transform.LocalScale = new(0.2f);
            Shine.Transform.TweenScale(1, 0.6f).SetEase(Ease.OutBack);
            // A full turn ends in the pose it began with, so the endless repeat shows no jump.
            // SetTarget ties the tween to the transform, which lets KillTweens above find it.
            Tween.Between(0f, -360f, 40, angle => Shine.Transform.LocalEuler = new(0, 0, angle)).SetEase(Ease.Linear).SetLoops(-1).SetTarget(Shine.Transform);
        });
    }
}

/// <summary>What stands on the back of the card: when and where it was said.</summary>
public class PlimmoPlayerDetailCell : Behaviour
{
    public Image ColorBg, ActivityBg;
    public Label TxtData, TxtTimeFullScreen, TxtLocation, TxtRoadFullScreen;
    public SceneObject FriendCanSeeBtnSelf;

    public void SetData(OwnDetailURLMsg.ShowOffDetail post)
    {
        var at = post.GetDateTime();
        // The slash and the colon in a format stand for the separators of the culture, so the
        // invariant one keeps the look the same everywhere, such as 03/07 and 18:05.
        TxtData.Text = at.ToString("MM/dd", CultureInfo.InvariantCulture);
        TxtTimeFullScreen.Text = at.ToString("HH:mm", CultureInfo.InvariantCulture);
        // Place and road are filled only if the post lets its location be shown; else both become
        // empty, which also clears what an earlier post left.
        TxtLocation.Text = post.IsShowLocation() ? post.GetLocation() : "";
        TxtRoadFullScreen.Text = post.IsShowLocation() ? post.GetRoad() : "";
        // Hidden for an empty road as well as for a location that may not be shown.
        TxtRoadFullScreen.SceneObject.SetActive(!string.IsNullOrEmpty(TxtRoadFullScreen.Text));
        FriendCanSeeBtnSelf.SetActive(post.ShowFriendCanSee());
        ActivityBg.ShowFromUrl(post.IsActivity() ? post.GetEventBgUrl() : null);
        // Paler than in the list: a channel of 0.5 becomes 0.86 here, and 0.75 in a row.
        ColorBg.Color = Color.Lerp(post.GetVoiceEmotionColor(), Color.White, 0.72f);
    }
}

/// <summary>Something that a creature has heard, as a row of a list.</summary>
public class PlimmoShowoffCell : Behaviour
{
    public Image IconBg, ImageAvatar;
    public Label TxtName, TxtDesc, TxtTime;
    public Button CoreButton;

    /// <summary>
    /// Replaced by each SetData, while the one listener on the button stays.
    /// </summary>
    Action choose;

    void Awake() => CoreButton.OnClick.Add(() => choose?.Invoke());

    public void SetData(OwnDetailURLMsg.ShowOffDetail post, Action chosen)
    {
        choose = chosen;
        bool isGone = post.IsGone;
        IconBg.Color = Color.Lerp(post.GetVoiceEmotionColor(), Color.White, 0.5f);
        ImageAvatar.ShowFromUrl(isGone ? null : post.ShowOffImage);
        // Holds what was said, not a name; for a deleted post it holds the notice about that.
        TxtName.Text = isGone ? LanguageManager.Instance.GetStringForKey("global_showoff_others_deleted_toast") : post.ShowData?.final_text;
        // The time arrives as text. If it is missing or isn't a whole number the label stays
        // empty.
        TxtTime.Text = isGone || !long.TryParse(post.CreateTime, CultureInfo.InvariantCulture, out long at) ? "" : TimeUtils.GetPostTimePresentation(at);
        // The place needs three things: the post still exists, its location may be shown, and the
        // location isn't empty. Otherwise a text says that there is no position.
        TxtDesc.Text = !isGone && post.IsShowLocation() && post.GetLocation() is { Length: > 0 } place
            ? place : LanguageManager.Instance.GetStringForKey("mine_profile_map_center_noposition");
    }
}
