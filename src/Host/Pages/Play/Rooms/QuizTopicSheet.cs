/*
 * Lets the players of a quiz room see and set where its questions come from. Show fetches the quiz
 * and opens one sheet, whose body Fill rebuilds after each choice or accepted text. Source,
 * subjects and daring are kept locally until the owner's Take sends them, while words and
 * questions are sent at once by Write, whose answer replaces quiz. The drafts are kept outside the
 * views, so rebuilding doesn't lose what is being typed.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Play;
using Host.Server.Play.Quiz;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>
/// Where the quiz's questions come from: ours, by subject and how frank they are; others about key words; or those that the players write.
/// The owner of the room chooses. Everybody on a seat adds words and questions of their own.
/// </summary>
sealed class QuizTopicSheet
{
    const int LongestWord = 20, LongestQuestion = 120;
    static readonly QuizSubject[] subjects = [QuizSubject.Daily, QuizSubject.School, QuizSubject.Work, QuizSubject.Love, QuizSubject.Self];

    /// <summary>
    /// The one sheet that is open, shared so that Close can be called without knowing who opened
    /// it.
    /// </summary>
    static Popup open;

    readonly PhoneScreen screen;
    readonly Stack body = new() { Gap = 14 };
    readonly bool isOwner;

    /// <summary>What one is just writing, for each source: it outlives changes to the list.</summary>
    readonly string[] drafts = ["", "", ""];

    /// <summary>
    /// The server's last word on the texts. A new answer doesn't touch source, chosen or daring, so
    /// a choice not yet sent survives it.
    /// </summary>
    JObject quiz;
    QuizSource source;
    QuizSubject chosen;
    int daring;

    QuizTopicSheet(PhoneScreen screen, JObject quiz)
    {
        (this.screen, this.quiz) = (screen, quiz);
        // Has to be known before Fill, which picks the lower button by it. It stays as it was when
        // the sheet opened.
        isOwner = quiz.Get("owner", "") == screen.MyId;
        (source, chosen, daring) = ((QuizSource)quiz.Get("source", 0), (QuizSubject)quiz.Get("subjects", 0), quiz.Get("daring", 1));
        Fill();
    }

    /// <summary>A quiz of one's own needs no preparation.</summary>
    public static void OpenRoom(PhoneScreen screen) =>
        PlayPage.Join(screen, "phone/play/open", new JObject { ["kind"] = (int)PlayKind.Quiz, ["name"] = Say.Of("phone_play_of", screen.Me.Name) }, Games.Of((int)PlayKind.Quiz));

    public static void Show(PhoneScreen screen) => screen.Ask("phone/quiz", null, answer =>
    {
        if (answer is not JObject quiz) return;
        // A sheet already open leaves first; otherwise open would lose hold of it and Close
        // couldn't reach it.
        Close();
        open = new Popup(PhoneScreen.Sheet(Say.Of("phone_quiz_about"), new QuizTopicSheet(screen, quiz).body), true) { Body = { Name = "QuizTopicSheet" } };
        screen.Show(open);
    });

    /// <summary>Something else has been chosen, or the round begins.</summary>
    public static void Close()
    {
        open?.Leave();
        open = null;
    }

    void Fill()
    {
        body.Clear();
        var sources = new Stack { Sideways = true, Gap = 8, Across = Align.Centre };
        for (var i = QuizSource.Ours; i <= QuizSource.Own; i++)
        {
            // The loop variable is shared by the handlers and would have its final value by the
            // time of a tap, so each handler gets a copy.
            var one = i;
            sources.Add(Choice(Say.Of("phone_quiz_source_" + (int)one), one == source, () => source = one, "Source" + one));
        }
        body.Add(sources);
        if (source == QuizSource.Ours) AddSubjects();
        else AddTexts(source == QuizSource.Words ? "words" : "questions", source == QuizSource.Words ? LongestWord : LongestQuestion);
        body.Add(isOwner ? Buttons.Main(Say.Of("phone_quiz_choose"), Take, "TakeTopics") : Buttons.Quiet(Say.Of("phone_quiz_done"), Close, "Done"));
        body.Relayout();
    }

    /// <summary>
    /// Anybody sees the choices, but a tap by someone other than the owner just brings a toast. For
    /// the owner the state changes first and Fill then draws it, marks included.
    /// </summary>
    View Choice(string text, bool isOn, System.Action choose, string name)
    {
        var chip = Buttons.Chip(text, () =>
        {
            if (!isOwner)
            {
                screen.Toast(Say.Of("phone_quiz_owner"));
                return;
            }
            choose();
            Fill();
        }, name);
        Buttons.Mark(chip, isOn);
        return chip;
    }

    void AddSubjects()
    {
        const int inARow = 3;
        var levels = new Stack { Sideways = true, Gap = 8, Across = Align.Centre };
        // Five subjects in threes make a row of three and a row of two.
        foreach (var some in subjects.Chunk(inARow))
        {
            var row = new Stack { Sideways = true, Gap = 8, Across = Align.Centre };
            // The subjects are bits in chosen, and XOR turns one on or off. Daily and Work with
            // Work tapped leaves Daily; tapping Daily then would leave None, so that tap changes
            // nothing, though the sheet is still drawn anew.
            foreach (var subject in some)
                row.Add(Choice(screen.Localize("kivshow_topic_" + subject.ToString().ToLowerInvariant()), (chosen & subject) != 0, () =>
                {
                    // Something has to be left to ask about.
                    if ((chosen ^ subject) != QuizSubject.None) chosen ^= subject;
                }, subject.ToString()));
            body.Add(row);
        }
        for (var level = 1; level <= 3; level++)
        {
            var one = level;
            levels.Add(Choice(Say.Of("phone_quiz_daring_" + level), daring == level, () => daring = one, "Daring" + level));
        }
        body.Add(new Label(Say.Of("phone_quiz_daring"), Theme.Small, Theme.Quiet, Align.Centre, 1), levels);
    }

    /// <summary>What all have written, and a place for more. One takes back one's own by a tap.</summary>
    void AddTexts(string kind, int longest)
    {
        // One's own texts are listed apart, because they can be taken back; a missing list counts
        // as empty.
        var mine = (Json.Object(quiz["mine"])[kind] as JArray ?? []).Select(text => (string)text).ToList();
        var all = (quiz[kind] as JArray ?? []).Select(text => (string)text);
        var list = new Stack { Gap = 8 };
        foreach (var text in mine)
            list.Add(new Stack { Name = text, Sideways = true, Gap = 10, Corner = 20, Fill = SKColors.White, Padding = (16, 10), Tapped = () => Write(kind, [.. mine.Where(other => other != text)]) }
                .Add(new Label(text, Theme.Body, lines: 3) { Grow = 1, Down = Align.Centre }, new Icon("close", 16, Theme.Quiet, 2.2f) { Down = Align.Centre }));
        // Others' texts have no tap. Except takes out one's own and also shows a text once that
        // several have written.
        foreach (var text in all.Except(mine)) list.Add(new Label(text, Theme.Body, Theme.Quiet, lines: 3) { Padding = (16, 4) });
        var field = new TextField(Say.Of("phone_quiz_hint_" + kind)) { Name = "NewOne", MaxLength = longest, Fill = SKColors.White, Corner = 24, Height = 48, Padding = (18, 13), Shadow = Theme.Soft, Grow = 1 };
        // The source's number is the index into drafts, so its values have to stay within 0 to 2
        // unless the array grows.
        var at = (int)source;
        // A draft that is now in the list has been accepted and is cleared. After a refused
        // request Fill doesn't run, so the text stays in the field.
        if (mine.Contains(drafts[at].Trim())) drafts[at] = "";
        field.Text = drafts[at];
        field.Changed = () => drafts[at] = field.Text;
        field.Entered = Add;
        // 74 points for each text up to 232: three take 222, and from four on the list scrolls.
        if (list.Children.Count > 0) body.Add(new Scroller { Height = System.Math.Min(232, 74 * list.Children.Count) }.Add(list));
        // At the limit the field and its button disappear until a text is taken back.
        if (mine.Count < QuizConfig.MostOwn) body.Add(new Stack { Sideways = true, Gap = 10 }.Add(field, Buttons.Round("plus", Add, "AddOne")));
        body.Add(new Label(Say.Of("phone_quiz_rest"), Theme.Small, Theme.Quiet, Align.Centre, 2));

        void Add()
        {
            if (field.Text.Trim() is { Length: > 0 } text && !mine.Contains(text)) Write(kind, [.. mine, text]);
        }
    }

    /// <summary>
    /// Sends one's whole list and not the difference, so adding and taking back are the same
    /// request with one text more or less.
    /// </summary>
    void Write(string kind, List<string> mine) => screen.Ask("phone/quiz/" + kind, new JObject { [kind] = new JArray(mine) }, answer =>
    {
        if (answer is not JObject now)
        {
            screen.Toast(Say.Of("phone_play_sit_first"));
            return;
        }
        quiz = now;
        Fill();
    });

    /// <summary>
    /// With our own questions the subjects and daring are sent, otherwise just the source. The
    /// sheet closes on success and stays open on failure, with the choice kept.
    /// </summary>
    void Take() => screen.Ask(source == QuizSource.Ours ? "phone/quiz/topic" : "phone/quiz/source",
        source == QuizSource.Ours ? new JObject { ["subjects"] = (int)chosen, ["daring"] = daring } : new JObject { ["source"] = (int)source }, answer =>
        {
            if (answer == null) screen.Toast(Say.Of("phone_failed"));
            else Close();
        });
}
