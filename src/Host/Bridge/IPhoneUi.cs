using System.Threading.Tasks;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace Host.Bridge;

/// <summary>What services may ask of the screen. Every answer comes on the main thread, after the call has returned.</summary>
public interface IPhoneUi
{
    void Toast(string text);

    /// <summary>Pixels of the window a point.</summary>
    float PixelsPerPoint => 2;

    /// <summary>Answers "positive", "negative" or "" (dismissed).</summary>
    Task<string> Dialog(JObject request);

    /// <summary>Shows, updates or hides a native view: loading cover, text input, video player, guide and so on, by the service's action.</summary>
    Task<JToken> Widget(string action, JObject request);

    /// <summary>Opens a page by its route; completes with what the page returns when it closes, or at once for pages that return nothing.</summary>
    Task<JToken> OpenPage(string route, JObject parameters);

    /// <summary>Closes the top page.</summary>
    Task Pop();

    /// <summary>A protobuf call about the phone itself: its volume, its pages, its conference. Null leaves it to the server.</summary>
    Task<IMessage> Message(string service, string action, ByteString data) => null;
}
