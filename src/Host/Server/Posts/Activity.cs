using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>Something that posts can join. Its words stand in content/texts behind "activity_ID" and the same with "_line", "_play", "_prize" and "_place".</summary>
/// <param name="Sign">The drawing of its picture, by the name of an icon.</param>
/// <param name="Matches">What texts say that speak of it.</param>
sealed record Activity(string Id, string Sign, string Colour, double Longitude, double Latitude, string Matches)
{
    /// <summary>The 3D part gives this kind a background of its own, and says how to take part instead of what there is to win.</summary>
    const int Festive = 6, Plain = 5;

    public bool IsFestive { get; init; }

    /// <summary>What whoever takes part wears.</summary>
    public string[] Clothes { get; init; } = [];

    /// <summary>What their avatar does instead of a movement that fits the words.</summary>
    public string Movement { get; init; } = "";

    public static readonly IReadOnlyList<Activity> All =
    [
        new("yellow", "sun", "#FFC94D", 103.8302, 1.2861, "yellow 黄 黃") { IsFestive = true, Clothes = ["top_star_tee_sun", "hat_bucket_sun"] },
        new("karaoke", "mic", "#B79CE8", 103.8345, 1.2838, "karaoke song playlist ukulele singing") { Movement = "post_disco" },
        new("picnic", "basket", "#7CCDB2", 103.8289, 1.2879, "sourdough pancakes cookies dumpling cinnamon"),
        new("games", "dice", "#F2776B", 103.8331, 1.2866, "game chess moves point") { IsFestive = true },
        new("pets", "paw", "#F5A25D", 103.8276, 1.2845, "dog cat snail sparrows kingfisher แมว"),
        new("rain", "umbrella", "#7DB4EA", 103.8312, 1.2830, "rain 雨 ฝน"),
        new("stars", "moon", "#6E7FD6", 103.8359, 1.2871, "stars saturn moon sky"),
        new("hello", "smile", "#F48FB1", 103.8320, 1.2853, "hello 大家好 สวัสดี"),
    ];

    public static Activity Of(string id) => All.FirstOrDefault(activity => activity.Id == id);

    public bool IsIn(string text) => Matches.Split(' ').Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));

    public string Name(Texts texts) => texts.Of("activity_" + Id);

    string Words(Texts texts, string what) => texts.Of($"activity_{Id}_{what}");

    public JObject Write(Texts texts, Func<Activity, string> picture) => new()
    {
        ["activity_id"] = Id,
        ["activity_type"] = IsFestive ? Festive : Plain,
        ["name_text"] = Name(texts),
        ["desc_text"] = Words(texts, "line"),
        ["alias_name"] = Name(texts),
        ["participate_content_text"] = Words(texts, "prize"),
        ["punch_match_text"] = new JArray(Matches.Split(' ')),
        ["current_prop"] = new JArray(Clothes),
        ["content"] = new JObject
        {
            ["activity_element"] = new JObject { ["icon_url"] = picture(this), ["topic_color"] = Colour },
            ["landing_page"] = new JObject(),
            ["play_type_text"] = Name(texts),
            ["play_desc_text"] = Words(texts, "play"),
            ["prize_desc_text"] = Words(texts, "prize"),
            ["aggre_place"] = new JObject
            {
                ["aggre_name_key_text"] = Words(texts, "place"),
                ["aggre_info_list"] = new JArray(new JObject { ["lon"] = Longitude.ToString(CultureInfo.InvariantCulture), ["lat"] = Latitude.ToString(CultureInfo.InvariantCulture) }),
            },
            ["activity_action_id"] = Movement,
        },
    };

    /// <summary>As a post carries it.</summary>
    public JObject Label(Texts texts, Func<Activity, string> picture) => new()
    {
        ["activity_id"] = Id,
        ["activity_type"] = IsFestive ? Festive : Plain,
        ["icon_url"] = picture(this),
        ["topic_color"] = Colour,
        ["name_text"] = Name(texts),
    };
}
