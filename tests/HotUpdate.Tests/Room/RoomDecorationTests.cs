/*
 * Plays through what happens to unpaid things in a room: they stand under ids from RoomResMgr, are
 * gathered into SKUs to buy, get the real ids of the purchase and are saved. Enter has to run
 * before Room is read, since it opens the room and loads it. The tests then change the RoomInfoNew
 * held by the data module, while requests sent with As ask the server directly, so both sides can
 * be compared. Network calls answer in callbacks, which is why a nullable variable is set there
 * and Until waits for it to be filled.
 */
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>What isn't bought yet stands in the room, is paid, and stays.</summary>
public class RoomDecorationTests : JoinedTest
{
    const string Chair = "chair_soft";

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static RoomInfoNew Room => Store.GetRoomInfo<RoomInfoNew>();
    static RoomResMgr Resources => RoomResMgr.Instance;

    /// <summary>
    /// Can run twice in one test, as after Restart, where the second run loads the room again.
    /// </summary>
    void Enter()
    {
        // Ended with the program rather than left.
        Allow("object destroy before entity set destroy");
        RoomTest.Open(new(), Me);
        bool? isHere = null;
        // Null means no answer yet, so a refusal ends the wait as false and fails in the assert
        // below.
        NetManager.Instance.RoomNet.GetUserRoomMsgV_New(Me, null, 1, (here, _, _, _, _) => isHere = here);
        Until(() => isHere != null);
        Assert.True(isHere);
        // RoomResMgr is one shared instance, so ids it cached earlier would otherwise be counted
        // among the things of this visit.
        Resources.CleanAllCacheObjectId();
    }

    // Its countdowns would go on in the next test.
    public override void Dispose()
    {
        // The ?. lets a test that failed before its room world existed still reach the base
        // cleanup.
        RoomMgr.Instance.ECSRoomWorld?.Destroy();
        base.Dispose();
    }

    /// <summary>
    /// Asks the server anew at each call, so a card fetched after a purchase shows what is offered
    /// then. Single throws when no card, or more than one, has this first asset.
    /// </summary>
    AssetUIItem Card(string menu = "seat", string asset = Chair) => As(Me, "api/proxy/economy-go/asset/getspaceasset", new { menu_id = MenuOf(menu), last_id = 0 })["list"]!
        .Select(card => Json.Read<AssetUIItem>(card)).Single(card => card.GetFirstAssetId() == asset);

    /// <summary>
    /// Menu ids are looked up by name key in the child lists: "seat" finds the entry
    /// "room_goods_seat".
    /// </summary>
    int MenuOf(string category) => (int)As(Me, "api/proxy/economy-go/asset/getspacemenu")["list"]!
        .SelectMany(part => part["child_list"]!).Single(menu => (string)menu["name_key"] == "room_goods_" + category)["menu_id"];

    /// <summary>
    /// Adds only the record, with an id that counts as not purchased. Nothing checks for overlap
    /// here, so two chairs may share a place.
    /// </summary>
    static string Place(int x = 0)
    {
        string id = Resources.GetRandomObjectId(Chair);
        Room.AllFurnitureInfos.Add(new() { object_id = id, asset_id = Chair, Position = new(x, 0, 0), Direction = FaceDirection.FaceY });
        return id;
    }

    [Fact]
    public void Three_chairs_are_paid_three_times_and_stay()
    {
        Enter();
        // Removes what the room came with, leaving the three chairs as the only things to count.
        Room.AllFurnitureInfos.Clear();
        string[] placed = [Place(), Place(5), Place(10)];
        Assert.Equal(3, placed.Distinct().Count());
        Assert.All(placed, id => Assert.True(Resources.IsNonPurchasedSkuObjectId(id)));
        // Equal things are gathered: three chairs give one entry with count 3, not three entries.
        var wish = Assert.Single(Resources.GetTheNeedBuySkuInfos([Card()]).skuInfos);
        Assert.Equal(3, wish.count);

        var bought = As(Me, "phone/buy", new { items = new[] { new { item_id = wish.skuId, count = wish.count } } });
        string[] real = [.. bought["assets_info"]![0]!["object_id_list"]!.Select(id => (string)id)];
        // A copy is handed over, so real stays as the server sent it for both comparisons below.
        // These check the order of the ids too.
        Resources.RefreshIdsWithRealObjectIds(Chair, [.. real]);
        Assert.False(Resources.IsHaveItemNeedToBuy());
        Assert.Equal(real, Room.AllFurnitureInfos.Where(f => f.asset_id == Chair).Select(f => f.object_id));

        bool? saved = null;
        NetManager.Instance.RoomNet.PostRoomMsg(ok => saved = ok);
        Until(() => saved != null);
        Assert.True(saved);
        // After the restart the ids have to come from what was saved, not from the room in memory.
        Restart();
        Enter();
        Assert.Equal(real, Room.AllFurnitureInfos.Where(f => f.asset_id == Chair).Select(f => f.object_id));
    }

    [Fact]
    public void One_taken_back_is_not_paid_and_its_id_is_not_given_again()
    {
        Enter();
        string[] placed = [Place(), Place()];
        RoomTool.DeleteFurniture(Me, placed[0]);
        // Two were placed and one deleted, so the count is 1.
        Assert.Equal(1, Assert.Single(Resources.GetTheNeedBuySkuInfos([Card()]).skuInfos).count);
        Assert.DoesNotContain(Place(), placed);
    }

    [Fact]
    public void Two_walls_cost_less_as_a_pair_and_who_has_one_pays_only_the_other()
    {
        Enter();
        var cube = Room.SpaceInfos[0];
        (cube.WallLeft.asset_id, cube.RealWallLeftObjectId) = ("wall_dusk_left", Resources.GetRandomObjectId("wall_dusk_left"));
        (cube.WallRight.asset_id, cube.RealWallRightObjectId) = ("wall_dusk_right", Resources.GetRandomObjectId("wall_dusk_right"));
        // The third card is the pair's: it sits in the menu "wall" but has the left wall as its
        // first asset. With the single cards beside it, the cheaper way has to be chosen, giving
        // one SKU instead of two.
        AssetUIItem[] cards = [Card("leftwall", "wall_dusk_left"), Card("rightwall", "wall_dusk_right"), Card("wall", "wall_dusk_left")];
        Assert.Equal("sku_wall_dusk", Assert.Single(Resources.GetTheNeedBuySkuInfos([.. cards]).skuInfos).skuId);

        Buy("sku_wall_dusk_left");
        // The pair's card is fetched again, and with the left half owned it now offers only the
        // right one.
        Assert.Equal("sku_wall_dusk_right", Card("wall", "wall_dusk_left").GetFirstSkuId());
    }

    string Buy(string unit) =>
        (string)As(Me, "phone/buy", new { items = new[] { new { item_id = unit, count = 1 } } })["assets_info"]![0]!["object_id_list"]![0];

    /// <summary>
    /// SaveRoom goes first, then the changes are posted; the result is the answer to the post.
    /// </summary>
    static bool Save()
    {
        bool? saved = null;
        Store.SaveRoom();
        NetManager.Instance.RoomNet.PostRoomMsg(ok => saved = ok);
        Until(() => saved != null);
        return saved.Value;
    }

    [Fact]
    public void Weather_that_was_given_up_for_another_light_ends_with_the_save_and_not_before()
    {
        // The stick is bought and used on the server before Enter, so the client finds the weather
        // already there when it loads the room.
        string stick = Buy("sku_stick_snow");
        As(Me, "api/proxy/userspace/mile/enter_out", new { event_type = "enter", space_id = Me });
        As(Me, "api/proxy/userspace/prop/consume", new { space_id = Me, object_id = stick, asset_id = "stick_snow" });
        Enter();
        Assert.Equal(stick, Room.weather_stick?.object_id);
        Store.DeepClone();
        Room.weather_stick = null;
        // The client's room has lost the stick, but the server keeps it until Save. Server asks
        // again at each call.
        Assert.Equal(stick, (string)Server()["weather_stick"]!["object_id"]);
        Assert.True(Save());
        Assert.Null(Server()["weather_stick"]);

        JToken Server() => As(Me, "api/proxy/userspace/mile/get_space_data")["space_info"];
    }

    [Fact]
    public void A_kept_look_furnishes_the_emptied_room_as_it_was()
    {
        string ivy = Buy("sku_trim_ivy");
        Enter();
        // Ivy that was bought stays with who is no member.
        DataManager.GetMyModel().SetVipType(-1);
        Room.GetAllOrnamentInfos().Add(new() { object_id = ivy, asset_id = "trim_ivy", Direction = FaceDirection.FaceY });
        Room.SpaceInfos[0].Floor.colorParam = new() { r = 10, g = 20, b = 30, a = 255 };
        Assert.True(Save());
        // Content writes the room as text with things sorted by id, so a different order in the
        // list is no difference.
        string before = Content(), look = null;
        var room = RoomTemplateMgr.TemplateFilterRoomInfo(Room);
        NetManager.Instance.RoomNet.SaveSpaceMatchToServer(RoomTemplateMgr.GetRoomData(room, "look.png", room.GetObjectInfos()), (id, _) => look = id, null);
        Until(() => look != null);

        Store.DeepClone();
        Store.RoomRefresh(out _, Me);
        // Shows that the room really was emptied; otherwise the equal contents after UseTemplate
        // would prove nothing.
        Assert.NotEqual(before, Content());
        bool? isUsed = null;
        RoomTemplateMgr.Instance.UseTemplate(look, ok => isUsed = ok);
        Until(() => isUsed != null);
        Assert.Equal(before, Content());
        // The look brings back things under the ids already owned, so none of them has to be paid
        // again.
        Assert.False(Resources.IsHaveItemNeedToBuy());
        Assert.True(Save());
        Assert.Equal(before, Content());

        // The board for notes isn't part of a look.
        static string Content() => Json.Write(new
        {
            Things = Room.AllFurnitureInfos.Where(f => f.asset_id != "board_notes").Select(f => new { f.object_id, f.asset_id, f.Position, f.Rotation }).OrderBy(f => f.object_id),
            Cubes = Room.SpaceInfos.Select(c => new { c.Position, c.RealFloorObjectId, c.Floor.colorParam, c.WallLeft.asset_id }), Room.Light,
            Trimmings = Room.GetAllOrnamentInfos().Select(o => o.object_id),
        });
    }
}
