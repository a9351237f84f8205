using System.Collections.Generic;
using System.IO;
using Engine;
using framework.common;

/// <summary>A developer's store of request parameters, for requests made without the host.</summary>
public static class FileHttpParamsHelper
{
    static HttpParamsJson kept;

    static FileHttpParamsHelper() => TestReset.Register(static () => kept = null);

    public static string filePath => PathMgr.AssetDir + "HttpParamsJson.json";

    public static HttpParamsJson Read() => kept = Json.Read<HttpParamsJson>(File.ReadAllText(filePath));

    public static bool TryRead(string user, out HttpParams parameters) => (kept ?? Read()).Dictionary.TryGetValue(user, out parameters);

    public static void Save() => SafeFile.Write(filePath, Json.Write(Read()));

    /// <summary>Members without a value are left out.</summary>
    public static Dictionary<string, string> GetParamsDic(HttpParams parameters)
    {
        var values = new Dictionary<string, string>();
        foreach (var field in typeof(HttpParams).GetFields())
            if (field.GetValue(parameters) is string value)
                values.TryAdd(field.Name, value);
        return values;
    }
}
