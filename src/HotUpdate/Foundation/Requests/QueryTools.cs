/*
 * Reads and rewrites the query part of an address. ParseQueryString gives decoded names and
 * values, while ModifyGetParameters works on the written items and touches only those it sets.
 * Both use the escaping of Uri, where a space is %20 and a plus sign stays a plus when decoded.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework.CKNetwork;

/// <summary>Query strings of addresses.</summary>
public static class HttpUtility
{
    /// <summary>Items without a value, or with more than one "=", are left out.</summary>
    public static Dictionary<string, string> ParseQueryString(string query)
    {
        var parameters = new Dictionary<string, string>();
        foreach (string item in (query ?? "").TrimStart('?').Split('&'))
            if (item.Split('=') is { Length: 2 } parts)
                parameters[UrlDecode(parts[0])] = UrlDecode(parts[1]);
        return parameters;
    }

    /// <summary>Sets parameters; all others stay as they are written.</summary>
    public static string ModifyGetParameters(string originalUrl, Dictionary<string, string> parameters)
    {
        // A relative address throws here.
        var address = new Uri(originalUrl, UriKind.Absolute);
        var items = address.Query.TrimStart('?').Split('&', StringSplitOptions.RemoveEmptyEntries).ToList();
        foreach (var (name, value) in parameters)
        {
            string item = $"{UrlEncode(name)}={UrlEncode(value ?? "")}";
            // Names are compared decoded, so an escaped spelling is found too. Setting b to 3 in
            // "a=1&b=2" gives "a=1&b=3", in the same place.
            int at = items.FindIndex(i => UrlDecode(i.Split('=')[0]) == name);
            if (at < 0)
                items.Add(item);
            else
                items[at] = item;
        }
        return address.GetLeftPart(UriPartial.Path) + "?" + string.Join('&', items);
    }

    public static string UrlEncode(string value) => Uri.EscapeDataString(value);

    public static string UrlDecode(string value) => Uri.UnescapeDataString(value);
}
