using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Play;

/// <summary>
/// Conversations of several people: in rooms with furniture, at games, in boats. Each line reaches everybody who is there once; a phone
/// that was out of reach asks for what it missed. Nothing is kept longer than the conversation.
/// </summary>
public sealed class GroupTalk(ServerTools tools)
{
    const int Remembered = 300, LongestLine = 600;

    readonly Dictionary<string, Group> groups = new(StringComparer.Ordinal);
    long lines;

    sealed class Group
    {
        public Func<IEnumerable<string>> People;
        public Func<string, string, bool> Hears;
        public Func<string, int> Voice;
        public Action<string, string> Spoken;
        public readonly Queue<(JObject Message, List<string> To)> Said = new();
        public long Version;
    }

    /// <summary>From now on these people talk. The same conversation may be opened again with others.</summary>
    /// <param name="people">Who is there, asked at each line.</param>
    /// <param name="hears">Whether the first wants to hear the second; nobody is deaf to themselves.</param>
    /// <param name="voice">Where one talks aloud: the timbre in which somebody's lines are said.</param>
    /// <param name="spoken">Is told who has written what, after the others.</param>
    public void Open(string group, Func<IEnumerable<string>> people, Func<string, string, bool> hears = null, Func<string, int> voice = null, Action<string, string> spoken = null)
    {
        if (!groups.TryGetValue(group, out var talk)) groups.Add(group, talk = new Group());
        (talk.People, talk.Hears, talk.Voice, talk.Spoken) = (people, hears, voice, spoken);
    }

    public void Close(string group) => groups.Remove(group);

    /// <summary>Something typed.</summary>
    public JObject Say(string group, string sender, string words, JObject extra = null)
    {
        if (string.IsNullOrWhiteSpace(words) || words.Length > LongestLine) throw new ServerError(ServerError.Malformed, "no line");
        return Send(group, sender, Records.MessageKind.Text, new JObject { ["content"] = words }, extra);
    }

    /// <summary>Any message of one who is there, as the 3D part reads it. The server alone says who it is from.</summary>
    /// <param name="extra">Members of the message itself, such as the room that it belongs to.</param>
    public JObject Send(string group, string sender, string kind, JObject content, JObject extra = null)
    {
        var talk = Find(group);
        var people = talk.People().ToList();
        if (!people.Contains(sender)) throw new ServerError(ServerError.NotFound, "not in this conversation");
        var card = tools.Store.First($"select nickname, avatar from user where id = {sender}");
        var known = (JObject)content.DeepClone();
        known["userInfo"] = new JObject { ["id"] = sender, ["name"] = card?.Text(0) ?? "", ["profile"] = tools.Files.Absolute(card?.Text(1)) };
        var message = new JObject
        {
            ["messageId"] = ++lines,
            ["UId"] = $"{group}-{tools.NowMs}-{lines}",
            ["objectName"] = kind,
            ["conversationType"] = "group",
            ["targetId"] = group,
            ["senderUserId"] = sender,
            ["sentStatus"] = "SENT",
            ["sentTime"] = tools.NowMs,
            ["msgVersion"] = ++talk.Version,
            ["isOffLine"] = false,
            ["content"] = known,
        };
        if (talk.Voice != null && kind == Records.MessageKind.Text) message["voice"] = talk.Voice(sender);
        if (extra != null) message.Merge(extra);
        people.RemoveAll(user => !Hears(talk, user, sender));
        talk.Said.Enqueue((message, people));
        if (talk.Said.Count > Remembered) talk.Said.Dequeue();
        foreach (var user in people) tools.Push(user, new Push.Call("UnityIM", "AllType", message.DeepClone()));
        if (kind == Records.MessageKind.Text) talk.Spoken?.Invoke(sender, content.Get("content", ""));
        return message;
    }

    /// <summary>What was said after that line, for a phone that has been out of reach.</summary>
    public JArray Missed(string group, string user, long version)
    {
        var talk = Find(group);
        if (!talk.People().Contains(user)) throw new ServerError(ServerError.NotFound, "not in this conversation");
        return new(talk.Said.Where(said => said.Message.Get("msgVersion", 0L) > version && said.To.Contains(user)).Select(said =>
        {
            var late = (JObject)said.Message.DeepClone();
            late["isOffLine"] = true;
            return late;
        }));
    }

    static bool Hears(Group talk, string listener, string speaker) => listener == speaker || talk.Hears?.Invoke(listener, speaker) != false;

    Group Find(string group) => groups.TryGetValue(group, out var talk) ? talk : throw new ServerError(ServerError.NotFound, "no such conversation");
}
