using System;
using System.Collections.Generic;

namespace Host.Server.Voices;

/// <summary>Who babbles: how high, in hertz; how small a mouth, 1 being a grown-up's; how fast; and how much the melody moves.</summary>
sealed record Timbre(int Id, string NameKey, double Height, double Small, double Pace, double Melody)
{
    /// <summary>The colour of those that aren't chosen.</summary>
    public const string Quiet = "#CDBFC6";

    /// <summary>The icon that stands for it.</summary>
    public string Sign { get; init; }

    public string Colour { get; init; }

    public static readonly IReadOnlyList<Timbre> All =
    [
        new(1, "voice_bright", 290, 1.12, 1, 1) { Sign = "sun", Colour = "#FFC94D" },
        new(2, "voice_warm", 150, 0.88, 0.95, 0.8) { Sign = "heart", Colour = "#F2776B" },
        new(3, "voice_tiny", 480, 1.5, 1.3, 1.2) { Sign = "paw", Colour = "#F48FB1" },
        new(4, "voice_deep", 85, 0.7, 0.8, 0.6) { Sign = "boat", Colour = "#7DB4EA" },
        new(5, "voice_dreamy", 230, 1, 0.65, 1.8) { Sign = "moon", Colour = "#B79CE8" },
        new(6, "voice_robot", 180, 1, 1.05, 0) { Sign = "robot", Colour = "#7CCDB2" },
    ];

    public static Timbre ForTexts => All[0];

    /// <summary>Leaves recorded words as they are. Typed ones can't have it.</summary>
    public static readonly Timbre Own = ForTexts with { Id = All.Count + 1, NameKey = "voice_own", Sign = "mic", Colour = "#F2776B" };

    /// <summary>Everybody has a voice, always the same.</summary>
    public static Timbre OfPerson(string user)
    {
        var sum = 0;
        foreach (var sign in user) sum = sum * 31 + sign;
        return All[(int)((uint)sum % (All.Count - 1))];
    }

    public static Timbre Of(long id) => id == Own.Id ? Own : id >= 1 && id <= All.Count ? All[(int)id - 1] : ForTexts;
}
