/*
 * Holds the data of posts, events and things at real places, mapped by Newtonsoft.Json through the
 * names in the attributes. BuzzSituationModel says which post a page is to open, and
 * BuzzKivPostModel is what the server answers for it. The Get methods of BuzzKivPostModel parse
 * its packed strings without keeping the result, so two calls give two separate objects, and a
 * caller that needs one often should hold on to it. Bubbles can be fed from a whole post or from a
 * BuzzEventInfoBubble, as both implement the same interface.
 */
using System.Collections.Generic;
using App.Data.Models;
using App.Modules.Common.Player.Bubble;
using Newtonsoft.Json;

/// <summary>Which piece of somebody's activity a page shows.</summary>
public class BuzzSituationModel
{
    /// <summary>
    /// Fields without a JsonProperty go by their own name in JSON, so renaming one of these changes
    /// the format as well.
    /// </summary>
    public string previousPage, selectedTab;
    [JsonProperty("kiv_index_id")] public string kivIndexId;

    /// <summary>A <see cref="PostKivIndexType"/>.</summary>
    [JsonProperty("kiv_index_type")] public int kivIndexType;
    [JsonProperty("kiv_index_user_id")] public string kivIndexUserId;
    public bool isShowCommentDialog;
}

/// <summary>A post, an event or a thing at a real place. Its parts are packed as texts and read when they are asked for.</summary>
public class BuzzKivPostModel : IEventBubbleContextProvider
{
    [JsonProperty("comment_count")] public int CommentCount;
    [JsonProperty("like_count")] public int LikeCount;
    [JsonProperty("like_flag")] public bool LikeFlag;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("user_info")] public PostBuzzUserInfo UserInfo;
    [JsonProperty("kiv_index_id")] public string KivIndexId;

    /// <summary>A <see cref="PrivilegeType"/>.</summary>
    [JsonProperty("privacy_status")] public int PrivacyStatus;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("from_type")] public int FromType;
    [JsonProperty("kiv_index_type")] public int KivIndexType;
    [JsonProperty("content_type")] public int ContentType;

    /// <summary>1 while the viewer follows the writer.</summary>
    [JsonProperty("relation_status")] public int RelationStatus;
    [JsonProperty("state_data")] public string StateData;
    [JsonProperty("content_state_type")] public int ContentStateType;
    /// <summary>
    /// Not parsed in this class: GetContentData passes the string on as it came.
    /// </summary>
    [JsonProperty("content_data")] public string ContentData;
    [JsonProperty("ext_data")] public string ExtData;
    [JsonProperty("buzz_info")] public string BuzzInfo;
    /// <summary>
    /// JSON of a BuzzEventState, not of the event itself; GetEventInfo unwraps it.
    /// </summary>
    [JsonProperty("event_data")] public string EventData;
    [JsonProperty("buzz_topic_info")] public PostBuzzTopicInfo BuzzTopicInfo;
    [JsonProperty("real_space_data")] public string RealSpaceData;

    /// <summary>
    /// A missing or empty string gives null instead of going to the parser, so the getters below
    /// return null for parts that a post doesn't have, and callers must expect that.
    /// </summary>
    static T Read<T>(string text) where T : class => string.IsNullOrEmpty(text) ? null : Json.Read<T>(text);

    /// <summary>
    /// Wraps the parsed model in a proxy only if there is one, so a proxy from here has a model
    /// behind it.
    /// </summary>
    public PostBuzzProxy GetBuzzInfo() => Read<PostBuzzModel>(BuzzInfo) is { } buzz ? new(buzz) : null;
    public PostStateModel GetStateModel() => Read<PostStateModel>(StateData);
    public PostExtDataModel GetExtDataModel() => Read<PostExtDataModel>(ExtData);
    /// <summary>
    /// Takes the proxy that GetBuzzInfo returned, so BuzzInfo needn't be parsed a second time. A
    /// null proxy, a null model and empty extra data all give null. This is the extra data inside
    /// the buzz, while GetExtDataModel reads that of the post around it.
    /// </summary>
    public PostExtDataModel GetBuzzExtDataModel(PostBuzzProxy buzz) => Read<PostExtDataModel>(buzz?.Model?.ExtraData);
    public RealSpaceModel GetRealSpaceModel() => Read<RealSpaceModel>(RealSpaceData);

    public EventPostModel GetEventInfo()
    {
        // Null comes back both when there is no event data and when the data holds no event_info.
        // After this check found and state are both set.
        if (Read<BuzzEventState>(EventData) is not { EventInfo: { } found } state)
            return null;
        (found.HasJoinEvent, found.HasJoinEventSpace) = (state.IsJoinEvent, state.IsJoinEventSpace);
        // The two join flags lie beside the event in the JSON, so they are copied into it before
        // it is returned. With is_join_event true and is_join_group false, the event comes out
        // with HasJoinEvent true and HasJoinEventSpace false.
        return found;
    }

    /// <summary>
    /// A plain cast: a number that the enum doesn't define goes through unchanged, so a switch on
    /// the result needs a default.
    /// </summary>
    public PostDataType GetContentType() => (PostDataType)ContentType;
    public string GetUserId() => UserId;
    /// <summary>
    /// For bubbles the content's id is the kiv index id.
    /// </summary>
    public string GetContentId() => KivIndexId;
    public string GetContentData() => ContentData;
}

/// <summary>
/// The envelope around an event, with the viewer's own part in it. Only the unpacking in
/// GetEventInfo joins the two.
/// </summary>
public class BuzzEventState
{
    [JsonProperty("event_info")] public EventPostModel EventInfo;
    [JsonProperty("is_join_event")] public bool IsJoinEvent;
    [JsonProperty("is_join_group")] public bool IsJoinEventSpace;
}

/// <summary>An event as a bubble shows it.</summary>
public class BuzzEventInfoBubble(EventPostModel eventInfo, string contentId, string contentData, string userId, PostDataType contentType)
    : IEventBubbleContextProvider
{
    /// <summary>
    /// Returns the very object that the constructor got, so changes to it are seen by whoever else
    /// holds it. BuzzKivPostModel parses a new one instead.
    /// </summary>
    public EventPostModel GetEventInfo() => eventInfo;
    public PostDataType GetContentType() => contentType;
    public string GetUserId() => userId;
    public string GetContentId() => contentId;
    public string GetContentData() => contentData;
}

/// <summary>A post as the phone's own page of it takes it.</summary>
public class BuzzPostModel
{
    /// <summary>
    /// The attribute names are what the receiving side reads. A field can be renamed freely as long
    /// as its attribute stays.
    /// </summary>
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("buzz_id")] public string BuzzId;
    [JsonProperty("comment_count")] public int CommentCount;
    [JsonProperty("like_count")] public int LikeCount;
    [JsonProperty("like_flag")] public bool LikeFlag;
    [JsonProperty("user_info")] public PostBuzzUserInfo UserInfo;
    [JsonProperty("kiv_index_id")] public string KivIndexId;
    [JsonProperty("privacy_status")] public int PrivacyStatus;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("kiv_index_type")] public int KivIndexType;
    [JsonProperty("content_type")] public int ContentType;
    [JsonProperty("kiv_image_url")] public string KivImageUrl;
    [JsonProperty("state_image_url")] public string StateImageUrl;
    [JsonProperty("ext_data")] public string ExtData;
    [JsonProperty("buzz_type")] public int BuzzType;
    [JsonProperty("buzz_data")] public string BuzzData;
}

/// <summary>Something that its owner has put at a real place.</summary>
public class RealSpaceModel
{
    public int id;
    [JsonProperty("real_space_id")] public string realSpaceId;
    [JsonProperty("creator_userid")] public string creatorUserId;
    [JsonProperty("space_data")] public SpaceData spaceData;
    [JsonProperty("kivergy_num")] public int kivergyNum;
    [JsonProperty("content_object_id_list")] public object contentObjectIdList;
    [JsonProperty("real_space_status")] public int realSpaceStatus;
    [JsonProperty("real_audit_status")] public int realAuditStatus;
    [JsonProperty("real_report_status")] public int realReportStatus;
    public string image;
    /// <summary>
    /// Here ext_data is an object that is mapped directly, while the posts above carry theirs as a
    /// string.
    /// </summary>
    [JsonProperty("ext_data")] public RealSpaceExt locationInfo;
    [JsonProperty("end_at")] public long endAt;
    [JsonProperty("create_at")] public long createAt;
    [JsonProperty("update_at")] public long updateAt;

    /// <summary>
    /// The pattern needs at least one entry: null space data, a null list and an empty list all
    /// give null, and of three contents only the first is converted. Each read converts again, so
    /// changes to the result are lost. JsonIgnore keeps this derived value out of written JSON.
    /// </summary>
    [JsonIgnore] public SpaceContent FirstContent => spaceData?.Contents is [var first, ..] ? first.ToObject<SpaceContent>() : null;
}

public class SpaceContent
{
    [JsonProperty("asset_id")] public string assetId;
    [JsonProperty("inner_content")] public InnerContent innerContent;
    [JsonProperty("object_id")] public string objectId;
    /// <summary>
    /// Nullable, so that a type missing from the JSON stays null and isn't taken for type 0.
    /// </summary>
    [JsonProperty("object_type")] public int? objectType;
}

public class InnerContent
{
    public string content, type;
}
