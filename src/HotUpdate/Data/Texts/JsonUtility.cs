using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace DovFramework.Utility;

/// <summary>
/// JSON texts without members that are null or have their type's default. A record whose constructor sets
/// something else comes back changed from such a text.
/// </summary>
public static class KivoroJsonUtility
{
    public static T Json2Object<T>(string json) => Json.Read<T>(json);

    public static string Object2Json(object o) => o == null ? "{}" : Json.WriteBrief(o);

    public static string ToJsonArray<T>(List<T> list) => "[" + string.Join(',', (list ?? []).Select(item => Json.Write(item))) + "]";

    /// <summary>Lines for a reader. It knows nothing of quotes.</summary>
    public static string JsonStringFormat(string sourceJson)
    {
        var text = new StringBuilder();
        int level = 0;
        void NewLine() => text.Append('\n').Append('\t', int.Max(level, 0));
        for (int i = 0; i < sourceJson.Length; i++)
        {
            char c = sourceJson[i];
            bool comma = i + 1 < sourceJson.Length && sourceJson[i + 1] == ',';
            if (c is '{' or '[')
            {
                level++;
                text.Append(c);
                NewLine();
                continue;
            }
            bool closes = c is '}' or ']';
            if (closes)
            {
                level--;
                NewLine();
            }
            text.Append(c);
            if (comma)
            {
                text.Append(',');
                i++;
            }
            if (closes || comma)
                NewLine();
        }
        return text.ToString();
    }
}

/// <summary>The same by shorter names.</summary>
public static class JsonUtility
{
    public static T Json2Object<T>(string json) => KivoroJsonUtility.Json2Object<T>(json);
    public static T ToObject<T>(string json) => KivoroJsonUtility.Json2Object<T>(json);
    public static string Object2Json(object o) => KivoroJsonUtility.Object2Json(o);
    public static string ToJson(object obj) => KivoroJsonUtility.Object2Json(obj);
    public static string ToJsonArray<T>(List<T> list) => KivoroJsonUtility.ToJsonArray(list);
    public static string JsonStringFormat(string sourceJson) => KivoroJsonUtility.JsonStringFormat(sourceJson);
}
