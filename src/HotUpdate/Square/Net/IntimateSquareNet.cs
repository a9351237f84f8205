using System;
using DovFramework;
using Newtonsoft.Json.Linq;

/// <summary>What the square of two asks.</summary>
public class IntimateSquareNet(SquareMdu mdu) : SquareRequests(mdu)
{
    const string GetIntimateSquareInfoApi = "api/proxy/content-core-server/state/info";
    const string FloatingUserInfoApi = "matching/api/v1/floating/user/info";

    public ICallbackWaitResult<SquareStatePostInfo> GetIntimateSquareInfo() =>
        WhileOpen(HttpUtility.CommonHttpGetRequest<SquareStatePostInfo>(GetIntimateSquareInfoApi, []));

    /// <summary>Tells whether it worked, and whether the user never met strangers before.</summary>
    public void GetFloatingNewUserInfo(Action<bool, bool> answer) =>
        Post<JObject>(FloatingUserInfoApi, [], (isSuccess, reply) => answer?.Invoke(isSuccess, (bool?)reply?["newUser4Floating"] ?? false));
}
