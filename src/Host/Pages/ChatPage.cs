/*
 * Shows one conversation and keeps it up to date while the page is in front. Shown subscribes to
 * Heard, reloads the history and enters the stage if there is a scene; Hidden undoes this. The
 * list messages runs from oldest to newest: Fetch puts history in at the front, Heard adds at the
 * end, and Refresh passes the count to rows. What one sends goes out through Post, which doesn't
 * touch the list; the message appears when Heard receives it. With a scene the talk is a sheet on
 * the lower part of the screen, and ChatStage is told whenever that sheet changes its state.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A conversation with a friend, below the two avatars who act it out.</summary>
public sealed partial class ChatPage : Page
{
    /// <summary>
    /// The size of one request for history, and also the least number of messages before LoadOlder
    /// asks for more.
    /// </summary>
    const int AtOnce = 60;
    const float Widest = 268, WidestPage = 640, LeastWords = 110, Rest = 22;
    const int FewWords = 5;
    const float PhotoHeight = 172, StickerHeight = 118;
    /// <summary>
    /// The count of letters left appears once 50 or fewer remain, so from the 450th letter on.
    /// </summary>
    const int LongestText = 500, NearTheEnd = 50;
    static readonly TextStyle style = new(15, 21, 400);

    readonly List<ChatLine> messages = [];
    readonly Label state = new("", Theme.Small, Theme.Quiet, lines: 1);
    readonly Label left = new("", Theme.Tiny, Theme.Quiet, Align.End, 1) { Name = "LettersLeft", Visible = false, Margin = (0, 0, 84, 4) };
    readonly View dot = new() { Width = 8, Height = 8, Corner = 4, Fill = Theme.Mint, Down = Align.Centre, Visible = false };
    RowList rows;
    Stack column;
    View space;
    ChatStage stage;
    readonly Friend who;
    /// <summary>
    /// While loading is true LoadOlder starts no second request; more turns false when an answer
    /// brings nothing new, and Load sets it again.
    /// </summary>
    bool typing, more = true, loading, greets, gives, isDark;
    /// <summary>
    /// The last notice sent by TellTyping; toldAt holds its time, as a timestamp of the clock in
    /// Screen.Options.
    /// </summary>
    string toldKind;

    /// <summary>How far something has risen from below the words.</summary>
    float risen = Rest;
    long toldAt;

    /// <param name="greets">Begins with a hello.</param>
    /// <param name="gives">Begins with what one can hand over.</param>
    public ChatPage(Friend who, bool greets = false, bool gives = false)
    {
        (this.who, this.greets, this.gives) = (who, greets, gives);
        // Where there is no scene the page is opaque, and Build leaves out the space, the
        // background button and the button for the panel.
        Scene = Places.ChatScene;
        SceneData = new JObject();
    }

    public override bool Opaque => Scene == null;

    public override bool IsDark => isDark;

    protected override View Build()
    {
        // The rows count from the end, where the newest message is; scrolling calls LoadOlder,
        // which decides by itself whether anything is to be fetched.
        rows = new RowList(static () => new Row(), Fill)
        {
            Name = "Messages", Gap = 8, Padding = (16, 14), Grow = 1, HeightOf = HeightOf, FromEnd = true, Scrolled = LoadOlder,
        };
        chips.Add(
            Buttons.Chip(Say.Of("phone_chat_greet"), Greet, "Greet"), Buttons.Chip(Say.Of("phone_chat_play"), Play, "Play"),
            Buttons.Chip(Say.Of("phone_chat_poke"), Poke, "Poke"), Buttons.Chip(Say.Of("phone_chat_nudge"), Nudge, "Nudge"));
        // The key holds both ids, so each account keeps its own draft for each friend.
        var draft = $"{Screen.MyId} chat {who.Id}";
        var field = new TextField(Say.Of("phone_say"), oneLine: false)
        {
            Name = "ChatText", Fill = SKColors.White, Corner = 24, Shadow = Theme.Soft, MaxLines = 4, MaxLength = LongestText, Grow = 1,
            Padding = (20, 13.5f),
        };
        field.Entered = Send;
        field.Changed = () =>
        {
            TellTyping("QV:TxtMsg");
            // With 460 letters written, 40 are left and the label shows; at 0 it turns coral.
            var letters = LongestText - field.Count;
            left.Visible = letters <= NearTheEnd;
            left.Text = letters.ToString(CultureInfo.InvariantCulture);
            left.Colour = letters == 0 ? Theme.Coral : Theme.Quiet;
        };
        field.Full = () => Screen.Toast(Say.Of("phone_chat_full"));
        Screen.Drafts.Follow(field, draft);
        var header = new Stack { Sideways = true, Gap = 12, Height = Theme.StatusBar + 60, Padding = (18, Theme.HeaderTop - 4, 18, 14.5f) }.Add(
            Buttons.Round("back", () => Close(), "Back"),
            new Stack
            {
                Name = "ChatFriend", Sideways = true, Gap = 10, Padding = (0, 0, 18, 0), Corner = 22,
                Fill = Scene == null ? default : SKColors.White.WithAlpha(170), Tapped = () => ProfileSheet.Show(Screen, who.Id),
            }.Add(
                new Picture(who.Picture, 22) { Width = 44, Height = 44, Down = Align.Centre },
                new Stack { Down = Align.Centre }.Add(new Label(who.Name, new TextStyle(17, 23, 600), lines: 1), Stack.Row(6, dot, state))),
            new View { Grow = 1 },
            Scene == null ? null : Buttons.Round("photo", ChooseBackground, "Background"));
        column = Stack.Column(0, rows,
            quick.Add(chips),
            left,
            new Stack { Sideways = true, Gap = 10, Padding = (16, 0) }.Add(
                Scene == null ? null : Buttons.Round("smile", () => ShowPanel(!panel.Visible), "Actions", 48),
                field,
                new View
                {
                    Name = "Send", Width = 48, Height = 48, Corner = 24, Fill = Theme.Coral, Shadow = new Shadow(0, 5, 12, Theme.Coral.WithAlpha(80)),
                    Tapped = Send, KeepsFocus = true, Down = Align.End,
                }.Add(new Icon("send", 23, SKColors.White, 2.6f))),
            panel);
        column.Padding = (0, 0, 0, Rest);
        column.Grow = 1;
        // On a wide window the sheet goes from edge to edge, and the talk stays together.
        foreach (var part in column.Children) part.MaxWidth = WidestPage;
        // Without a scene nothing lies behind the page, so it fills everything with paper and
        // needs no sheet.
        if (Opaque) return new Stack { Name = "ChatPage", Fill = Theme.Paper, Solid = true }.Add(header, column);
        column.Fill = Theme.Paper;
        column.Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0];
        column.Shadow = Theme.Wide;
        column.Solid = true;
        // The sheet begins at 48 percent of the height: on a screen of 800 points, header and
        // space together take 384.
        space = new View { Height = Screen.Display.Points.Height * 0.48f - header.Height };
        return new Stack { Name = "ChatPage" }.Add(header, space, column);

        void Send()
        {
            // Text of nothing but blanks is not sent, and the draft stays as it is.
            var text = field.Text.Trim();
            if (text.Length == 0) return;
            // The draft store hands back a function that must hear whether the message arrived; it
            // is called once Post has its answer.
            var sent = Screen.Drafts.Send(draft);
            left.Visible = false;
            TellTyping("QV:End");
            Post(MessageKind.Text, new JObject { ["content"] = text }, hasArrived =>
            {
                if (hasArrived) Screen.Display.Sounds?.Invoke("send");
                sent(hasArrived);
            });
        }
    }

    public override void Shown()
    {
        // Taking the handler off first keeps it from being added twice when Shown runs again
        // without Hidden, which would handle each push twice.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Here(true);
        Load();
        LoadActions();
        // They may have changed clothes, or left before all were there.
        if (showsStickers) ShowStickers();
        if (Scene != null) EnterStage();
        // With a stage the hello waits until the 3D part has started. Begin clears greets, so a
        // later start, or a handler added a second time, doesn't greet again.
        if (greets && stage != null) stage.Started += Begin;
        else if (greets) Begin();
        Screen.Ask("phone/online", new JObject { ["user_ids"] = new JArray(who.Id) }, answer =>
        {
            // Only a status of 1 counts as online; a missing or empty answer hides the dot.
            dot.Visible = ((answer as JArray)?.FirstOrDefault() as JObject)?.Get("status", 0) == 1;
            State();
        });
    }

    public override void Hidden()
    {
        Screen.Heard -= Heard;
        // Raises the sticker visit, so answers still under way don't fill a page that is no longer
        // in front.
        StopStickers();
        Here(false);
        stage?.Leave();
    }

    void Begin()
    {
        if (greets) Greet();
        greets = false;
    }

    void Here(bool isHere) => Screen.Ask("phone/chat/here", new JObject { ["targetId"] = who.Id, ["is_here"] = isHere ? 1 : 0 }, _ => { });

    /// <summary>Every few seconds, not with every letter.</summary>
    void TellTyping(string kind)
    {
        var clock = Screen.Options.Clock;
        // The same kind is told again only after two seconds, while another kind goes at once.
        // Letters at 0, 0.5 and 2.1 seconds give two notices, and the end of writing isn't held
        // back by the letter before it.
        if (kind == toldKind && clock.GetElapsedTime(toldAt).TotalSeconds < 2) return;
        (toldKind, toldAt) = (kind, clock.GetTimestamp());
        Screen.Ask("phone/chat/input", new JObject { ["targetId"] = who.Id, ["actionType"] = kind }, _ => { });
    }

    /// <summary>Makes room for what rises from below instead of moving the whole page.</summary>
    public override bool Lift(float height)
    {
        // The panel and whatever lifts the page share the room below the words, so the panel
        // closes first.
        if (height > 0) ShowPanel(false);
        // A height of 300 gives a padding of 312; a height of 0 goes back to Rest. Refresh
        // compares this value with Rest to know whether anything is raised.
        risen = height > 0 ? height + 12 : Rest;
        stage?.Show(height > 0 ? ChatStage.Writing : panel.Visible ? ChatStage.Acting : AtRest);
        // The spring starts from the present padding, so a change of height midway doesn't jump,
        // and each step scrolls to the end to keep the newest words in sight.
        Screen.Display.Motion.Spring(column, "lift", column.Padding.Bottom, bottom =>
        {
            column.Padding = column.Padding with { Bottom = bottom };
            column.Relayout();
            rows.ScrollToEnd(false);
        }, risen, 0.25f);
        return true;
    }

    /// <summary>
    /// Writing goes before being online, and the dot itself holds whether the friend is online.
    /// </summary>
    void State() => state.Text = Say.Of(typing ? "phone_chat_writes" : dot.Visible ? "phone_chat_online" : "phone_chat_later");

    void Load()
    {
        messages.Clear();
        outcome = null;
        more = true;
        Fetch(0, () => rows.ScrollToEnd(false));
        if (Scene == null) Read();
    }

    /// <summary>
    /// A before of 0 asks without a limit; otherwise it is the id of the oldest message known. The
    /// callback runs after the list has been refreshed, also when nothing came.
    /// </summary>
    void Fetch(long before, Action then)
    {
        loading = true;
        var request = new JObject { ["targetId"] = who.Id, ["count"] = AtOnce };
        if (before > 0) request["oldestMessageId"] = before;
        Screen.Ask("phone/chat/history", request, answer =>
        {
            loading = false;
            // A message may have come through Heard while the request was under way, so known ids
            // are dropped. The answer is expected newest first and is reversed to fit the order of
            // the list.
            var older = (answer as JArray ?? []).OfType<JObject>().Select(m => ChatLine.Of(ChatMessage.Read(m), Screen.Localize))
                .Where(m => messages.All(known => known.Id != m.Id)).Reverse().ToList();
            more = older.Count > 0;
            messages.InsertRange(0, older);
            Refresh();
            then();
        });
    }

    void LoadOlder()
    {
        // Asks only near the top, one request at a time, and not when the list is shorter than one
        // full request.
        if (loading || !more || messages.Count < AtOnce || rows.Offset > 40) return;
        var (place, length) = (rows.Offset, rows.End);
        Fetch(messages[0].Id, () =>
        {
            // The layout has to run before rows.End counts the new rows. If the end grows from
            // 1000 to 2500 with the offset at 30, the list goes to 1530 and the same message stays
            // in view.
            Screen.Display.Layout();
            rows.ScrollTo(place + rows.End - length, false);
        });
    }

    void Refresh()
    {
        // While the friend writes there is one row more than there are messages, so an index equal
        // to messages.Count is the typing row.
        rows.Count = messages.Count + (typing ? 1 : 0);
        // The resting view depends on the number of messages, but mustn't replace the one for
        // writing or for the open panel.
        if (risen == Rest && !panel.Visible) stage?.Show(AtRest);
    }

    /// <summary>As long as little has been said, the two have more of the page.</summary>
    int AtRest => messages.Count < FewWords ? ChatStage.Beginning : ChatStage.Open;

    /// <param name="sent">Hears whether it has arrived.</param>
    void Post(string kind, JObject content, Action<bool> sent = null)
    {
        if (kind != MessageKind.Nudge) SendNudges();
        // The content travels as JSON text inside the message, not as a nested object.
        var message = new JObject { ["targetId"] = who.Id, ["objectName"] = kind, ["content"] = content.ToString(Formatting.None) };
        Screen.Ask("phone/chat/send", message, answer =>
        {
            // A null answer means failure; any other counts as arrived.
            if (answer == null) Screen.Toast(Say.Of("phone_not_sent"));
            sent?.Invoke(answer != null);
        });
    }

    /// <summary>The post that was answered, with this answer beside it.</summary>
    void ShowEcho(bool isMine, JObject echo) => Screen.Push(RouteTable.Around("EchoListScene", new JObject
    {
        ["show_off_id"] = echo.Get("post", 0L).ToString(), ["content_user_id"] = isMine ? who.Id : Screen.MyId,
            ["echo_id"] = echo.Get("echo", 0L).ToString(),
    }));

    /// <summary>What can be done with a message that is held down.</summary>
    async void Offer(ChatLine line)
    {
        // Deleting must stay the last choice, because the code below tells the choices apart by
        // position.
        var choices = new List<(string, string, SKColor)> { (Say.Of("phone_chat_delete"), "erase", Theme.Coral) };
        if (!line.Note) choices.Insert(0, (Say.Of("phone_copy"), "link", Theme.Ink));
        var chosen = await Screen.Choose(null, choices);
        Screen.Display.Post(() =>
        {
            if (chosen < 0) return;
            // With two choices 0 copies and 1 deletes; a note has only deleting, at 0, so this
            // test fails and it goes on to delete.
            if (chosen < choices.Count - 1)
            {
                Screen.Display.Copy(line.Text);
                Screen.Toast(Say.Of("phone_copied"));
                return;
            }
            Screen.Ask("phone/chat/forget", new JObject { ["messageId"] = line.Id }, answer =>
            {
                // The line goes away only after the request has succeeded, so a failure leaves the
                // list as it was.
                if (answer == null) Screen.Toast(Say.Of("phone_failed"));
                else messages.RemoveAll(m => m.Id == line.Id);
                Refresh();
                rows.Refresh();
            });
        });
    }

    void Heard(Push push)
    {
        switch (push)
        {
            // Kinds that aren't kept never become rows; from the friend they only show that the
            // friend is there.
            case Push.Message { Sent: var passing } when !MessageKind.IsKept(passing.Kind):
                if (passing.Sender != who.Id) return;
                dot.Visible = true;
                State();
                return;
            case Push.Message { Sent: var message } when message.Partner == who.Id:
                var read = ChatLine.Of(message, Screen.Localize);
                // The same message can come from the history and as a push. An id of 0 can't tell
                // two messages apart, so those are not compared.
                if (read.Id != 0 && messages.Any(m => m.Id == read.Id)) return;
                if (!read.Mine)
                {
                    (typing, dot.Visible) = (false, true);
                    Screen.Display.Sounds?.Invoke("receive");
                }
                // With a scene, the result of a game goes to Await instead of straight into the
                // list.
                if (Scene != null && message.Kind == MessageKind.GameResult) Await(read);
                else messages.Add(read);
                if (!read.Mine && message.Kind == MessageKind.Nudge) EndTheirNudge();
                if (!read.Mine) Read();
                break;
            // Every kind but the end counts as writing, and either way the friend is online.
            case Push.Typing other when other.Sender == who.Id:
                (typing, dot.Visible) = (other.Kind != "QV:End", true);
                stage?.Typing(other.Kind);
                break;
            // Pushes that don't concern this talk leave here, so they don't scroll the list to its
            // end.
            default: return;
        }
        State();
        Refresh();
        rows.ScrollToEnd();
    }
}
