/*
 * Gets the signed-in user's record through a retrying listener and hands it over as a promise.
 * TryRequest ties request, promise and listener together, and a version number shared with Reset
 * decides whether a reply still counts. A dropped reply leaves its promise pending: it neither
 * completes nor fails.
 */
using System.Collections.Generic;

public class RequestUserDetailInfosResult
{
    public RequestUserDetailInfosMsg userDetailInfos;
}

/// <summary>Asks the server for the signed-in user's own record. What arrives after a sign-out is dropped.</summary>
public class DovSpaceUserDetailsRequestDelegate
{
    const string RequestUserDetailsPath = "api/proxy/user/info/getloginuserdress";
    const int Retries = 2;

    int _currentVersion;

    public class UserDetailsRequest : PromiseResolver<RequestUserDetailInfosResult>
    {
        public bool showSelf;
    }

    public Promise<RequestUserDetailInfosResult> RequestMyDetailInfo() => TryRequest(new UserDetailsRequest { showSelf = true });

    public Promise<RequestUserDetailInfosResult> TryRequest(UserDetailsRequest request)
    {
        int version = _currentVersion;
        // Building the promise puts its two settling methods into the request; until then
        // InvokeCompletion and InvokeFailure would do nothing, so this comes before the sending.
        var promise = new Promise<RequestUserDetailInfosResult>(request);
        var listener = new HttpRequestListener<RequestUserDetailInfosMsg>(RequestUserDetailsPath, Retries);
        listener.AppendCallback(reply =>
        {
            if (version != _currentVersion)
                return;
            if (reply.success)
            {
                if (reply.value != null)
                    reply.value.is_me = 1;
                request.InvokeCompletion(new() { userDetailInfos = reply.value });
                return;
            }
            YLog.Error("=====>>>>Request user details failed => " + reply.error.msg);
            // Subscribers get an empty result object here, not null; its userDetailInfos is null.
            request.InvokeFailure(new());
        });
        listener.Get(new Dictionary<string, object>());
        return promise;
    }

    public void Reset() => _currentVersion++;
}
