/*
 * Opens a sheet with ways to share something and returns a task that ends once the person has
 * chosen or left. Show reads the request, builds a button for each way and completes the task
 * through ended: Finish gives the chosen target, while dismissing or deleting gives null. Requests
 * for CommonFriendShare go to FriendPicker instead. Way, Symbol and First are helpers without
 * state.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Where something can go: to a friend, the clipboard, or the pictures folder.</summary>
static class ShareSheet
{
    public static Task<JToken> Show(PhoneScreen screen, JObject request)
    {
        if (request.Get<string>("sharedPurposeType") == "CommonFriendShare") return FriendPicker.Show(screen, request);
        var content = Json.Object(request["content"]);
        // Each takes the first of its keys that is not empty, or null when there is none; a lone
        // thumbnail serves as both picture and link.
        string picture = First(content, "thumbnail", "thumbnailPath"), link = First(content, "webUrl", "videoPath", "thumbnail");
        // Code awaiting the task runs apart from the tap that completes it, not inside it.
        var ended = new TaskCompletionSource<JToken>(TaskCreationOptions.RunContinuationsAsynchronously);
        Popup popup = null;
        var title = request.Get<string>("panelTitle");
        var preview = picture == null ? null : new Picture(picture, Theme.CardCorner) { Height = 190, Margin = (50, 0) };
        var ways = new Stack { Sideways = true, Gap = 14, Pack = Align.Centre };
        // Guests took it in one's own room: only there it can go.
        if (request.Get<string>("sharedPurposeType") == "GuestMomentShare") ways.Add(Way(Say.Of("phone_post_delete"), () =>
        {
            popup.Leave();
            screen.Tell("kGuestMomentDeleteNotification", new JObject { ["body"] = request["body"] });
            ended.TrySetResult(null);
        }, Symbol("delete", Theme.Coral)));
        if (!string.IsNullOrEmpty(link ?? title)) ways.Add(Way(Say.Of("phone_copy_link"), () =>
        {
            screen.Display.Copy(link ?? title);
            Finish("copy");
            screen.Toast(Say.Of("phone_copied"));
        }, Symbol("link", Theme.Sky)));
        foreach (var friend in screen.Friends.Take(8))
            ways.Add(Way(friend.Name, () => Send(friend), new Picture(friend.Picture, 30)));
        popup = new Popup(PhoneScreen.Sheet(string.IsNullOrEmpty(title) ? Say.Of("phone_share") : title, preview, new Scroller(true) { Height = 96 }.Add(ways), Buttons.Quiet(Say.Of("phone_cancel"), () => popup.Dismiss(), "SheetCancel")), true)
        {
            // TrySetResult lets the first result stand, so a dismissal after a choice changes
            // nothing.
            Dismissed = () => ended.TrySetResult(null),
        };
        screen.Show(popup);
        return ended.Task;

        // Finish closes the sheet and ends the task before the server answers, so a failed sending
        // is told only by the toast.
        async void Send(Friend to)
        {
            var (kind, message) = Message();
            Finish(to.Id);
            var answer = await screen.Ask("phone/chat/send", new JObject { ["targetId"] = to.Id, ["objectName"] = kind, ["content"] = message.ToString(Formatting.None) });
            screen.Toast(answer == null ? Say.Of("phone_not_sent") : Say.Of("phone_sent_to", to.Name));
        }

        (string Kind, JObject Content) Message()
        {
            var message = Json.Object(request["messageContent"]);
            var kind = request.Get<string>("messageType");
            // Without both a kind and content, a message is made up: a picture not starting with
            // http goes as an image, anything else as text with the link, the title or nothing.
            if (string.IsNullOrEmpty(kind) || message.Count == 0)
                (kind, message) = picture != null && !picture.StartsWith("http") ? ("RC:ImgMsg", new JObject { ["filePath"] = picture }) : ("RC:TxtMsg", new JObject { ["content"] = link ?? title ?? "" });
            // KeepFile may give another name for a file; where it gives null, the entry stays as
            // it was.
            foreach (var key in new[] { "filePath", "thumbnailPath", "imgUrl" })
                if (message.Get<string>(key) is { } file && screen.KeepFile?.Invoke(file) is { } kept) message[key] = kept;
            return (kind, message);
        }

        void Finish(string target)
        {
            popup.Leave();
            screen.Tell("kShareItemClickNotification", new JObject { ["body"] = request["body"], ["target"] = target });
            ended.TrySetResult(new JObject { ["target"] = target });
        }
    }

    static View Way(string word, System.Action tapped, View face)
    {
        face.Width = face.Height = 60;
        face.Across = Align.Centre;
        return new Stack { Name = word, Gap = 6, Width = 72, Tapped = tapped }.Add(face, new Label(word, Theme.Small, align: Align.Centre, lines: 1));
    }

    static View Symbol(string icon, SKColor colour) => new View { Corner = 30, Fill = Theme.Tint(colour) }.Add(new Icon(icon, 28, colour));

    static string First(JObject from, params IEnumerable<string> keys) => keys.Select(k => from.Get<string>(k)).FirstOrDefault(v => !string.IsNullOrEmpty(v));
}
