/*
 * Shows an event sign, or a note in its place when the data has one. UpdateContent makes the
 * switch, and GetSize then reports the note's size instead of the base size.
 */
using System.Numerics;
using KivoroFramework;

namespace App.Modules.Common.Player.Bubble;

/// <summary>A sign that something is on. With a note to show, that stands there instead.</summary>
public class BubbleEvent : BaseBubble
{
    PostItNotes note;

    protected override void Init()
    {
        Make(BubbleConfig.BubbleEventPath);
        // PlayerBubble sets this back to one for its own event bubbles.
        SetBubbleScale(new Vector3(1.2f));
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        BubbleType = bubbleInfo.BubbleType;
        // The sign stays unless the parameter holds a note with a title and the prefab has a
        // PostItNotes below it.
        if (bubbleInfo.Parame is not BubbleEventParame { NotesParam: { PostItNoteDetail.TitleDetail: not null } told } || m_GameObjet.GetInChildren<PostItNotes>(true) is not { } found)
            return;
        note = found;
        m_Transform.Find("Sign").SceneObject.SetActive(false);
        note.SceneObject.SetActive(true);
        note.SetData(told);
    }

    public override Vector2 GetSize() => note.Alive()?.SceneObject.Rect.Size ?? base.GetSize();

    public void SetBottomPivot() { }

    public class BubbleEventParame
    {
        public PostItNotesParam NotesParam = new();
    }
}
