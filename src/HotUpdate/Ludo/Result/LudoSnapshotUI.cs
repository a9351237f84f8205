using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Common.Localization;
using KivoroGame;

/// <summary>The line below a great moment, and the day.</summary>
public class LudoSnapshotUI : Behaviour
{
    public Label dateText, contentText;

    /// <param name="key">Of the line, in which their names have places.</param>
    public void Refresh(string key, IReadOnlyList<string> names)
    {
        dateText.Text = Engine.Time.Local.ToString("yyyy/MM/dd", CultureInfo.InvariantCulture);
        string text = LanguageManager.Instance.GetStringForKey(key);
        for (int i = 0; i < LdCore.Seats; i++)
        {
            string name = names.ElementAtOrDefault(i) is { Length: > 0 } known ? TextLooks.Plain(known) : "?";
            if (i == 0)
                text = text.Replace("%s", name).Replace("%@", name);
            text = text.Replace($"%{i + 1}$s", name).Replace($"%{i + 1}$@", name);
        }
        contentText.Text = text;
    }
}
