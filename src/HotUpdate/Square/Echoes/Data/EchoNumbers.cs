using System;
using System.Collections;
using Newtonsoft.Json.Linq;

/// <summary>Tells while somebody looks at a post that it has been answered once more.</summary>
public static class EchoNumbers
{
    const string NewEcho = "QV:BoopMatchNotify";

    /// <param name="told">Gets the post and how many answers its writer hasn't seen yet.</param>
    public static void Hear(Lifetime life, Action<string, int> told)
    {
        IEnumerator Receive(string action, JToken param, ServiceBusCaller.Result result)
        {
            Read(param, told);
            yield break;
        }
        life.HearMessages(ImType.MapSquareFocus, Receive);
    }

    static void Read(JToken param, Action<string, int> told)
    {
        if (Json.Parse(Json.TextOf(param)) is not JObject message || (string)message["objectName"] != NewEcho)
            return;
        var content = message["content"] is { Type: JTokenType.String } text ? Json.Parse((string)text) : message["content"];
        if (content is JObject && (int?)content["unread_num"] is { } unread and > 0)
            told((string)content["show_off_id"] ?? "", unread);
    }
}
