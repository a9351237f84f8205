/*
 * Packs an echo into a chat message, with JSON text inside JSON text: u3dData is a string within
 * data, which is itself a string. Thrown things carry their asset there, words the ids of their
 * movements.
 */
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>An answer to a post as it stands in the chat: what the 3D part acts out, and what the phone writes.</summary>
static class EchoMessage
{
    public static JObject Write(Echo echo) => new()
    {
        ["messageName"] = Records.MessageKind.Echo,
        ["uid"] = echo.From,
        ["data"] = Json.Text(new JObject
        {
            ["type"] = echo.Kind,
            ["u3dData"] = Json.Text(echo.Kind == Echo.Things ? new JObject { ["echoItemId"] = echo.Asset } : Acted(echo.Action)),
        }),
        ["post"] = echo.Post,
        ["echo"] = echo.Id,
        ["times"] = echo.Times,
        ["name"] = echo.NameKey,
        ["text"] = echo.Kind == Echo.Words ? echo.Text : "",
    };

    static JObject Acted(JObject action)
    {
        // Only the first resident action is passed on; ids that are missing become empty strings,
        // so all four keys are there.
        var (before, stays) = (Json.Object(action["preceding_action"]), Json.Object((action["resident_actions"] as JArray)?.First));
        return new()
        {
            ["preceding_id"] = before.Get("asset_id", ""), ["preceding_node_id"] = before.Get("node_id", ""),
            ["resident_id"] = stays.Get("asset_id", ""), ["resident_node_id"] = stays.Get("node_id", ""),
        };
    }
}
