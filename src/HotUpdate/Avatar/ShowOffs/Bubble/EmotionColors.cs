using System.Collections.Generic;

/// <summary>Moods travel as bright codes. This is what they look like: on buttons and rims, behind a name, behind a whole page.</summary>
static class EmotionColors
{
    const string Frames = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_showOff_sprites/New/", Unknown = "UnKnow";

    public readonly record struct Mood(string Play, string Text, string Ground, string Frame);

    static readonly Dictionary<string, Mood> moods = [];

    static readonly Dictionary<string, string> statusFrames = new()
    {
        ["#FFDBFB"] = "HappyLove", ["#88E7FF"] = "Sadness", ["#FFF6AA"] = "Sadness", ["#ACFFD4"] = "UnKnow", ["#CCB8FD"] = "Fear",
    };

    static EmotionColors()
    {
        Add(new("#F08FAE", "#FFEAF0", "#FFD6E1", "HappyLove"), "#F6A4E2", "#FD9BDC", "#FDB0F6");
        Add(new("#F2776B", "#FFE9E3", "#FFD6CC", "Anger"), "#E98465", "#E17F56", "#F5854E");
        Add(new("#7DB4EA", "#E6F1FC", "#D3E6FA", "Sadness"), "#69B7E5", "#4FBDE4", "#48C9F8");
        Add(new("#B79CE8", "#EFE8FB", "#E4D9F8", "Fear"), "#9C82F4", "#997CFA", "#AE87FD");
        Add(new("#A5BC5E", "#EEF3D8", "#E3ECC4", "Disgust"), "#8DA100", "#889F00", "#8FAD00");
        Add(new("#FFC94D", "#FFF4D3", "#FFE9A8", "Surprise"), "#FFE06D", "#FFD432", "#FFF028");
        Add(new("#7CCDB2", "#E3F5EE", "#CDEFE0", Unknown), "#79FFA4", "#5BFF96", "#59FFA9");
    }

    static void Add(Mood mood, params string[] shades)
    {
        foreach (string shade in shades)
            moods.Add(shade, mood);
    }

    /// <summary>For the button; a colour of no mood is taken as it is.</summary>
    public static string Play(string color) => moods.TryGetValue(color ?? "", out var mood) ? mood.Play : color;

    /// <summary>For all that is behind somebody; a colour of no mood is taken as it is.</summary>
    public static string Ground(string color) => moods.TryGetValue(color ?? "", out var mood) ? mood.Ground : color;

    /// <summary>For the outline of an activity's name; null for a colour of no mood.</summary>
    public static string Text(string color) => moods.TryGetValue(color ?? "", out var mood) ? mood.Text : null;

    public static string Frame(string color) => PathOf(moods.TryGetValue(color, out var mood) ? mood.Frame : Unknown);

    public static string StatusFrame(string color) => PathOf(statusFrames.GetValueOrDefault(color, Unknown));

    static string PathOf(string frame) => $"{Frames}{frame}.png";
}
