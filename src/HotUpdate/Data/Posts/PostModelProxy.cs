/*
 * Turns a raw post into the parsed, typed form that avatars and bubbles read. SetPostModel does
 * the main work and replaces what an earlier post left; SetStateInfo runs it first and then lays
 * the status's own link, privacy and topic over the result. The SetCustom methods and SetFromType
 * change single aspects afterwards, until the next SetPostModel overwrites them. Read is the
 * shared way from an inner text to an object, which the two buzz wrappers use as well.
 */
using System.Collections.Generic;
using System.Linq;

namespace App.Data.Models;

/// <summary>A post in the form that avatars and bubbles use.</summary>
public class PostModelProxy : IBubbleContextProvider
{
    /// <summary>Stands for "no animation".</summary>
    public const string DefaultAnimation = "22092821120901010000015";

    const int Custom = 1;

    /// <summary>
    /// Decides IsCustom. SetPostModel takes over the post's value only if animations came with it.
    /// </summary>
    int _contentStateType;
    string _contentData;

    public PostContentShowType ContentShowType { get; set; }
    public PostDataType ContentType { get; set; } = PostDataType.NoText;
    public PostSourceFromType FromType { get; set; }
    public PostExtDataModel ExtData { get; set; }
    public long CreateTime { get; set; }

    /// <summary>What was posted, and by whom.</summary>
    public PostKivInfo KivInfo { get; set; } = new();

    public DovSpaceKivModelProxy Buzz { get; set; }
    public DovSpaceBuzzTopicModel BuzzTopic { get; set; }
    public AnimInfoGroup AnimGroup { get; set; } = new(DefaultAnimation);

    public bool IsCustom => _contentStateType == Custom;

    public PostDataType GetContentType() => ContentType;
    public string GetUserId() => KivInfo.KivIndexUserId;
    public string GetContentId() => KivInfo.KivIndexId;
    public string GetContentData() => _contentData;

    /// <summary>The user has no animation of an own choice.</summary>
    public bool IsUnknownStatus() => !IsCustom && AnimGroup.GetDefaultAnimInfo().AssetId == DefaultAnimation;

    /// <summary>Throws when one of the post's inner texts can't be read.</summary>
    public void SetPostModel(PostModel post)
    {
        _contentData = post.ContentData;
        ContentShowType = (PostContentShowType)post.ShowType;
        ContentType = post.ContentType;
        FromType = (PostSourceFromType)post.FromType;
        // Cleared before the first parse, so that when an inner text throws, no ext data, buzz or
        // topic of the earlier post remains. The animation group is replaced only after the state
        // text has been read.
        ExtData = null;
        Buzz = null;
        BuzzTopic = null;
        KivInfo = new();
        // Without a content id the fresh KivInfo stays unlinked, and GetUserId and GetContentId
        // return null.
        if (!string.IsNullOrEmpty(post.ContentId))
            (KivInfo.KivIndexType, KivInfo.KivIndexId, KivInfo.KivIndexUserId) = (PostKivIndexType.Content, post.ContentId, post.UserId);

        var state = Read<PostStateModel>(post.StateData);
        KivInfo.ShowNameKey = state?.ShowNameKey;
        KivInfo.ThumbnailUrl = state?.ThumbPath;
        // A post with ContentStateType 1 but a missing or empty animation array gets 0 here, so
        // IsCustom is false.
        _contentStateType = state?.AnimInfos is { Length: > 0 } ? post.ContentStateType : 0;
        AnimGroup = GroupOf(state);

        ExtData = Read<PostExtDataModel>(post.ExtData);
        // Null, empty, non-numeric or too large texts give 0 instead of an exception.
        CreateTime = long.TryParse(post.CreateTime, out long time) ? time : 0;
        if (Read<DovSpaceBuzzModel>(post.BuzzInfo) is { } buzz)
            Buzz = new(buzz);
    }

    public void SetStateInfo(state_info info)
    {
        // Has to come first: it replaces KivInfo and clears BuzzTopic, so anything set before it
        // would be lost.
        SetPostModel(info);
        // A status without a link of its own keeps the link to its content; privacy then stays
        // Public and BuzzTopic null.
        if (string.IsNullOrEmpty(info.kiv_index_id))
            return;
        KivInfo.KivIndexType = (PostKivIndexType)info.kiv_index_type;
        KivInfo.KivIndexId = info.kiv_index_id;
        KivInfo.KivIndexUserId = info.UserId;
        KivInfo.PrivilegeType = (PrivilegeType)info.privacy_status;
        if (!string.IsNullOrEmpty(info.BuzzTopicInfo?.TopicId))
            BuzzTopic = new() { TopicId = info.BuzzTopicInfo.TopicId, TopicTitle = info.BuzzTopicInfo.TopicTitle };
    }

    public void SetCustomAssetId(string assetId, int index = 0, IAnimItemInfoContents contents = null)
    {
        // Takes the custom mark away, so that IsUnknownStatus goes by the asset id alone.
        _contentStateType = 0;
        AnimGroup = new(new AnimItemInfo(assetId, index, contents));
    }

    /// <summary>
    /// Takes just the animations; name, thumbnail and custom mark stay. Null changes nothing,
    /// whereas a state without animations brings the default one back.
    /// </summary>
    public void SetCustomStateData(PostStateModel state)
    {
        if (state != null)
            AnimGroup = GroupOf(state);
    }

    public void SetFromType(PostSourceFromType type) => FromType = type;

    /// <summary>
    /// KivInfo, ExtData, Buzz and BuzzTopic are shared with the other proxy, so a change inside
    /// them shows in both. A later SetPostModel on either one doesn't reach the other, because it
    /// puts new objects in place.
    /// </summary>
    public void CopyFrom(PostModelProxy other)
    {
        _contentStateType = other._contentStateType;
        _contentData = other._contentData;
        FromType = other.FromType;
        ContentShowType = other.ContentShowType;
        ContentType = other.ContentType;
        KivInfo = other.KivInfo;
        ExtData = other.ExtData;
        CreateTime = other.CreateTime;
        Buzz = other.Buzz;
        BuzzTopic = other.BuzzTopic;
        AnimGroup = other.AnimGroup == null ? null : new(other.AnimGroup);
    }

    static AnimInfoGroup GroupOf(PostStateModel state)
    {
        // A null state, a missing array and an array of nulls all end in an empty list and so in
        // the default animation.
        List<PostAnimItemModel> items = [.. (state?.AnimInfos ?? []).Where(i => i != null)];
        return items.Count > 0 ? new(items) : new(DefaultAnimation);
    }

    internal static T Read<T>(string text) where T : class => string.IsNullOrEmpty(text) ? null : Json.Read<T>(text);
}

/// <summary>
/// The initialisers parse both inner texts once, at construction. The buzz must not be null, and an
/// unreadable text makes the constructor throw.
/// </summary>
public class DovSpaceKivModelProxy(DovSpaceBuzzModel buzz)
{
    public PostKivIndexType KivIndexType = (PostKivIndexType)buzz.KivIndexType;
    public string KivIndexId = buzz.KivIndexId;
    public string KivIndexUserId = buzz.KivIndexUserId;
    public PostBuzzType BuzzType = (PostBuzzType)buzz.BuzzType;
    public string BuzzId = buzz.BuzzId;
    public long CreationTime = buzz.CreationTime;
    public DovSpaceBuzzDataModel BuzzDataModel = PostModelProxy.Read<DovSpaceBuzzDataModel>(buzz.BuzzData);
    public DovSpaceBuzzExtDataModel BuzzExtraDataModel = PostModelProxy.Read<DovSpaceBuzzExtDataModel>(buzz.ExtData);
}

/// <summary>
/// Type, id and data are taken at construction; changing Model later doesn't update them.
/// </summary>
public class PostBuzzProxy(PostBuzzModel buzz)
{
    public PostBuzzType BuzzType { get; set; } = (PostBuzzType)buzz.BuzzType;
    [Newtonsoft.Json.JsonProperty("buzz_id")] public string BuzzId = buzz.BuzzId;

    /// <summary>Null for a post without any.</summary>
    public PostBuzzDataModel Data { get; set; } = PostModelProxy.Read<PostBuzzDataModel>(buzz.BuzzData);

    public PostBuzzModel Model { get; set; } = buzz;
}
