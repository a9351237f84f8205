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

    void Enter()
    {
        // Ended with the program rather than left.
        Allow("object destroy before entity set destroy");
        RoomTest.Open(new(), Me);
        bool? isHere = null;
        NetManager.Instance.RoomNet.GetUserRoomMsgV_New(Me, null, 1, (here, _, _, _, _) => isHere = here);
        Until(() => isHere != null);
        Assert.True(isHere);
        Resources.CleanAllCacheObjectId();
    }

    AssetUIItem Card() => As(Me, "api/proxy/economy-go/asset/getspaceasset", new { menu_id = MenuOf("seat"), last_id = 0 })["list"]!
        .Select(card => Json.Read<AssetUIItem>(card)).Single(card => card.GetFirstAssetId() == Chair);

    int MenuOf(string category) => (int)As(Me, "api/proxy/economy-go/asset/getspacemenu")["list"]!
        .SelectMany(part => part["child_list"]!).Single(menu => (string)menu["name_key"] == "room_goods_" + category)["menu_id"];

    static string Place(int x = 0)
    {
        string id = Resources.GetRandomObjectId(Chair, false, false, -1, false);
        Room.AllFurnitureInfos.Add(new() { object_id = id, asset_id = Chair, Position = new(x, 0, 0), Direction = FaceDirection.FaceY });
        return id;
    }

    [Fact]
    public void Three_chairs_are_paid_three_times_and_stay()
    {
        Enter();
        Room.AllFurnitureInfos.Clear();
        string[] placed = [Place(), Place(5), Place(10)];
        Assert.Equal(3, placed.Distinct().Count());
        Assert.All(placed, id => Assert.True(Resources.IsNonPurchasedSkuObjectId(id)));
        var wish = Assert.Single(Resources.GetTheNeedBuySkuInfos([Card()]).skuInfos);
        Assert.Equal(3, wish.count);

        var bought = As(Me, "phone/buy", new { items = new[] { new { item_id = wish.skuId, count = wish.count } } });
        string[] real = [.. bought["assets_info"]![0]!["object_id_list"]!.Select(id => (string)id)];
        Resources.RefreshIdsWithRealObjectIds(Chair, [.. real]);
        Assert.False(Resources.IsHaveItemNeedToBuy());
        Assert.Equal(real, Room.AllFurnitureInfos.Where(f => f.asset_id == Chair).Select(f => f.object_id));

        bool? saved = null;
        NetManager.Instance.RoomNet.PostRoomMsg(ok => saved = ok);
        Until(() => saved != null);
        Assert.True(saved);
        Restart();
        Enter();
        Assert.Equal(real, Room.AllFurnitureInfos.Where(f => f.asset_id == Chair).Select(f => f.object_id));
    }

    [Fact]
    public void One_taken_back_is_not_paid_and_its_id_is_not_given_again()
    {
        Enter();
        string[] placed = [Place(), Place()];
        Room.AllFurnitureInfos.RemoveAll(f => f.object_id == placed[0]);
        Resources.CleanCacheObjectId(Chair, placed[0]);
        Assert.Equal(1, Assert.Single(Resources.GetTheNeedBuySkuInfos([Card()]).skuInfos).count);
        Assert.DoesNotContain(Place(), placed);
    }
}
