public partial class ShowOffBubble
{
    /// <summary>Whether the post is still being written.</summary>
    public enum BubbleMode { Edit, Normal }
}

public enum ShowOffBubbleType { Idle, Detail, OnlyText, TextAndPic, TipAddPic, TipEditText }

public enum ShowOffBubbleSize { Narrow, Wide }
