/*
 * Drives the card menus through their category lists, paging, errors and taps, with the test
 * itself playing the server. Make registers listeners that write every request of the shared
 * CommonAnimMod into a list, and Asked reads and empties that list, so an assertion covers what
 * was requested since the previous one. Answers go in through CacheCategoryList and Page, after
 * which the view is checked. The tests of MultiLevelScrollAreaWidget take their data from Shelf
 * instead, and hand it callbacks in place of messages.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

public class ActionMenuTests : WidgetTest
{
    /// <summary>
    /// Requests in the order they were sent, from the message listeners or from the fetch callback
    /// of the three-level test.
    /// </summary>
    readonly List<string> asked = [];

    /// <summary>
    /// The listeners are in place before the prefab exists, so a request made while it starts up is
    /// recorded too. A test that needs a second menu instantiates it by hand, which keeps the
    /// canvas and the listeners to one set.
    /// </summary>
    T Make<T>() where T : Component
    {
        BeginCanvas();
        // Written as menu@cursor, so the first page of menu 11 reads "11@0" and the page after
        // cursor 7 reads "11@7".
        Messenger.AddListener<long, (int, long)>(MsgType.CommonAnimGetCategoryAssetListFromServer, (cursor, menu) => asked.Add($"{menu.Item1}@{cursor}"));
        Messenger.AddListener<Dictionary<string, object>>(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, p => asked.Add((string)p["asset_id"]));
        Messenger.AddListener(MsgType.CommonAnimCategoryListFromServer, () => asked.Add("menus"));
        var made = ResourcesMgr.InstantiateSync($"{UITypeConst.Folder}parts/{typeof(T).Name}.prefab");
        made.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        Frame();
        return made.Get<T>();
    }

    /// <summary>
    /// Empties the list as it reads, so an empty string means that nothing was requested since the
    /// last call.
    /// </summary>
    string Asked()
    {
        string all = string.Join(' ', asked);
        asked.Clear();
        return all;
    }

    static CommonAnimListItem Menu(int id, params CommonAnimListItem[] children) => new() { menuId = id, nameKey = "m" + id, menuUnitVersion = 5, childList = [.. children] };

    /// <summary>
    /// Ids run on from the start given: Cards(3, 50) makes c50 to c52 with the assets a50 to a52.
    /// Two pages of one menu need different starts to hold different cards.
    /// </summary>
    static List<CommonAnimAssetItemInfo> Cards(int count, int from = 0) =>
        [.. Enumerable.Range(from, count).Select(i => new CommonAnimAssetItemInfo { cardId = "c" + i, cardType = UICardOrItemType.Free, itemList = [new() { contentList = [new() { id = "a" + i }] }] })];

    /// <summary>
    /// The next argument is the cursor that the following request must carry; -1 says that no more
    /// pages follow.
    /// </summary>
    static void Page(int menu, long next, List<CommonAnimAssetItemInfo> cards) => CommonAnimMod.Instance.CacheCategoryAssetListItem(new() { menuId = menu, lastId = next, list = cards });

    /// <summary>A drag that ends below the last row.</summary>
    void PullUp(LoopScrollList list)
    {
        // Goes to the end of the list first, so that the drag pulls beyond it instead of scrolling
        // through rows.
        list.VerticalNormalizedPosition = 1;
        Frame();
        // Seven held positions climb from -200 to -20 in steps of 30, with a frame after each so
        // that the list sees a movement and not a jump. The release comes at the last position.
        for (int i = 0; i <= 6; i++)
        {
            Press(list.SceneObject, true, 0, -200 + i * 30);
            Frame();
        }
        Press(list.SceneObject, false, 0, -20);
        Frame();
    }

    [Fact]
    public void Categories_open_down_to_the_first_cards()
    {
        Expect("CommonAnim | StartGetCategoryListFromService :", "CommonAnim | StartGetCommonAnimCategoryAssetListFromServer :");
        var menu = Make<CommonAnimCategoryItem>();
        menu.SetData(new());
        Assert.Equal("menus", Asked());
        // Menu 1 has children, so the first request goes to its first child, 11, and not to menu 1
        // itself.
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(1, Menu(11), Menu(12)), Menu(2)] });
        Assert.Equal("11@0", Asked());
        Assert.True(menu.viewRef.Line.ActiveSelf);
        Assert.Equal(1, menu.viewRef.Line.Transform.SiblingIndex);

        Page(11, 7, Cards(8));
        Assert.Equal(8, menu.viewRef.ScrollRect.TotalCount);
        // This page belongs to menu 12, which isn't open: it is stored, but the 8 rows of menu 11
        // must stay. The last step of this test relies on it being there.
        Page(12, -1, Cards(3, 50));
        Assert.Equal(8, menu.viewRef.ScrollRect.TotalCount);
        Frame();
        PullUp(menu.viewRef.ScrollRect);
        Assert.Equal("11@7", Asked());
        // The pull adds one row below the 8 cards while the next page is awaited.
        Assert.Equal(9, menu.viewRef.ScrollRect.TotalCount);
        // The second page joins the first, 8 + 5 = 13, and its cursor of -1 makes the next pull
        // ask for nothing.
        Page(11, -1, Cards(5, 5));
        Assert.Equal(13, menu.viewRef.ScrollRect.TotalCount);
        PullUp(menu.viewRef.ScrollRect);
        Assert.Equal("", Asked());

        // The item at index 1 is menu 2, which has no children, so the row of subcategories goes
        // and menu 2 is asked for directly.
        Tap(menu.viewRef.RootContent.GetAllInChildren<CommonAnimTextItem>()[1]);
        Assert.False(menu.viewRef.ChildClassRoot.ActiveSelf);
        Assert.Equal("2@0", Asked());
        Page(2, 0, []);
        Assert.True(menu.viewRef.NoneTip.ActiveSelf);
        Assert.Equal(0, menu.viewRef.ScrollRect.TotalCount);
        // Retry has to repeat the request of the menu that is open, from the same cursor, and take
        // the error away.
        Messenger.Broadcast(MsgType.GetAssetListError);
        Frame();
        Tap(menu.viewRef.RetryBtn);
        Assert.Equal("2@0", Asked());
        Assert.False(menu.viewRef.NetworkError.ActiveSelf);

        // The open menu 2 is missing from the new list, so the view falls back to menu 12, the
        // first child of menu 1. Its page was stored earlier, which is why nothing is requested.
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(1, Menu(12))] });
        Assert.False(menu.viewRef.Line.ActiveSelf);
        Assert.Equal("", Asked());
        // Three cards are filled up to a row of four, and the tip takes one more: 4 + 1 = 5.
        Assert.Equal(5, menu.viewRef.ScrollRect.TotalCount);
    }

    [Fact]
    public void A_menu_without_categories_ends_with_a_tip_in_a_row_of_its_own()
    {
        Expect("CommonAnim | StartGetCommonOnlyAnimCategoryAssetListFromServer :");
        var menu = Make<CommonAnimCategoryItem>();
        var chosen = new List<string>();
        // With OnlyAssetItem there are no categories to fetch: the ids in param are requested at
        // once, through a message of their own.
        menu.SetData(new()
        {
            categoryType = CategoryType.OnlyAssetItem, param = new() { ["asset_id"] = "a1,a2" }, noMenuText = "Choose",
            assetClickCallBack = card => chosen.Add(card.cardId), refreshMenu = (ids, _, _) => chosen.Add(string.Join(',', ids.Take(2))),
        });
        Assert.Equal("a1,a2", Asked());
        // No card has arrived yet; the 2 matches the two ids in asset_id.
        Assert.Equal(2, menu.ReturnAssetListCount());
        CommonAnimMod.Instance.CacheCategoryOnlyAssetListItem(new() { lastId = -1, list = Cards(10) });
        Frame(2);
        // Ten cards are filled up with two blanks to three rows of four, and the tip follows: 12 +
        // 1 = 13. Cell 9 is thus the last card, 10 and 11 are blank and 12 holds the tip.
        Assert.Equal(13, menu.viewRef.ScrollRect.TotalCount);
        var cells = menu.viewRef.ScrollRect.Content.GetAllInChildren<CommonAnimAssetItem>(includeInactive: true);
        Assert.Equal([true, false, false, false], cells.Skip(9).Select(c => c.viewRef.ItemRoot.ActiveSelf));
        Assert.Equal([false, false, false, true], cells.Skip(9).Select(c => c.viewRef.EndingTips.SceneObject.ActiveSelf));
        Tap(cells[3].viewRef.Button);
        // The first entry comes from refreshMenu, which got the asset ids when the cards arrived,
        // and the second from the tap on the fourth cell.
        Assert.Equal(["a0,a1", "c3"], chosen);

        EngineObject.DestroyNow(menu.SceneObject);
        // Cards without a category are kept under menu id -1, and they have to go with the menu,
        // since CommonAnimMod outlives it.
        Assert.Empty(CommonAnimMod.Instance.GetAssetItemData(-1).assetList);
    }

    [Fact]
    public void A_menu_that_opens_while_the_one_before_goes_keeps_its_list()
    {
        Expect("CommonAnim | StartGetCategoryListFromService :");
        var old = Make<CommonAnimCategoryItem>();
        old.SetData(new());
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(1)] });
        Asked();
        var made = ResourcesMgr.InstantiateSync($"{UITypeConst.Folder}parts/{nameof(CommonAnimCategoryItem)}.prefab");
        made.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        var menu = made.Get<CommonAnimCategoryItem>();
        menu.SetData(new());
        // The order matters: the old menu goes after the new one has set its data, so its cleanup
        // runs while the new one is already waiting for an answer. Both steps together may send
        // one request.
        EngineObject.DestroyNow(old.SceneObject);
        Assert.Equal("menus", Asked());
        Messenger.Broadcast(MsgType.GetAssetListError);
        Frame();
        // No category is open yet, so retry asks for the categories here and not for cards.
        Tap(menu.viewRef.RetryBtn);
        Assert.Equal("menus", Asked());
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(2)] });
        Assert.Equal("2@0", Asked());
        Page(2, -1, Cards(3));
        // The stored cards are counted only if the view has rows, so the check fails for an empty
        // view as well as for a lost list.
        Assert.Equal(3, menu.viewRef.ScrollRect.TotalCount > 0 ? CommonAnimMod.Instance.GetAssetItemData(2).assetList.Count : 0);
    }

    [Fact]
    public void A_menu_that_another_one_has_covered_shows_its_own_categories_again()
    {
        Allow("CommonAnim | StartGetCategoryListFromService :", "CommonAnim | StartGetCommonAnimCategoryAssetListFromServer :");
        var menu = Make<InteractiveMenuItem>();
        menu.SetData(new() { CommonAnimCategoryListUrl = "boats" });
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(1)] });
        var over = ResourcesMgr.InstantiateSync($"{UITypeConst.Folder}parts/{nameof(CommonAnimCategoryItem)}.prefab").Get<CommonAnimCategoryItem>();
        over.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        // Both menus share CommonAnimMod, so the categories of "room" take the place of those of
        // "boats".
        over.SetData(new() { CommonAnimCategoryListUrl = "room" });
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(2)] });
        EngineObject.DestroyNow(over.SceneObject);
        Asked();
        // The address is the same as the first time, yet the list must be requested again, because
        // another menu has used the shared store since.
        menu.SetData(new() { CommonAnimCategoryListUrl = "boats" });
        Assert.Equal("menus", Asked());
    }

    [Fact]
    public void A_card_with_several_movements_offers_them_first()
    {
        Expect("CommonAnim | StartGetCategoryListFromService :", "CommonAnim | StartGetCommonAnimCategoryAssetListFromServer :");
        var menu = Make<InteractiveMenuItem>();
        var done = new List<string>();
        menu.SetData(new() { assetClickCallBack = (card, index) => done.Add($"{card.cardId} {index}") });
        CommonAnimMod.Instance.CacheCategoryList(new() { list = [Menu(1), Menu(2)] });
        var cards = Cards(20);
        // Card 1 gets a second entry in its itemList, while the others keep one; that is what
        // separates the two taps below.
        cards[1].cardType = "animation";
        cards[1].itemList.Add(new() { contentList = [new() { id = "b" }] });
        Page(1, -1, cards);
        Frame(2);
        Assert.Equal(21, menu.viewRef.ScrollRect.TotalCount);
        var cells = menu.viewRef.ScrollRect.Content.GetAllInChildren<InteractivePropItem>();
        Tap(cells[0].viewRef.Button);
        // A card with one movement is reported at once, with index 0.
        Assert.Equal(["c0 0"], done);
        Tap(cells[1].viewRef.Button);
        // The second card isn't reported: its tap opens the list of movements and fades its
        // picture until that list is closed by a tap on the background.
        Assert.Single(done);
        Assert.True(menu.viewRef.ActionListItem.SceneObject.ActiveSelf);
        Assert.True(cells[1].viewRef.Image.Color.A < 1);
        Tap(menu.viewRef.ActionListItem.viewRef.ActionListBg);
        Assert.Equal(1, cells[1].viewRef.Image.Color.A);
    }

    /// <summary>
    /// Card data under the test's control. Type and version are made from fixed rules, ten times
    /// the id and 3, so that a request shows whether the widget looked them up for the right menu.
    /// </summary>
    sealed class Shelf : IUIMenuPanelMod
    {
        /// <summary>
        /// A menu without an entry reads as no cards and cursor 0, which the widget takes as still
        /// to be fetched; a cursor of -1 marks it as complete.
        /// </summary>
        public readonly Dictionary<int, (int Count, long Cursor)> Menus = [];

        public int GetAssetListCount(int menuId) => Menus.GetValueOrDefault(menuId).Count;
        public long GetMenuLastId(int menuId) => Menus.GetValueOrDefault(menuId).Cursor;
        public void SetDefaultSelectedMenuType(int menuType) { }
        public void SetDefaultSelectedMenuId(int menuId) { }
        public int GetMenuType(int menuId) => menuId * 10;
        public long GetMenuVersion(int menuId) => 3;
        public BaseUIItemInfo<BaseItemInfo> GetAssetItemData(int menuId, int index) => new CommonAnimAssetItemInfo { cardId = $"{menuId}-{index}" };
    }

    [Fact]
    public void Three_levels_select_what_is_marked_and_ask_for_what_is_missing()
    {
        var menu = Make<MultiLevelScrollAreaWidget>();
        var shelf = new Shelf();
        var told = new List<string>();
        var first = new HashSet<int>();
        void Fill(Transform cell, int index, bool isFirst)
        {
            if (isFirst)
                first.Add(index);
        }
        // Written as id/type/version@cursor with the card id right behind it: "3/30/3@03-2" is
        // menu 3 from cursor 0 with card "3-2".
        menu.Init(shelf, (id, isNew) => told.Add($"{id} {isNew}"), Fill, null, (cursor, id, type, version, card) => asked.Add($"{id}/{type}/{version}@{cursor}{card.Item1}"));
        menu.SetDefaultSelectedCardId("3-2", "", 3, 0);
        var marked = new ListItem { menuId = 3, isDefaultSelect = true };
        // Two marks compete: menu 2 is the default menu, while menu 3 is marked as selected and
        // wins the first time.
        ListItem[] tree = [new() { menuId = 1 }, new() { menuId = 2, isDefaultMenu = true, child_list = [new() { menuId = 21, child_list = [new() { menuId = 211 }] }] }, marked];
        menu.CategoryListCallBackMethod(new() { list = [.. tree] });
        Assert.Equal("3/30/3@03-2", Asked());
        // The mark is used up on the shared item. The same tree therefore leads to the default
        // menu on its second pass, down through 2 and 21 to 211.
        Assert.False(marked.isDefaultSelect);
        shelf.Menus[3] = (5, -1);
        menu.CategoryAssetListCallBackMethod(true, 3, 5);
        Assert.Equal(["3 True", "3 False"], told);
        // Of the five cards just index 2 is filled as the first, which is the preset card "3-2".
        Assert.Equal([2], first);

        menu.CategoryListCallBackMethod(new() { list = [.. tree] });
        Assert.Equal(211, menu.CurSelectedMenuId);
        Assert.Equal("211/2110/3@0", Asked());
        // A failed page shows the error and must not be requested again until the user taps retry.
        menu.CategoryAssetListCallBackMethod(false, 211, 0);
        Assert.True(menu.viewRef.ErrorTip.ActiveSelf);
        Assert.Equal("", Asked());
        Frame();
        Tap(menu.viewRef.BtnPropPanelRetry);
        Assert.Equal("211/2110/3@0", Asked());
        // Fails once more, so that the error is showing when the next menu is opened and has to be
        // taken away.
        menu.CategoryAssetListCallBackMethod(false, 211, 0);

        // No cards and cursor -1 mean known to be empty, so menu 1 shows the tip without a
        // request. It has no children either, which hides both lower levels.
        shelf.Menus[1] = (0, -1);
        Tap(menu.viewRef.FirstContent.GetAllInChildren<CommonAnimTextItem>()[0]);
        Assert.Equal((true, false), (menu.viewRef.NoneTip.ActiveSelf, menu.viewRef.ErrorTip.ActiveSelf));
        Assert.Equal((false, false), (menu.viewRef.SecondLevel.ActiveSelf, menu.viewRef.ThirdLevel.ActiveSelf));
        Assert.Equal("", Asked());
    }

    [Theory]
    [InlineData(35, false)]
    [InlineData(36, true)]
    public void A_long_list_ends_with_a_line(int count, bool isShown)
    {
        var menu = Make<MultiLevelScrollAreaWidget>();
        // The cursor of -1 makes the list complete from the start, so no page is needed and the
        // callbacks can be null.
        var shelf = new Shelf { Menus = { [1] = (count, -1) } };
        menu.Init(shelf, null, null, null, null);
        menu.CategoryListCallBackMethod(new() { list = [new() { menuId = 1 }] });
        Frame(2);
        // Even a list long enough hides the line until it is pulled beyond its end; 35 cards are
        // too few for it and 36 are enough.
        Assert.False(menu.viewRef.TailTip.SceneObject.ActiveSelf);
        PullUp(menu.viewRef.ScrollRect);
        Frame(10);
        Assert.Equal(isShown, menu.viewRef.TailTip.SceneObject.ActiveSelf);
    }
}
