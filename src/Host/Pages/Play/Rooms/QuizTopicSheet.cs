using System.Collections.Generic;
using Host.Bridge;
using Host.Server.Play;
using Host.Server.Play.Quiz;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What the quiz asks about, and how frankly. Only the owner of the room chooses.</summary>
static class QuizTopicSheet
{
    static readonly QuizSubject[] subjects = [QuizSubject.Daily, QuizSubject.School, QuizSubject.Work, QuizSubject.Love, QuizSubject.Self];

    /// <summary>A quiz of one's own needs no preparation.</summary>
    public static void OpenRoom(PhoneScreen screen) =>
        PlayPage.Join(screen, "phone/play/open", new JObject { ["kind"] = (int)PlayKind.Quiz, ["name"] = Say.Of("phone_play_of", screen.Me.Name) }, Games.Of((int)PlayKind.Quiz));

    public static void Show(PhoneScreen screen) => screen.Ask("phone/quiz", null, answer =>
    {
        if (answer is not JObject quiz) return;
        if (quiz.Get("owner", "") != screen.MyId)
        {
            screen.Toast(Say.Of("phone_quiz_owner"));
            return;
        }
        var (chosen, daring) = ((QuizSubject)quiz.Get("subjects", 0), quiz.Get("daring", 1));
        Popup popup = null;
        var (topics, levels) = (new Grid { Columns = 3, Gap = 8, Fills = false }, new Stack { Sideways = true, Gap = 8, Across = Align.Centre });
        var (topicChips, levelChips) = (new List<View>(), new List<View>());
        foreach (var subject in subjects)
        {
            var chip = Buttons.Chip(screen.Localize("kivshow_topic_" + subject.ToString().ToLowerInvariant()), () =>
            {
                // Something has to be left to ask about.
                if ((chosen ^ subject) != QuizSubject.None) chosen ^= subject;
                Paint();
            }, subject.ToString());
            topicChips.Add(chip);
            topics.Add(chip);
        }
        for (var level = 1; level <= 3; level++)
        {
            var one = level;
            var chip = Buttons.Chip(Say.Of("phone_quiz_daring_" + level), () =>
            {
                daring = one;
                Paint();
            }, "Daring" + level);
            levelChips.Add(chip);
            levels.Add(chip);
        }
        Paint();
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_quiz_about"), topics, new Label(Say.Of("phone_quiz_daring"), Theme.Small, Theme.Quiet, Align.Centre, 1), levels,
            Buttons.Main(Say.Of("phone_quiz_choose"), () => screen.Ask("phone/quiz/topic", new JObject { ["subjects"] = (int)chosen, ["daring"] = daring }, _ => popup.Leave()), "TakeTopics")), true) { Body = { Name = "QuizTopicSheet" } };
        screen.Show(popup);

        void Paint()
        {
            for (var i = 0; i < topicChips.Count; i++) Mark(topicChips[i], (chosen & subjects[i]) != 0);
            for (var i = 0; i < levelChips.Count; i++) Mark(levelChips[i], daring == i + 1);
        }
    });

    static void Mark(View chip, bool isOn)
    {
        chip.Fill = isOn ? Theme.Mix(Theme.Sun, SKColors.White, 0.35f) : SKColors.White;
        chip.Repaint();
    }
}
