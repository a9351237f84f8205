using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>Someone as they know themselves: the record behind their account.</summary>
/// <param name="Saying">What their friends read about them.</param>
public sealed record Person(string Id, string Name, string Saying = "")
{
    /// <summary>Their face; empty as long as there is none.</summary>
    public string Picture { get; init; } = "";

    /// <summary>Their avatar from head to toe.</summary>
    public string Standing { get; init; } = "";

    public string Birthday { get; init; } = "";

    public string Region { get; init; } = "";

    public long Gender { get; init; }

    public long Status { get; init; }

    public long Membership { get; init; }

    /// <summary>What their own phone knows of their purse.</summary>
    public long Coins { get; init; }

    public static Person Read(JObject from) => new(from.Get("userid", ""), from.Get("nickname", ""), from.Get("brief_describe", ""))
    {
        Picture = from.Get("avatar", ""),
        Standing = from.Get("standing", ""),
        Birthday = from.Get("birthday", ""),
        Region = from.Get("region", ""),
        Gender = from.Get("gender", 0L),
        Status = from.Get("user_status", 0L),
        Membership = from.Get("vip_type", 0L),
    };

    /// <summary>Three members stand there twice: the 3D part reads them under both names.</summary>
    public JObject Write() => new()
    {
        ["userid"] = Id,
        ["nickname"] = Name,
        ["avatar"] = Picture,
        ["standing"] = Standing,
        ["brief_describe"] = Saying,
        ["gender"] = Gender,
        ["birthday"] = Birthday,
        ["region"] = Region,
        ["user_status"] = Status,
        ["vip_type"] = Membership,
        ["Name"] = Name,
        ["Gender"] = Gender,
        ["Birthday"] = Birthday,
    };
}
