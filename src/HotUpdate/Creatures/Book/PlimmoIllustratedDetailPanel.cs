/*
 * Shows one creature in two steps. SetData dresses the panel at once from the PlimmoInfo it was
 * given; then RequestLocDetail asks for the phone's position and RequestDetail sends it to the
 * server, whose answer fills in the home, the hint and the strength of the button. The flags
 * hasPermission, isLocated, isAnswered and isNear carry the state of this chain to OnBottomBtn,
 * which picks its action by them. A change of the location permission runs the chain again.
 * Leaving by button or by escape runs the callback handed to SetData.
 */
using System;
using System.Linq;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>A creature of the book: where it lives, and the way there. One that was called can be invited.</summary>
public class PlimmoIllustratedDetailPanel : UIPanelViewRef<APP.PlimmoIllustratedDetailPanelRef>
{
    /// <summary>
    /// The value of within_range that counts as near; any other means too far.
    /// </summary>
    const int Near = 1;
    const float Pale = 0.45f;

    PlimmoNet.PlimmoInfo creature;

    /// <summary>Only what is seen on the page of a place is counted.</summary>
    bool isCounted;
    /// <summary>
    /// Shared by all detail requests of this panel: one follows every position reported, and a tap
    /// on the button can start another.
    /// </summary>
    Lifetime asking;
    Action left;
    bool hasPermission, isNear;

    /// <summary>Whether the phone has told where one is, and the server how far it is from there.</summary>
    bool isLocated, isAnswered;

    /// <summary>
    /// False as well while creature is null.
    /// </summary>
    bool IsCalled => creature?.owned == PlimmoNet.PlimmoInfo.Called;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(OnCloseBtn);
        viewRef.BgClose.OnClick.Add(OnCloseBtn);
        viewRef.BottomBtn.OnClick.Add(OnBottomBtn);
        viewRef.BtnTitle.OnClick.Add(() => viewRef.GameObjectTip.SceneObject.SetActive(true));
        viewRef.GameObjectTip.OnClick.Add(() => viewRef.GameObjectTip.SceneObject.SetActive(false));
        // Allowed meanwhile, it goes on.
        Life.HearHost("LocationAuthorizationDidChange", _ => RequestLocDetail());
    }

    /// <param name="args">Whom to show, and what to do when one leaves it.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // An argument of another type gives null here: creature is then null, isCounted false, and
        // the method returns before it dresses the panel or asks for anything.
        var opened = args.FirstOrDefault() as PlimmoIllustratedDetailPanelParams;
        (creature, isCounted) = (opened?.plimmoInfo, opened?.enType == PlimmoIllustratedDetailPanelParams.DetailType.PlimmoNear);
        left = args.ElementAtOrDefault(1) as Action;
        if (creature == null)
            return;
        viewRef.TxtTitle.Text = viewRef.TxtTitleTip.Text = Text(creature.name_key);
        viewRef.ImageGet.SetActive(IsCalled);
        viewRef.ImageNotGet.SetActive(!IsCalled);
        // Home and hint depend on the answer, so they stay hidden or empty until RequestDetail has
        // one.
        viewRef.ImageRegion.SetActive(false);
        viewRef.TipTxt.Text = "";
        viewRef.BottomBtnText.Text = Text(IsCalled ? "plimmo_myplimmo_status_bottom_invite" : "plimmo_plimmobook_details_bottom_boop");
        PlimmoConst.Dress(creature.rarity, viewRef.BgPanel, viewRef.ImageLevel);
        viewRef.Loading.SetActive(true);
        var picture = new CreaturePicture(viewRef.Level1ImageContent, viewRef.Loading);
        picture.Show(creature.image);
        // The picture is a local made anew by every SetData, so its disposal is tied to Life
        // instead of a field.
        Life.OnEnd(picture.Dispose);
        viewRef.Level1ImageContent.Color = IsCalled ? Color.White : Color.Parse("#5B4A5988");
        RequestLocDetail();
    }

    void RequestLocDetail() => PlimmoMgr.Instance.Locate(Life, isKnown =>
    {
        (hasPermission, isLocated) = (isKnown, true);
        RequestDetail();
    });

    /// <summary>
    /// Without permission the position goes out as 0/0 with no country. The answer still tells the
    /// home, but its distance is left out of isNear.
    /// </summary>
    void RequestDetail() => PlimmoNet.Instance.RequestGetPlimmoDetail(Life.Instead(ref asking),
        hasPermission ? PlimmoMgr.Instance.current : new() { lon = "0", lat = "0", country_code = "" }, creature.asset_id, answer =>
    {
        // A failure leaves isAnswered as it was. If nothing has been answered yet, a tap on the
        // button asks again, given permission and a creature not yet called.
        if (!answer.IsGood)
        {
            viewRef.TipTxt.Text = Text("global_networkerrorpage_network_popup_error");
            return;
        }
        isAnswered = true;
        var known = answer.Value;
        // A place goes before a land. With a place, its name and icon show and the level line is
        // hidden; with a land alone, the level line shows too.
        var home = known.poi_plimmo ?? known.region_plimmo;
        viewRef.ImageRegion.SetActive(true);
        viewRef.RegionTxt.Text = Text(home?.name_key);
        viewRef.RegionSecondTxt.Text = Text(known.region_plimmo?.region_level_key);
        viewRef.RegionSecondTxt.SceneObject.SetActive(known.poi_plimmo == null);
        viewRef.ImageCountry.ShowFromUrl(home?.icon);
        // && binds before ||, so a called creature counts as near wherever one is. Another needs
        // permission and within_range 1: with permission and 0, the hint says far and the button
        // turns pale.
        isNear = IsCalled || hasPermission && known.within_range == Near;
        viewRef.TipTxt.Text = IsCalled ? "" : Text(!hasPermission ? "creature_where_are_you"
            : isNear ? "plimmo_plimmobook_details_instruction_nearby" : "plimmo_plimmobook_details_instruction_far");
        // Too far away it says so rather than vanish.
        viewRef.BottomBtnBgTrue.Get<CanvasGroup>().Alpha = isNear || !hasPermission ? 1 : Pale;
        if (isCounted)
            BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(IsCalled ? "PagePlimmoNearbyCalled" : "PagePlimmoNearbyNotGet"));
    });

    void OnBottomBtn()
    {
        if (isCounted)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PagePlimmoNearbyGet").SetActionID(IsCalled ? "invite_to_K-zone" : "go_boop"));
        // The order of the cases matters: inviting needs no position, and isNear means something
        // only once a position and an answer are there. Before the phone has reported, a tap does
        // nothing.
        if (IsCalled)
            PlimmoMgr.Instance.InviteToKZone(creature.asset_id, creature.image);
        else if (!isLocated)
            return;
        else if (!hasPermission)
            UIManager.Instance.ShowUI(UIType.LocationRequestPanel);
        else if (!isAnswered)
            RequestDetail();
        else if (!isNear)
            UIManager.Instance.ShowMessageWithKey("map_group_focused_action_button_hint_too_far");
        else
            NativeUtil.OpenShowOff("", 0, null);
    }

    void OnCloseBtn()
    {
        // Runs before the panel closes. The book uses it to forget the creature, so that a menu
        // coming later doesn't open this panel again.
        left?.Invoke();
        Close();
    }

    public override bool OnEscape()
    {
        OnCloseBtn();
        return true;
    }
}
