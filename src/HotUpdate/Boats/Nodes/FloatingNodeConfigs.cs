// The start page waits below whatever comes next; all others make room for it.

/// <summary>Replaced by the next screen.</summary>
public abstract class FloatingPassingNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.Standard;
    /// <summary>
    /// Not on the stack, so popping what follows doesn't lead back to such a screen.
    /// </summary>
    public bool JoinStack => false;
}

/// <summary>
/// The one config here that joins the stack; with SingleInstance, a return reaches the waiting page
/// rather than stacking a second one.
/// </summary>
public class FloatingHomeNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.SingleInstance;
    public bool JoinStack => true;
}

/// <summary>
/// Each node type has its own config class, and a manager's constructor passes an instance of it to
/// RegisterNode; a new screen needs both.
/// </summary>
public class FloatingInitNodeConfig : FloatingPassingNodeConfig;
public class FloatingMatchingNodeConfig : FloatingPassingNodeConfig;
public class FloatingRecallMatchingNodeConfig : FloatingPassingNodeConfig;
public class FloatingRoomNodeConfig : FloatingPassingNodeConfig;
public class FloatingRoomFinishNodeConfig : FloatingPassingNodeConfig;
public class FloatingRecoveryNodeConfig : FloatingPassingNodeConfig;
public class FloatingRoomStartSubNodeConfig : FloatingPassingNodeConfig;
public class FloatingVoiceChatRoomSubNodeConfig : FloatingPassingNodeConfig;
public class FloatingTextChatRoomSubNodeConfig : FloatingPassingNodeConfig;
