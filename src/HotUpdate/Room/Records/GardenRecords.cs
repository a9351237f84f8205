using System.Collections.Generic;
using Newtonsoft.Json;

// The garden along a room, and what people earn in it.
namespace App.Data.Models;

public enum FlowerLevel { B, A, S, SS }

public class FlowerInfo
{
    public int flower_slot_count;

    /// <summary>Unlocked since the owner last looked.</summary>
    public int new_slot_count;

    /// <summary>By the flowers' object ids.</summary>
    public Dictionary<string, FlowerDetail> flower_detail_new;
    public int init_flower_selected;
}

/// <summary>Countdowns are the milliseconds that were left at <see cref="init_time"/>.</summary>
public class FlowerDetail
{
    public const int Mature = 2, Withering = 3;

    /// <summary>Of the text that names it.</summary>
    public string name;
    public int status, stage, bloom_status;
    public string Level;
    public long count_down_to_bud, count_down_to_mature, count_down_to_next_energy, count_down_to_wither, next_energy_time_period, pre_next_energy;
    [JsonIgnore] public double init_time = GardenClock.Now;
}

public class FlowerInteractionInfo
{
    [JsonProperty("space_growth_points")] public SpaceGrowthPoints SpaceGrowthPoints;
    [JsonProperty("interaction_data")] public InteractionData InteractionData;
}

public class SpaceGrowthPoints
{
    /// <summary>Of today.</summary>
    public int limit, current;
}

public class InteractionData
{
    public List<SelfInteractionData> owner, guest;
}

public class SelfInteractionData
{
    public int interaction_type, is_limit_reached, add_points, add_seed;
}

public class SaveFlowerMsg
{
    public string object_id, asset_id;
    public int block_index, pos_index;
    public string extra, owner;

    public SaveFlowerMsg() { }

    public SaveFlowerMsg(FlowersInfo flower)
    {
        (object_id, asset_id, extra, owner) = (flower.object_id, flower.asset_id, flower.extra, flower.owner_userid);
        (block_index, pos_index) = (flower.spaceIndex, flower.posIndex);
    }
}

public class FlowerInfoSendMsg
{
    public List<SaveFlowerMsg> flowers;
    public string space_id;
    public int guide_mature;
}

public class FlowerInfoReceiveMsg
{
    public string space_id;
    public List<FlowersInfo> flowers;
    public Dictionary<string, FlowerDetail> change_flower;
    public long get_space_timestamp;
    public List<SeedItem> add_seed_list;

    /// <summary>1 when the garden's rank went up.</summary>
    public int flower_score_upgrade_tip;
}

/// <summary>Seeds that were given.</summary>
public class SeedItem
{
    [JsonProperty("asset_id")] public string AssetId;
    [JsonProperty("image")] public string Image;
    [JsonProperty("count")] public int Count;
    [JsonProperty("name")] public string NameKey;
}

/// <summary>What an interaction changed. It counts only when newer than what is known.</summary>
public class InterActionResultMsg
{
    public int flower_slot_count, new_slot_count, room_count, new_room_count;
    public Dictionary<string, FlowerDetail> change_flower;
    public long get_space_timestamp;
    public SpaceBuffInfo space_buff_info;
    public SpaceLevelInfo space_level_info;

    /// <summary>By which the room has grown.</summary>
    public int add_points;
}
