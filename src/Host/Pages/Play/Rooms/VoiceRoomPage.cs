/*
 * Runs a voice room from joining to leaving. Open fetches the room's description and pushes the
 * page; Build lays talk, foot and header over the scene, Shown starts listening, SceneShown enters
 * the room and starts the voice conference, and Hidden leaves once the page is off the stack.
 * Pushes arrive in Heard, which mostly calls Refresh to read members, counts and the microphone
 * from the server anew. The 3D part speaks through Told, Announced and Message. The flag isLeaving
 * ties these together: once it is set, late answers are dropped and the server isn't asked to
 * leave again.
 */
using System;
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
public sealed partial class VoiceRoomPage : ScenePage
{
    readonly string id;
    /// <summary>
    /// Of the kinds of room, only Topics has its description searched for a dark scene; the others
    /// are dark without looking.
    /// </summary>
    readonly bool isDark, isKaraoke;
    readonly Label title = new("", Theme.Strong, lines: 1), count = new("", Theme.Tiny, Theme.Quiet, lines: 1);
    readonly Icon microphone = new("mic", 22, Theme.Ink, 2.2f);
    /// <summary>
    /// Null until Build has run; Resized checks foot for that reason.
    /// </summary>
    View header, foot, words, extra, speak;
    /// <summary>
    /// An empty filler that grows in place of words, so that the microphone keeps its end of the
    /// row while words and extra are hidden.
    /// </summary>
    readonly View besideVoice = new() { Grow = 1, Visible = false };
    /// <summary>
    /// isMicrophoneOpen follows the server's list of members and is set in Refresh alone.
    /// hasEntered lets SceneShown do its work once.
    /// </summary>
    bool isMicrophoneOpen, isLeaving, hasEntered;

    public VoiceRoomPage(JObject room) : base(room.Get("name", "") is { Length: > 0 } name ? name : Say.Of(Games.Of(room.Get("kind", 0))?.Title ?? ""), "VoiceRoomScene")
    {
        id = room.Get("room", "");
        isKaraoke = room.Get("kind", 0) == (int)PlayKind.Karaoke;
        // The share of the screen's height above which Fit lets no line of talk begin while an
        // older one can still go. On a screen 1000 high that is 826 for a quiz and 708 for other
        // kinds.
        names = room.Get("kind", 0) == (int)PlayKind.Quiz ? 0.826f : 0.708f;
        SceneData = new JObject { ["roomInfo"] = room["roomInfo"] };
        // The stages of the games have dark curtains.
        isDark = room.Get("kind", 0) != (int)PlayKind.Topics || LooksDark(room.Get("roomInfo", ""));
        ClosesItself = true;
    }

    /// <summary>The 3D part needs the room's description before it can open.</summary>
    public static void Open(PhoneScreen screen, JObject joined) => screen.Ask("phone/play/party", null, party =>
    {
        // One has joined already by now, so without a description the server has to be told that
        // one leaves again.
        if (party is not JObject found)
        {
            screen.Toast(Say.Of("phone_play_gone"));
            screen.Ask("phone/play/leave", null, _ => { });
            return;
        }
        // Written into the caller's own object, because the constructor reads the description from
        // there, for the scene and for the curtain.
        joined["roomInfo"] = found["roomInfo"];
        screen.Push(new VoiceRoomPage(joined));
    });

    public override bool IsDark => isDark;

    /// <summary>
    /// Unpacks base64 to the room, and the room's extra bytes to the template whose scene names the
    /// card type. A room without extras, or a template without a scene, isn't dark.
    /// </summary>
    static bool LooksDark(string roomInfo)
    {
        const int dark = 1;
        var room = Kivoro.Liveroom.Protobuf.RoomBaseInfo.Parser.ParseFrom(Convert.FromBase64String(roomInfo));
        return room.RoomExt != null && Kivoro.Kivchat.Protobuf.GameResourcesConfig.TopicTemplateInfo.Parser.ParseFrom(room.RoomExt.TempBytes).TopicTemplateScene?.NameCardType == dark;
    }

    protected override View Build()
    {
        header = new Stack { Sideways = true, Gap = 10, Padding = (18, Theme.HeaderTop, 18, 0), Down = Align.Start }.Add(
            Buttons.Round("back", AskToLeave, "Back"),
            new Stack { Name = "WhoIsHere", Corner = 22, Height = 44, Fill = SKColors.White.WithAlpha(235), Shadow = Theme.Soft, Padding = (16, 4), Tapped = ShowPeople }.Add(title, count),
            new View { Grow = 1 },
            Buttons.Round("sound", () => VolumeSheet.Show(Screen), "Volume"), Buttons.Round("people", () => InviteSheet.Show(Screen, id), "Invite"));
        speak = new View { Name = "Microphone", Width = 46, Height = 46, Corner = 23, Fill = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre, Tapped = SwitchMicrophone }.Add(microphone);
        foot = new Stack { Sideways = true, Gap = 10, Padding = (18, 0, 18, 26), Down = Align.End, MaxWidth = Widest }.Add(
            words = new View { Name = "SaySomething", Grow = 1, Height = 46, Corner = 23, Fill = SKColors.White.WithAlpha(235), Shadow = Theme.Soft, Padding = (18, 0), Tapped = Write }
                .Add(new Label(Say.Of("phone_say"), Theme.Body, Theme.Quiet, lines: 1) { Down = Align.Centre }),
            besideVoice,
            extra = new View { Name = isKaraoke ? "Songs" : "Emotions", Width = 46, Height = 46, Corner = 23, Fill = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre, Tapped = isKaraoke ? ShowSongs : ShowBoard }
                .Add(new Icon(isKaraoke ? "note" : "smile", 24, Theme.Ink, 2.2f)),
            speak);
        // The base page comes first, since the phone's own parts are inserted before its other
        // children, in the order talk, foot, header.
        var page = base.Build();
        page.Insert(0, BuildTalk());
        page.Insert(1, foot);
        page.Insert(2, header);
        // Has to come after the inserts: it reads talk and lays out the parent of foot, which
        // exists only now.
        Resized();
        return page;
    }

    public override void Shown()
    {
        base.Shown();
        // Shown can run again without the handlers having been removed, because Hidden keeps them
        // while the page is merely covered. Taking off first keeps a push from being handled
        // twice; taking off what isn't there does nothing.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Screen.Announced -= Announced;
        Screen.Announced += Announced;
        Refresh();
    }

    public override void Hidden()
    {
        base.Hidden();
        // Covered by another page one is still in the room: the handlers stay and the conference
        // goes on.
        if (Screen.Stack.Contains(this)) return;
        Screen.Heard -= Heard;
        Screen.Announced -= Announced;
        Leave();
    }

    /// <summary>The 3D part listens now, and learns which conversation is this room's.</summary>
    public override void SceneShown()
    {
        base.SceneShown();
        // The curtain may fall while the page is sliding away.
        if (hasEntered || isLeaving) return;
        // Set before anything is asked, so that a scene shown again doesn't enter twice.
        hasEntered = true;
        Screen.Ask("phone/play/party/in", null, _ => { });
        // Leave has the counterpart, stopConference.
        Screen.Call("LiveService", "startConference");
        // Who closed the program while speaking comes back with the microphone off, and sees it. A singer's opens with the song.
        if (isMicrophoneOpen && !isKaraoke) Screen.Ask("phone/play/microphone", new JObject { ["open"] = 0 }, _ => { });
    }

    /// <summary>The game says how much of the phone's own it leaves room for.</summary>
    internal override bool Told(string action, JObject request)
    {
        // False tells the caller that the action wasn't handled here.
        if (action != "updateUIState") return false;
        var isVisible = request.Get("allUIVisible", true);
        // Comes before foot is set below, because CloseBoard makes foot visible again.
        if (!isVisible) CloseBoard();
        header.Visible = isVisible;
        // What is said would cover what the game asks.
        talk.Visible = isVisible && request.Get("chatAreaStyle", 0) == 0;
        // In a wide window the game's own keys stand where one writes: the microphone stays beside them.
        if (request.ContainsKey("inputAreaStyle")) besideVoice.Visible = request.Get("inputAreaStyle", 0) == 1 && Screen.Display.Points.Width > Wide;
        // Either the filler or the pair of words and extra is seen. A request without
        // inputAreaStyle leaves that choice as it was.
        words.Visible = extra.Visible = !besideVoice.Visible;
        // An open board keeps foot hidden; CloseBoard brings it back.
        foot.Visible = isVisible && board == null;
        foot.Relayout();
        return true;
    }

    void Announced(string name, JToken body)
    {
        switch (name)
        {
            case "XUnityKivChatLoaded" or "XUnityKivkaraLoaded":
                // A 3D part that has loaded anew knows nothing of the room, so the server is asked
                // to bring one back into it.
                Screen.Ask("phone/play/return", new JObject { ["room"] = id }, _ => { });
                break;
            case "VoiceRoomHideInputKeyboard" or "VoiceRoomCloseDialog":
                CloseBoard();
                break;
        }
    }

    void Heard(Push push)
    {
        // There is a song card only in a karaoke room, and only after Build.
        song?.Heard(push);
        // The board is asked for its type, so this reloads the songs only while they are being
        // chosen.
        if (push is Push.Play or Push.Event { Name: HostCore.Reconnected }) (board as SongBoard)?.Load();
        switch (push)
        {
            // Has to stand before the next case, which would take these pushes too. When somebody
            // else is sent away the condition fails, and the next case merely refreshes.
            case Push.Play { What: RoomEvent.SentAway or RoomEvent.Closed } gone when gone.Room == id && (gone.What == RoomEvent.Closed || gone.User == Screen.MyId):
                // Set before closing, so that Leave stops the conference but doesn't ask the
                // server to leave a room one is no longer in.
                isLeaving = true;
                Screen.Toast(Say.Of(gone.What == RoomEvent.Closed ? "phone_play_over" : "phone_play_sent_away"));
                Close();
                break;
            case Push.Play play when play.Room == id:
                Refresh(play.What, play.User);
                break;
            case Push.Event { Name: HostCore.Reconnected }:
                Refresh();
                break;
            // Calls for other conversations, and messages that aren't text, fall through
            // unnoticed.
            case Push.Call { Parameters: JObject message } when message.Get("targetId", "") == PlayRoom.GroupOf(id) && message.Get("objectName", "") == MessageKind.Text:
                var content = Json.Object(message["content"]);
                Show(Json.Object(content["userInfo"]).Get("name", ""), content.Get("content", ""));
                break;
            case Push.Protobuf { Body: Com.Kivoro.Quorvel.Proto.Im.IMMessage message } when Wire.Pushes.Unwrap(message) is Kivoro.Kivshow.Protobuf.IMNewRoundStart.Message:
                QuizTopicSheet.Close();
                break;
            case Push.Protobuf { Body: Com.Kivoro.Quorvel.Proto.Im.IMMessage message } when Wire.Pushes.Unwrap(message) is Kivoro.Liveroom.Protobuf.IMRoomPropResult.IMRoomPropResult thrown:
                // The name is looked up now, but the line waits until the die has rolled, so that
                // it doesn't give the result away.
                Show(NameOf(thrown.Uid), "🎲 " + thrown.Results, DiceRolls);
                break;
        }
    }

    /// <summary>
    /// The list from the latest Refresh, replaced as a whole; NameOf and the seat check for
    /// gestures read it between answers.
    /// </summary>
    JArray members = [];

    string NameOf(string user) => members.OfType<JObject>().FirstOrDefault(member => member.Get("user", "") == user)?.Get("name", "") ?? "";

    /// <summary>
    /// The defaults stand for a plain refresh, which announces nobody.
    /// </summary>
    void Refresh(RoomEvent what = RoomEvent.Phase, string who = "") => Screen.Ask("phone/play/room", new JObject { ["room"] = id }, answer =>
    {
        // An answer may come after one has left; it must not touch the microphone or the talk any
        // more.
        if (answer is not JObject room || isLeaving) return;
        // Whoever left is missing from the new list, so the name is taken from the old one before
        // it is replaced. Whoever came is only in the new one, hence the second look after it.
        // With Ann and Ben in the old list and Ann alone in the answer, Ben is still found here.
        if (what == RoomEvent.Left && NameOf(who) is { Length: > 0 } left) Show(left, Say.Of("phone_play_left"), isQuiet: true);
        members = room["members"] as JArray ?? [];
        if (what == RoomEvent.Came && who != Screen.MyId) Show(NameOf(who), Say.Of("phone_play_came"), isQuiet: true);
        title.Text = room.Get("name", "") is { Length: > 0 } name ? name : Title;
        count.Text = Say.Of("phone_play_here", members.Count.ToString());
        // Kept to notice the change from open to closed; only then is the sound muted, not at each
        // refresh.
        var wasOpen = isMicrophoneOpen;
        // Not being in the list gives null, which counts as closed.
        isMicrophoneOpen = members.OfType<JObject>().FirstOrDefault(member => member.Get("user", "") == Screen.MyId)?.Get("microphone", false) == true;
        // Whoever loses their seat, or is silenced, isn't heard any more.
        if (wasOpen && !isMicrophoneOpen) Screen.Call("LiveService", "muteAudio", new JObject { ["mute"] = true });
        microphone.Colour = isMicrophoneOpen ? SKColors.White : Theme.Ink;
        speak.Fill = isMicrophoneOpen ? Theme.Coral : SKColors.White;
        speak.Repaint();
        header.Relayout();
    });

    /// <summary>
    /// The server decides first, since one needs a seat, and the device follows. The button's look
    /// isn't changed here but by Refresh.
    /// </summary>
    void SwitchMicrophone()
    {
        var opens = !isMicrophoneOpen;
        Screen.Ask("phone/play/microphone", new JObject { ["open"] = opens ? 1 : 0 }, answer =>
        {
            if (answer == null) Screen.Toast(Say.Of("phone_play_sit_first"));
            else if (!isLeaving) Screen.Call("LiveService", "muteAudio", new JObject { ["mute"] = !opens }, reply =>
            {
                // No reply counts as a failure, a reply without a code as success. After a failure
                // the server is told that the microphone is closed, or others would see it open.
                if (!opens || reply?.Get("code", 0) == 0) return;
                Screen.Toast(Say.Of("phone_no_microphone"));
                Screen.Ask("phone/play/microphone", new JObject { ["open"] = 0 }, _ => { });
            });
        });
    }

    void ShowPeople() => Screen.Ask("phone/play/room", new JObject { ["room"] = id }, answer =>
    {
        var owner = (answer as JObject)?.Get("owner", "");
        var list = new Stack { Gap = 4 };
        // Declared ahead of the rows because their taps close it; it is assigned below, before
        // anybody can tap.
        Popup popup = null;
        // Without an answer the sheet still opens, with an empty list.
        foreach (var member in (answer?["members"] as JArray ?? []).OfType<JObject>())
            list.Add(new Stack { Name = member.Get("name", ""), Sideways = true, Gap = 12, Padding = (4, 6), Corner = 18, Tapped = () => { popup.Leave(); VoiceRoomCard.Show(Screen, member.Get("user", "")); } }.Add(
                new Picture(member.Get("avatar", ""), 21) { Width = 42, Height = 42 },
                new Stack { Grow = 1, Down = Align.Centre }.Add(new Label(member.Get("name", ""), Theme.Strong, lines: 1),
                    new Label(member.Get("user", "") == owner ? Say.Of("phone_play_host") : member.Get("seat", -1) >= 0 ? Say.Of("phone_play_sits") : Say.Of("phone_play_watches"), Theme.Tiny, Theme.Quiet, lines: 1)),
                new Icon(member.Get("microphone", false) ? "mic" : "muted", 20, member.Get("microphone", false) ? Theme.Mint : Theme.Faint, 2.2f) { Down = Align.Centre }));
        popup = new Popup(PhoneScreen.Sheet(title.Text, new Scroller { MaxHeight = 420 }.Add(list)), true);
        Screen.Show(popup);
    });

    /// <summary>
    /// Takes the step back only when a board is open to be closed; otherwise it answers false.
    /// </summary>
    public override bool BackFirst()
    {
        if (board == null) return false;
        CloseBoard();
        return true;
    }

    /// <summary>
    /// Answers true at once, though the page closes only if the dialog is later answered with yes.
    /// </summary>
    public override bool Back()
    {
        AskToLeave();
        return true;
    }

    async void AskToLeave()
    {
        if (isLeaving) return;
        // Any answer but the positive one stays in the room.
        if (await Screen.Dialog(new JObject { ["content"] = Say.Of("phone_play_leave"), ["positive"] = Say.Of("phone_play_leave_yes"), ["negative"] = Say.Of("phone_play_leave_no") }) == "positive")
            Screen.Display.Post(() => Close());
    }

    /// <summary>
    /// Reached through Hidden. The conference is stopped in any case, while the server is asked
    /// only if it didn't end the stay itself.
    /// </summary>
    void Leave()
    {
        Screen.Call("LiveService", "stopConference");
        if (!isLeaving) Screen.Ask("phone/play/leave", null, _ => { });
        isLeaving = true;
    }

    /// <summary>
    /// Requests of the 3D part. What changes the screen is posted to the display and the answer
    /// given without waiting for it; null means that the request isn't known here.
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
                // The same number that TellBoard sends: 0 for no board, 2 for emotions, 3 for the
                // keyboard, 4 for songs.
                return Task.FromResult<IMessage>(new BoardStateUpdateData { BoardType = boardType });
            case ("KivShowService", "openTopicSelector"):
                Screen.Display.Post(() => QuizTopicSheet.Show(Screen));
                return Accepted;
            case ("KivShowService", "closeTopicSelector"):
                Screen.Display.Post(QuizTopicSheet.Close);
                return Accepted;
            case ("NAVolumeSettingService", "showVolumeSettingPage"):
                Screen.Display.Post(() => VolumeSheet.Show(Screen));
                return Accepted;
        }
        return null;
    }

    /// <summary>
    /// A message with no field set takes no bytes in protobuf, so it serves as a bare
    /// acknowledgement.
    /// </summary>
    static Task<IMessage> Accepted => Task.FromResult<IMessage>(new OnlineNumResponse());
}
