using System;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// What one says in a room: everybody there hears it, and it stands over one's head.
public sealed partial class RoomPage
{
    const int LongestLine = 120;
    const float AboveBar = 116, BelowLine = 60;
    const string Movements = "kFieldChatIMComponentElementNotification";
    const int ShowsKeyboard = 0;

    const string Short = "kFieldChatIMActionComponentElementNotification";
    const int Waits = 1, Writes = 2;

    View talk, speaking, shortLine, record;

    /// <summary>From here one goes on into other rooms: who is heard where one is now.</summary>
    string chat, room;

    View BuildTalk() => talk = new View
    {
        Name = "Talk", Width = 46, Height = 46, Corner = 23, Fill = SKColors.White, Shadow = Theme.Soft, Across = Align.Start, Down = Align.End,
        Margin = (19, 0, 0, AboveBar), Opacity = 0, Enabled = false, Tapped = BeginTalk,
    }.Add(new Icon("chat", 22, Theme.Ink, 2.2f));

    /// <summary>Also while nothing but the room shall be seen.</summary>
    /// <param name="of">The chat of which room; one that is being left has nothing to say here.</param>
    public void HideTalk(bool hides, string of = null)
    {
        if (talk == null || !string.IsNullOrEmpty(of) && chat != null && of != chat) return;
        if (hides) EndTalk();
        hidesRecord = hides;
        if (record != null) record.Visible = !hides;
        talk.Enabled = !hides && IsWide && speaking == null && shortLine == null;
        Screen.Display.Motion.Ease(talk, "fade", talk.Opacity, o => talk.Opacity = o, talk.Enabled ? 1 : 0, 0.2f);
    }

    bool hidesRecord;

    /// <summary>Not while something lies over the room, either.</summary>
    public void ShowRecord(View label)
    {
        record = label;
        label.Visible = !hidesRecord;
        talk.Parent.Add(label);
        talk.Parent.Relayout();
    }

    /// <summary>The 3D part is in the chat of a room, or leaves it.</summary>
    public void Join(bool joins, string group, string space)
    {
        if (joins) (chat, room) = (group, space);
        HideTalk(!joins, group);
    }

    /// <summary>A short line to write in, beside the 3D part's buttons above what it shows at the lower edge.</summary>
    public void ShowShortLine(bool isShown, float below)
    {
        shortLine?.RemoveSelf();
        shortLine = null;
        if (!isShown)
        {
            EndTalk();
            return;
        }
        shortLine = new View
        {
            Name = "ShortLine", Height = 44, Width = 176, Corner = 22, Fill = SKColors.White, Shadow = Theme.Soft, Across = Align.Start, Down = Align.End,
            Margin = (16, 0, 0, below + 12), Padding = (18, 0), Tapped = BeginTalk,
        }.Add(new Label(Say.Of("phone_say"), Theme.Body, Theme.Quiet, lines: 1) { Down = Align.Centre });
        talk.Parent.Add(shortLine);
        talk.Parent.Relayout();
    }

    void BeginTalk()
    {
        if (speaking != null) return;
        var bar = new InputBar(most: LongestLine);
        var draft = Screen.MyId + " room";
        Screen.Drafts.Follow(bar.Field, draft);
        bar.Sent = words =>
        {
            var sent = Screen.Drafts.Send(draft);
            Screen.Ask("phone/room/say", new JObject { ["space_id"] = room ?? owner ?? Screen.MyId, ["content"] = words }, answer =>
            {
                if (answer == null) Screen.Toast(Say.Of("phone_not_sent"));
                sent(answer != null);
            });
        };
        // The 3D part shows above it what one can do, and says when somebody taps beside both.
        bar.Margin = (0, 0, 0, BelowLine);
        speaking = new View { Name = "Speaking", Springy = false, Height = BelowLine + InputBar.Tall, Down = Align.End }.Add(bar);
        if (shortLine == null) ShowMovements();
        else TellShort(Writes);
        HideTalk(false);
        talk.Parent.Add(speaking);
        talk.Parent.Relayout();
        Screen.Display.SetFocus(bar.Field);
        Screen.Display.FocusChanged += Look;

        // Whoever is done with the keyboard is done with talking, too.
        void Look()
        {
            var focus = Screen.Display.Focus;
            while (focus != null && focus != bar) focus = focus.Parent;
            if (focus == bar) return;
            Screen.Display.FocusChanged -= Look;
            if (speaking == bar.Parent) EndTalk();
        }
    }

    void ShowMovements() => Screen.Tell(Movements, new JObject
    {
        ["active"] = true,
        ["imComponentHeight"] = Screen.ToPixels(BelowLine + InputBar.Tall),
        ["imComponentWidth"] = Screen.ToPixels(MathF.Min(InputBar.Widest, Screen.Display.Points.Width)),
    });

    public void EndTalk(int keyboard)
    {
        if (keyboard != ShowsKeyboard) EndTalk();
    }

    bool EndTalk()
    {
        if (speaking == null) return false;
        speaking.RemoveSelf();
        speaking = null;
        Screen.Display.SharesFocus = false;
        HideTalk(!IsWide);
        if (shortLine == null) Screen.Tell(Movements, new JObject { ["active"] = false });
        else TellShort(Waits);
        Screen.Display.SetFocus(null);
        return true;
    }

    void TellShort(int status)
    {
        shortLine.Enabled = status == Waits;
        shortLine.Opacity = status == Waits ? 1 : 0;
        Screen.Tell(Short, new JObject { ["status"] = status });
    }
}
