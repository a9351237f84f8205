using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

/// <summary>There is something to say about most things that somebody mentions, whatever they tell of them: content/talk/things.txt.</summary>
static class Things
{
    const int LongestName = 3;

    /// <summary>After these stands what somebody does: "she likes", "to run".</summary>
    static readonly HashSet<string> beforeVerbs = [.. "i we you u he she they it who to can cant could will wont would should must dont doesnt didnt never always just also only really even still keep keeps lets gonna wanna gotta friend boss mum mom dad sister brother and".Split(' ')];

    /// <summary>By each name that a thing has.</summary>
    static readonly Lazy<Dictionary<string, Topic>> all = new(() => Talk.Read("things").Topics.SelectMany(topic => topic.Name.Split(',').Select(name => (Name: string.Join(' ', Message.Words(name)), topic)))
        .DistinctBy(one => one.Name).ToDictionary(one => one.Name, one => one.topic));

    /// <summary>The last first, as it is mostly what they want to tell.</summary>
    /// <param name="spoken">The words of a message.</param>
    public static IEnumerable<Topic> In(List<string> spoken)
    {
        for (var end = spoken.Count; end > 0; end--)
            for (var length = Math.Min(LongestName, end); length > 0; length--)
                if ((length > 1 || end == 1 || !beforeVerbs.Contains(spoken[end - 2]) || spoken[end - 2] == "and" && spoken[end - 1][^1] == 's') && all.Value.TryGetValue(string.Join(' ', spoken.GetRange(end - length, length)), out var thing))
                {
                    yield return thing;
                    end -= length - 1;
                    break;
                }
    }
}
