/*
 * Builds the flow of a square: a manager that knows its nodes by key and pushes the first of them.
 * Of picks the manager by the type of the SquareMdu, the constructors here register each key with
 * a node class and a config, and Start then pushes the init node. A key has to be registered
 * before it is pushed. The nodes find their square again through the SquareMdu field of the
 * manager that runs them.
 */
using System;
using Node = SquareBusinessNodeType;

/// <summary>The flow of one square.</summary>
public abstract class SquareBaseBusinessNodeManager(SquareMdu mdu) : BusinessNodeManager<SquareBusinessNodeType>
{
    public readonly SquareMdu SquareMdu = mdu;

    public abstract void Start();

    /// <summary>
    /// Makes the manager without starting it, so the caller still has to call Start. A square type
    /// without a case throws, so a new type needs a line here.
    /// </summary>
    public static SquareBaseBusinessNodeManager Of(SquareMdu mdu) => mdu.MduType switch
    {
        SquareMduType.MapSquare => new MapSquareBusinessNodeManager(mdu),
        SquareMduType.EchoSquare => new EchoSquareBusinessNodeManager(mdu),
        SquareMduType.ShowOffSquare => new ShowOffSquareBusinessNodeManager(mdu),
        SquareMduType.AmusementPark => new AmusementParkBusinessNodeManager(mdu),
        SquareMduType.IntimateSquare => new IntimateSquareBusinessNodeManager(mdu),
        _ => throw new ArgumentOutOfRangeException(nameof(mdu)),
    };
}

public class MapSquareBusinessNodeManager : SquareBaseBusinessNodeManager
{
    public MapSquareBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        RegisterNode<MapSquareEmptyNode>(Node.MapSquareEmptyNode, new MapSquareEmptyNodeConfig());
        RegisterNode<MapSquareInitNode>(Node.MapSquareInitNode, new MapSquareInitNodeConfig());
        // SquareFocus.Push asks for this key and the next one by name; without them nobody could
        // be looked at from near.
        RegisterNode<MapSquareFocusNode>(Node.MapSquareFocusNode, new MapSquareFocusNodeConfig());
        RegisterNode<MapSquareUserFocusNode>(Node.MapSquareUserFocusNode, new MapSquareUserFocusNodeConfig());
        RegisterNode<MapSquareWaitInputNode>(Node.MapSquareWaitInputNode, new MapSquareWaitInputNodeConfig());
        RegisterNode<MapSquareQuitNode>(Node.MapSquareQuitNode, new MapSquareQuitNodeConfig());
    }

    public override void Start() => Push(Node.MapSquareInitNode, null);
}

public class AmusementParkBusinessNodeManager : SquareBaseBusinessNodeManager
{
    public AmusementParkBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        RegisterNode<AmusementParkInitNode>(Node.AmusementParkInitNode, new AmusementParkInitNodeConfig());
        RegisterNode<AmusementParkWaitInputNode>(Node.AmusementParkWaitInputNode, new AmusementParkWaitInputNodeConfig());
        RegisterNode<AmusementParkQuitNode>(Node.AmusementParkQuitNode, new AmusementParkQuitNodeConfig());
    }

    public override void Start() => Push(Node.AmusementParkInitNode, null);
}
