/*
 * Drives the 3D scene behind a chat through calls to the guest. Enter repeats its start call until
 * the reply is a usable number, passes that on through Covers, then sends the missed messages and
 * raises Started. Until then Show only remembers and stores the view, while Typing, Nudge and Use
 * send nothing; Repeat and Poke don't wait for the start. Leave ends the visit, after which late
 * replies to Enter and pending retries have no effect.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Tells the 3D part who chats, what was missed, and what the page covers, each time the page comes to the front.</summary>
sealed class ChatStage(PhoneScreen screen, Friend who, string container)
{
    /// <summary>
    /// Sent as cameraFovType, so these numbers are shared with the 3D part and can't be changed on
    /// this side alone.
    /// </summary>
    public const int Open = 0, Writing = 1, Acting = 2, Beginning = 5;
    const string Zone = "InteractiveZoneService", Start = "StartPrivateChat", Unread = "PlayPrivateChatEvent", View = "ChangePrivateChatCameraFov";
    /// <summary>
    /// A reply of NotThere or more is no share of the screen but means that the scene can't answer
    /// yet; Again is the wait before the next try.
    /// </summary>
    const float NotThere = 10, Again = 0.25f;

    /// <summary>
    /// Enter and Leave both raise visit, which outdates the callbacks of earlier visits. The view
    /// outlasts a visit, so Enter starts with the one last shown.
    /// </summary>
    int visit, view;
    bool started;

    /// <summary>How much of the screen the page covers.</summary>
    public event Action<float> Covers;

    public event Action Started;

    public void Enter(JArray unread, JObject background)
    {
        started = false;
        var here = ++visit;
        var start = new JObject
        {
            ["privateChatId"] = who.Id,
            ["chatFriend"] = new JObject { ["userId"] = who.Id, ["accountState"] = 0 },
            ["cameraParam"] = Camera(),
            ["chatBackGround"] = background,
        };
        // Both are stored under the container before the first call, whether or not a guest is
        // there to take it.
        Keep(Start, start);
        Keep(Unread, unread);
        Try();

        void Try()
        {
            // A retry can come due after Leave or a newer Enter; the older loop ends here.
            if (here != visit) return;
            Call(Start, start, reply =>
            {
                if (here != visit) return;
                // No guest, an error code and a result that isn't a number all arrive as null and
                // lead to another try.
                if (reply is not { } share || share >= NotThere)
                {
                    screen.Display.Motion.After(this, "again", Again, Try);
                    return;
                }
                started = true;
                Covers?.Invoke(share);
                // Started follows whatever the reply is, so a failure with the missed messages
                // doesn't hold up the hello.
                Call(Unread, unread, _ => Started?.Invoke());
            });
        }
    }

    public void Leave()
    {
        visit++;
        started = false;
        screen.Display.Motion.Stop(this, "again");
    }

    /// <summary>Something of the page has opened or closed.</summary>
    public void Show(int part)
    {
        // Callers may repeat the same part freely; only a change is stored and sent.
        if (view == part) return;
        view = part;
        var camera = new JObject { ["cameraParam"] = Camera() };
        Keep(View, camera);
        if (started) Call(View, camera, reply => { if (reply is { } share && share < NotThere) Covers?.Invoke(share); });
    }

    public void Typing(string kind)
    {
        if (started) Call("ChatInputStateChange", new JObject { ["actionType"] = kind });
    }

    /// <summary>Over the friend's head; 0 ends it.</summary>
    public void Nudge(int count)
    {
        if (started) Call(count > 0 ? "ChatShowDoWhat" : "ChatClearDoWhat", new JObject { ["press"] = true, ["count"] = count });
    }

    /// <summary>The user's avatar does it; the message to the friend comes from the 3D part.</summary>
    public bool Use(GoodsCard card)
    {
        // False tells the caller that nothing was sent, because the scene hasn't started.
        if (!started) return false;
        Call("ChatUseAsset", new JObject
        {
            ["push_msg_key"] = card.NameKey,
            ["nickname"] = screen.Me.Name,
            ["profile"] = screen.Me.Picture ?? "",
            ["actionCount"] = 1,
            ["actionIcon"] = card.Picture,
            ["thumb_path"] = card.Picture,
            ["item_list"] = new JArray(new JObject { ["content_list"] = new JArray(new JObject { ["id"] = card.Id }) }),
        });
        return true;
    }

    /// <summary>An earlier action once more.</summary>
    public void Repeat(string user, JObject content)
    {
        // Keeps plain values only: from a number, a nested object and a null, just the number is
        // left.
        var flat = new JObject(content.Properties().Where(p => p.Value is JValue { Value: not null } && p.Name != "allAnimInfo"));
        screen.Guest?.Call("ChatMessageService", "MessageClick", new JObject { ["messageName"] = "QV:ActiveAction", ["uid"] = user, ["data"] = flat.ToString(Formatting.None) });
    }

    /// <summary>The friend's avatar feels it at once; the friend hears of it from the server.</summary>
    public void Poke() => screen.Guest?.Call("UnityIM", "AllType", new JObject
    {
        ["objectName"] = "QV:poke", ["conversationType"] = "private", ["targetId"] = who.Id, ["senderUserId"] = screen.MyId,
        ["content"] = new JObject { ["receiverId"] = who.Id }.ToString(Formatting.None),
    });

    JObject Camera() => new() { ["cameraFovType"] = view, ["chatAreaHeightMax"] = 0, ["chatAreaHeightMin"] = 0, ["keyboardHeight"] = 0 };

    void Keep(string action, JToken parameters) => screen.SceneStorage.Put(container, $"{Zone}#{action}", parameters);

    async void Call(string action, JToken parameters, Action<float?> then = null)
    {
        if (screen.Guest is not { } guest)
        {
            // Without a guest the callback runs at once, within the call, and not later through
            // the display.
            then?.Invoke(null);
            return;
        }
        var reply = await guest.Call(Zone, action, parameters);
        if (then == null) return;
        // A missing code counts as success. The number is read with a point whatever the language
        // of the device, so "0.45" gives 0.45.
        var result = reply.Get("code", 0) == 0 && float.TryParse((string)reply["result"], System.Globalization.CultureInfo.InvariantCulture, out var number) ? number : (float?)null;
        screen.Display.Post(() => then(result));
    }
}
