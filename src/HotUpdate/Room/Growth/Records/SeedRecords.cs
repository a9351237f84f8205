/*
 * Describes the seeds, flowers and pollen in the server's answers, and what collecting energy
 * brings. Json.NET fills the public fields by their JsonProperty names, or by the field's own name
 * where there is none. Pollen and owned flowers come in pages, each with a last_id from which the
 * next one is asked for. The few JsonIgnore properties are worked out from those fields on each
 * read.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// Seeds and pollen, as the server lists them.
namespace App.Data.Models
{
    public class BeginnerFlowerSeedListResponse
    {
        /// <summary>
        /// The key has a capital letter here, unlike "list" in FlowerInfo.
        /// </summary>
        [JsonProperty("List")] public List<FlowerSeedInfo> FlowerSeedList;
    }

    /// <summary>A seed that somebody may begin with.</summary>
    public class FlowerSeedInfo
    {
        [JsonProperty("asset_id")] public string AssetId;
        [JsonProperty("sku_id")] public string SkuId;
        [JsonProperty("goods_id")] public string GoodsID;
        [JsonProperty("image")] public string Image;
        [JsonProperty("level")] public string Level;
        [JsonProperty("card_type")] public string CardType;
        [JsonProperty("price")] public int Price;
        /// <summary>
        /// A number here, but a string in FlowerSeedItem; the two can't be compared without
        /// parsing.
        /// </summary>
        [JsonProperty("update_time")] public long UpdateTime;
        [JsonProperty("name_key")] public string NameKey;
        [JsonProperty("flower_language")] public string FlowerLanguageKey;
        [JsonProperty("background_image")] public string BackgroundImageUrl;
        [JsonProperty("icon")] public string IconUrl;
        [JsonProperty("Backcolor_one")] public string BackColorOne;
        [JsonProperty("Backcolor_two")] public string BackColorTwo;
        [JsonProperty("Polished_image")] public string PolishedImageUrl;

        /// <summary>
        /// Compared letter for letter: "Interact" or a missing card type gives false.
        /// </summary>
        [JsonIgnore] public bool IsInteractCard => CardType == "interact";
    }

    public class PollenInfo
    {
        /// <summary>
        /// For the page as a whole; each PollenItem has a mark of its own.
        /// </summary>
        [JsonProperty("red_point")] public bool RedPoint;

        /// <summary>Where the next page begins; empty after the last.</summary>
        [JsonProperty("last_id")] public string LastId;
        [JsonProperty("pollen_list")] public PollenItem[] PollenList;

        public class PollenItem
        {
            [JsonProperty("asset_id")] public string AssetId;
            [JsonProperty("image")] public string Image;
            [JsonProperty("red_point")] public bool RedPoint;
            /// <summary>
            /// A long, while Num is an int: a comparison widens by itself, but storing this in an
            /// int needs a cast.
            /// </summary>
            [JsonProperty("have_num")] public long HaveNum;

            /// <summary>Needed for one seed.</summary>
            [JsonProperty("num")] public int Num;
            [JsonProperty("name_key")] public string NameKey;
            [JsonProperty("mutation_level")] public string MutationLevel;
            [JsonProperty("create_at")] public string CreateAt;
        }
    }

    public class PostRoomReceiveEnergyMsg
    {
        /// <summary>
        /// Bound by its own name, so renaming it breaks the reading. OnPostRoomReceiveEnergy hands
        /// it to RoomUtil to update the flower, while the seeds below go to the caller.
        /// </summary>
        public InterActionResultMsg space_opt_res;
        [JsonProperty("add_seed_list")] public List<SeedItem> AddSeedItemList;
    }
}

// Its name is the garden's, too.
namespace App.Data.Models.Seeds
{
    /// <summary>One page of the flowers or seeds that somebody owns.</summary>
    public class FlowerInfo
    {
        [JsonProperty("can_synthesize")] public bool CanSynthesize;
        [JsonProperty("red_point")] public bool RedPoint;

        /// <summary>Where the next page begins; empty after the last.</summary>
        [JsonProperty("last_id")] public string LastID;
        [JsonProperty("type")] public int Type;
        [JsonProperty("list")] public FlowerSeedItem[] FlowerSeedItems;

        public class FlowerSeedItem
        {
            /// <summary>One for each that is owned.</summary>
            [JsonProperty("object_id_list")] public List<string> ObjectIDList;
            [JsonProperty("image")] public string Image;
            /// <summary>
            /// A number here, where the page's RedPoint is a bool.
            /// </summary>
            [JsonProperty("red_dot_flag")] public int RedDotFlag;
            [JsonProperty("update_time")] public string UpdateTime;
            [JsonProperty("level")] public string Level;
            [JsonProperty("name_key")] public string NameKey;
            [JsonProperty("limit_count")] public int LimitCount;
            [JsonProperty("seed_id")] public string SeedID;
            [JsonProperty("asset_id")] public string AssetID;
            [JsonProperty("use_status")] public string UseStatus;

            /// <summary>
            /// Counts the ids, as no total is read: three ids give 3, and an empty or missing list
            /// gives 0.
            /// </summary>
            [JsonIgnore] public int OwnCount => ObjectIDList?.Count ?? 0;
        }
    }
}
