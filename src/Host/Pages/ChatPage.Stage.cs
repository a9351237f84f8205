/*
 * Ties the chat to the scene with the two avatars. EnterStage makes the stage once, then on each
 * entry hands it the missed gestures and the background. From there the scene speaks through Told
 * and the stage's events, while pokes, nudges and greetings go out through Post. MakeRoom divides
 * the window between avatars and words. A game's result is held in outcome until Reveal puts it
 * among the messages.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using Invite = Kivoro.Im.Protobuf.IMRockPaperScissorsInvite;

namespace Host.Pages;

// The two avatars above the words.
public sealed partial class ChatPage
{
    const int GameFinished = 4;
    const float LongestGame = 9;

    int nudges;
    /// <summary>
    /// The share of the window's height last given to MakeRoom; null until then, so Resized has
    /// nothing to repeat.
    /// </summary>
    float? covered;
    /// <summary>
    /// A result held back while the avatars still play; null when none waits.
    /// </summary>
    ChatLine outcome;
    readonly Spinner busy = new(30) { Name = "ActionLoads", Visible = false, Across = Align.Centre };

    void EnterStage()
    {
        // Entering again keeps the stage, so its events are hooked up only once.
        if (stage == null)
        {
            stage = new ChatStage(Screen, who, Container);
            space.Add(busy);
            // Until the scene has what it takes.
            ShowGame(false);
            stage.Covers += MakeRoom;
            stage.Started += () => Screen.Reveal(this);
        }
        // What was missed is asked for before it counts as read.
        Screen.Ask("phone/chat/history", new JObject { ["targetId"] = who.Id, ["count"] = 30, ["objectNames"] = new JArray(MessageKind.Gesture, MessageKind.Greeting) }, missed =>
            Screen.Ask("phone/chat/background", new JObject { ["targetId"] = who.Id }, background =>
            {
                isDark = Theme.IsDark((background as JObject)?.Get("backg_color", ""));
                Screen.Status.Follow(Screen.Top);
                // Only unread gestures and greetings from the partner are played, out of the 30
                // asked for. Read comes after this, as marking them read earlier would leave none
                // to pass the filter.
                stage.Enter(new JArray((missed as JArray ?? []).OfType<JObject>().Select(ChatMessage.Read).Where(m => !m.IsRead && !m.IsMine).Select(m => m.Write(asText: true))), Behind(background as JObject ?? []));
                Read();
            }));
    }

    JObject Behind(JObject background) => new()
    {
        ["bgId"] = background.Get("backg_id", ""), ["isDark"] = Theme.IsDark(background.Get("backg_color", "")), ["bgPath"] = "", ["bgOwnerId"] = who.Id, ["VipURL"] = "",
    };

    /// <summary>
    /// Asks for the present background first, so that the scene can open with it selected.
    /// </summary>
    void ChooseBackground() => Screen.Ask("phone/chat/background", new JObject { ["targetId"] = who.Id }, now =>
        Screen.Push(new ScenePage("", "IMBackgroundScene", new JObject { ["select_background_id"] = (now as JObject)?["backg_id"] ?? "", ["other_uid"] = who.Id, ["vip_url"] = "#/payment" }) { ClosesItself = true }));

    void Read() => Screen.Ask("phone/chat/read", new JObject { ["targetId"] = who.Id }, _ => { });

    public override void Resized()
    {
        // The share stays the same, but the height it is taken from has changed.
        if (covered is { } share) MakeRoom(share);
    }

    void MakeRoom(float share)
    {
        covered = share;
        // What remains below the status bar and a fixed 60.
        var all = Screen.Display.Points.Height - Theme.StatusBar - 60;
        // In a low window the avatars' feet give way to the words, but for whoever is choosing what both do.
        var words = panel.Visible && risen > Rest ? LeastWords / 2 : LeastWords + Quick;
        // The smaller one wins: either what the share leaves, for instance 320 less in a window
        // 800 high at 0.4, or what remains after the least room for words, a button's height and
        // the risen part below.
        var free = Math.Min(all - Screen.Display.Points.Height * share, all - words - Theme.ButtonHeight - risen);
        Screen.Display.Motion.Spring(space, "height", space.Height, height =>
        {
            space.Height = height;
            space.Relayout();
            rows.ScrollToEnd(false);
        }, free, 0.4f);
    }

    /// <summary>How both stood after the last action; whoever comes next takes it on.</summary>
    string Standing => messages.LastOrDefault(m => m.Action != null)?.Action.Get("allAnimInfo", "") ?? "";

    internal void Poke()
    {
        stage?.Poke();
        // Standing is passed on so that a poke doesn't lose how the avatars stood; pokes
        // themselves have no Action and are passed over when it is looked up.
        Post(MessageKind.Gesture, new JObject { ["assetId"] = MessageKind.Poke, ["itemId"] = MessageKind.Poke, ["actionType"] = "hurry_motion", ["allAnimInfo"] = Standing });
    }

    /// <summary>Taps in a row are one message.</summary>
    void Nudge()
    {
        // The stage shows the running count at once, while the message waits 1.6 seconds: five
        // taps by then go out as one with a count of 5.
        stage?.Nudge(++nudges);
        Screen.Display.Motion.After(this, "nudge", 1.6f, SendNudges);
    }

    void SendNudges()
    {
        // At 0 the taps have gone out already, so a further call sends nothing.
        if (nudges == 0) return;
        Post(MessageKind.Nudge, new JObject { ["count"] = nudges, ["destructTime"] = 0, ["isDestruct"] = false });
        nudges = 0;
        stage?.Nudge(0);
    }

    /// <summary>The friend's hearts go a little after the last of them, and with them the button that answers with a photo.</summary>
    void EndTheirNudge() => Screen.Display.Motion.After(this, "their nudge", 8, () => stage?.Nudge(0));

    async void AnswerWithPhoto()
    {
        var chosen = await Screen.Push(new PhotoPicker(1, false)).Ended.Task;
        // Leaving the picker without a photo ends it here, and the partner's hearts stay as they
        // are.
        if ((chosen as JArray)?.FirstOrDefault() is not JObject photo) return;
        Screen.Display.Post(() =>
        {
            stage?.Nudge(0);
            // Only a file that could be kept is posted; null from KeepFile brings the toast
            // instead.
            if (Screen.KeepFile(photo.Get("imagePath", "")) is { } kept) Post(MessageKind.Picture, new JObject { [ChatLine.Address] = kept });
            else Screen.Toast(Say.Of("phone_not_sent"));
        });
    }

    /// <summary>What is there at once needs no sign.</summary>
    void ShowBusy(bool isBusy)
    {
        // Takes back a sign still waiting its 0.4 seconds, so that loading which ends after 0.2
        // never shows one.
        Screen.Display.Motion.Stop(this, "busy");
        if (isBusy) Screen.Display.Motion.After(this, "busy", 0.4f, () => Turn(true));
        else Turn(false);

        void Turn(bool on)
        {
            busy.Visible = on;
            space.Relayout();
        }
    }

    void ShowGame(bool isThere)
    {
        // The game's chip is found by its name, so a renamed chip would no longer be hidden or
        // shown.
        foreach (var chip in chips.Children.Where(c => c.Name == "Play")) chip.Visible = isThere;
        chips.Relayout();
    }

    /// <summary>One of five, as it comes.</summary>
    void Greet() => Post(MessageKind.Greeting, new JObject { ["greet_type"] = Random.Shared.Next(1, 6) });

    void Play() => Screen.Send("kivoro-im-hub/api/v2/rock_paper_scissors/invite", new Invite.Request { PeerUid = who.Id }, agreed =>
    {
        if (!agreed) Screen.Toast(Say.Of("phone_chat_playing"));
    });

    /// <summary>The avatars' hands tell it first.</summary>
    void Await(ChatLine result)
    {
        // Shows a result still waiting, which the next line would otherwise overwrite.
        Reveal();
        outcome = result;
        // The limit for a scene that never reports the end of the game.
        Screen.Display.Motion.After(this, "outcome", LongestGame, Reveal);
    }

    void Reveal()
    {
        // The scene's report, the time limit and the next result all lead here; the first shows
        // it, and later calls find null.
        if (outcome == null) return;
        // Goes behind the last message with a smaller id: among 5, 7 and 9, an 8 lands at index 2.
        // If none is smaller, FindLastIndex gives -1 and it goes to the front.
        messages.Insert(messages.FindLastIndex(m => m.Id < outcome.Id) + 1, outcome);
        outcome = null;
        Screen.CountCoins();
        Refresh();
        rows.ScrollToEnd();
    }

    /// <summary>The scene asks for something of this page.</summary>
    internal override bool Told(string action, JObject request)
    {
        // True means the request was dealt with here, even where nothing had to be done, as for a
        // moraState other than finished; false leaves it to the caller.
        switch (action)
        {
            case "operateInputView":
                Screen.Display.SetFocus(null);
                ShowPanel(false);
                return true;
            case "openInteractivePanel":
                ShowPanel(true);
                return true;
            case "moraState":
                if (request.Get("state", 0) == GameFinished) Reveal();
                return true;
            case "updateLoadingStatus":
                ShowBusy(request.Get("isShow", false));
                return true;
            case "showMoraEnter":
                ShowGame(true);
                return true;
            case "callNativeSystemAbility":
                AnswerWithPhoto();
                return true;
            default: return false;
        }
    }
}
