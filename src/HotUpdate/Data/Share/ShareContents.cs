/*
 * Holds the parts that GlobalShareData puts together: ShareContent for the share page, a kind of
 * BaseMessageContent for the chat, and ExtraParams for a post. Message and post can both carry a
 * POIShareAction, which names a page of the host and the scene to open there.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

// What a share carries.
namespace App.Data.Models;

public class BaseBody(int hashCode)
{
    /// <summary>
    /// The initialiser reads the constructor's parameter of the same name, not the field.
    /// </summary>
    public int hashCode = hashCode;
}

/// <summary>
/// Being a JObject, it takes any keys and is written as a plain JSON object.
/// </summary>
public class AnalyticsContent : JObject;

/// <summary>For a share that becomes a post.</summary>
public class ExtraParams
{
    public string postFrom;
    public string topicValue;
    public string content;
    public POIShareAction action;
    public int sourceType;
}

/// <summary>The instant message of a share to a chat.</summary>
public class BaseMessageContent;

/// <summary>
/// Json.NET writes these fields even through a BaseMessageContent reference, since it goes by the
/// runtime type. Reading back into the base type would lose them.
/// </summary>
public class SharePostMessageContent : BaseMessageContent
{
    public string title;
    public string content;
    public string imgUrl;
    public string url;
    public ExtraMessage extra;
}

public class ExtraMessage
{
    public string userId;
    public string nickname;
    public string profile;
    public string contentType;
    public POIShareAction action;
    public int sourceType;
}

public class POIShareAction
{
    /// <summary>The host's page.</summary>
    public string path;
    public POIShareActionParams parameters;
}

public class POIShareActionParams
{
    public string previousPage;
    public string bizId;
    public string bizType;
    public string creatorUserid;
    public string targetId;
    public string sceneName;
    /// <summary>
    /// Values may differ in type: a room share puts the user's id in as text and cameraFovType as
    /// the number 1.
    /// </summary>
    public Dictionary<string, object> sceneData;
}

public class ARKivMessageContent : BaseMessageContent
{
    public string filePath;
    public string thumbnailPath;
}

/// <summary>What the share page shows.</summary>
public class ShareContent
{
    /// <summary>
    /// A file on the device, whereas CreateGuestGallery puts the picture's address into thumbnail.
    /// </summary>
    public string thumbnailPath;
    public string thumbnail;
    public string title;
    public string description;
    public string webUrl;
    public string videoPath;

    /// <summary>
    /// A shared picture has no field of its own; its path goes in as the thumbnail.
    /// </summary>
    public static ShareContent CreateImg(string path) => new() { thumbnailPath = path };

    public static ShareContent CreateAssetUnlock(string webUrl) => new() { webUrl = webUrl };

    /// <summary>
    /// An empty thumbnail path becomes null, so that "no thumbnail" has a single form.
    /// </summary>
    public static ShareContent CreateARKivVideo(string videoPath, string thumbnailPath) =>
        new() { videoPath = videoPath, thumbnailPath = string.IsNullOrEmpty(thumbnailPath) ? null : thumbnailPath };
}

/// <summary>A thing that was shared to a chat.</summary>
public class ImShareContentBean
{
    public string actionDes;
    public string actionType;
    public string assetId;
    public int disposable;
    public string filePath;
    public string itemId;
    public string showName;
    public string thumbPath;
}
