/*
 * Declares the channels, levels, targets and message kinds of the log. Their numeric order counts:
 * levels are compared, and kinds index the line tags.
 */
using System;

public partial class LogManager
{
    public enum LogType { Main, UI, Net, Lua, System, Login, SDK, Download, Loading, Meta, Level, Activity, Data, Hotfix, Replay, DDNA, AI, Count }

    public enum LogLevel { Debug, Info, Warning, Assert, Error, Exception, Count }

    [Flags]
    public enum LogMethod { None, File, Editor, All }

    /// <summary>How the engine's log sorts messages.</summary>
    public enum MessageKind { Error, Assert, Warning, Log, Exception }
}
