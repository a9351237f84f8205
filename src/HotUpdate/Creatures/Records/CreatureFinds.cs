using System;
using System.Collections.Generic;
using System.Globalization;
using App.Common.Localization;
using Newtonsoft.Json;

/// <summary>A reply that is one page of a list; without a cursor it is the last one.</summary>
public interface ICardPage<TCard>
{
    List<TCard> Cards { get; }
    string Next { get; }
}

/// <summary>A creature that was found and isn't called yet.</summary>
public class UnlockDetail
{
    public string object_id, asset_id, image, unlock_expire, read_rarity_time, level, rarity;

    [JsonIgnore] public string CellId => object_id;

    public bool GetIsHighLevel() => level is "A" or "B";

    /// <summary>When it can be called, and when its grade is told; the past when nobody knows.</summary>
    public DateTimeOffset GetFutureTime() => Time(unlock_expire);

    public DateTimeOffset GetReadTime() => Time(read_rarity_time);

    static DateTimeOffset Time(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long at) && at is >= 0 and < 253_402_214_400_000
            ? DateTimeOffset.FromUnixTimeMilliseconds(at) : DateTimeOffset.UnixEpoch;
}

public class GetUnlockListURLMsg : ICardPage<UnlockDetail>
{
    public int unlock_total_count, own_total_count;
    [JsonProperty("list")] public List<UnlockDetail> List;
    public string last_id;

    [JsonIgnore] public List<UnlockDetail> Cards => List;
    [JsonIgnore] public string Next => last_id;
    [JsonIgnore] public bool IsError => List is not { Count: > 0 };

    public int GetOwnTotalCount() => own_total_count;
    public int GetUnlockTotalCount() => unlock_total_count;

    public class RequestParam
    {
        public string last_id;
    }
}

public class UnlockURLMsg
{
    public class RequestParam
    {
        public string object_id;
    }
}

/// <summary>One's own creatures of a kind, and what the chosen one heard.</summary>
public class OwnDetailURLMsg
{
    public class RequestParam
    {
        public string asset_id;

        /// <summary>Which one of them; without it the last that heard something.</summary>
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string object_id;
    }

    /// <summary>The post near which it was found.</summary>
    public class ShowOffDetail : ShowOffListURLMsg.ShowOffItem
    {
        public int is_del, content_status;

        /// <summary>Nobody may see it any more.</summary>
        public bool NeedShowToastFriendCanSeeKey() => content_status != 0;

        public bool Isdel() => is_del == 1;

        [JsonIgnore] public bool IsGone => Isdel() || NeedShowToastFriendCanSeeKey();

        /// <summary>For the log.</summary>
        [JsonIgnore] public string FriendCanSeeKey => content_status switch { 0 => "全部用户可见内容（审核通过）", 1 => "已删除", 2 => "任何人都不可见内容（审核违规删除）", _ => "" };

        public string GetLocationName() => LanguageManager.Instance.StringFormat("GetLocationName", ShowData?.place_name ?? "");
    }

    public int total_count, invited_status, source, plimmo_type;
    public string name, name_key, rarity;
    public ShowOffDetail show_off_detail;
    public PlimmoNet.PlimmoDetailPoi poi_plimmo;
    public PlimmoNet.PlimmoDetailRegion region_plimmo;

    /// <summary>Where it comes from.</summary>
    public string GetRegionName() => LanguageManager.Instance.GetStringForKey(name_key);

    /// <inheritdoc cref="GetRegionName"/>
    public string GetCountryName() => GetRegionName();

    public bool GetIsInvited() => invited_status == 1;
}

public partial class PlimmoNet
{
    public class PlimmoDetailPoi
    {
        public string name_key, icon;
    }

    public class PlimmoDetailRegion : PlimmoDetailPoi
    {
        public int region_level;
        public string region_level_key;
    }

    public class PlimmoDetailShowoffList
    {
        public string object_id;
        public OwnDetailURLMsg.ShowOffDetail show_off_detail;
    }

    public class RequestGetShowoffListMsg
    {
        [JsonProperty("list")] public List<PlimmoDetailShowoffList> List;
    }

    /// <summary>What it costs that one comes at once, in ten-thousandths of a coin.</summary>
    public class RequestGetPlimmoQuickGetSkuInfoMsg
    {
        public string sku_id, snapshot_id;
        public long original_price;
    }

    public class PlimmoAccSuccessInfo : PlimmoInfo
    {
        public string object_id;
    }

    public class PlimmoAccFailMsg
    {
        public int fail_reason;
    }

    public class RequestPlimmoAccelerateMsg
    {
        public string order_id;
        public List<PlimmoAccFailMsg> fail_list;
        public PlimmoAccSuccessInfo plimmo_info;
    }

    /// <summary>Whether paying makes something better of a creature: 0 no, 1 not any more, 2 yes.</summary>
    public class RequestPlimmoCheckUpgradeMsg
    {
        public int can_upgrade;
    }

    /// <summary>A shop in which creatures are changed for something else.</summary>
    public class PlimmoHasExchangeItemInfo
    {
        public string activity_id, link_url;
    }

    public class RequestPlimmoHasExchangeMsg
    {
        /// <summary>Null when there is none now.</summary>
        public PlimmoHasExchangeItemInfo item_info;
    }

    public class RequestPlimmoExchangeRedMsg
    {
        public string image;

        /// <summary>1 when there is something new in it.</summary>
        public int flag;
    }

    public class PlimmoRequestSkuInfo
    {
        public string sku_id;
        public List<string> campaign_ids;
        public int discount_coupon;
    }

    public class PlimmoSkuInfo
    {
        public string sku_id;
        public int price;
    }

    public class RequestGetPlimmoSkuInfoMsg
    {
        public List<PlimmoSkuInfo> sku_list;
    }
}
