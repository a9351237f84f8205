using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>Somebody liked or answered one of the user's posts, or follows them.</summary>
/// <param name="Post">0 without one.</param>
/// <param name="Face">Their picture.</param>
/// <param name="At">In milliseconds.</param>
public sealed record Notice(long Post, string User, string Name, string Face, long At)
{
    public bool IsLike { get; init; }

    /// <summary>The answer: its words, or what was thrown.</summary>
    public string Said { get; init; } = "";

    /// <summary>The post's.</summary>
    public string Words { get; init; } = "";

    public string Picture { get; init; } = "";

    /// <summary>The user hasn't looked since.</summary>
    public bool IsNew { get; init; }

    public static Notice Read(JObject from) => new(from.Get("post", 0L), from.Get("user", ""), from.Get("name", ""), from.Get("face", ""), from.Get("at", 0L))
    {
        IsLike = from.Get("like", false), Said = from.Get("said", ""), Words = from.Get("words", ""), Picture = from.Get("picture", ""), IsNew = from.Get("new", false),
    };

    public JObject Write() => new()
    {
        ["post"] = Post, ["user"] = User, ["name"] = Name, ["face"] = Face, ["at"] = At, ["like"] = IsLike, ["said"] = Said, ["words"] = Words, ["picture"] = Picture, ["new"] = IsNew,
    };
}
