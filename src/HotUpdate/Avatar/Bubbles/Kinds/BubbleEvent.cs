using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

public class BubbleEvent : BaseBubble
{
    protected override void Init()
    {
        Make(BubbleConfig.BubbleEventPath);
        SetBubbleScale(new Vector3(1.2f));
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        BubbleType = bubbleInfo.BubbleType;
    }

    public void SetBottomPivot() { }

    public class BubbleEventParame
    {
        public PostItNotesParam NotesParam = new();
    }
}
