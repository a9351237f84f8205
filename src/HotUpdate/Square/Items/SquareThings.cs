/*
 * Supplies the items of the square that aren't people: the spot for meeting strangers, a free
 * place and a creature. Each tells its kind, id, slot and size through ISquareItemBase. The spot
 * and the creature have constant ids, while whoever makes a free place must set its id and slot.
 */
using System;
using Newtonsoft.Json;

/// <summary>Where one meets strangers.</summary>
public class SquareFloatingInfo : ISquareItemBase
{
    const int Slot = 5;

    [JsonIgnore] public SquareItemType ItemType => SquareItemType.SquareFloating;
    [JsonIgnore] public string UniqueId => "SquareFloating";
    [JsonIgnore] public int SlotsIndex => Slot;
    [JsonIgnore] public Cells Size => new(3, 0, 3);
}

/// <summary>A place that stays free.</summary>
public class SquareEmptyItemInfo : ISquareItemBase
{
    [JsonIgnore] public SquareItemType ItemType => SquareItemType.SquareEmptyItem;
    /// <summary>
    /// Null until set, and the slot below is 0 until set.
    /// </summary>
    [JsonIgnore] public string UniqueId { get; set; }
    [JsonIgnore] public int SlotsIndex { get; set; }
    [JsonIgnore] public Cells Size => new(1, 0, 1);
}

/// <summary>A creature.</summary>
public class SquarePlimmoInfo : ISquareItemBase
{
    [JsonProperty("asset_id")] public string AssetId;
    [JsonProperty("image")] public string Image;
    [JsonProperty("rarity")] public string Rarity;
    [JsonProperty("name")] public string Name;

    /// <summary>Milliseconds since 1970, as the next one.</summary>
    [JsonProperty("unlock_expire")] public string UnlockExpire;

    [JsonProperty("read_rarity_time")] public string ReadRarityTime;
    [JsonProperty("assets_status")] public int AssetsStatus;
    [JsonProperty("index")] public int Index;
    [JsonProperty("plimmo_type")] public int PlimmoType;
    [JsonProperty("region_level")] public int RegionLevel;

    [JsonIgnore] public SquareItemType ItemType => SquareItemType.SquarePlimmo;
    /// <summary>
    /// The same for each creature, so a collection keyed by id can hold only one.
    /// </summary>
    [JsonIgnore] public string UniqueId => "SquarePlimmo";
    [JsonIgnore] public int SlotsIndex => Index;
    [JsonIgnore] public Cells Size => new(3, 0, 3);

    public DateTime GetFutureTime() => TimeOf(UnlockExpire);
    public DateTime GetReadTime() => TimeOf(ReadRarityTime);

    /// <summary>
    /// Null, empty or non-numeric text gives the default DateTime, in year 1, so it compares as
    /// long past.
    /// </summary>
    static DateTime TimeOf(string milliseconds) =>
        long.TryParse(milliseconds, out long time) ? TimerUtility.GetDateTime(time) : default;
}
