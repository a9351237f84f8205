using System.Collections.Generic;

/// <summary>What the host adds to every server request.</summary>
public struct HttpParams
{
    public string uv, net_type, uev, api_version, distribution, mobile_model, pkg, platform, cv, appid, uq_id, request_id, brand, suq_id, anti_token, distinct_id;
}

/// <summary>By user id or phone number.</summary>
public class HttpParamsJson
{
    public Dictionary<string, HttpParams> Dictionary = [];
}
