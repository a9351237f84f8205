/*
 * Shapes the JSON of the status menus and of one menu's page, whose cards reuse the knapsack's
 * card but count as supported everywhere.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>How one can be just now: asleep, on the phone.</summary>
public class RoomStatusMsg
{
    public class RoomStatusMenuMsg
    {
        [JsonProperty("cdn_domain")] public string CdnDomain;
        [JsonProperty("list")] public List<KnapsackMenuMsg> ItemList;
    }

    public class RoomStatusMenuDetailMsg
    {
        [JsonProperty("menu_id")] public int MenuId;
        [JsonProperty("cdn_domain")] public string CdnDomain;
        public long last_id;
        public int data_flag;
        /// <summary>
        /// A reply without "list" leaves this empty instead of null.
        /// </summary>
        [JsonProperty("list")] public List<RoomStatusListItem> asset_list = [];
    }

    public class RoomStatusListItem : KnapsackListItem
    {
        public override bool GetIsSupport(UIType uiType) => true;
    }
}
