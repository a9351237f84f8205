/*
 * Gives the nodes of the square flows their keys, and says by config how each is started and
 * whether it joins the stack. One enum holds the keys of the different squares, which lets their
 * managers share a base class. Each config class hands fixed values to SquareNodeConfig, and a
 * manager passes an instance along when it registers the node. Steps that pass by, such as init,
 * quit and the guide, are Standard and stay off the stack, while nodes one can linger in join it.
 */
using static KivoroFramework.NodeStartupMode;

public enum SquareBusinessNodeType
{
    /// <summary>
    /// The values follow the order of the names, from 0 for MapSquareEmptyNode, so a name put in
    /// between shifts the numbers of those behind it.
    /// </summary>
    MapSquareEmptyNode, MapSquareInitNode, MapSquareFocusNode, MapSquareUserFocusNode, MapSquareWaitInputNode, MapSquareQuitNode,
    MapSquareWaitInputNormalSubNode, MapSquareWaitInputGuideFirstSubNode, MapSquareWaitInputGuideSecondSubNode,
    MapSquareWaitInputGuideThirdSubNode, MapSquareWaitInputGuideFourthSubNode,
    EchoSquareInitNode, EchoSquareWaitInputNode, EchoSquareFocusNode, EchoSquarePlimmoFocusNode, EchoSquareQuitNode,
    ShowOffSquareInitNode, ShowOffSquareFocusNode, ShowOffSquareWaitInputNode, ShowOffSquareQuitNode,
    AmusementParkInitNode, AmusementParkWaitInputNode, AmusementParkQuitNode,
    IntimateSquareInitNode, IntimateSquareHomePageNode, IntimateSquareWaitInputNode, IntimateSquareQuitNode, IntimateSquareFocusNode,
}

/// <summary>How a node of a square takes its place in the flow.</summary>
public abstract class SquareNodeConfig(NodeStartupMode mode, bool joinStack) : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode { get; } = mode;
    public bool JoinStack { get; } = joinStack;
}

public class MapSquareEmptyNodeConfig() : SquareNodeConfig(Standard, false);
public class MapSquareInitNodeConfig() : SquareNodeConfig(Standard, false);
/// <summary>
/// SquareFocusNode can take a new target in OnNewIntent as well as in OnCreate, which suits a node
/// that is used again while on top.
/// </summary>
public class MapSquareFocusNodeConfig() : SquareNodeConfig(SingleTop, true);
public class MapSquareUserFocusNodeConfig() : SquareNodeConfig(SingleTop, true);
public class MapSquareWaitInputNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class MapSquareQuitNodeConfig() : SquareNodeConfig(Standard, false);
public class MapSquareWaitInputNormalSubNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class MapSquareWaitInputGuideFirstSubNodeConfig() : SquareNodeConfig(Standard, false);
public class MapSquareWaitInputGuideSecondSubNodeConfig() : SquareNodeConfig(Standard, false);
public class MapSquareWaitInputGuideThirdSubNodeConfig() : SquareNodeConfig(Standard, false);
public class MapSquareWaitInputGuideFourthSubNodeConfig() : SquareNodeConfig(Standard, false);
public class AmusementParkInitNodeConfig() : SquareNodeConfig(Standard, false);
public class AmusementParkWaitInputNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class AmusementParkQuitNodeConfig() : SquareNodeConfig(Standard, false);
