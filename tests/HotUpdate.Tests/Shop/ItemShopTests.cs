/*
 * Runs the item shop from the opened panel to the bought goods. Open builds the UI and a GameLoop
 * once, starts the shop through ShopMgr and waits until cards and stage are there; the tests then
 * press the panel's buttons or send purchases to the server as the user. Panel, View and Cards
 * look up the live objects on each use, so they follow a shop that is closed and opened again.
 * Some tests set server faults to delay or fail an answer at a chosen moment.
 */
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using KivoroFramework;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>The shop with its panel, its stage, and the server that sells.</summary>
public class ItemShopTests : JoinedTest
{
    static ItemShopPanel Panel => UIManager.Instance.GetUI<ItemShopPanel>(UIType.ItemShopPanel);
    static APP.ItemShopPanelRef View => Panel.viewRef;

    static ShopItemUIItem[] Cards => [.. Panel.GetInChildren<CustomLoopVerticalScrollRect>().GetAllInChildren<EditScrollItem>().Select(c => c.itemData).OfType<ShopItemUIItem>()];

    /// <summary>
    /// Throws unless exactly one card on show has this id, so the menu with that card must be open.
    /// </summary>
    static int Owned(string id) => Cards.Single(c => c.cardId == id).GetObjectCount();

    bool hasPanels;

    void Open(ShopType type = ShopType.FurnitureShop)
    {
        // The UI root and the loop may exist once only, as a second loop would update the shop
        // twice per frame. A test that restarts the app resets hasPanels first.
        if (!hasPanels)
        {
            hasPanels = true;
            Screen.Resize(540, 1170);
            ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
            new SceneObject("[Game loop]").Add<GameLoop>();
            Frame();
        }
        var texts = LanguageManager.Instance.GetLanguageJsonPath();
        Until(() => texts.IsDone);
        DataManager.GetMyModel().SetEcoSystemEnable(true);
        NetManager.Instance.ItemShopNet.Init();
        ShopMgr.Instance.Init(type, false, ShopForm.ShopSceneModuleEntry);
        // The panel exists before its cards and its model do, so all three are awaited.
        Until(() => Panel != null && Cards.Length > 0 && ShopViewMgr.Instance.ViewLoadFinish);
    }

    [Fact]
    public void What_was_bought_leaves_the_cart_and_stays_ones_own()
    {
        Open();
        string first = Cards[0].cardId;
        int before = Owned(first);
        Assert.Equal("Buy (1)", View.DoneTxt.Text);
        View.BtnAddShoppingCart.OnClick.Invoke();
        View.BtnAdd.OnClick.Invoke();
        Assert.Equal(("Buy (2)", "2"), (View.DoneTxt.Text, View.TextAddCount.Text));
        // Down to one and up to two again: the number has to follow both buttons.
        View.BtnMinus.OnClick.Invoke();
        View.BtnAdd.OnClick.Invoke();
        // The balance is awaited before buying, because the sum below starts from 500.
        Until(() => View.CoinTipItem.viewRef.KivoroVal.Text == "500");

        View.BtnDone.OnClick.Invoke();
        Until(() => Ui.Pages.Any(p => p.Contains("shopping_cart_page")));
        // The order goes straight to the server in place of the cart page's own buy button, so the
        // shop learns of it only from the news that follows.
        As(Me, "phone/buy", new { items = new[] { new { item_id = "sku_" + first, count = 2 } } });
        // originPrice is counted in ten-thousandths of the unit that the balance shows.
        long price = Cards[0].itemList[0].originPrice / 10_000;
        Until(() => View.CoinTipItem.viewRef.KivoroVal.Text == (500 - 2 * price).ToString());
        // The chosen number falls back to one, and the two bought pieces are added to those owned
        // before.
        Assert.Equal(("Buy (1)", before + 2), (View.DoneTxt.Text, Owned(first)));

        // After the restart the number can't come from the shop's memory of the purchase.
        Restart();
        hasPanels = false;
        Open();
        Assert.Equal(before + 2, Owned(first));
    }

    [Fact]
    public void Cards_of_every_menu_know_what_was_bought()
    {
        Open();
        string first = Cards[0].cardId;
        int before = Owned(first);
        View.RootContent.GetChild<Toggle>(1).IsOn = true;
        // The purchase has to happen while the bought card is not on show, so the first menu's
        // cards must be gone.
        Until(() => Cards.Length > 0 && Cards.All(c => c.cardId != first));
        Until(() => View.CoinTipItem.viewRef.KivoroVal.Text == "500");
        As(Me, "phone/buy", new { items = new[] { new { item_id = "sku_" + first, count = 1 } } });
        Until(() => View.CoinTipItem.viewRef.KivoroVal.Text != "500");
        View.RootContent.GetChild<Toggle>(0).IsOn = true;
        Until(() => Cards.Any(c => c.cardId == first));
        Assert.Equal(before + 1, Owned(first));
    }

    [Fact]
    public void Cards_that_come_after_the_shop_has_closed_are_not_kept()
    {
        Open();
        // The delay keeps the second menu's cards under way while the panel closes.
        Phone.Server.Faults.Set(new() { ["path"] = "api/proxy/economy-go/asset/getspaceshopasset", ["delay"] = 0.5 });
        View.RootContent.GetChild<Toggle>(1).IsOn = true;
        // Read before closing, while the menus are sure to be loaded; the id is needed for the
        // question below.
        int menu = ItemShopMod.Instance.GetShopPanelMenuMsg().list[0].child_list[1].menuId;
        Panel.Close();
        Until(() => Panel == null);
        Assert.Empty(ItemShopMod.Instance.Cards);
        Pass(1);
        // Asked again, it is refused for as long as the first answer is out.
        Until(() => NetManager.Instance.ItemShopNet.GetCategoryAssetListFromService(0, menu, 1));
        // An accepted question means that the first answer has come in, and it must have added no
        // cards.
        Assert.Empty(ItemShopMod.Instance.Cards);
    }

    /// <summary>
    /// The fault stays on to the end, so a retry left over from the furniture shop would raise the
    /// count. Opening the toy shop for the second time must not ask for menus either.
    /// </summary>
    [Fact]
    public void A_shop_that_was_left_in_trouble_asks_no_more_and_another_one_opens()
    {
        const string menus = "api/proxy/economy-go/asset/getspaceshopmenu";
        int asked = 0;
        Phone.GuestCalled += (_, _, parameters) => asked += (string)(parameters as Newtonsoft.Json.Linq.JObject)?["path"] == menus ? 1 : 0;
        Allow("fault on demand", "GetCategoryListFromService");
        Open(ShopType.ToyShop);
        Phone.Server.Faults.Set(new() { ["path"] = menus, ["status"] = 500 });
        ShopMgr.Instance.Init(ShopType.FurnitureShop, false, ShopForm.ShopSceneModuleEntry);
        Until(() => View.ErrorTip.IsActive);
        // Taken once the error is visible, so the failed questions themselves are already counted.
        int before = asked;
        Open(ShopType.ToyShop);
        // Leaves time for a late retry to show itself.
        Frame(400);
        Assert.Equal((before, false), (asked, View.ErrorTip.IsActive));
    }

    [Fact]
    public void Nobody_takes_more_than_they_may_own()
    {
        Open();
        var content = Cards[0].GetItemContent();
        (content.haveNumLimit, content.standardNum) = (content.objectList.Count + 5, 2);
        View.BtnAddShoppingCart.OnClick.Invoke();
        for (int i = 0; i < 3; i++)
            View.BtnAdd.OnClick.Invoke();
        Until(() => Ui.Toasts.Count == 2);
        Assert.Equal("Buy (2)", View.DoneTxt.Text);
    }

    /// <summary>
    /// Closing takes a while, and the end of the old shop must not tear down what the new one has
    /// just set up.
    /// </summary>
    [Fact]
    public void A_shop_that_opens_while_another_one_closes_works()
    {
        Open();
        // Both are kept from before the close, as the properties lead to the new shop afterwards.
        var (former, machine) = (Panel, ShopMgr.Instance.ShopStateMachine);
        former.Close();
        Open();
        Assert.NotSame(former, Panel);
        Assert.Equal((false, true), (machine.Running, ShopMgr.Instance.ShopStateMachine.Running));
        Panel.Close();
        Until(() => Panel == null);
        // With no successor, closing does clear the shared state, and the preview panel goes as
        // well.
        Assert.Equal((ShopType.None, null), (DataManager.Instance.ShopDataModule.ShopType, ShopMgr.Instance.ShopUIFuncCenter));
        Until(() => UIManager.Instance.GetUI(UIType.ShopPreviewPanel) == null);
    }

    [Fact]
    public void Each_thing_comes_whole_before_the_camera()
    {
        const int halfASecond = 15;
        Open();
        var stage = ShopViewMgr.Instance;
        var (seen, cards) = (new System.Collections.Generic.HashSet<string>(), Cards);
        // Goes through the cards twice: the first showing may take long to load, the second has to
        // be ready within 15 frames.
        foreach (var card in cards.Concat(cards))
        {
            Messenger.Broadcast(MsgType.ShopUIItemPreview, card);
            // Two frames let the stage take up the request; otherwise the wait could be met by the
            // thing that still stands there.
            Frame();
            Frame();
            // HashSet.Add returns true only for an id not seen yet, which picks the long limit for
            // the first showing.
            Until(() => stage.ViewLoadFinish && stage.Views.Count == 1 && stage.OffsetRoot.Transform.GetChild(0).SceneObject.Layer == Layers.Index("UI3D"),
                seen.Add(card.cardId) ? 1000 : halfASecond);
            var (thing, box) = (BoundsUtility.GetMeshBoundsIgnoreParticleNode(stage.OffsetRoot), stage.ShopPropAdapter.viewport.Get<Renderer>().Bounds);
            Assert.InRange((thing.Center - box.Center).Length(), 0, 0.1f);
            // The largest side must fill 97 to 101 percent of the box's width, so a thing that is
            // cut off or too small fails.
            Assert.InRange(new[] { thing.Size.X, thing.Size.Y, thing.Size.Z }.Max() / box.Size.X, 0.97f, 1.01f);
        }
    }

    /// <summary>
    /// Stands in for the app's own loop: without these two calls per frame neither the app nor the
    /// shop's world would move on.
    /// </summary>
    sealed class GameLoop : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.ItemShopWorld.DoUpdate(Time.Delta);
        }
    }
}
