/*
 * Lays an activity's text over one or two labels and picks a ground for each by the width of its
 * text. SetTextAndIcon measures the whole text: below secondLineMinWidth it stays on one line,
 * otherwise Fit finds the cut and SetLine2Text gets the rest. Levels serve as indexes into the
 * ground arrays, so their order must match the enums.
 */
using System;

/// <summary>An activity in one or two curved lines, each on a ground of fitting size.</summary>
public class ShowOffEventDesc : Behaviour
{
    public enum Line1Level { Lg, Md, Sm }
    public enum Line2Level { Lg, Md, Sm, None }

    public Label UGUICircleLine1, UGUICircleLine2;

    /// <summary>Large, medium, small.</summary>
    public ShowOffEventDescLineBg[] Line1Grounds = [], Line2Grounds = [];

    public int secondLineMinWidth = 580, mdMinWidth = 155, mdMaxWidth = 350, diff = 40;

    readonly ImageLoader _imageLoader = new();

    public int LineNumber { get; private set; } = 1;

    public void SetTextAndIcon(string str, string iconUrl)
    {
        if (string.IsNullOrEmpty(str))
            return;
        str = str.Trim();
        UGUICircleLine1.Markup = UGUICircleLine2.Markup = false;
        UGUICircleLine1.Text = str;
        float width = UGUICircleLine1.PreferredWidth;
        if (width < secondLineMinWidth)
        {
            LineNumber = 1;
            SetLine1TextAndIcon(str, iconUrl, (Line1Level)LevelOf(width, 0));
            UGUICircleLine2.SceneObject.SetActive(false);
            // None is 3, one past the last of three grounds, so Show matches nothing and hides
            // them.
            Show(Line2Grounds, (int)Line2Level.None, 2);
            return;
        }
        LineNumber = 2;
        int cut = Fit(UGUICircleLine1, str, secondLineMinWidth);
        // Fit returns the full length if everything fits, which would be past the last index;
        // Math.Min keeps the search in range.
        int word = str.LastIndexOf(' ', Math.Min(cut, str.Length - 1));
        // Cuts at a space only if a Latin letter follows it. "Summer night party" with a cut at 9
        // goes back to the space at 6, giving "Summer" and " night party", which SetLine2Text
        // trims.
        if (word > 0 && word + 1 < str.Length && char.IsAsciiLetter(str[word + 1]))
            cut = word;
        SetLine1TextAndIcon(str[..cut], iconUrl, Line1Level.Lg);
        SetLine2Text(str[cut..]);
    }

    /// <summary>
    /// For the first line, 100 gives 2 (small), 200 gives 1 (medium) and 400 gives 0 (large). The
    /// second line adds diff, which moves the limits from 155 and 350 to 195 and 390.
    /// </summary>
    int LevelOf(float width, int more) => width < mdMinWidth + more ? 2 : width < mdMaxWidth + more ? 1 : 0;

    /// <summary>How much of the text is narrower, in whole characters. One layout tells it.</summary>
    static int Fit(Label label, string text, float width)
    {
        // Leaves the whole text in the label, so callers write the shortened one afterwards.
        label.Text = text;
        label.Wrap = false;
        label.Overflow = TextOverflow.Overflow;
        float sum = 0;
        foreach (var c in label.Layout.Characters)
            if ((sum += c.Width) >= width)
                return c.Index;
        return text.Length;
    }

    void SetLine1TextAndIcon(string text, string iconUrl, Line1Level level)
    {
        _imageLoader.SetImage(Line1Grounds[(int)level].EventIcon, iconUrl);
        UGUICircleLine1.Text = text;
        UGUICircleLine1.SceneObject.SetActive(true);
        Show(Line1Grounds, (int)level, 1);
    }

    void SetLine2Text(string rest)
    {
        if (rest == "")
            return;
        rest = rest.Trim();
        int most = secondLineMinWidth + diff;
        UGUICircleLine2.Text = rest;
        float width = UGUICircleLine2.PreferredWidth;
        // A text of 620 or more is shortened, but the width measured before still picks the
        // ground, which is then the large one.
        if (width >= most)
            UGUICircleLine2.Text = rest[..Fit(UGUICircleLine2, rest, most)];
        UGUICircleLine2.SceneObject.SetActive(true);
        Show(Line2Grounds, LevelOf(width, diff), 2);
    }

    static void Show(ShowOffEventDescLineBg[] grounds, int level, int line)
    {
        for (int i = 0; i < grounds.Length; i++)
            if (i == level)
                grounds[i].SetShowLayout(line);
            else
                grounds[i].SetHide();
    }

    void OnDestroy() => _imageLoader.Dispose();
}
