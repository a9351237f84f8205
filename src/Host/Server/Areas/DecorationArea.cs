/*
 * Builds the two trees of furnishing menus, soft and hard, and fills each menu with cards. A phone
 * first asks for the menus and then sends a menu_id back to Page, which picks pieces by that
 * number, so the numbers made in Menus and those understood in IsIn must stay the same. Page and
 * Trial only choose things; both pass through Answer, which cuts out the page and writes the cards
 * with what the user owns and where it stands. The looks menu is answered by the other part of the
 * class.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The menus from which people furnish their rooms: what they have, and what they could have.</summary>
sealed partial class DecorationArea : IServerArea
{
    const string Assets = "api/proxy/economy-go/asset/";

    // Some menus mean something to the 3D part, by these types.
    const int Soft = 102, Hard = 103, Looks = 101, Walls = 105, LeftWall = 109, RightWall = 110, Floor = 111, Around = 112, Light = 108, Music = 119, Mine = 2003, OnTrial = 18, Own = 26;
    /// <summary>
    /// The id of the first category; the others follow by their place in the array. A new category
    /// must not reach Mine at 2003.
    /// </summary>
    const int FirstCategory = 1000;

    /// <summary>What furniture there is, in the order of the tabs; the picture is that of a piece.</summary>
    static readonly (string Category, string Picture)[] categories =
    [
        ("seat", "sofa_cloud"), ("table", "table_round"), ("picture", "picture_hills"), ("bed", "bed_cloud"), ("shelf", "shelf_books"), ("lamp", "lamp_mushroom"), ("plant", "plant_leaves"),
        ("rug", "rug_sunny"), ("toy", "teddy_honey"), ("window", "window_sunny"), ("pier", "pier_garden"),
    ];

    /// <summary>
    /// The kind is what IsIn compares with a piece. Walls has none, since Page takes whole sets for
    /// it instead of single pieces.
    /// </summary>
    static readonly (int Type, string Name, string Kind)[] surfaces =
    [
        (Walls, "wall", ""), (LeftWall, "leftwall", "wallleft"), (RightWall, "rightwall", "wallright"), (Floor, "floor", "floor"), (Around, "around", "background"), (Light, "light", "light"), (Music, "music", "music"),
    ];

    readonly ServerTools tools;
    readonly Goods goods;
    readonly RoomStore rooms;

    public DecorationArea(ServerTools tools, Goods goods, RoomStore rooms)
    {
        (this.tools, this.goods, this.rooms) = (tools, goods, rooms);
        // Must come after the fields are set, because it creates its tables through tools.
        PrepareLooks();
    }

    public void Map(Routes routes)
    {
        MapLooks(routes);
        routes.Json(Assets + "getspacemenu", Menus);
        routes.Json(Assets + "getspaceasset", Page);
        routes.Json(Assets + "tmpspaceasset", Trial);
        // When there is nothing to bring home, the name is empty.
        routes.Json("phone/room/new-thing", r => new JObject { ["name"] = rooms.BringHome(r.User) is { } piece ? tools.Texts.Of(piece.Name) : "" });
        // Only repeats the asset's id; nothing is stored.
        routes.Json("api/proxy/order-api/orvane/merrow/assets/set_assets_lay", r => new JObject { ["asset_id"] = r.Id("asset_id") });
    }

    /// <summary>
    /// The menus come without their cards. When somebody is trying things on, the trial menu goes
    /// to the front and takes over as default from the first category, so that only one soft menu
    /// is the default.
    /// </summary>
    JToken Menus(ServerRequest request)
    {
        // Just the value 1 means trying on.
        var isTrial = request.Number("is_temp_fitting") == 1;
        // Walls and frames for one's own photos lie among the pictures.
        var soft = categories.Select((c, i) => Menu(FirstCategory + i, c.Category == "picture" ? Own : FirstCategory + i, c.Category, PictureOf(c.Picture), i == 0 && !isTrial))
            .Append(Menu(Mine, Mine, "mine", null, false, true)).Append(Menu(Looks, Looks, "looks", null, false));
        if (isTrial) soft = soft.Prepend(Menu(OnTrial, OnTrial, "trial", null, true));
        // The first surface is the default among the hard ones, independent of the soft side.
        var hard = surfaces.Select((s, i) => Menu(s.Type, s.Type, s.Name, null, i == 0));
        return goods.List([Parent(Soft, "soft", soft, true), Parent(Hard, "hard", hard, false)]);
    }

    string PictureOf(string piece) => goods.ByAsset(piece)?.Picture;

    static JObject Parent(int type, string name, IEnumerable<JObject> children, bool isDefault)
    {
        // Menu writes level 2 for a leaf, so the level has to be set again afterwards.
        var menu = Menu(type, type, name, null, isDefault);
        menu["level"] = 1;
        menu["child_list"] = new JArray(children);
        return menu;
    }

    static JObject Menu(int id, int type, string name, string picture, bool isDefault, bool isMine = false)
    {
        var menu = new JObject
        {
            ["menu_id"] = id, ["menu_type"] = type, ["name_key"] = "room_goods_" + name, ["is_bag_menu"] = isMine, ["show_app"] = 0,
            ["show_asset_name"] = false, ["menu_unit_version"] = 1, ["is_default_menu"] = isDefault, ["level"] = 2,
        };
        // Without a picture the icon_list is left out altogether; this happens for surfaces, and
        // for a category whose piece isn't in the goods.
        if (!string.IsNullOrEmpty(picture)) menu["icon_list"] = new JObject { ["default"] = picture, ["checked"] = picture };
        return menu;
    }

    JToken Page(ServerRequest request)
    {
        // Without a menu_id this is -1, which fits no category and no surface, so the answer is an
        // empty page.
        var menu = (int)request.Number("menu_id", -1);
        if (menu == Looks) return LooksOf(request.User);
        var owned = goods.OwnedBy(request.User);
        // The card the phone wants to see first. The sort below knows only "this one" and "the
        // rest" and is stable, so all other things keep their order.
        var top = request.TextOr("top_card_id", "", 64);
        // Walls must be caught here: its empty kind in surfaces would match each piece that has no
        // kind.
        var pieces = menu == Walls ? FurnitureGoods.Sets(tools.Catalogue) : FurnitureGoods.Read(tools.Catalogue).Where(piece => IsIn(menu, piece, owned));
        var things = pieces.Select(piece => goods.ByAsset(piece.Get("id", "")));
        return Answer(request, menu, [.. things.OrderBy(thing => thing.Id == top ? 0 : 1)], owned);
    }

    static bool IsIn(int menu, JObject piece, ILookup<string, long> owned)
    {
        // Mine cuts across all categories: whatever the user owns, except pieces that are used up.
        if (menu == Mine) return owned.Contains(piece.Get("id", "")) && !FurnitureGoods.IsUsedUp(piece);
        // Turns the id back into an index: 1002 gives 2, which is "picture".
        if (menu >= FirstCategory && menu < FirstCategory + categories.Length) return piece.Get("category", "") == categories[menu - FirstCategory].Category;
        return surfaces.Any(surface => surface.Type == menu && surface.Kind == piece.Get("kind", ""));
    }

    /// <summary>
    /// Shared by Page and Trial. It lets goods do the paging and then replaces the cards of that
    /// page with ones that know the user's rooms.
    /// </summary>
    JObject Answer(ServerRequest request, int menu, IReadOnlyList<Thing> things, ILookup<string, long> owned)
    {
        var page = goods.Page(request, things);
        // The page holds cards, not things, so each card's id is looked up again to get its thing
        // back.
        var shown = (page["list"] as JArray)!.OfType<JObject>().Select(card => goods.ByAsset(card.Get("card_id", "")));
        var places = FurnitureGoods.PlacesOf(tools.Store, request.User);
        // Runs the lazy query above while page["list"] still holds the old cards, and replaces
        // them only after that.
        page["list"] = new JArray(shown.Select(thing => Card(thing, owned, places, request.User, menu == Mine)));
        page["menu_id"] = menu;
        page["userspace_domain"] = "";
        return page;
    }

    JObject Card(Thing thing, ILookup<string, long> owned, IReadOnlyDictionary<string, string> places, string user, bool isMine)
    {
        var card = FurnitureGoods.Card(goods, thing, owned, places, user);
        // What a new one costs today is no matter here.
        if (isMine) (card["card_type"], card["tags"]) = ("bag", new JArray());
        return card;
    }

    /// <summary>What somebody saw elsewhere and tries at home.</summary>
    JToken Trial(ServerRequest request)
    {
        // An id may name a unit or an asset; the unit is tried first. Unknown ids are dropped, and
        // two units of one thing give a single card.
        var things = request.Ids("item_ids").Select(id => goods.ByUnit(id) ?? goods.ByAsset(id)).Where(thing => thing != null).DistinctBy(thing => thing.Id);
        // The menu only labels the answer here, except that Mine also turns the cards into bag
        // cards.
        return Answer(request, (int)request.Number("menu_id", OnTrial), [.. things], goods.OwnedBy(request.User));
    }
}
