/*
 * The constructor builds a masked, scrolling view, and the other methods add controls to its
 * column from the top down, in the order of the calls. Button and Choice take their faces from
 * Cell, which fills a row two abreast. Text, Buttons, Field, Toggle and Slider set row to null, so
 * that what follows starts a new row. Size gives the faces their heights, from which the column
 * gets its own.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

/// <summary>Controls in a column that scrolls; buttons stand beside each other. A walk finds each by its word.</summary>
public class ToolPanel
{
    public const float Gap = 12;
    const float Tall = 72, Letters = 27, AboutTall = 58, AboutLetters = 20;
    const int Abreast = 2;

    readonly RectTransform column;
    /// <summary>
    /// The row that still takes cells; null makes the next cell begin a new one.
    /// </summary>
    Transform row;
    /// <summary>
    /// Cells in the current row; it means nothing while row is null, as Cell then sets it anew.
    /// </summary>
    int inRow;

    public ToolPanel(RectTransform parent)
    {
        var view = ToolLook.Box("View", parent, new(1, 1, 1, 0), 0);
        view.Rect.Stretch();
        view.SceneObject.Add<RectMask>();
        // Hung from the upper edge with its pivot there, so the column grows downward as the
        // fitter below sets its height.
        column = new SceneObject("Column", view.Transform, ui: true).Add<VerticalLayout>().Rect;
        (column.AnchorMin, column.AnchorMax, column.Pivot, column.SizeDelta) = (new(0, 1), new(1, 1), new(0.5f, 1), default);
        var lines = column.Get<VerticalLayout>();
        (lines.Spacing, lines.ControlWidth, lines.ControlHeight, lines.ExpandWidth) = (Gap, true, true, true);
        column.SceneObject.Add<ContentSizeFitter>().Vertical = FitMode.Preferred;
        var scroll = view.SceneObject.Add<ScrollRect>();
        (scroll.Content, scroll.Horizontal) = (column, false);
    }

    public void Clear()
    {
        // From the last to the first, so that a child leaving the column cannot shift those still
        // to come.
        for (int i = column.ChildCount - 1; i >= 0; i--)
            EngineObject.Destroy(column.GetChild(i).SceneObject);
        // Else the next button would go into a row that is being destroyed.
        row = null;
    }

    /// <summary>Its text may change.</summary>
    public Label Text(string text)
    {
        row = null;
        var word = ToolLook.Word(text, column, Letters - 3);
        (word.Color, word.Overflow) = (ToolLook.Quiet, TextOverflow.Overflow);
        return word;
    }

    /// <param name="about">A smaller line or two below the word.</param>
    public Button Button(string word, Action press, string about = null)
    {
        // With a line below, the face is 72 + 58 = 130 high.
        var face = Cell(word, about == null ? Tall : Tall + AboutTall);
        var name = ToolLook.Word(word, face.Transform, Letters, TextAlign.Center);
        Fitted(name);
        if (about != null)
        {
            // Stretch takes left, bottom, right, top: the word keeps the upper 72, and the line
            // below starts 58 from the top, reaching 14 into that part.
            name.Rect.Stretch(0, AboutTall, 0, 0);
            var line = ToolLook.Word(about, face.Transform, AboutLetters, TextAlign.Center);
            line.Rect.Stretch(12, 6, 12, Tall - 14);
            (line.Color, line.Anchor) = (ToolLook.Quiet, TextAnchor.Top);
        }
        face.SceneObject.Add<PressScale>();
        var button = face.SceneObject.Add<Button>();
        button.OnClick.Add(press);
        return button;
    }

    /// <summary>All of them in one row.</summary>
    public void Buttons(params (string Word, Action Press)[] buttons)
    {
        row = null;
        foreach (var (word, press) in buttons)
        {
            // Cell counts up to Abreast; starting from 0 before each button keeps the row from
            // ever being full, so five buttons still share one row.
            inRow = 0;
            Button(word, press);
        }
        row = null;
    }

    /// <summary>One line to write into; the hint is its name.</summary>
    public ToolField Field(string hint, Action<string> changed)
    {
        row = null;
        var face = ToolLook.Box(hint, column, ToolLook.White, 22);
        Size(face, Tall);
        var word = ToolLook.Word("", face.Transform, Letters);
        word.Margin = new(22, 0, 22, 0);
        var field = face.SceneObject.Add<ToolField>();
        field.Begin(hint, word);
        // Null is allowed for callers that need no notice of changes.
        if (changed != null)
            field.Changed += changed;
        return field;
    }

    public Toggle Toggle(string word, bool isOn, Action<bool> changed)
    {
        row = null;
        var face = ToolLook.Box(word, column, ToolLook.White, 22);
        Size(face, Tall);
        // The wide right margin keeps the word clear of the ring, which takes 36 and stands 18
        // from the edge.
        ToolLook.Word(word, face.Transform, Letters).Margin = new(22, 0, 90, 0);
        var ring = ToolLook.Box("Ring", face.Transform, ToolLook.Faint, 18);
        (ring.Rect.AnchorMin, ring.Rect.AnchorMax, ring.Rect.Pivot) = (new(1, 0.5f), new(1, 0.5f), new(1, 0.5f));
        (ring.Rect.AnchoredPosition, ring.Rect.SizeDelta, ring.RaycastTarget) = (new(-18, 0), new(36, 36), false);
        var dot = ToolLook.Box("Dot", ring.Transform, ToolLook.Coral, 14);
        dot.Rect.Stretch(4, 4, 4, 4);
        dot.RaycastTarget = false;
        var toggle = face.SceneObject.Add<Toggle>();
        toggle.Graphic = dot;
        // The opposite goes first, so that the second call is a real change whatever state the
        // toggle began in, and the dot follows it. The listener is added after both and hears
        // neither.
        toggle.SetWithoutNotice(!isOn);
        toggle.SetWithoutNotice(isOn);
        toggle.OnValueChanged.Add(changed);
        return toggle;
    }

    public Slider Slider(string word, float min, float max, float value, Action<float> changed)
    {
        row = null;
        var face = ToolLook.Box(word, column, ToolLook.White, 22);
        Size(face, Tall + 26);
        var name = ToolLook.Word("", face.Transform, Letters);
        name.Rect.Stretch(22, 44, 22, 4);
        var track = ToolLook.Box("Track", face.Transform, ToolLook.Faint, 6);
        // Of the height of 98, 26 stay free below and 60 above, which leaves a track 12 high.
        track.Rect.Stretch(36, 26, 36, Tall + 26 - 38);
        track.RaycastTarget = false;
        var fill = ToolLook.Box("Fill", track.Transform, ToolLook.Coral, 6);
        fill.Rect.Stretch();
        fill.RaycastTarget = false;
        var handle = ToolLook.Box("Handle", track.Transform, ToolLook.Coral, 17);
        (handle.Rect.AnchorMin, handle.Rect.AnchorMax, handle.Rect.SizeDelta) = (new(0, 0.5f), new(0, 0.5f), new(34, 34));
        var slider = face.SceneObject.Add<Slider>();
        (slider.Fill, slider.Handle, slider.MinValue, slider.MaxValue) = (fill.Rect, handle.Rect, min, max);
        slider.SetWithoutNotice(value);
        // Read back from the slider, so that the words agree with what it holds and not with what
        // was asked for.
        Say(slider.Value);
        slider.OnValueChanged.Add(v =>
        {
            Say(v);
            changed(v);
        });
        return slider;

        // At most two decimals, with a point in any culture: 3 gives "3", 1.256 gives "1.26".
        void Say(float v) => name.Text = $"{word}  {v.ToString("0.##", CultureInfo.InvariantCulture)}";
    }

    /// <summary>One of several; a tap goes on to the next.</summary>
    public void Choice(string word, IReadOnlyList<string> names, int chosen, Action<int> changed)
    {
        var face = Cell(word);
        var label = ToolLook.Word("", face.Transform, Letters);
        Fitted(label);
        // Must come after Fitted, which sets a margin of its own; the right side leaves room for
        // the arrow.
        label.Margin = new(18, 4, 40, 4);
        label.Align = TextAlign.Left;
        ToolLook.Word("›", face.Transform, 36, TextAlign.Right).Margin = new(0, 0, 16, 0);
        Say();
        face.SceneObject.Add<PressScale>();
        face.SceneObject.Add<Button>().OnClick.Add(() =>
        {
            // The captured parameter itself keeps the state. After the last name it wraps: of
            // three names, 2 goes to (2 + 1) % 3 = 0. The list must not be empty, and chosen must
            // be a valid index from the start, as Say reads it at once.
            chosen = (chosen + 1) % names.Count;
            Say();
            changed(chosen);
        });

        void Say() => label.Text = $"{word}: {names[chosen]}";
    }

    Image Cell(string word, float height = Tall)
    {
        // Of three buttons in a row of calls, two share the first row and the third opens another,
        // named after its word.
        if (row == null || inRow == Abreast)
            (row, inRow) = (Row(word), 0);
        inRow++;
        var face = ToolLook.Box(word, row, ToolLook.White, 22);
        Size(face, height);
        return face;
    }

    Transform Row(string word)
    {
        var line = new SceneObject("Row of " + word, column, ui: true).Add<HorizontalLayout>();
        (line.Spacing, line.ControlWidth, line.ControlHeight, line.ExpandWidth) = (Gap, true, true, true);
        return line.Transform;
    }

    static void Size(Image face, float height)
    {
        // No preferred width and an equal flexible share: the cells of a row come out equally
        // wide, however long their words are.
        var wish = face.SceneObject.Add<LayoutElement>();
        (wish.PreferredWidth, wish.PreferredHeight, wish.FlexibleWidth) = (0, height, 1);
    }

    /// <summary>
    /// Long words shrink down to 16 before they are cut off.
    /// </summary>
    static void Fitted(Label word) => (word.AutoSize, word.SmallestSize, word.LargestSize, word.Margin) = (true, 16, Letters, new(8, 4, 8, 4));
}
