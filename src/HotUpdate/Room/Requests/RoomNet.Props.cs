/*
 * Lists the bag's categories and the assets in them, and uses assets up in a room. The lists go
 * through GetOf, which adds the common switches to the query and fetches on the caller's lifetime.
 * Using goes through Use, which posts the ids with an optional extra; the overload that reports
 * hours also updates the room's flowers and picks a message with UsedWords.
 */
using System;
using System.Collections.Generic;
using static ServiceBusCaller;

// Things of the bag: what there is, and what is used up in a room.
public partial class RoomNet
{
    const string Bag = "api/proxy/economy-go/asset/space/interact-menu/", Props = Us + "prop/";
    const int TooOld = 13000, LastPage = -1, FlowersAreFull = 1;

    public void GetKnapsackCategoryList(Lifetime life, string spaceUserId, Action<Answer<KnapsackMenuMsg>> then) =>
        GetOf(life, Bag + "consumables", new() { ["space_userid"] = spaceUserId }, then);

    public void GetKnapsackCategoryDetailList(
        Lifetime life, int menuId, long version, string category, long lastId, int dataFlag, Action<Answer<KnapsackMenuDetailMsg>> then)
    {
        // A lastId of -1 means that the list has reached its end: nothing is fetched, and then
        // isn't called.
        if (lastId != LastPage)
            GetOf(life, Bag + "assets",
                new() { ["menu_id"] = menuId, ["menu_unit_version"] = version, ["category"] = category, ["last_id"] = lastId, ["data_flag"] = dataFlag,
                    [EconomicSwitch] = GlobalNet.EconomicSwitch }, then);
    }

    static void GetOf<T>(Lifetime life, string path, Dictionary<string, object> query, Action<Answer<T>> then)
    {
        // TryAdd keeps a value the caller has already set; a switch of the same name doesn't
        // override it, nor throw as Add would.
        foreach (var (name, value) in Switches())
            query.TryAdd(name, value);
        life.Fetch(path, query, then);
    }

    /// <summary>It has been seen: nothing is new about it any more.</summary>
    public void UpdateItemReaded(string assetId) => PutAssetAndCancelNewTagToServer(assetId);

    /// <param name="action">Told how many hours it works, and the text that names it.</param>
    public void ConsumeInteractiveProps(string roomId, string objectId, string assetId, RoomMessageConsumeProps extra, Action<bool, int, string> action) =>
        Use("consume", roomId, objectId, assetId, extra, call =>
        {
            if (!call.IsValid)
            {
                if ((int)call.Error.code == TooOld)
                    UIManager.Instance.ShowMessageWithKey("world_floating_matching_button_photo_toast_version");
                action?.Invoke(false, 0, "");
                return;
            }
            // The asset is used up even when the reply can't be read, so an empty result stands
            // in: success is still told, with 0 hours and no name key.
            var result = Read<ConsumeInteractivePropsResultMsg>(call.Result)?.result ?? new();
            RoomUtil.UpdateInteractionFlowerInfo(result.space_opt_res, true);
            // Has to follow the flower update, because UsedWords looks at the room's flower count.
            UIManager.Instance.ShowMessageWithKey(UsedWords(result));
            action?.Invoke(true, result.effect_hour, result.asset_name_key);
        });

    /// <summary>
    /// Shows no message and leaves the room's flowers alone; the caller only hears whether it
    /// worked.
    /// </summary>
    public void ConsumeInteractiveProps(string roomId, string objectId, string assetId, Dictionary<string, object> extra, Action<bool> action) =>
        Use("consume", roomId, objectId, assetId, extra, call => action?.Invoke(call.IsValid));

    public void ConsumeNonInteractiveProps(string roomId, string objectId, string assetId, Dictionary<string, object> extra, Action<bool> action) =>
        Use("unconsume", roomId, objectId, assetId, extra, call => action?.Invoke(call.IsValid));

    /// <summary>
    /// The first match wins. Under the new flower rules the count doesn't matter. Otherwise a count
    /// of 0 gives the plain success text, and so does a missing room, since null &gt; 0 is false.
    /// With 5 flowers, reach_upper_limit decides: 1 says that they have enough, anything else that
    /// it is done.
    /// </summary>
    static string UsedWords(ConsumeInteractivePropsResultData result) =>
        Store.PersonalRoomData?.is_new_flower_version == NewFlowerRules ? "mine_kzone_flower_prop_toast_version_addlimit"
        : !(Store.GetRoomInfo<RoomInfoNew>()?.GetCurRoomFlowerCount() > 0) ? "wallet_my_assets_relationship_use_success_tips"
        : result.reach_upper_limit == FlowersAreFull ? "room_flowers_have_enough" : "mine_kzone_flower_prop_toast_done";

    static void Use(string how, string roomId, string objectId, string assetId, object extra, Action<AsyncService> answer)
    {
        var parameters = new Dictionary<string, object> { ["space_id"] = roomId, ["object_id"] = objectId, ["asset_id"] = assetId };
        // Without an extra the key is left out altogether instead of being sent as null.
        if (extra != null)
            parameters["extra"] = extra;
        PostDirect(Props + how, parameters, answer);
    }
}

public class ConsumeInteractivePropsResultMsg
{
    public ConsumeInteractivePropsResultData result;
}

public class ConsumeInteractivePropsResultData
{
    /// <summary>How long it works.</summary>
    public int effect_hour;

    /// <summary>Of the text that names it.</summary>
    public string asset_name_key;

    /// <summary>1 when flowers already had all that they can take.</summary>
    public int reach_upper_limit;
    public InterActionResultMsg space_opt_res;
}
