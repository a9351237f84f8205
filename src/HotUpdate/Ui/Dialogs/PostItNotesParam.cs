using System;
using App.Data.Models;

namespace KivoroFramework;

public enum PostItNotesBtnType { Left, Right, Both, None }

/// <summary>The note card of an event.</summary>
public class PostItNotesParam
{
    public PostItNotesBtnType ButtonType;
    public ActionParam RightBlackBtn, LeftWhiteBtn;

    /// <summary>A tap on the note itself.</summary>
    public Action PostItNoteClick;

    public PostItNoteDetail PostItNoteDetail = new();
}
