/*
 * Asks the host about one device permission, with or without leave to prompt the user. Both public
 * calls go through Ask, which sends the type as text and maps the number in the reply to a status.
 * If nothing could be sent, the result already carries an error.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>
/// The names are sent in lower case, Camera as "camera", so renaming one changes the request.
/// </summary>
public enum AuthorizationType { Location, Camera, Album, Audio, Microphone }

/// <summary>
/// The order matters: the host's 1, 2 and 3 are cast to Granted, Limited and Denied.
/// </summary>
public enum AuthorizationStatus { Unknow, Granted, Limited, Denied }

/// <summary>What the user allows the app on this device.</summary>
public static class AuthorizationServiceHelper
{
    public const string AuthorizationServiceName = "AuthorizationService";
    public const string ActionQuery = "queryAuthorization";
    public const string ActionRequest = "requestAuthorization";

    public static ICallbackWaitResult<AuthorizationStatus> QueryAuthorization(AuthorizationType type) => Ask(ActionQuery, type, "");

    /// <summary>The host may ask the user.</summary>
    public static ICallbackWaitResult<AuthorizationStatus> RequestAuthorization(AuthorizationType type, string fromPage) => Ask(ActionRequest, type, fromPage);

    /// <summary>
    /// An undefined value, such as a cast 9, is sent as "location".
    /// </summary>
    public static string ParseAuthorizationTypeToString(AuthorizationType type) =>
        (Enum.IsDefined(type) ? type : AuthorizationType.Location).ToString().ToLowerInvariant();

    public static AuthorizationStatus ParseAuthorizationStatus(int status) => status is >= 1 and <= 3 ? (AuthorizationStatus)status : AuthorizationStatus.Unknow;

    static ICallbackWaitResult<AuthorizationStatus> Ask(string action, AuthorizationType type, string page)
    {
        var call = NativeManager.SendNativeService(AuthorizationServiceName, action, new Dictionary<string, string>
        {
            ["authType"] = ParseAuthorizationTypeToString(type),
            ["page"] = page,
        });
        // A reply without authorizationStatus counts as 0 and so becomes Unknow.
        if (call != null)
            return call.MapResult(
                result => ParseAuthorizationStatus((int?)(result as JObject ?? JObject.Parse(Json.TextOf(result)))["authorizationStatus"] ?? 0),
                error => error.msg);
        var failed = new CallbackWaitResult<AuthorizationStatus>();
        failed.SetError("no host");
        return failed;
    }
}
