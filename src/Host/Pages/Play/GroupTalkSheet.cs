/*
 * Shows a group's conversation in a sheet, with a field to write in and, if the request allows,
 * buttons for the microphone and for acting. Show builds the sheet, subscribes to screen.Heard and
 * then asks for earlier messages; Add appends both these and the new ones. The local functions
 * share the popup, the lines and isOpen, which says whether one's microphone is on. What the 3D
 * part must do, it is told through screen.Tell.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>All that was said where people play, each in the colour of their seat, and what is being said.</summary>
static class GroupTalkSheet
{
    const float Tall = 360;

    /// <param name="request">The conversation's "gid", in "nicknameBg" everybody's colour, and whether one may also speak and act here.</param>
    public static Popup Show(PhoneScreen screen, JObject request)
    {
        Popup popup = null;
        // A request without "mute" counts as muted, so the microphone starts as closed.
        var isOpen = !request.Get("mute", true);
        var group = request.Get("gid", "");
        // Each uid may occur only once, since ToDictionary throws on a repeated key. Users who
        // aren't listed get Blush later on.
        var colours = (request["nicknameBg"] as JArray ?? []).OfType<JObject>().ToDictionary(one => one.Get("uid", ""), one => Theme.Parse(one.Get("color", ""), Theme.Blush));
        var lines = new Stack { Gap = 10, Padding = (2, 4) };
        var empty = new Label(Say.Of("phone_talk_empty"), Theme.Body, Theme.Quiet, Align.Centre, 2) { Margin = (20, 60) };
        lines.Add(empty);
        var list = new Scroller { Height = Tall };
        list.Add(lines);
        var field = new TextField(Say.Of("phone_say")) { Name = "TalkText", Fill = SKColors.White, Corner = 22, MaxLength = 600, Grow = 1, Padding = (18, 11.5f) };
        var say = screen.TalkIn(field, group, "phone/play/say", static words => new JObject { ["content"] = words });
        field.Entered = Send;
        var write = Stack.Row(10);
        if (request.Get("displayEmojiIcon", false)) write.Add(Buttons.Round("smile", Act, "TalkAct"));
        var (sign, speak) = (new Icon("mic", 22, Theme.Ink, 2.2f), new View { Name = "TalkMicrophone", Width = 44, Height = 44, Corner = 22, Shadow = Theme.Soft, Down = Align.End, Tapped = Speak });
        if (request.Get("displayMicIcon", false)) write.Add(speak.Add(sign));
        // Sets the first colours from isOpen; later calls follow an answer about the room.
        ShowMicrophone();
        write.Add(field, new View { Name = "TalkSend", Width = 44, Height = 44, Corner = 22, Fill = Theme.Coral, Tapped = Send, Down = Align.End }.Add(new Icon("send", 22, SKColors.White, 2.6f)));
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_talk"), list, write), true) { Body = { Name = "GroupTalk" } };
        screen.Show(popup);
        // Subscribed before the earlier messages are asked for, so that one arriving during the
        // request isn't missed.
        screen.Heard += Hear;
        screen.Ask("phone/group/missed", new JObject { ["group"] = group, ["version"] = 0 }, said =>
        {
            foreach (var message in (said as JArray ?? []).OfType<JObject>()) Add(message);
        });
        return popup;

        void Hear(Push push)
        {
            // The handler is taken off here, by the first push that comes after the popup began to
            // close, and that push is not shown.
            if (popup.Closing) screen.Heard -= Hear;
            // Also when the game, or whoever has silenced one, has closed it.
            else if (push is Push.Play { What: RoomEvent.Microphone or RoomEvent.Silenced } play && play.User == screen.MyId)
                screen.Ask("phone/play/room", null, room =>
                {
                    // The push only says that something changed for oneself; the state is read
                    // from one's own entry among the members. No room, no entry or no "microphone"
                    // all give false.
                    isOpen = (room?["members"] as JArray)?.OfType<JObject>().Any(member => member.Get("user", "") == screen.MyId && member.Get("microphone", false)) == true;
                    ShowMicrophone();
                });
            else if (push is Push.Call { Parameters: JObject message } && message.Get("targetId", "") == group) Add(message);
        }

        void Add(JObject message)
        {
            // Other kinds of message are dropped, so the sheet shows text alone.
            if (message.Get("objectName", "") != MessageKind.Text) return;
            var (content, user) = (Json.Object(message["content"]), message.Get("senderUserId", ""));
            empty.Visible = false;
            // One's own lines stand at the end side, others' at the start; the name has the colour
            // of its user, the text is on white.
            lines.Add(new Stack { Gap = 3, Across = user == screen.MyId ? Align.End : Align.Start, MaxWidth = 290 }.Add(
                new View { Corner = 10, Fill = colours.GetValueOrDefault(user, Theme.Blush), Padding = (10, 2), Across = user == screen.MyId ? Align.End : Align.Start }
                    .Add(new Label(Json.Object(content["userInfo"]).Get("name", ""), Theme.SmallStrong, lines: 1)),
                new View { Corner = 18, Fill = SKColors.White, Padding = (14, 9), Across = user == screen.MyId ? Align.End : Align.Start }.Add(new Label(content.Get("content", ""), Theme.Body))));
            // The new line must be laid out before End is read, or the list would scroll only to
            // where it ended before.
            lines.Relayout();
            screen.Display?.Layout();
            list.Offset = list.End;
        }

        // Only paints. A tap on the microphone doesn't change isOpen: it asks the 3D part to mute
        // if open, or unmute if closed, and the colours follow once the room has been asked again.
        void ShowMicrophone()
        {
            (speak.Fill, sign.Colour) = isOpen ? (Theme.Coral, SKColors.White) : (SKColors.White, Theme.Ink);
            speak.Repaint();
        }

        // The game asks for the permission, and says why not.
        void Speak() => screen.Tell("MuteAudioEvent", new JObject { ["mute"] = isOpen });

        void Act()
        {
            // The sheet makes room first, then the 3D part is told to show its own board.
            popup.Leave();
            screen.Tell("DisplayEmojBoardEvent");
        }

        void Send()
        {
            // Spaces around the words are cut off, and a text of nothing but spaces sends nothing.
            if (field.Text.Trim() is { Length: > 0 } words) say(words);
        }
    }
}
