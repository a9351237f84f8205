/*
 * Writes, reads and clears what a room's things hold, over HTTP paths that differ only in their
 * last word. Updating and deleting return a wait result for the caller to follow, while reads
 * belong to a Lifetime and hand over an Answer. Reading a single thing is a list request with one
 * id, from whose reply the matching entry is picked.
 */
using System;
using System.Collections.Generic;
using DovFramework;

/// <summary>What somebody puts into a thing.</summary>
public class ContentUpdateRequsetParams
{
    /// <summary>The <see cref="type"/> of a picture's address.</summary>
    public const string Picture = "2";

    public string objectId, content, spaceId;
    public FunctionType objectType;
    public Dictionary<string, object> clientContent, extraContent;
    /// <summary>
    /// Sent as it stands, so 0 when unset. Only the get request replaces -1 with the kind of the
    /// shown room.
    /// </summary>
    public int scene_type;
    public string type, space_name;
    public bool color_block;
}

public class ContentGetRequestParams
{
    public string spaceId;
    public List<string> propsList;

    /// <summary>-1 is the kind of the room being shown.</summary>
    public int scene_type = -1;
}

public class ContentDeleteRequestParams
{
    public int sceneType;
    public string spaceId, objectId, objectOwnerId;
    public FunctionType objectType;
}

// Pictures in frames, texts on boards, videos on screens.
public partial class RoomNet
{
    /// <summary>
    /// Only a prefix: "update", "list" or "clean" is joined on without a separator.
    /// </summary>
    const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";

    /// <summary>
    /// The object type travels as its number. Fields that the caller leaves unset are still put in,
    /// with their null or default values.
    /// </summary>
    public ICallbackWaitResult<RoomPropContentUpdateResultMsg> UpdatePropContent(ContentUpdateRequsetParams theParams) =>
        HttpUtility.CommonHttpPostRequest<RoomPropContentUpdateResultMsg>(Contents + "update", new()
        {
            ["object_id"] = theParams.objectId, ["content"] = theParams.content, ["object_type"] = (int)theParams.objectType, ["space_id"] = theParams.spaceId,
            ["content_client"] = theParams.clientContent, ["content_extra"] = theParams.extraContent, ["scene_type"] = theParams.scene_type,
            ["type"] = theParams.type, ["space_name"] = theParams.space_name, ["color_block"] = theParams.color_block,
        });

    /// <param name="then">Gets a good null for a thing in which nothing is.</param>
    public void GetPropContent(Lifetime life, string spaceId, string thing, Action<Answer<RoomPropContentMsg>> then) =>
        GetPropsContent(life, new() { spaceId = spaceId, propsList = [thing] }, answer =>
            then(new(answer.Value?.ContentList?.Find(c => c?.ObjectId == thing), answer.Error, answer.IsGood)));

    /// <summary>
    /// Ids are joined by commas: ["a", "b"] becomes "a,b", and a null list becomes "". For -1 the
    /// kind is taken from Store at the time of the call.
    /// </summary>
    public void GetPropsContent(Lifetime life, ContentGetRequestParams theParams, Action<Answer<RoomPropContentResultMsg>> then) =>
        life.Fetch(Contents + "list", new
        {
            space_id = theParams.spaceId, scene_type = theParams.scene_type == -1 ? (int)Store.RoomType : theParams.scene_type, object_id = string.Join(',', theParams.propsList ?? []),
        }, then);

    public ICallbackWaitResult<RoomPropContentRemoveResultMsg> DeletePropContent(ContentDeleteRequestParams theParams) =>
        HttpUtility.CommonHttpPostRequest<RoomPropContentRemoveResultMsg>(Contents + "clean", new()
        {
            ["space_id"] = theParams.spaceId, ["object_id"] = theParams.objectId, ["object_type"] = (int)theParams.objectType,
            ["object_userid"] = theParams.objectOwnerId, ["scene_type"] = theParams.sceneType,
        });

    /// <summary>
    /// Space "7" with "a,b" gives "7_a,b". The order of the ids counts, so "b,a" makes another key.
    /// </summary>
    public static string GetCacheKey(string spaceId, string objectIds) => spaceId + "_" + objectIds;
}
