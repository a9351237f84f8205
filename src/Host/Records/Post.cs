using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>What somebody told everybody, as the feed shows it.</summary>
/// <param name="Face">The writer's picture.</param>
/// <param name="At">In milliseconds.</param>
public sealed record Post(long Id, string Writer, string Name, string Face, string Text, long At)
{
    public string Picture { get; init; } = "";

    /// <summary>The same in the reader's language, where the writer has used another one.</summary>
    public string Translation { get; init; } = "";

    /// <summary>A small film of the writer's avatar, who acts out how they are; empty for all but statuses.</summary>
    public string Film { get; init; } = "";

    /// <summary>The sound that says it.</summary>
    public string Voice { get; init; } = "";

    /// <summary>Of its mood, "#RRGGBB"; empty for a post that nobody acts out.</summary>
    public string Colour { get; init; } = "";

    public string Place { get; init; } = "";

    /// <summary>The name of what the post joins.</summary>
    public string Activity { get; init; } = "";

    public string ActivityColour { get; init; } = "";

    public string ActivityPicture { get; init; } = "";

    /// <summary>To a party.</summary>
    public bool IsInvitation { get; init; }

    /// <summary>Hidden from all but friends.</summary>
    public bool IsForFriends { get; init; }

    public long Likes { get; init; }

    public bool IsLiked { get; init; }

    /// <summary>How often others have answered it.</summary>
    public long Echoes { get; init; }

    public static Post Read(JObject from) =>
        new(from.Get("id", 0L), from.Get("user", ""), from.Get("name", ""), from.Get("face", ""), from.Get("text", ""), from.Get("at", 0L))
        {
            Picture = from.Get("picture", ""),
            Translation = from.Get("translation", ""),
            Film = from.Get("film", ""),
            Voice = from.Get("voice", ""),
            Colour = from.Get("colour", ""),
            Place = from.Get("place", ""),
            Activity = from.Get("activity", ""),
            ActivityColour = from.Get("activity_colour", ""),
            ActivityPicture = from.Get("activity_picture", ""),
            IsInvitation = from.Get("invitation", false),
            IsForFriends = from.Get("for_friends", false),
            Likes = from.Get("likes", 0L),
            IsLiked = from.Get("liked", false),
            Echoes = from.Get("echoes", 0L),
        };

    public JObject Write() => new()
    {
        ["id"] = Id,
        ["user"] = Writer,
        ["name"] = Name,
        ["face"] = Face,
        ["text"] = Text,
        ["at"] = At,
        ["picture"] = Picture,
        ["translation"] = Translation,
        ["film"] = Film,
        ["voice"] = Voice,
        ["colour"] = Colour,
        ["place"] = Place,
        ["activity"] = Activity,
        ["activity_colour"] = ActivityColour,
        ["activity_picture"] = ActivityPicture,
        ["invitation"] = IsInvitation,
        ["for_friends"] = IsForFriends,
        ["likes"] = Likes,
        ["liked"] = IsLiked,
        ["echoes"] = Echoes,
    };
}
