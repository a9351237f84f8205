/*
 * Plain field holders for message bodies, without behaviour. JsonProperty gives the key where it
 * differs from the field's name; the other fields are matched by name, so renaming one changes
 * which key fills it.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json;

// What messages may carry, and nothing here reads.

namespace App.Modules.Chat.PrivateChat.Net
{
    public class RoomChatHistoryResult
    {
        public RoomContent content;
        public RoomReceivedStatus receivedStatus;
    }

    public class RoomContent
    {
        public List<Contentlink> links;
    }

    public class Contentlink
    {
        public string link;
    }

    public class Link
    {
        public string path;
        /// <summary>
        /// The key is a C# keyword, so the field is spelled differently and the attribute keeps the
        /// link.
        /// </summary>
        [JsonProperty("params")] public RoomMessageConsumeProps Params;
    }

    public class RoomLink
    {
        public string url, title, description, imageUrl;
    }

    public class RoomReceivedStatus
    {
        public bool isRead;
    }

    public class ExpansionDic
    {
        public string moLocalMessageId;
    }
}

namespace App.Modules.Common.Helper.IM
{
    public class PushDressMsg
    {
        [JsonProperty("stateasset")] public PushDressStateAssetMsg state;
    }

    public class PushDressStateAssetMsg
    {
        [JsonProperty("im_type")] public string imType;
    }

    /// <summary>
    /// As a struct it is never null itself, but a default one has a null assetUserInfo.
    /// </summary>
    public struct PushStateAssetMsg
    {
        [JsonProperty("stateasset")] public asset_user_info assetUserInfo;
    }

    public class PushStrangerJoinSpace
    {
        [JsonProperty("userid")] public string uid;
        /// <summary>
        /// The key has to stay spelled exactly like this, or the field is left empty.
        /// </summary>
        [JsonProperty("stranger_useid")] public string strangerUid;
        [JsonProperty("contact_at")] public long contactAtTime;
    }
}

namespace App.Modules.ChatSpace
{
    public class Tag
    {
        public string substance;
        public int disposable;
    }

    public class TimeLineAssetUrlItem
    {
        public Tag tag;
    }
}
