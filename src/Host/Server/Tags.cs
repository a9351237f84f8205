using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>What somebody likes: the parts of what they say about themselves, in the reader's language where content/texts/tags.txt knows them.</summary>
static class Tags
{
    const int Most = 3, Longest = 34;

    public static JArray Of(ServerTools tools, string brief) =>
        new(brief.Split(',', '，').Select(tag => tag.Trim()).Select(tag => tools.Texts.Find("tag_" + tag.Replace(' ', '_')) ?? tag).Where(tag => tag.Length is > 0 and <= Longest).Take(Most));
}
