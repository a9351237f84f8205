public class AmusementParkInitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkInitNode;
}

public class AmusementParkWaitInputNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkWaitInputNode;
}

public class AmusementParkQuitNode : SquareBusinessNode
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.AmusementParkQuitNode;
}
