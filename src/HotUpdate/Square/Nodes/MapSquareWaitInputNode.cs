/// <summary>Looks around on the map square.</summary>
public class MapSquareWaitInputNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareWaitInputNode;
}
