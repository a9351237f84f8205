/*
 * Uploads images and videos through the host and gives back just the address. Send builds the
 * request; Tell reports to a callback, while Wait fills a result that can be waited for. Both
 * leave the reply to Read. Unlike KivHelper, this class runs the callback even when nothing could
 * be sent, and treats a reply without an address as an error.
 */
using System;
using System.Collections.Generic;

/// <summary>Files go to the content servers through the host.</summary>
public static class NaUploadHelper
{
    const string ImageEmpty = "UploadPhotoToCDN async.Result is null or Empty", VideoEmpty = "UploadVideoToCDN async.Result is null or Empty";

    /// <summary>
    /// Item ids to the prefabs of their gift boxes; KivHelper.GetAssetsPath looks here too.
    /// </summary>
    static readonly Dictionary<string, string> _kivAssetsPath = new()
    {
        ["230607063935010100000125"] = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_ar/prefab/QV_ar_giftbox01_01_mod.prefab",
        ["230607064132010100000125"] = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_ar/prefab/QV_ar_giftbox02_01_mod.prefab",
    };

    /// <summary>
    /// The one part of the reply that is used.
    /// </summary>
    class Reply
    {
        public string url = null;
    }

    /// <summary>Success, address, error.</summary>
    public static ServiceBusCaller.AsyncService UploadImageToCDN(string bucketName, string path, Action<bool, string, string> callback) =>
        Tell(SendImage(bucketName, path), "UploadPhotoToCDN async.IsValid = False", ImageEmpty, callback);

    public static ICallbackWaitResult<string> UploadImageToCDN(string bucketName, string path, bool local = false) => Wait(SendImage(bucketName, path), ImageEmpty);

    /// <summary>
    /// Two plain strings pick the overload with bucket and path. To change the bucket here, name
    /// bizType or pass the bool before it.
    /// </summary>
    public static ICallbackWaitResult<string> UploadImageToCDN(string path, bool local = false, string bizType = "story-uimage") =>
        UploadImageToCDN(bizType, path, local);

    public static ServiceBusCaller.AsyncService UploadVideoToCDN(string bucket, string path, Action<bool, string, string> callback) =>
        Tell(SendVideo(bucket, path), "UploadVideoToCDN async.IsValid = False", VideoEmpty, callback);

    public static ICallbackWaitResult<string> UploadVideoToCDN(string bucket, string path) => Wait(SendVideo(bucket, path), VideoEmpty);

    public static ICallbackWaitResult<string> UploadVideoToCDN(string path) => UploadVideoToCDN("kiv-image", path);

    /// <summary>
    /// The check comes first because a dictionary lookup throws on a null key. An unknown key gives
    /// null.
    /// </summary>
    public static string GetAssetsPath(string key) => string.IsNullOrEmpty(key) ? null : _kivAssetsPath.GetValueOrDefault(key);

    static ServiceBusCaller.AsyncService SendImage(string bucket, string path) => Send("ImageService", "uploadImage", bucket, path);

    static ServiceBusCaller.AsyncService SendVideo(string bucket, string path) => Send("VideoService", "uploadVideo", bucket, path);

    /// <summary>
    /// The bucket is sent under the key "type".
    /// </summary>
    static ServiceBusCaller.AsyncService Send(string service, string action, string bucket, string path) =>
        NativeManager.SendNativeService(service, action, new Dictionary<string, string> { ["path"] = path, ["type"] = bucket });

    /// <summary>
    /// With no call the callback runs before the method returns, and null comes back as well. A
    /// caller that also reports the null would report the failure twice.
    /// </summary>
    static ServiceBusCaller.AsyncService Tell(ServiceBusCaller.AsyncService call, string failed, string empty, Action<bool, string, string> callback)
    {
        if (call == null)
        {
            callback?.Invoke(false, "", failed);
            return null;
        }
        call.completed += () =>
        {
            // Starts as null because Read, which sets it, is skipped for an invalid call.
            string url = null, error = call.IsValid ? Read(call, empty, out url) : failed;
            // Callbacks get "" in place of null for both texts.
            callback?.Invoke(error == null, url ?? "", error ?? "");
        };
        return call;
    }

    /// <summary>
    /// Gives a result even without a call; that one has already failed.
    /// </summary>
    static ICallbackWaitResult<string> Wait(ServiceBusCaller.AsyncService call, string empty)
    {
        var result = new CallbackWaitResult<string>();
        if (call == null)
        {
            result.SetError("the host is gone");
            return result;
        }
        call.completed += () =>
        {
            // Uses the host's own message, where Tell has a fixed text for an invalid call.
            string url = null, error = call.IsValid ? Read(call, empty, out url) : call.Error.msg ?? "";
            if (error == null)
                result.SetResult(url);
            else
                result.SetError(error);
        };
        return result;
    }

    // Gives the error; a reply without an address is one.
    static string Read(ServiceBusCaller.AsyncService call, string empty, out string url)
    {
        // An address of "x" gives no error and url "x". An empty text gives the caller's message,
        // a reply with no url or an empty one "the reply has no url", and malformed JSON the
        // parser's message.
        url = null;
        string text = Json.TextOf(call.Result);
        if (text == "")
            return empty;
        try
        {
            url = Json.Read<Reply>(text)?.url;
            return string.IsNullOrEmpty(url) ? "the reply has no url" : null;
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            return e.Message;
        }
    }
}
