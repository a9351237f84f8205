/*
 * Follows a user's first steps in the bag, the KnapsackPanel: gifts, the guide through the tabs,
 * and a server that fails. Two answers feed the panel, "consumables" with the tabs and "assets"
 * with the contents of one. They are set before the panel opens, except where the failure is
 * wanted. The tests then click as a user would and read the guide's tips or the panel's own
 * objects.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace HotUpdate.Tests;

// What is in the bag, and how one gets to know it.
public partial class RoomPanelTests
{
    const string Bag = "api/proxy/economy-go/asset/space/interact-menu/";

    [Fact]
    public void The_first_look_into_the_bag_leads_through_its_tabs_and_the_next_one_does_not()
    {
        Begin("en-US.json");
        Allow("extra");
        OnServer(Bag + "consumables", new KnapsackMenuMsg { ItemList = [.. Enumerable.Range(120, 3).Select(id => new KnapsackMenuItem { menuId = id, menuType = id, nameKey = "tab" + id })] });
        OnServer(Bag + "assets", new KnapsackMenuDetailMsg { MenuId = 1, last_id = -1 });
        var bag = new KnapsackParams { Style = KnapsackStyle.Room };
        Open(UIType.KnapsackPanel, bag);
        List<string> tips = [];
        // The guide is fetched anew each round, and the loop ends when it is gone. The limit of 5
        // keeps a guide that never closes from hanging the test; the comparison then fails, since
        // three tips are expected.
        while (Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel) is { } guide && tips.Count < 5)
        {
            Frame(10);
            // The first word is enough to tell the tips apart.
            tips.Add(guide.viewRef.TipText.Text.Split(' ')[0]);
            guide.viewRef.MaskBtnList.GetAllInChildren<CustomButton>().Last().onClick();
            Frame(3);
        }
        Assert.Equal(["Sticks", "Fireworks", "With"], tips);

        Panels.CloseUI(UIType.KnapsackPanel);
        Frame(15);
        Open(UIType.KnapsackPanel, bag);
        Assert.Null(Panels.GetUI(UIType.RoomGetInteractionGiftPanel));
    }

    [Fact]
    public void A_tap_beside_the_first_gifts_leads_on_to_the_bags_tabs()
    {
        Allow("AssetItem", "cant not find", "extra");
        Begin("en-US.json");
        // One gift waiting makes the bag open with the gift panel, and the tabs' guide has to wait
        // until that is closed.
        Room.PersonalRoomData.InteractionGuideData = new() { GotAssetsGifting = [new() { Name = "Snow", Num = 1 }] };
        OnServer(Bag + "consumables", new KnapsackMenuMsg { ItemList = [new() { menuId = 1, menuType = 1, nameKey = "tab" }] });
        OnServer(Bag + "assets", new KnapsackMenuDetailMsg { MenuId = 1, last_id = -1 });
        Open(UIType.KnapsackPanel, new KnapsackParams { Style = KnapsackStyle.Room });
        Assert.NotNull(Panels.GetUI(UIType.RoomGetInteractionGiftPanel));
        Panels.OnCloseBgMask();
        Frame(10);
        Assert.Null(Panels.GetUI(UIType.RoomGetInteractionGiftPanel));
        Assert.StartsWith("Sticks", Panels.GetUI<CommonOnboardingPanel>(UIType.CommonOnboardingPanel).viewRef.TipText.Text);
    }

    [Fact]
    public void A_bag_that_the_server_would_not_open_can_be_tried_again()
    {
        Begin("en-US.json");
        Allow("extra", "consumables");
        // Nothing answers "consumables" yet, so this opening ends in the network error.
        Open(UIType.KnapsackPanel, new KnapsackParams { Style = KnapsackStyle.Room });
        var bag = Panels.GetUI<KnapsackPanel>(UIType.KnapsackPanel).viewRef;
        Assert.True(bag.NetworkError.ActiveSelf);
        OnServer(Bag + "consumables", new KnapsackMenuMsg { ItemList = [new() { menuId = 1, menuType = 1, nameKey = "tab" }] });
        OnServer(Bag + "assets", new KnapsackMenuDetailMsg { MenuId = 1, last_id = -1 });
        // The same panel is used again, so the view reference taken above stays good.
        bag.RetryBtn.OnClick.Invoke();
        Frame(3);
        Assert.False(bag.NetworkError.ActiveSelf);
        Assert.Equal(1, bag.RootContent.childCount);
        // The assets answer carries no items, so a successful retry ends in the empty text and not
        // in an error.
        Assert.True(bag.EmptyText.ActiveSelf);
    }
}
