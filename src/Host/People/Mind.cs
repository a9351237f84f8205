using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Server;

namespace Host.People;

/// <summary>Where people talk. They are brief where others wait for them.</summary>
public enum Place { Chat, Room, Voice, Quiz, Board, Boat }

/// <param name="Other">Whom they talk with.</param>
/// <param name="Mine">What they have said there, the last first; null lets them remember it themselves.</param>
public sealed record Situation(Place Place, string Other = "", IReadOnlyList<string> Mine = null);

/// <summary>What someone says, one message after the other, and the mood in which they move. Either may be missing.</summary>
public sealed record Reply(string[] Texts, string Mood);

/// <summary>
/// One person's mind: how they write, what they like, what they know of others. All that they say comes out of it, wherever they are.
/// </summary>
public sealed class Mind
{
    const int SaidLately = 40;

    readonly SmallTalk talk;
    readonly Dictionary<Place, List<string>> said = [];

    internal Mind(Profile who, ServerTools tools)
    {
        Who = who;
        talk = new SmallTalk(who, new Random(tools.Random.Next()), () => tools.Texts.Language);
    }

    public Profile Who { get; }

    /// <summary>Answers what somebody said. Understanding it takes some milliseconds, aside.</summary>
    public Task<Reply> Answer(Situation here, string line) => Task.FromResult(Say(here, mine => talk.Answer(line, mine)));

    /// <summary>What they say to something that happens, a [sign] of content/talk such as "[won]"; often nothing.</summary>
    public Reply Remark(Situation here, string sign) => Say(here, mine => talk.Answer(sign, mine));

    /// <summary>Begins anew after a silence.</summary>
    public Reply Begin(Situation here) => Say(here, talk.Begin);

    Reply Say(Situation here, Func<IReadOnlyList<string>, Reply> say)
    {
        if (here.Mine != null) return say(here.Mine);
        if (!said.TryGetValue(here.Place, out var mine)) said.Add(here.Place, mine = []);
        var reply = say(mine);
        mine.InsertRange(0, reply.Texts.Reverse());
        if (mine.Count > SaidLately) mine.RemoveRange(SaidLately, mine.Count - SaidLately);
        return reply;
    }
}
