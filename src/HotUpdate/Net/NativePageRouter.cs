/*
 * Carries page requests to the host and brings answers back. Open wraps a route and its parameters
 * in PageRouterParams and sends them to the page router service. OpenForText and OpenForJson build
 * on it and call back once the call has completed.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Opens pages of the phone app.</summary>
public static partial class NativePageRouter
{
    const string Service = "PageRouterService", Action = "openPage";

    public interface INAPageRouterParams;

    public struct PageRouterParams
    {
        public string routePath;
        /// <summary>
        /// The @ only lets a C# keyword serve as a name; the field is called params.
        /// </summary>
        public object @params;
    }

    public class CustomRouterParms : Dictionary<string, object>, INAPageRouterParams;

    public class PreviewMediaRouterParms : INAPageRouterParams
    {
        public string previousPage, mediaType;
        public List<ImageModel> imageModel;
        public VideoModel videoModel;
        public string content, showType;
    }

    public class ImageModel
    {
        public string imageUrl;
        public int imageWidth, imageHeight;
    }

    public class VideoModel
    {
        public string videoUrl;
        public int videoWidth, videoHeight;
        public string videoPreviewUrl;
    }

    static ServiceBusCaller.AsyncService Open(string route, INAPageRouterParams parameters) =>
        NativeManager.SendNativeService(Service, Action, new PageRouterParams { routePath = route, @params = parameters });

    /// <summary>
    /// If Open returns no call, the callback never runs. Otherwise it gets true with the text, or
    /// false with null; needsText turns a valid answer without text into the second case.
    /// </summary>
    static void OpenForText(string route, CustomRouterParms parameters, Action<bool, string> callback, bool needsText = false)
    {
        var call = Open(route, parameters);
        if (call != null)
            call.completed += () =>
            {
                string text = call.IsValid ? Json.TextOf(call.Result) : null;
                bool done = call.IsValid && !(needsText && text == "");
                callback(done, done ? text : null);
            };
    }

    static void OpenForJson(string route, CustomRouterParms parameters, Action<bool, JToken> callback)
    {
        var call = Open(route, parameters);
        // Only a valid result is parsed; a failed call gives false and null.
        if (call != null)
            call.completed += () => callback(call.IsValid, call.IsValid ? Json.Parse(Json.TextOf(call.Result)) : null);
    }
}
