/*
 * Draws the karaoke text in time with the song and, for the singer, a strip of moving notes with
 * dots for the pitch that was sung. Show sets the song and the role; after that Go is called with
 * the time and the pitch, picks the line, records a dot and asks for a repaint. Write lays out a
 * line and measures where its syllables end, and Sung turns those ends and the position into the
 * width that PaintSelf fills with colour. Go does nothing until Show has set a song.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Shell;
using Host.Songs;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The line that is sung, filled with colour as the song goes on, and the next one. For who sings themselves also the notes and how they hit them.</summary>
sealed class SongWords : View
{
    /// <summary>
    /// Ahead, Behind and Trail are spans of song time, in the same unit as the notes' At; Lane and
    /// ANote are heights in points.
    /// </summary>
    const float Lane = 62, Ahead = 3.6f, Behind = 1.2f, ANote = 5, Trail = 1.1f;

    /// <summary>How long before its first note a line stands there.</summary>
    const double Lead = 1.6;
    static readonly TextStyle now = new(19, 26, 600), next = new(14, 20, 400);

    /// <summary>
    /// Height counts in semitones on the melody's scale, already moved to the octave of the nearest
    /// note by Near.
    /// </summary>
    readonly List<(double At, float Height)> sung = [];
    Song song;
    bool isMine;
    double position;
    /// <summary>
    /// A line of -1 means that none is written yet, which makes the next Go write one.
    /// </summary>
    int line = -1, lowest, highest;
    float writtenFor;
    Paragraph words, after;
    /// <summary>
    /// The right edge of each syllable of the current line, in points from the line's left edge.
    /// </summary>
    float[] ends = [];

    public SongWords()
    {
        Name = "SongWords";
        Springy = false;
        Height = now.Line + next.Line;
    }

    /// <summary>The line that is sung.</summary>
    public override string Words => words?.Text;

    public void Show(Song what, bool mine)
    {
        // The same song in the same role keeps its line and its dots, so repeated calls do no harm
        // to the picture.
        if (song == what && isMine == mine) return;
        (song, isMine, line, words, after) = (what, mine, -1, null, null);
        sung.Clear();
        (lowest, highest) = (what.Melody.Min(note => note.Height), what.Melody.Max(note => note.Height));
        Height = now.Line + next.Line + (mine ? Lane : 0);
        Relayout();
    }

    /// <param name="hertz">What is sung just now; 0 for nothing.</param>
    public void Go(double at, double hertz)
    {
        if (song == null) return;
        position = at;
        var current = song.Lines.Count - 1;
        while (current > 0 && at < song.Lines[current].At - Math.Min(Lead, Math.Max(0.1, song.Lines[current].At - song.Lines[current - 1].Until))) current--;
        // The width counts as well, because the size of the letters depends on it.
        if (current != line || Frame.Width != writtenFor) Write(current);
        if (isMine)
        {
            sung.RemoveAll(one => one.At < at - Trail);
            // Near compares with position, so position has to be set before this.
            if (hertz > 0 && Near(hertz) is { } height) sung.Add((at, height));
        }
        Repaint();
    }

    void Write(int current)
    {
        (line, writtenFor) = (current, Frame.Width);
        var style = now;
        var syllables = song.Lines[current].In(Say.Language);
        var text = string.Concat(syllables.Select(one => one.Text));
        // Measured at full size first. A text 400 wide in a view of 300 is then made again at 19 *
        // 300 / 400 = 14.25.
        words = new Paragraph(text, style);
        // A long line is written smaller.
        if (Frame.Width > 0 && words.Size.Width > Frame.Width) words = new Paragraph(text, style = now with { Size = now.Size * Frame.Width / words.Size.Width });
        ends = new float[syllables.Count];
        // Measures the text from its start up to each syllable, in the style finally used, so the
        // ends match the drawn line. Syllables "la" and "la " give the widths of "la" and "lala":
        // the space at the end isn't counted.
        for (int i = 0, letters = 0; i < ends.Length; i++) ends[i] = new Paragraph(text[..(letters += syllables[i].Text.Length)].TrimEnd(), style).Size.Width;
        // Null after the last line, and PaintSelf then leaves it out. The minimum of 100 gives the
        // paragraph a width before the view has one.
        after = current + 1 < song.Lines.Count ? new Paragraph(string.Concat(song.Lines[current + 1].In(Say.Language).Select(one => one.Text)), next, Math.Max(100, Frame.Width), 1) : null;
    }

    /// <summary>How far the line is sung, in points.</summary>
    float Sung()
    {
        var syllables = song.Lines[line].In(Say.Language);
        var i = syllables.Count - 1;
        while (i >= 0 && syllables[i].At > position) i--;
        if (i < 0) return 0;
        var start = i == 0 ? 0 : ends[i - 1];
        // Moves evenly through the syllable and waits at its end until the next begins. From 40 to
        // 60 points, between 10.0 and 10.5, position 10.25 gives 50. The minimum of 0.05 prevents
        // a division by zero.
        return start + (ends[i] - start) * (float)Math.Clamp((position - syllables[i].At) / Math.Max(0.05, syllables[i].Until - syllables[i].At), 0, 1);
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        if (song == null || words == null) return;
        var top = 0f;
        if (isMine)
        {
            PaintNotes(canvas);
            top = Lane;
        }
        var left = (Frame.Width - words.Size.Width) / 2;
        words.Draw(canvas, new SKPoint(left, top), words.Size.Width, Align.Start, Paint(SKColors.White));
        canvas.Save();
        // The same words are drawn twice in the same place; this clip lets the coloured ones show
        // as far as the line is sung.
        canvas.ClipRect(SKRect.Create(left, top, Sung(), now.Line + 4));
        words.Draw(canvas, new SKPoint(left, top), words.Size.Width, Align.Start, Paint(Theme.Sun));
        canvas.Restore();
        after?.Draw(canvas, new SKPoint(0, top + now.Line), Frame.Width, Align.Centre, Paint(SKColors.White.WithAlpha(150)));
    }

    /// <summary>
    /// The present moment stays at 1.2 / 4.8, a quarter of the width; a note 3.6 later is at the
    /// right edge, one 1.2 earlier at the left.
    /// </summary>
    float Left(double at) => (float)((at - position + Behind) / (Ahead + Behind)) * Frame.Width;

    /// <summary>
    /// The highest note lies at 6 and the lowest at 50. Pitches beyond them are held between 1.6
    /// and 54.4, inside the lane, and a melody on one pitch doesn't divide by zero.
    /// </summary>
    float Top(float height) => 6 + (Lane - 18) * (1 - Math.Clamp((height - lowest) / Math.Max(1, highest - lowest), -0.1f, 1.1f));

    /// <summary>The height sung, in the octave of the note that it belongs to; null while nothing has to be sung.</summary>
    float? Near(double hertz)
    {
        // The distance in time is 0 while a note sounds, otherwise the time until it starts or
        // since it ended.
        var note = song.Melody.MinBy(one => position < one.At ? one.At - position : Math.Max(0, position - one.Until));
        if (note == null || position < note.At - 0.3 || position > note.Until + 0.3) return null;
        // Turns hertz into a MIDI pitch, where 440 is 69, and takes the nearest distance to the
        // note, from -6 to 6. For note 60, 220 Hz (57) and 440 Hz (69) both give 57, so the
        // singer's octave doesn't matter.
        return note.Height + (float)Math.IEEERemainder(69 + 12 * Math.Log2(hertz / 440) - note.Height, 12);
    }

    void PaintNotes(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(Frame.Width, Lane));
        var line = Paint(SKColors.White.WithAlpha(70));
        canvas.DrawRect(SKRect.Create(Left(position) - 0.5f, 2, 1, Lane - 10), line);
        foreach (var note in song.Melody)
        {
            if (note.Until < position - Behind || note.At > position + Ahead) continue;
            // At least 4 points wide, so that a very short note can still be seen.
            var bar = new SKRect(Left(note.At) + 1, Top(note.Height) - ANote / 2, Math.Max(Left(note.At) + 5, Left(note.Until) - 1), Top(note.Height) + ANote / 2);
            canvas.DrawRoundRect(bar, ANote / 2, ANote / 2, Paint(note.Until < position ? SKColors.White.WithAlpha(90) : SKColors.White.WithAlpha(200)));
        }
        foreach (var (at, height) in sung) canvas.DrawCircle(Left(at), Top(height), at > position - 0.06 ? 4.5f : 2.5f, Paint(Theme.Sun));
        canvas.Restore();
    }
}
