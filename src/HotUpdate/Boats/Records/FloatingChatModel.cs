/*
 * Models the chat messages exchanged during a meeting, and the questions that both sides answer. A
 * FloatingChatModel is read from JSON; its ObjectName decides the ImType, and its Content holds
 * the fields of all kinds side by side. For a question, Content converts itself into a
 * FloatingQuestionModel, which works out from the list of answers who has answered. Most computed
 * members compare with the current user's uid from DataManager, so their results depend on who is
 * logged in.
 */
using System;
using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Application.Module.Floating.MVC.Model;

public enum FloatingImType { Text, Image, Question, Action }

/// <summary>A message of the talk in the boats.</summary>
public class FloatingChatModel
{
    /// <summary>
    /// Has to stay a const, since TypeOf uses it as a pattern in its switch.
    /// </summary>
    public const string Action = "QV:ActiveAction";

    string _sentStatus;

    /// <summary>The same wherever and whenever it comes.</summary>
    [JsonProperty("UId")] public string UId { get; set; }
    [JsonProperty("canIncludeExpansion")] public bool CanIncludeExpansion { get; set; }
    [JsonProperty("objectName")] public string ObjectName { get; set; }
    [JsonProperty("content")] public Content Content { get; set; }
    [JsonProperty("conversationType")] public string ConversationType { get; set; }
    [JsonProperty("extra")] public string Extra { get; set; }
    [JsonProperty("hasChanged")] public bool HasChanged { get; set; }
    [JsonProperty("isEmptyContent")] public bool IsEmptyContent { get; set; }
    [JsonProperty("mayHasMoreMessagesBefore")] public bool MayHasMoreMessagesBefore { get; set; }
    [JsonProperty("messageConfig")] public LiveRooms.MessageConfig MessageConfig { get; set; }
    [JsonProperty("messageDirection")] public string MessageDirection { get; set; }

    /// <summary>On this phone; by it a line is sent again.</summary>
    [JsonProperty("messageId")] public long MessageId { get; set; }
    [JsonProperty("pushMark")] public long PushMark { get; set; }
    [JsonProperty("readTime")] public long ReadTime { get; set; }
    [JsonProperty("receivedTime")] public long ReceivedTime { get; set; }
    [JsonProperty("senderUserId")] public string SenderUserId { get; set; }
    [JsonProperty("sentTime")] public long SentTime { get; set; }
    [JsonProperty("targetId")] public string TargetId { get; set; }

    /// <summary>Rises within a talk.</summary>
    [JsonProperty("msgVersion")] public long MsgVersion { get; set; }

    [JsonProperty("sentStatus")] public string SentStatus
    {
        get => _sentStatus;
        // The status may come as a number or as a name: "20" is stored as FAILED, and FAILED or
        // anything unknown is kept as it is. IsSentSuccess and IsSentFailed rely on the names.
        set => _sentStatus = value switch { "10" => "SENDING", "20" => "FAILED", "30" => "SENT", _ => value };
    }

    /// <summary>
    /// Throws for an object name that TypeOf doesn't know, so ask TypeOf first if the message may
    /// be of another kind. JsonIgnore also keeps the getter from being run, and from throwing, when
    /// a message is written as JSON.
    /// </summary>
    [JsonIgnore] public FloatingImType ImType => TypeOf(ObjectName) ?? throw new InvalidOperationException($"no message of a boat: {ObjectName}");
    [JsonIgnore] public bool IsMe => SenderUserId == DataManager.GetMyUid();
    [JsonIgnore] public bool IsSentSuccess => SentStatus == "SENT";
    [JsonIgnore] public bool IsSentFailed => SentStatus == "FAILED";
    [JsonIgnore] public string GroupId => TargetId;

    /// <summary>
    /// Matches the exact spelling: "RC:ImgMsg" gives Image, while null or any other name gives
    /// null.
    /// </summary>
    public static FloatingImType? TypeOf(string objectName) => objectName switch
    {
        "RC:TxtMsg" => FloatingImType.Text,
        "RC:ImgMsg" => FloatingImType.Image,
        "QV:MsgQuestion" => FloatingImType.Question,
        Action => FloatingImType.Action,
        _ => null,
    };
}

/// <summary>What has become of a message on this phone.</summary>
public class ReceivedStatus
{
    [JsonProperty("flag")] public long Flag { get; set; }
    [JsonProperty("isDownload")] public bool IsDownload { get; set; }
    [JsonProperty("isListened")] public bool IsListened { get; set; }
    [JsonProperty("isMultipleReceive")] public bool IsMultipleReceive { get; set; }
    [JsonProperty("isRead")] public bool IsRead { get; set; }
    [JsonProperty("isRetrieved")] public bool IsRetrieved { get; set; }
}

/// <summary>All of it is sent again with a line that couldn't be sent.</summary>
public class Content
{
    /// <summary>
    /// The text itself; the outer content key in FloatingChatModel holds this whole object.
    /// </summary>
    [JsonProperty("content")] public string MessageContent { get; set; }
    [JsonProperty("baseExtra")] public string BaseExtra { get; set; }
    [JsonProperty("declassTime")] public long DeclassTime { get; set; }
    [JsonProperty("isDeclass")] public bool IsDeclass { get; set; }

    /// <summary>Of a file.</summary>
    [JsonProperty("name")] public string Name { get; set; }

    /// <summary>In its full size.</summary>
    [JsonProperty("isFull")] public bool IsFull { get; set; }
    [JsonProperty("isBurnAfterRead")] public bool IsBurnAfterRead { get; set; }
    [JsonProperty("burnDuration")] public long BurnDuration { get; set; }
    [JsonProperty("imageUri")] public string ImageUri { get; set; }

    /// <summary>On the sender's device.</summary>
    [JsonProperty("localPath")] public string LocalPath { get; set; }
    /// <summary>
    /// For a question this is JSON within a string, which the conversion below parses.
    /// </summary>
    [JsonProperty("extra")] public string Extra { get; set; }
    [JsonProperty("questionId")] public string QuestionId { get; set; }
    [JsonProperty("questionDesc")] public string QuestionDesc { get; set; }
    [JsonProperty("choices")] public List<FloatingQuestionModel.Choice> Choices { get; set; }
    [JsonProperty("answers")] public List<FloatingQuestionModel.Answer> Answers { get; set; }
    [JsonProperty("assetId")] public string AssetId { get; set; }
    [JsonProperty("nodeId")] public string NodeId { get; set; }
    [JsonProperty("actionIcon")] public string ActionIcon { get; set; }

    /// <summary>
    /// Goes through JSON, so members with the same key, such as questionId, choices and answers,
    /// are carried over. The lists are new ones: an answer added to the question doesn't reach this
    /// content.
    /// </summary>
    public static implicit operator FloatingQuestionModel(Content content)
    {
        var question = Json.Read<FloatingQuestionModel>(JObject.FromObject(content));
        // Parse throws if Extra is null or no JSON object. A key missing from it gives null, which
        // also replaces the default QuestionerUid.
        var extra = JObject.Parse(content.Extra);
        (question.FloatingId, question.QuestionerUid) = ((string)extra["floatingId"], (string)extra["questionerUid"]);
        return question;
    }
}

/// <summary>Both answer it, and see what the other one has chosen only then.</summary>
public class FloatingQuestionModel
{
    /// <summary>
    /// The states add up: OnlyOther 1 and OnlyMe 2 make Both 3. QuestionState relies on that, so
    /// the values can't be changed one by one.
    /// </summary>
    public const int Open = 0, OnlyOther = 1, OnlyMe = 2, Both = 3;

    [JsonProperty("floatingId")] public string FloatingId { get; set; }
    /// <summary>
    /// A question made on this phone is the user's own unless something else is set.
    /// </summary>
    [JsonProperty("questionerUid")] public string QuestionerUid { get; set; } = DataManager.GetMyUid();
    [JsonProperty("questionId")] public string QuestionId { get; set; }
    [JsonProperty("questionDesc")] public string QuestionDesc { get; set; }
    [JsonProperty("choices")] public List<Choice> Choices { get; set; }
    [JsonProperty("answers")] public List<Answer> Answers { get; set; } = [];
    /// <summary>
    /// Neither user is part of the JSON. Both have to be set before MySelfInfo or OtherInfo is
    /// read, since those read User1.Uid without a check.
    /// </summary>
    [JsonIgnore] public FloatingMsg.FloatingUserInfo User1 { get; set; }
    [JsonIgnore] public FloatingMsg.FloatingUserInfo User2 { get; set; }

    public class Choice
    {
        [JsonProperty("value")] public string Value { get; set; }
        [JsonProperty("desc")] public string Desc { get; set; }
    }

    public class Answer(string uid, List<string> values)
    {
        [JsonProperty("uid")] public string Uid { get; set; } = uid;
        [JsonProperty("values")] public List<string> Values { get; set; } = values;
    }

    static string Me => DataManager.GetMyUid();

    [JsonIgnore] public bool IsSelfQuestioner => QuestionerUid == Me;
    /// <summary>
    /// Null if there is no answer of the user's yet, or no list at all.
    /// </summary>
    [JsonIgnore] public Answer MySelfAnswer => Answers?.Find(a => a.Uid == Me);
    /// <summary>
    /// Takes the first answer with another uid, which is enough as long as two take part.
    /// </summary>
    [JsonIgnore] public Answer OtherAnswer => Answers?.Find(a => a.Uid != Me);
    /// <summary>
    /// An answer without values counts as none. If the user has chosen and the other one hasn't, it
    /// is 2 + 0, OnlyMe; once both have, 2 + 1, Both.
    /// </summary>
    [JsonIgnore] public int QuestionState => (MySelfAnswer?.Values is { Count: > 0 } ? OnlyMe : Open) + (OtherAnswer?.Values is { Count: > 0 } ? OnlyOther : Open);
    /// <summary>
    /// If User1 isn't the current user, User2 is taken to be, without a check.
    /// </summary>
    [JsonIgnore] public FloatingMsg.FloatingUserInfo MySelfInfo => User1.Uid == Me ? User1 : User2;
    [JsonIgnore] public FloatingMsg.FloatingUserInfo OtherInfo => User1.Uid == Me ? User2 : User1;
}
