using System;
using System.Collections.Generic;
using System.Linq;

// The menus of decorating, and looks that are kept. Of each kind only the newest question counts.
public partial class RoomNet
{
    const string Economy = "api/proxy/economy-go/", Assets = Economy + "asset/";
    const int Personal = 101, NoMorePages = -1;

    int categoryListCo, categoryAssetListCo, tempFittingAssetListCo;

    /// <param name="isNeedTempFitting">With a menu of what the user wants to try on.</param>
    public void GetCategoryListFromService(bool isNeedTempFitting)
    {
        int asked = ++categoryListCo;
        var query = Switches();
        query["scene_type"] = (int)Store.RoomType == Personal ? 0 : 1;
        if (isNeedTempFitting)
            query["is_temp_fitting"] = 1;
        Get(Assets + "getspacemenu", query, reply =>
        {
            if (asked != categoryListCo)
                return;
            if (!reply.Success || Read<DecorationMenuMsg>(reply.ResultStr) is not { } menus)
            {
                RoomEditPanel.CategoryListCallBack?.Invoke(null);
                return;
            }
            KeepDomain(menus.cdn_domain, false);
            Messenger.Broadcast(MsgType.RoomEditCategoryListUpdate, menus);
        });
    }

    static Dictionary<string, object> Switches() => new()
    {
        ["economic_entrance_switch"] = ResHelper.KivoroVipEconomicEntranceSwitch, ["vip_entrance_switch"] = ResHelper.KivoroVipEntranceSwitch,
    };

    /// <summary>False without a further page.</summary>
    public bool GetCategoryAssetListFromService(long lastId, int menuId, int menuType, long menuUnitVersion, string topCardId, string topCardType)
    {
        if (lastId == NoMorePages)
            return false;
        int asked = ++categoryAssetListCo;
        var query = Switches();
        (query["last_id"], query["menu_id"], query["menu_unit_version"]) = (lastId, menuId, menuUnitVersion);
        if (!string.IsNullOrEmpty(topCardId))
            (query["top_card_id"], query["top_card_type"]) = (topCardId, topCardType);
        bool isLooks = (RoomEditorMenuType)menuType is RoomEditorMenuType.Style or RoomEditorMenuType.OfficeStyle;
        Get(Assets + "getspaceasset", query, reply =>
        {
            if (asked != categoryAssetListCo)
                return;
            BaseAssetListMsg page = !reply.Success ? null : isLooks ? Read<SpaceAssetListMsg>(reply.ResultStr) : Read<CategoryAssetListMsg>(reply.ResultStr);
            if (page != null)
                KeepDomain(page.cdnDomain, menuType == (int)RoomEditorMenuType.Vip);
            if (!string.IsNullOrEmpty(page?.userspaceDomain))
                UserSpaceImageDomain = page.userspaceDomain;
            TellPage(page, isLooks ? new SpaceAssetListMsg() : new CategoryAssetListMsg(), menuId, lastId);
        });
        return true;
    }

    public void GetTempFittingAssetListFromServer(int menuId, long lastId, List<string> itemIds)
    {
        if (lastId == NoMorePages)
            return;
        int asked = ++tempFittingAssetListCo;
        string ids = string.Join(",", (itemIds ?? []).Where(id => !string.IsNullOrEmpty(id)));
        Get(Assets + "tmpspaceasset", new() { ["item_ids"] = ids, ["menu_id"] = menuId }, reply =>
        {
            if (asked != tempFittingAssetListCo)
                return;
            var page = reply.Success ? Read<CategoryAssetListMsg>(reply.ResultStr) : null;
            KeepDomain(page?.cdnDomain, false);
            TellPage(page, new CategoryAssetListMsg(), menuId, 0);
        });
    }

    // Of one type, since the bus goes by it.
    static void TellPage(BaseAssetListMsg page, BaseAssetListMsg failed, int menuId, long lastId)
    {
        bool isSuccess = page != null;
        if (!isSuccess)
            (page, failed.menuId, failed.lastId) = (failed, menuId, lastId);
        Messenger.Broadcast(MsgType.RoomEditCategoryAssetListUpdate, isSuccess, page);
    }

    static void KeepDomain(string domain, bool isVip)
    {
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
            if (reply.Success && Read<MatchRoomInfo>(reply.ResultStr) is { } look)
                onSuccess?.Invoke(look);
            else
                onFailed?.Invoke(reply.Async.Error.msg);
        });

    class SavedLook
    {
        public string space_id, thumb_path;
    }

    public void SaveSpaceMatchToServer(MatchRoomInfoSendMsg msg, Action<string, string> onSuccess, Action<string> onFailed) =>
        Post(Economy + "userspace/save", msg, reply =>
        {
            if (reply.Success && Read<SavedLook>(reply.ResultStr) is { } saved)
                onSuccess?.Invoke(saved.space_id, saved.thumb_path);
            else
                onFailed?.Invoke(reply.Async.Error.msg);
        });

    /// <summary>How the room looks from outside.</summary>
    public void SendCover(string spaceId, string picture) =>
        Get(Us + "updatespaceimage", new() { ["user_space_image"] = picture, ["space_id"] = spaceId }, static _ => { });

    public void NoticeNativeRoomEditPanelState(bool isOpen) => TellHost("roomEditPanelStateChange", new { isOpen });
}
