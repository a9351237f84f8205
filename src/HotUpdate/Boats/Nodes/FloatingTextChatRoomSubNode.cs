/// <summary>Those in the boats write.</summary>
public class FloatingTextChatRoomSubNode : FloatingChatRoomSubNode
{
    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.TextChatRoomSubNode;

    protected override UIType Panel => UIType.FloatingTextChatPanel;
}
