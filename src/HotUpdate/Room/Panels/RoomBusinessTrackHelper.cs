/*
 * Turns what is pressed or shown in a room into events for the statistics. Each method names a
 * page and, where needed, a card, an action or ids; On puts the common part together, and
 * ClickWidget, ClickDialog or ExposePage takes the finished builder. Events of one's own room page
 * carry no space id, while those of a friend's page do. Nothing is kept between calls.
 */
using static BusinessTrackHelper;

/// <summary>What people press in a room, as the statistics know it.</summary>
public static class RoomBusinessTrackHelper
{
    /// <summary>
    /// These strings go into the events as they stand, so a changed one reaches the statistics as a
    /// different page.
    /// </summary>
    const string Mine = "PageMySpace", Friends = "PageFriendSpace", Garden = "PagePlantFlowers", Boosts = "PageSpaceFlowerAddition";

    /// <summary>
    /// Null leaves a field out altogether, whereas an empty string would still be set. The builder
    /// is returned so that callers can add an action or further parameters.
    /// </summary>
    static Builder On(string page, string card = null, string spaceId = null)
    {
        var builder = new Builder().SetPage(page);
        if (card != null)
            builder.SetCard(card);
        return spaceId == null ? builder : builder.SetParam("space_id", spaceId);
    }

    public static void ClickWidgetFlowerDecorationComplete(string spaceId) => ClickWidget(On("PageDecorate", "finish_card", spaceId));

    /// <summary>
    /// There is no card here: the action "plant" and the seed tell this event from the other ones
    /// of the garden page.
    /// </summary>
    public static void ClickWidgetPlantFlower(string spaceID, string flowerSeedID) =>
        ClickWidget(On(Garden, null, spaceID).SetActionID("plant").SetParam("flower_seed_id", flowerSeedID));

    /// <summary>
    /// Reports that the flower page was shown, always with the action "plant". The click on the
    /// same page is reported by ClickWidgetFlowerFocusPage, where the caller chooses the action.
    /// </summary>
    public static void ExposePageFlowerFocusPage(string spaceID, string assetID) =>
        ExposePage(On("PageSpaceFlowerDetail", null, spaceID).SetActionID("plant").SetAssetId(assetID));

    public static void ClickWidgetFlowerFocusPage(string actionId, string spaceID, string assetID) =>
        ClickWidget(On("PageSpaceFlowerDetail", null, spaceID).SetActionID(actionId).SetAssetId(assetID));

    public static void ClickSelfEnergyValueCard() => ClickWidget(On(Mine, "energy_value_card"));
    public static void ClickSelfInteractCard() => ClickWidget(On(Mine, "interact_card"));
    public static void ClickSelfFlowerGuideCard() => ClickWidget(On(Mine, "flower_guide_card"));
    public static void ClickSelfToyCard() => ClickWidget(On(Mine, "toy_card"));
    public static void ClickSelfPostNote() => ClickWidget(On(Mine, "post_note"));
    public static void ClickSelfAdditionCard() => ClickWidget(On(Mine, "addition_card"));
    public static void ClickFriendInteractCard(string spaceId) => ClickWidget(On(Friends, "interact_card", spaceId));
    public static void ClickFriendAdditionCard(string spaceId) => ClickWidget(On(Friends, "addition_card", spaceId));
    public static void ClickFriendToyCard(string spaceId) => ClickWidget(On(Friends, "toy_card", spaceId));
    public static void ClickFriendPostNote(string spaceId) => ClickWidget(On(Friends, "post_note", spaceId));
    /// <summary>
    /// The four boost events are dialog clicks, told apart by their action id instead of a card.
    /// RoomBuffItem sends them just before it opens the toy page or the confirmation.
    /// </summary>
    public static void ClickAtmosphereUse() => ClickDialog(On(Boosts).SetActionID("atmosphere_use"));
    public static void ClickFireworksUse() => ClickDialog(On(Boosts).SetActionID("fireworks_use"));
    public static void ClickFlowerSoilUse() => ClickDialog(On(Boosts).SetActionID("flower_soil_use"));
    public static void ClickRelieveEffect() => ClickDialog(On(Boosts).SetActionID("relieve_effect"));

    /// <summary>
    /// Callers needn't know whose room it is: the current room decides between the own page without
    /// an id and the friend's page with one.
    /// </summary>
    public static void ClickFocusSelf()
    {
        var room = DataManager.Instance.RoomDataModule;
        ClickWidget(room.IsMeRoom ? On(Mine, "position_card") : On(Friends, "position_card", room.SpaceId));
    }

    /// <summary>
    /// The caller names the card, so one method serves several buttons of the garden page.
    /// </summary>
    public static void ClickWidgetPlantPageFlower(string card, string spaceID) => ClickWidget(On(Garden, card, spaceID));
    public static void ClickWidgetLikeCard(string spaceID) => ClickWidget(On(Friends, "like_card", spaceID));
}
