using System.Collections.Generic;

/// <summary>The colours of a voice's mood: what they look like on the bubble around it.</summary>
static class EmotionColors
{
    const string Frames = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_showOff_sprites/New/", Unknown = "UnKnow";

    public readonly record struct Mood(string Play, string Text, string Frame);

    static readonly Dictionary<string, Mood> moods = [];

    static readonly Dictionary<string, string> statusFrames = new()
    {
        ["#FFDBFB"] = "HappyLove", ["#88E7FF"] = "Sadness", ["#FFF6AA"] = "Sadness", ["#ACFFD4"] = "UnKnow", ["#CCB8FD"] = "Fear",
    };

    static EmotionColors()
    {
        Add(new("#FDB0F6", "#FEEBFD", "HappyLove"), "#F6A4E2", "#FD9BDC", "#FDB0F6");
        Add(new("#F5854E", "#FCE1D3", "Anger"), "#E98465", "#E17F56", "#F5854E");
        Add(new("#48C9F8", "#D1F1FD", "Sadness"), "#69B7E5", "#4FBDE4", "#48C9F8");
        Add(new("#AE87FD", "#EBE1FE", "Fear"), "#9C82F4", "#997CFA", "#AE87FD");
        Add(new("#8FAD00", "#E3EABF", "Disgust"), "#8DA100", "#889F00", "#8FAD00");
        Add(new("#FFF028", "#FFFCD4", "Surprise"), "#FFE06D", "#FFD432", "#FFF028");
        Add(new("#59FFA9", "#DEFFEE", Unknown), "#79FFA4", "#5BFF96", "#59FFA9");
    }

    static void Add(Mood mood, params string[] shades)
    {
        foreach (string shade in shades)
            moods.Add(shade, mood);
    }

    /// <summary>For the button; a colour of no mood is taken as it is.</summary>
    public static string Play(string color) => moods.TryGetValue(color ?? "", out var mood) ? mood.Play : color;

    /// <summary>For the outline of an activity's name; null for a colour of no mood.</summary>
    public static string Text(string color) => moods.TryGetValue(color ?? "", out var mood) ? mood.Text : null;

    public static string Frame(string color) => PathOf(moods.TryGetValue(color, out var mood) ? mood.Frame : Unknown);

    public static string StatusFrame(string color) => PathOf(statusFrames.GetValueOrDefault(color, Unknown));

    static string PathOf(string frame) => $"{Frames}{frame}.png";
}
