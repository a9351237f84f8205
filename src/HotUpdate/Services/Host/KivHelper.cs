/*
 * Uploads images and videos by sending the host a path and a bucket. The result comes back in one
 * of two ways: through a callback hung on the call's completion, or through a wait result that
 * Wait fills in. Both read the reply with Read, where a null error means success.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>Files on their way to the content servers, through the host; and what stands in fields where users meet.</summary>
public static partial class KivHelper
{
    const string ImageEmpty = "UploadPhotoToCDN async.Result is null or Empty", VideoEmpty = "UploadVideoToCDN async.Result is null or Empty";
    const string UploadImage = ServiceConstant.UploadImageAction;

    /// <summary>
    /// What an image callback receives; url_full is filled from the reply's remoteUrl.
    /// </summary>
    public class ImageToCDNCallBack
    {
        public bool isSucces;
        public string url, noticeMsg, url_full, taskId;
    }

    public static ImageToCDNCallBack GetCallBackParams(bool isSucces, string url, string noticeMsg, string urlFull = null, string taskId = null) =>
        new() { isSucces = isSucces, url = url, noticeMsg = noticeMsg, url_full = urlFull, taskId = taskId };

    public static ServiceBusCaller.AsyncService UploadImageToCDN(string bucketName, string path, Action<ImageToCDNCallBack> callback, string taskId = null)
    {
        // Without a call the callback is not run; the null returned is the only sign, so callers
        // have to check it.
        var call = SendImage(bucketName, path, taskId, UploadImage);
        if (call != null)
            call.completed += () =>
            {
                string error = call.IsValid ? Read<Dictionary<string, string>>(call, ImageEmpty, out var reply) : Failed(out reply);
                // Success means that the reply could be read. A key that it lacks comes out as
                // null, the url included.
                callback?.Invoke(error == null
                    ? GetCallBackParams(true, reply.GetValueOrDefault("url"), "", reply.GetValueOrDefault("remoteUrl"), reply.GetValueOrDefault("taskId"))
                    : GetCallBackParams(false, "", error));
            };
        return call;

        // Exists to assign reply on the failing branch too, which the compiler demands before
        // reply is used below.
        static string Failed(out Dictionary<string, string> reply)
        {
            reply = null;
            return "UploadPhotoToCDN async.IsValid = False";
        }
    }

    /// <summary>
    /// For callers who wait instead of passing a callback; of the reply only the url is kept.
    /// </summary>
    public static ICallbackWaitResult<string> UploadImageToCDN(string bucketName, string path, bool local, string taskId, string actionName) =>
        Wait<Dictionary<string, string>>(SendImage(bucketName, path, taskId, actionName), ImageEmpty, reply => reply.GetValueOrDefault("url"));

    /// <summary>
    /// Uses the "story-uimage" bucket and sends no task id.
    /// </summary>
    public static ICallbackWaitResult<string> UploadImageToCDN(string path, bool local = false) => UploadImageToCDN("story-uimage", path, local, null, UploadImage);

    /// <summary>Success, address, error.</summary>
    public static ServiceBusCaller.AsyncService UploadVideoToCDN(string bucket, string path, Action<bool, string, string> callback)
    {
        // As with images, a null call leaves the callback unrun. Once it does run, address and
        // error are "" rather than null.
        var call = SendVideo(bucket, path);
        if (call != null)
            call.completed += () =>
            {
                UploadVideoResultDataClass reply = null;
                string error = call.IsValid ? Read(call, VideoEmpty, out reply) : "UploadVideoToCDN async.IsValid = False";
                callback?.Invoke(error == null, reply?.url ?? "", error ?? "");
            };
        return call;
    }

    public static ICallbackWaitResult<string> UploadVideoToCDN(string bucket, string path) =>
        Wait<UploadVideoResultDataClass>(SendVideo(bucket, path), VideoEmpty, reply => reply.url);

    /// <summary>
    /// Uses the "kiv-image" bucket.
    /// </summary>
    public static ICallbackWaitResult<string> UploadVideoToCDN(string path) => UploadVideoToCDN("kiv-image", path);

    /// <summary>
    /// The bucket travels under the key "type". The taskId entry is sent even when it is null.
    /// </summary>
    static ServiceBusCaller.AsyncService SendImage(string bucket, string path, string taskId, string action) =>
        NativeManager.SendNativeService(ServiceConstant.ImageService, action, new Dictionary<string, string> { ["taskId"] = taskId, ["path"] = path, ["type"] = bucket });

    static ServiceBusCaller.AsyncService SendVideo(string bucket, string path) =>
        NativeManager.SendNativeService(ServiceConstant.VideoService, ServiceConstant.UploadVideoAction, new Dictionary<string, string> { ["path"] = path, ["type"] = bucket });

    /// <summary>
    /// Turns a call into a wait result. With no call the result has failed before it is returned,
    /// so callers need no null check.
    /// </summary>
    static ICallbackWaitResult<string> Wait<T>(ServiceBusCaller.AsyncService call, string empty, Func<T, string> url) where T : class
    {
        var result = new CallbackWaitResult<string>();
        if (call == null)
        {
            result.SetError("no host");
            return result;
        }
        call.completed += () =>
        {
            T reply = null;
            // An invalid call passes on the host's own message here, where the callback forms give
            // a fixed text.
            string error = call.IsValid ? Read(call, empty, out reply) : call.Error.msg ?? "";
            if (error == null)
                result.SetResult(url(reply));
            else
                result.SetError(error);
        };
        return result;
    }

    // Gives the error.
    static string Read<T>(ServiceBusCaller.AsyncService call, string empty, out T reply) where T : class
    {
        // An empty reply, or one that reads as null, gives the caller's text. Malformed JSON gives
        // the parser's message, and other exceptions pass through.
        reply = null;
        string text = Json.TextOf(call.Result);
        if (text == "")
            return empty;
        try
        {
            reply = Json.Read<T>(text);
            return reply == null ? empty : null;
        }
        catch (JsonException e)
        {
            return e.Message;
        }
    }
}
