/*
 * Runs a voice room from joining to leaving. Open fetches the description and pushes the page,
 * Build lays talk, foot and header over the scene, SceneShown enters the room and its voice
 * conference, and Hidden leaves once the page is off the stack. While the page is shown, Heard
 * turns pushes into lines of talk or a Refresh from the server. Write and EndWriting swap foot for
 * the input bar and tell the game how much room that takes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>
/// A voice room: the 3D part shows its game in the middle; who is there, what is said and one's own microphone are the phone's.
/// </summary>
public sealed class VoiceRoomPage : ScenePage
{
    /// <summary>
    /// Lines is how many stay on the screen; LongestLine is the limit given to the input bar.
    /// </summary>
    const int Lines = 4, LongestLine = 200;
    const float Fade = 14;

    /// <summary>
    /// The owner is the one named on joining; ShowPeople marks the host by it.
    /// </summary>
    readonly string id, owner;
    readonly Label title = new("", Theme.Strong, lines: 1), count = new("", Theme.Tiny, Theme.Quiet, lines: 1);
    readonly Stack said = new() { Name = "Said", Gap = 6, Down = Align.End, Across = Align.Start, MaxWidth = 330 };
    readonly Icon microphone = new("mic", 22, Theme.Ink, 2.2f);
    View header, foot, speak;
    /// <summary>
    /// The bar while one writes, otherwise null. This alone tells whether writing is going on, for
    /// the foot, the back key and the 3D part's question about the board.
    /// </summary>
    InputBar writing;
    /// <summary>
    /// isMicrophoneOpen is taken from the server in Refresh. isLeaving keeps the server from being
    /// asked to leave twice, and hasEntered keeps the room from being entered twice.
    /// </summary>
    bool isMicrophoneOpen, isLeaving, hasEntered;

    public VoiceRoomPage(JObject room) : base(room.Get("name", ""), "VoiceRoomScene")
    {
        (id, owner) = (room.Get("room", ""), room.Get("owner", ""));
        SceneData = new JObject { ["roomInfo"] = room["roomInfo"] };
        ClosesItself = true;
    }

    /// <summary>The 3D part needs the room's description before it can open.</summary>
    public static void Open(PhoneScreen screen, JObject joined) => screen.Ask("phone/play/party", null, party =>
    {
        // Without a description there is nothing for the 3D part to open, so no page is pushed.
        if (party is not JObject found)
        {
            screen.Toast(Say.Of("phone_play_gone"));
            return;
        }
        // Written into the caller's own object, from which the constructor passes it on to the
        // scene.
        joined["roomInfo"] = found["roomInfo"];
        screen.Push(new VoiceRoomPage(joined));
    });

    protected override View Build()
    {
        header = new Stack { Sideways = true, Gap = 10, Padding = (18, Theme.StatusBar + 4, 18, 0), Down = Align.Start }.Add(
            Buttons.Round("back", AskToLeave, "Back"),
            new Stack { Name = "WhoIsHere", Corner = 22, Height = 44, Fill = SKColors.White.WithAlpha(235), Shadow = Theme.Soft, Padding = (16, 4), Tapped = ShowPeople }.Add(title, count));
        speak = new View { Name = "Microphone", Width = 46, Height = 46, Corner = 23, Fill = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre, Tapped = SwitchMicrophone }.Add(microphone);
        foot = new Stack { Sideways = true, Gap = 10, Padding = (18, 0, 18, 26), Down = Align.End }.Add(
            new View { Name = "SaySomething", Grow = 1, Height = 46, Corner = 23, Fill = SKColors.White.WithAlpha(235), Shadow = Theme.Soft, Padding = (18, 0), Tapped = Write }
                .Add(new Label(Say.Of("phone_say"), Theme.Body, Theme.Quiet, lines: 1) { Down = Align.Centre }),
            speak);
        var page = base.Build();
        // Foot takes 72 from below, 46 high above a padding of 26, so a padding of 88 leaves 16
        // free under the last line.
        page.Insert(0, new View { Padding = (18, 0, 18, 88) }.Add(said));
        page.Insert(1, foot);
        page.Insert(2, header);
        return page;
    }

    public override void Shown()
    {
        base.Shown();
        // Taking off first keeps the handlers single should Shown run twice in a row.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Screen.Announced -= Announced;
        Screen.Announced += Announced;
        // Nothing is heard while the page is hidden, so the state is read anew on coming back.
        Refresh();
    }

    public override void Hidden()
    {
        base.Hidden();
        // Comes before the look at the stack: a page that is merely covered stops listening as
        // well, but stays in the room.
        Screen.Heard -= Heard;
        Screen.Announced -= Announced;
        if (Screen.Stack.Contains(this)) return;
        Leave();
    }

    /// <summary>The 3D part listens now, and learns which conversation is this room's.</summary>
    public override void SceneShown()
    {
        base.SceneShown();
        if (hasEntered) return;
        // Set before asking, so that a scene shown again doesn't enter a second time.
        hasEntered = true;
        Screen.Ask("phone/play/party/in", null, _ => { });
        Screen.Call("LiveService", "startConference");
    }

    /// <summary>The game says how much of the phone's own it leaves room for.</summary>
    internal override bool Told(string action, JObject request)
    {
        // Other actions are left to the caller by answering false.
        if (action != "updateUIState") return false;
        var isVisible = request.Get("allUIVisible", true);
        // The parent of said is hidden, the padded view that Build puts around the lines.
        header.Visible = said.Parent.Visible = isVisible;
        foot.Visible = isVisible && writing == null;
        if (!isVisible) EndWriting();
        return true;
    }

    void Announced(string name, JToken body)
    {
        switch (name)
        {
            case "XUnityKivChatLoaded" or "XUnityKivkaraLoaded":
                // A 3D part that has loaded anew has to be brought back into the room.
                Screen.Ask("phone/play/return", new JObject { ["room"] = id }, _ => { });
                break;
            case "VoiceRoomHideInputKeyboard" or "VoiceRoomCloseDialog":
                // Does nothing when nobody is writing.
                EndWriting();
                break;
        }
    }

    void Heard(Push push)
    {
        switch (push)
        {
            // Stands before the general case, which would match too. If another person is sent
            // away, the condition fails and the list is merely refreshed.
            case Push.Play { What: RoomEvent.SentAway or RoomEvent.Closed } gone when gone.Room == id && (gone.What == RoomEvent.Closed || gone.User == Screen.MyId):
                // Set before closing, so that Leave doesn't ask the server to leave a room that
                // one is already out of.
                isLeaving = true;
                Screen.Toast(Say.Of(gone.What == RoomEvent.Closed ? "phone_play_over" : "phone_play_sent_away"));
                Close();
                break;
            case Push.Play play when play.Room == id:
                Refresh();
                break;
            // Only text for this room's own group becomes a line of talk.
            case Push.Call { Parameters: JObject message } when message.Get("targetId", "") == PlayRoom.GroupOf(id) && message.Get("objectName", "") == MessageKind.Text:
                var content = Json.Object(message["content"]);
                Show(Json.Object(content["userInfo"]).Get("name", ""), content.Get("content", ""));
                break;
        }
    }

    void Refresh() => Screen.Ask("phone/play/room", new JObject { ["room"] = id }, answer =>
    {
        // A missing answer leaves everything on the screen as it was.
        if (answer is not JObject room) return;
        var members = (room["members"] as JArray ?? []).OfType<JObject>().ToList();
        title.Text = Title;
        count.Text = Say.Of("phone_play_here", members.Count.ToString());
        // Null, when one isn't in the list, counts as closed.
        isMicrophoneOpen = members.Find(member => member.Get("user", "") == Screen.MyId)?.Get("microphone", false) == true;
        microphone.Colour = isMicrophoneOpen ? SKColors.White : Theme.Ink;
        speak.Fill = isMicrophoneOpen ? Theme.Coral : SKColors.White;
        header.Relayout();
    });

    void Show(string name, string words)
    {
        var line = new Stack { Sideways = true, Gap = 6, Corner = 16, Fill = Theme.Ink.WithAlpha(130), Padding = (12, 6), Across = Align.Start }.Add(
            new Label(name, Theme.SmallStrong, Theme.Sun, lines: 1) { Down = Align.Start }, new Label(words, Theme.Small, SKColors.White, lines: 3));
        // Added first and counted afterwards: a fifth line pushes out the oldest, which is the
        // first child.
        said.Add(line);
        while (said.Children.Count > Lines) said.Children[0].RemoveSelf();
        said.Relayout();
        // The line stays for Fade, then its opacity runs down to 0, and only after that is it
        // removed.
        Screen.Display.Motion.After(line, "gone", Fade, () => Screen.Display.Motion.Ease(line, "fade", 1, o => line.Opacity = o, 0, 0.6f, line.RemoveSelf));
    }

    void Write()
    {
        // A second tap must not put another bar over the first.
        if (writing != null) return;
        var bar = writing = new InputBar(most: LongestLine);
        bar.Sent = words => Screen.Ask("phone/play/say", new JObject { ["content"] = words }, answer =>
        {
            // The field is emptied only if it still holds what was sent, so words typed while
            // waiting for the answer aren't lost; after a failure the text stays to be sent again.
            if (answer == null) Screen.Toast(Say.Of("phone_not_sent"));
            else if (bar.Field.Text.Trim() == words) bar.Field.Text = "";
        });
        foot.Visible = false;
        foot.Parent.Add(bar);
        foot.Parent.Relayout();
        Screen.Display.SetFocus(bar.Field);
        // The type 3 and this height make the game move up; EndWriting sends 0 for both.
        TellBoard(3, InputBar.Tall + 60);
        Screen.Display.FocusChanged += Look;

        void Look()
        {
            // Climbs from the focused view through its parents: if the bar is met, the focus is
            // still within it and writing goes on.
            var focus = Screen.Display.Focus;
            while (focus != null && focus != bar) focus = focus.Parent;
            if (focus == bar) return;
            // The handler belongs to one bar and takes itself off at the first focus outside it.
            Screen.Display.FocusChanged -= Look;
            // Writing may have ended another way by then, or a new bar have opened, which this one
            // mustn't close.
            if (writing == bar) EndWriting();
        }
    }

    void EndWriting()
    {
        if (writing is not { } bar) return;
        // Cleared before the bar is removed: if that moves the focus, Look finds that this bar is
        // no longer the current one and doesn't end it again.
        writing = null;
        bar.RemoveSelf();
        foot.Visible = true;
        foot.Parent.Relayout();
        TellBoard(0, 0);
    }

    /// <summary>Games make room for what rises from below.</summary>
    void TellBoard(int type, float height) => Screen.Tell("VoiceRoomBoardStatus", new JObject { ["type"] = type, ["boardHeight"] = Screen.ToPixels(height) });

    /// <summary>
    /// The server has to agree before the device is switched. The field isn't changed here; Refresh
    /// takes it from the list of members.
    /// </summary>
    void SwitchMicrophone()
    {
        var opens = !isMicrophoneOpen;
        Screen.Ask("phone/play/microphone", new JObject { ["open"] = opens ? 1 : 0 }, answer =>
        {
            if (answer == null) Screen.Toast(Say.Of("phone_play_sit_first"));
            else Screen.Call("LiveService", "muteAudio", new JObject { ["mute"] = !opens }, reply =>
            {
                // No reply counts as a failure when opening, a reply without a code as success.
                // Closing shows no notice.
                if (opens && reply?.Get("code", 0) != 0) Screen.Toast(Say.Of("phone_no_microphone"));
            });
        });
    }

    void ShowPeople() => Screen.Ask("phone/play/room", new JObject { ["room"] = id }, answer =>
    {
        var list = new Stack { Gap = 4 };
        // Declared before the rows, whose taps dismiss it, and assigned once they are all in the
        // list.
        Popup popup = null;
        // Without an answer the list stays empty, and the sheet opens all the same.
        foreach (var member in (answer?["members"] as JArray ?? []).OfType<JObject>())
            list.Add(new Stack { Name = member.Get("name", ""), Sideways = true, Gap = 12, Padding = (4, 6), Corner = 18, Tapped = () => { popup.Dismiss(); _ = ProfileSheet.Show(Screen, member.Get("user", "")); } }.Add(
                new Picture(member.Get("avatar", ""), 21) { Width = 42, Height = 42 },
                new Stack { Grow = 1, Down = Align.Centre }.Add(new Label(member.Get("name", ""), Theme.Strong, lines: 1),
                    new Label(member.Get("user", "") == owner ? Say.Of("phone_play_host") : member.Get("seat", -1) >= 0 ? Say.Of("phone_play_sits") : Say.Of("phone_play_watches"), Theme.Tiny, Theme.Quiet, lines: 1))));
        popup = new Popup(PhoneScreen.Sheet(Title, list), true);
        Screen.Show(popup);
    });

    /// <summary>
    /// The step back is used up either way: it ends the writing, or else it asks whether to leave.
    /// </summary>
    public override bool BackFirst()
    {
        if (writing != null) EndWriting();
        else AskToLeave();
        return true;
    }

    async void AskToLeave()
    {
        // Once one is leaving there is nothing left to ask.
        if (isLeaving) return;
        if (await Screen.Dialog(new JObject { ["content"] = Say.Of("phone_play_leave"), ["positive"] = Say.Of("phone_play_leave_yes"), ["negative"] = Say.Of("phone_play_leave_no") }) == "positive")
            Screen.Display.Post(() => Close());
    }

    /// <summary>
    /// The conference is stopped in any case; the request to leave is skipped when the server has
    /// already ended the stay.
    /// </summary>
    void Leave()
    {
        Screen.Call("LiveService", "stopConference");
        if (!isLeaving) Screen.Ask("phone/play/leave", null, _ => { });
        isLeaving = true;
    }

    /// <summary>
    /// Answers requests of the 3D part. Changes to the screen are posted to the display and
    /// acknowledged without waiting; null stands for a request not known here.
    /// </summary>
    internal override Task<IMessage> Message(string service, string action, ByteString data)
    {
        switch (service, action)
        {
            case ("NAVoiceRoomCommonService", "quitVoiceRoom"):
                Screen.Display.Post(() => Close());
                return Accepted;
            case ("NAVoiceRoomCommonService", "placardPreview"):
                var shown = PlacardPreview.Parser.ParseFrom(data);
                Screen.Display.Post(() => Screen.Push(new PicturePage(new JObject { ["url"] = shown.ImgUrl })));
                return Accepted;
            case ("NAVoiceRoomCommonService", "queryBoardState"):
                // The same types that TellBoard sends: 3 while one writes, otherwise 0.
                return Task.FromResult<IMessage>(new BoardStateUpdateData { BoardType = writing == null ? 0 : 3 });
        }
        return null;
    }

    /// <summary>
    /// With no field set the message takes no bytes in protobuf, which makes it a plain
    /// acknowledgement.
    /// </summary>
    static Task<IMessage> Accepted => Task.FromResult<IMessage>(new OnlineNumResponse());
}
