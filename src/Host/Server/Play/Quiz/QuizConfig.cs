/*
 * Answers the stage's request for its configuration: the catalogue's list "quiz" is the base, and
 * versions, topics and limits are then overwritten with the server's own values.
 */
using System;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;
using Kivoro.Kivshow.Protobuf.GameResourcesConfig;

namespace Host.Server.Play.Quiz;

/// <summary>What the quiz's stage is told before it opens: subjects and times by the rules, everything that one sees and hears by the content's list.</summary>
static class QuizConfig
{
    /// <summary>
    /// Told to the stage below and enforced by QuizArea when lists are sent in.
    /// </summary>
    public const int MostWords = 5, MostOwn = 5;

    public static Response Read(ServerTools tools)
    {
        var listed = tools.Catalogue.Read("quiz");
        var config = listed.Count == 0 ? new Response() : new JsonParser(JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Response>(Json.Text(listed));
        (config.GameResourcesVersion, config.LatestGameResourcesVersion, config.AppSsetVersion) = (PartyRecords.ResourcesVersion, PartyRecords.ResourcesVersion, 0);
        // Topics from the list must go first, as Add would only append to them.
        config.TopicTemplates.Clear();
        // Love, for example, becomes type 8 with the key "kivshow_topic_love".
        config.TopicTemplates.Add(Enum.GetValues<QuizSubject>().Where(one => one != QuizSubject.None).Select(one => new TopicTemplateGame { TopicTemplateType = (int)one, TopicNameKey = "kivshow_topic_" + one.ToString().ToLowerInvariant() }));
        // Replaces the whole object, so nothing listed under it survives.
        config.LogicShow = new LogicShow
        {
            MaxSetQuestionKeyWordsCount = MostWords, MaxSetQuestionCount = MostOwn, TurnNumOfRound = QuizRound.Turns, TurnAnsweringCountDown = QuizTimes.Answering, TurnShowAnswersCountDown = QuizTimes.Discussion,
        };
        return config;
    }
}
