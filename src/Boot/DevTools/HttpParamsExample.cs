using System;
using System.Security.Cryptography;

/// <summary>Made-up parameters of two phones, new ones in every run.</summary>
public static class HttpParamsExample
{
    public static readonly HttpParams samsung = Make("samsung", "SM-G9900");
    public static readonly HttpParams Oppo = Make("OPPO", "PEGM00");

    static HttpParams Make(string brand, string model)
    {
        string device = Guid.NewGuid().ToString();
        return new HttpParams
        {
            uv = "1.0.0",
            net_type = "wifi",
            uev = "1.0.0",
            api_version = "1.0.0",
            distribution = "GooglePlay",
            mobile_model = model,
            pkg = "kivoro",
            platform = "1",
            cv = "1.0.0",
            appid = "kivoro",
            uq_id = device,
            request_id = $"kivoro_{device}_{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}",
            brand = brand,
            suq_id = RandomNumberGenerator.GetString("0123456789", 20),
            anti_token = RandomNumberGenerator.GetHexString(34, lowercase: true),
            distinct_id = device,
        };
    }
}
