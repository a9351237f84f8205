using System;
using App.Common.Localization;
using Extension;

/// <summary>A creature that came with the echoes: nobody knows it at first, then its grade shows, and at last itself.</summary>
public static class EchoSquarePlimmoHelper
{
    public enum Stage { None, Unlocked, Unlocking, Locked }

    const double LastHours = 12;

    static readonly Color unknown = Color.Parse("#EFEAEC"), shadow = Color.Parse("#5B4A5966");

    /// <summary>Where it is told in full.</summary>
    public static Stage GetStage(SquarePlimmoInfo creature) =>
        Time.Local >= creature.GetFutureTime() ? Stage.Unlocked : Time.Local >= creature.GetReadTime() ? Stage.Unlocking : Stage.Locked;

    /// <summary>Where it only stands.</summary>
    public static Stage GetGlimpse(SquarePlimmoInfo creature) => (creature.GetFutureTime() - Time.Local).TotalHours switch
    {
        <= 0 => Stage.Unlocked, < LastHours => Stage.Unlocking, _ => Stage.Locked,
    };

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public static string NameOf(SquarePlimmoInfo creature, Stage stage) =>
        stage == Stage.Locked ? Text("plimmo_gain_echo_name_unkown") : Text("plimmo_gain_echolistpage_name_grade").Replace("%s", creature.Rarity);

    public static int GetLevel(string grade) => Array.IndexOf(["A", "B", "C", "D", "S", "SS"], grade) is var level and >= 0 ? level + 1 : 4;

    public static Color GetRarityColor(string grade) => Color.Parse(grade switch
    {
        "A" => "#D5FEEE", "B" => "#F8F5D0", "C" => "#EEF1F5", "S" => "#FFEFFD", "SS" => "#EBE1FE", _ => "#E8F4F9",
    });

    /// <summary>Until it shows itself one sees its shadow.</summary>
    /// <param name="ground">In the colour of its grade, once that is known.</param>
    public static void Show(SquarePlimmoInfo creature, Stage stage, Image ground, Image picture)
    {
        ground.Color = stage == Stage.Locked ? unknown : GetRarityColor(creature.Rarity);
        picture.Color = stage == Stage.Unlocked ? Color.White : shadow;
        if (!string.IsNullOrEmpty(creature.Image))
            picture.ShowFromUrl(creature.Image);
    }
}
