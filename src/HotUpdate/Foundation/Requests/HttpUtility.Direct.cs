/*
 * Sends web requests straight to an address and brings the outcome to a callback. The overloads
 * with a prefix join their URL in Address and go through Run, which sets the headers and chooses
 * between success and failed. Those with a bare url build on one GET that calls back on success
 * only and merely logs a failure, so their callers don't hear of it.
 */
using System;
using System.Collections.Generic;
using System.Text;

namespace HotUpdate.FrameWork.Utility;

// Requests without the host.
public static partial class HttpUtility
{
    /// <summary>
    /// Shared by all calls: Address clears it before use and returns a finished string, so nothing
    /// in it has to last between calls.
    /// </summary>
    static readonly StringBuilder URLStringBuilder = new();

    public static void WebRequestGet(string api, Dictionary<string, object> dic, Action<WebRequest> successAction, Action<WebRequest> failAction) { }

    public static void WebRequestPost(string api, Dictionary<string, object> dic, Action<WebRequest> successAction, Action<WebRequest> failAction) { }

    public static Routine WebRequestGet(
        string urlPrefix, string api, Dictionary<string, string> paramsDic, Dictionary<string, string> headerDic, Action<WebRequest> success, Action<WebRequest> failed) =>
        Run(new WebRequest(Address(urlPrefix, api, paramsDic)), headerDic, success, failed);

    public static Routine WebRequestPost(
        string urlPrefix, string api, string postData, Dictionary<string, string> paramsDic, Dictionary<string, string> headerDic,
        Action<WebRequest> success, Action<WebRequest> failed)
    {
        headerDic ??= [];
        // A content type given by the caller wins. Otherwise the entry is added to the caller's
        // own dictionary, or to the new one when null was passed.
        headerDic.TryAdd("Content-Type", "application/json");
        return Run(
            new WebRequest(Address(urlPrefix, api, paramsDic), "POST").SetBody(StringToUtf8Bytes(postData), headerDic["Content-Type"]),
            headerDic, success, failed);
    }

    public static Routine WebRequestGet(string url, Action<WebRequest> ac) => CoroutineUtility.WebRequest(url, new WebRequest(url), request =>
    {
        if (request.Result != WebResult.Success)
            YLog.Error($"Download Error:{request.Error}Url:{url} ");
        else
            ac(request);
    });

    public static void WebRequestGetText(string url, Action<string> ac) => WebRequestGet(url, request =>
    {
        YLog.Debug("get text finish \n" + request.Text);
        ac(request.Text);
    });

    public static void WebRequestGetDownLoad(string url, string filePath) => WebRequestGet(url, request =>
    {
        SafeFile.Write(filePath, request.Bytes);
        YLog.Debug("download url finish \n" + url);
    });

    public static byte[] StringToUtf8Bytes(string input) => Encoding.UTF8.GetBytes(input);

    /// <summary>
    /// Prefix "p", api "/a" and x=1, y=2 give "p/a?x=1&amp;y=2&amp;"; with null parameters it is
    /// "p/a?". Names and values go in as they are, so the caller encodes what needs it.
    /// </summary>
    static string Address(string urlPrefix, string api, Dictionary<string, string> parameters)
    {
        URLStringBuilder.Clear().Append(urlPrefix).Append(api).Append('?');
        foreach (var (name, value) in parameters ?? [])
            URLStringBuilder.Append(name).Append('=').Append(value).Append('&');
        return URLStringBuilder.ToString();
    }

    static Routine Run(WebRequest request, Dictionary<string, string> headers, Action<WebRequest> success, Action<WebRequest> failed)
    {
        foreach (var (name, value) in headers ?? [])
            if (name != "Content-Type")
                request.SetHeader(name, value);
        return CoroutineUtility.WebRequest(request.Address, request, over =>
        {
            if (over.Result == WebResult.Success)
            {
                success?.Invoke(over);
                return;
            }
            // Logged before the callback and whether or not there is one, so a failure leaves a
            // trace even when failed is null.
            YLog.Error($"Download Error:{over.Error}Url:{over.Address} ");
            failed?.Invoke(over);
        });
    }
}
