/*
 * Draws a note as a large item or as a cell of the list; both let NotePaper.Fill write text, time,
 * name and colour. DateDesc turns the timestamp into words by the local clock. The list cell also
 * remembers its note and side, which its buttons pass on to the menu or the single-note panel, so
 * SetData has to run before a click.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>How a note looks, large or small.</summary>
static class NotePaper
{
    const int Closed = 500;

    internal static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public static void Fill(Note note, Label content, Label time, Label name, Image paper)
    {
        // What people write is never markup.
        content.Markup = name.Markup = false;
        content.Text = note.txt;
        time.Text = NoteItem.DateDesc(NoteDataModule.TimeOf(note));
        // Anonymity is tested first, so an anonymous writer whose account is closed still shows as
        // anonymous.
        name.Text = note.anonymity == 1 ? Text("mine_personalspace_editnotes_anonymous")
            : note.status == Closed ? Text("backend_mine_profile_otherprofile_switchoffuser") : note.nickName;
        paper.Color = ColorOf(note.color);
    }

    /// <summary>
    /// Text that can't be parsed as a colour gives opaque green.
    /// </summary>
    public static Color ColorOf(string color) => Color.TryParse(color, out var parsed) ? parsed : new(0, 1, 0, 1);
}

/// <summary>One note, large.</summary>
public class NoteItem : UIItemViewRef<APP.NoteItemRef>
{
    public int minFontSize = 10, maxFontSize = 44;

    [Runtime] public int index;

    /// <summary>How long ago a note was written, or the day; yesterday is a day ago at any hour.</summary>
    public static string DateDesc(long serverTimestamp)
    {
        DateTime written = TimeUtils.ConvertLongToDateTime(serverTimestamp), now = TimeUtils.Clock.GetLocalNow().DateTime;
        string Count(string key, int count) => TimeUtils.StringFormat(NotePaper.Text(key), FormatUtil.Instance.GetNumberFormat((double)count));
        // The server's clock may run ahead of this one; without this the spans below would be
        // negative.
        if (written >= now)
            return NotePaper.Text("global_content_time_justnow");
        var ago = now - written;
        if (written.Date == now.Date)
        {
            // Minutes and Hours are the whole parts, rounded down: 59 minutes 40 seconds reads as
            // 59 minutes, 1 hour 59 minutes as 1 hour.
            return ago.TotalMinutes < 1 ? NotePaper.Text("global_content_time_justnow")
                : ago.TotalHours < 1 ? Count("global_content_time_minutes", ago.Minutes) : Count("global_content_time_hours", ago.Hours);
        }
        // Counts midnights passed, not spans of 24 hours: 23:50 seen at 00:10 is 1 day.
        int days = (now.Date - written.Date).Days;
        // The year is compared first, so 31 December seen on 1 January shows the full date. Within
        // a year 6 days still read as days, while 7 give month and day.
        return written.Year != now.Year ? TimeUtils.getDateTime(written, "yyyy-MM-dd")
            : days >= 7 ? TimeUtils.getDateTime(written, "MM-dd") : Count("global_content_time_days", days);
    }

    public void SetData(Note note, int index)
    {
        this.index = index;
        NotePaper.Fill(note, viewRef.ContentText, viewRef.TimeText, viewRef.NameText, viewRef.Root);
        AdjustFontSizeToFit();
    }

    /// <summary>A long note is written smaller, so that all of it can be read.</summary>
    void AdjustFontSizeToFit()
    {
        (viewRef.ContentText.SmallestSize, viewRef.ContentText.LargestSize) = (minFontSize, maxFontSize);
        viewRef.ContentText.AutoSize = true;
    }
}

/// <summary>One of all the notes of a board.</summary>
public class FoldNoteItem : UIItemViewRef<APP.FoldNoteItemRef>
{
    [Runtime] Note selfNote;
    [Runtime] bool _isPublicNotes;

    public override void Awake()
    {
        base.Awake();
        // The handlers are added once and read the fields when clicked, so the cell can be given
        // another note without adding them again.
        viewRef.MoreBtn.OnClick.Add(OnClickMore);
        viewRef.BtnSelf.OnClick.Add(OnClickSelf);
    }

    void OnClickMore() => NoteActions.Show(selfNote, _isPublicNotes, isInList: true);
    void OnClickSelf() => UIManager.Instance.ShowUI(UIType.RoomNotePanel, selfNote.id, _isPublicNotes, selfNote.note_board_owner_userid);

    public void SetData(Note note, int index, bool isPublicNote)
    {
        (selfNote, _isPublicNotes) = (note, isPublicNote);
        NotePaper.Fill(note, viewRef.ContentText, viewRef.TimeText, viewRef.NameText, viewRef.Root);
    }
}
