namespace KivoroFramework;

/// <summary>How a push treats the stack: always a new node; the top one again if it is of the type; the one in the stack, all above it gone.</summary>
public enum NodeStartupMode { Standard, SingleTop, SingleInstance }

public interface IBusinessNodeConfig
{
    NodeStartupMode StartupMode { get; }

    /// <summary>Stays in the stack when another node covers it.</summary>
    bool JoinStack { get; }
}
