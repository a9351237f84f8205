using System;
using System.Collections.Generic;
using System.Globalization;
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
}

/// <summary>One's own creatures of a kind, and what the chosen one heard.</summary>
public class OwnDetailURLMsg
{
    /// <summary>The post near which it was found.</summary>
    public class ShowOffDetail : ShowOffListURLMsg.ShowOffItem
    {
        public int is_del, content_status;

        /// <summary>It was deleted, or may not be seen any more.</summary>
        [JsonIgnore] public bool IsGone => is_del == 1 || content_status != 0;
    }

    public int total_count, invited_status, source, plimmo_type;
    public string name, name_key, rarity;
    public ShowOffDetail show_off_detail;
    public PlimmoNet.PlimmoDetailPoi poi_plimmo;
    public PlimmoNet.PlimmoDetailRegion region_plimmo;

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

    public class RequestPlimmoAccelerateMsg
    {
        public PlimmoAccSuccessInfo plimmo_info;
    }
}
