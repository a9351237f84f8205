/*
 * Carries the decorating requests to the server and brings the answers back. Menus and pages of
 * cards are fetched within a caller's Lifetime and come back as broadcasts, except that a failed
 * menu request calls the panel's static hook with null. Looks are read and saved with a pair of
 * callbacks, while deletions, covers and "seen" marks are sent without waiting for a result. Image
 * domains found in the answers are stored before the broadcast, so listeners can already use them.
 */
using System;
using System.Collections.Generic;
using System.Linq;

// The menus of decorating, and looks that are kept.
public partial class RoomNet
{
    const string Economy = "api/proxy/economy-go/", Assets = Economy + "asset/", EconomicSwitch = "economic_entrance_switch";
    /// <summary>
    /// NoMorePages is the last id that ends paging: both page requests return without asking when
    /// they get it.
    /// </summary>
    const int Personal = 101, NoMorePages = -1;

    /// <param name="isNeedTempFitting">With a menu of what the user wants to try on.</param>
    public void GetCategoryListFromService(Lifetime life, bool isNeedTempFitting)
    {
        var query = Switches();
        // Room type 101 is sent as scene 0, every other type as 1.
        query["scene_type"] = (int)Store.RoomType == Personal ? 0 : 1;
        if (isNeedTempFitting)
            query["is_temp_fitting"] = 1;
        life.Fetch<DecorationMenuMsg>(Assets + "getspacemenu", query, answer =>
        {
            if (!answer.IsGood)
            {
                // Failure goes straight to the open panel as null, success by broadcast. The null
                // check covers a panel that has closed meanwhile.
                RoomEditPanel.CategoryListCallBack?.Invoke(null);
                return;
            }
            KeepDomain(answer.Value.cdn_domain, false);
            Messenger.Broadcast(MsgType.RoomEditCategoryListUpdate, answer.Value);
        });
    }

    /// <summary>
    /// Builds a new dictionary per call, so callers can add their own keys freely.
    /// </summary>
    static Dictionary<string, object> Switches() => new()
    {
        [EconomicSwitch] = ResHelper.KivoroVipEconomicEntranceSwitch, ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch,
    };

    /// <summary>False without a further page.</summary>
    public bool GetCategoryAssetListFromService(Lifetime life, long lastId, int menuId, int menuType, long menuUnitVersion, string topCardId, string topCardType)
    {
        // True means that a request went out, not that cards arrived; those come later by
        // broadcast.
        if (lastId == NoMorePages)
            return false;
        var query = Switches();
        (query["last_id"], query["menu_id"], query["menu_unit_version"]) = (lastId, menuId, menuUnitVersion);
        // The id and type of the top card are sent together or not at all.
        if (!string.IsNullOrEmpty(topCardId))
            (query["top_card_id"], query["top_card_type"]) = (topCardId, topCardType);
        // Both style menus answer with space cards, so they need another message type to be read
        // into.
        if ((RoomEditorMenuType)menuType is RoomEditorMenuType.Style or RoomEditorMenuType.OfficeStyle)
            FetchPage<SpaceAssetListMsg>(life, "getspaceasset", query, menuId, menuType, lastId);
        else
            FetchPage<CategoryAssetListMsg>(life, "getspaceasset", query, menuId, menuType, lastId);
        return true;
    }

    static void FetchPage<T>(Lifetime life, string path, Dictionary<string, object> query, int menuId, int menuType, long lastId) where T : BaseAssetListMsg, new() =>
        life.Fetch<T>(Assets + path, query, answer =>
        {
            // Of one type, since the bus goes by it.
            BaseAssetListMsg page = answer.IsGood ? answer.Value : new T { menuId = menuId, lastId = lastId };
            // A failed request still yields a page with the menu id and last id that were asked
            // for, so listeners can tell which request it was. Domains are stored before they hear
            // of it.
            KeepDomain(page.cdnDomain, menuType == (int)RoomEditorMenuType.Vip);
            if (!string.IsNullOrEmpty(page.userspaceDomain))
                UserSpaceImageDomain = page.userspaceDomain;
            Messenger.Broadcast(MsgType.RoomEditCategoryAssetListUpdate, answer.IsGood, page);
        });

    public void GetTempFittingAssetListFromServer(Lifetime life, int menuId, long lastId, List<string> itemIds)
    {
        if (lastId == NoMorePages)
            return;
        // A null list gives an empty string, and empty ids are left out: "a", "" and "b" become
        // "a,b".
        string ids = string.Join(",", (itemIds ?? []).Where(id => !string.IsNullOrEmpty(id)));
        // lastId decides above whether to ask, but isn't sent; a failed page carries 0 instead.
        FetchPage<CategoryAssetListMsg>(life, "tmpspaceasset", new() { ["item_ids"] = ids, ["menu_id"] = menuId }, menuId, 0, 0);
    }

    static void KeepDomain(string domain, bool isVip)
    {
        // An answer without a domain leaves the last known one in use.
        if (string.IsNullOrEmpty(domain))
            return;
        if (isVip)
            VipImageDomain = domain;
        else
            ImageDomain = domain;
    }

    /// <summary>It isn't new any more.</summary>
    public void PutAssetAndCancelNewTagToServer(string assetId)
    {
        if (!string.IsNullOrEmpty(assetId))
            PostDirect("api/proxy/order-api/orvane/merrow/assets/set_assets_lay", new() { ["asset_id"] = assetId }, static _ => { });
    }

    public void DelSpaceAssetFromServer(string spaceId)
    {
        if (!string.IsNullOrEmpty(spaceId))
            PostDirect(Economy + "userspace/delete", new() { ["space_id"] = spaceId }, static _ => { });
    }

    public void GetSpaceMatchDetailFromServer(string spaceId, Action<MatchRoomInfo> onSuccess, Action<string> onFailed) =>
        Get(Economy + "userspace/detail", new() { ["space_id"] = spaceId }, reply =>
        {
            // A reply that succeeded but reads as null takes the failure path too, so onSuccess
            // gets a real object.
            if (reply.Success && Read<MatchRoomInfo>(reply.ResultStr) is { } look)
                onSuccess?.Invoke(look);
            else
                onFailed?.Invoke(reply.Async.Error.msg);
        });

    class SavedLook
    {
        /// <summary>
        /// The names match the keys in the reply, so renaming a field would leave it empty.
        /// </summary>
        public string space_id, thumb_path;
    }

    public void SaveSpaceMatchToServer(MatchRoomInfoSendMsg msg, Action<string, string> onSuccess, Action<string> onFailed) =>
        Post(Economy + "userspace/save", msg, reply =>
        {
            // Both results are strings: the space id comes first, then the thumbnail path.
            if (reply.Success && Read<SavedLook>(reply.ResultStr) is { } saved)
                onSuccess?.Invoke(saved.space_id, saved.thumb_path);
            else
                onFailed?.Invoke(reply.Async.Error.msg);
        });

    /// <summary>How the room looks from outside.</summary>
    public void SendCover(string spaceId, string picture) =>
        Get(Us + "updatespaceimage", new() { ["user_space_image"] = picture, ["space_id"] = spaceId }, static _ => { });

    /// <summary>
    /// The host receives an object whose key comes from the parameter's name, so renaming isOpen
    /// would change the message.
    /// </summary>
    public void NoticeNativeRoomEditPanelState(bool isOpen) => TellHost("roomEditPanelStateChange", new { isOpen });
}
