using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>What the square of two asks.</summary>
public class IntimateSquareNet(SquareMdu mdu) : SquareRequests(mdu)
{
    const string GetIntimateSquareInfoApi = "api/proxy/content-core-server/state/info";
    const string FloatingUserInfoApi = "matching/api/v1/floating/user/info";

    /// <summary>Until it is there.</summary>
    public void FetchIntimateSquareInfo(Lifetime life, Action<Answer<SquareStatePostInfo>> then) =>
        life.Fetch(GetIntimateSquareInfoApi, new Dictionary<string, object>(), then);

    /// <summary>Tells whether it worked, and whether the user never met strangers before.</summary>
    public void GetFloatingNewUserInfo(Action<bool, bool> answer) =>
        Post<JObject>(FloatingUserInfoApi, [], (isSuccess, reply) => answer?.Invoke(isSuccess, (bool?)reply?["newUser4Floating"] ?? false));
}
