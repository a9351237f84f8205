using System;
using System.Globalization;
using System.Linq;

/// <summary>A line on a little sign: a short one stands still, a longer one runs through, letter by letter.</summary>
public class TMPScrollScreenCtrl : Behaviour
{
    const float StepSeconds = .3f, RestSeconds = 1.6f;
    const int Gap = 4;

    /// <summary>As many letters fit.</summary>
    public int staticMaxNum = 7;

    [Runtime] WorldLabel m_emojiText;
    [Runtime] string[] letters;
    [Runtime] int first;
    [Runtime] double next;

    WorldLabel Words => m_emojiText == null ? m_emojiText = GetInChildren<WorldLabel>(true) : m_emojiText;

    public string Text { get => Words.Text; set => Words.Text = value; }

    public void TMPSetText(string inStr) => Text = inStr;

    public void TMPScrollInput(string inStr)
    {
        var all = StringInfo.GetTextElementEnumerator(inStr ?? "");
        var found = new System.Collections.Generic.List<string>();
        while (all.MoveNext())
            found.Add(all.GetTextElement());
        letters = found.Count <= staticMaxNum ? null : [.. found, .. Enumerable.Repeat(" ", Gap)];
        (first, next) = (0, Time.Now + RestSeconds);
        Words.Align = letters == null ? TextAlign.Center : TextAlign.Left;
        Show(inStr ?? "");
    }

    void Show(string whole) =>
        Text = letters == null ? whole : string.Concat(Enumerable.Range(first, Math.Min(staticMaxNum, letters.Length)).Select(i => letters[i % letters.Length]));

    void Update()
    {
        if (letters == null || Time.Now < next)
            return;
        first = (first + 1) % letters.Length;
        next = Time.Now + (first == 0 ? RestSeconds : StepSeconds);
        Show(null);
    }
}
