using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>A friend as one person sees them.</summary>
/// <param name="Brief">What they say about themselves.</param>
public sealed record Friend(string Id, string Nickname, string Picture, string Brief = "")
{
    /// <summary>What this person calls them; empty for their own name.</summary>
    public string Note { get; init; } = "";

    /// <summary>Their avatar from head to toe.</summary>
    public string Standing { get; init; } = "";

    /// <summary>When they became friends, in milliseconds.</summary>
    public long Since { get; init; }

    public bool IsBest { get; init; }

    public bool IsBlocked { get; init; }

    public string Name => Note.Length > 0 ? Note : Nickname;

    public static Friend Read(JObject from) => new(from.Get("friends_userid", ""), from.Get("nickname", ""), from.Get("profile", ""), from.Get("brief_describe", ""))
    {
        Note = from.Get("notename", ""),
        Standing = from.Get("apose", ""),
        Since = from.Get("since", 0L),
        IsBest = from.Get("is_bff", false),
        IsBlocked = from.Get("block_status", 0) == 1,
    };

    public JObject Write() => new()
    {
        ["friends_userid"] = Id,
        ["nickname"] = Nickname,
        ["notename"] = Note,
        ["profile"] = Picture,
        ["apose"] = Standing,
        ["brief_describe"] = Brief,
        ["since"] = Since,
        ["is_bff"] = IsBest,
        ["bff_at"] = IsBest ? Since : 0,
        ["block_status"] = IsBlocked ? 1 : 0,
        ["friends_status"] = 1,
        ["disturb_status"] = 0,
        ["dis_reminder"] = 0,
        ["is_have_groups"] = 0,
        ["follow_status"] = 1,
        ["followed_status"] = 1,
    };
}
