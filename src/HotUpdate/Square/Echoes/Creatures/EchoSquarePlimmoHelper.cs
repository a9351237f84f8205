using System;
using App.Common.Localization;
using Extension;

/// <summary>A creature that came with the echoes: nobody knows it at first, then its grade shows, and at last itself.</summary>
public static class EchoSquarePlimmoHelper
{
    public enum Stage { None, Unlocked, Unlocking, Locked }

    const double LastHours = 12;

    static readonly Color shadow = Color.Parse("#5B4A5966");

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

    /// <summary>Until it shows itself one sees its shadow.</summary>
    /// <param name="ground">In the colour of its grade, once that is known.</param>
    public static void Show(SquarePlimmoInfo creature, Stage stage, Image ground, Image picture)
    {
        ground.Color = stage == Stage.Locked ? PlimmoConst.Unknown : PlimmoConst.GetColor(creature.Rarity);
        picture.Color = stage == Stage.Unlocked ? Color.White : shadow;
        if (!string.IsNullOrEmpty(creature.Image))
            picture.ShowFromUrl(creature.Image);
    }
}
