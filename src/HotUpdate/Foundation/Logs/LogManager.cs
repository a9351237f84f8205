/*
 * Filters log lines by level and channel, then sends each to the engine's log or straight to the
 * file of this run. InitLog opens the file and subscribes to the engine's log, so a line that
 * Output gives to the engine comes back through OnEngineLog and reaches the file that way. Output
 * therefore writes to the file itself only when it bypasses the engine. Both ways end in Write,
 * which needs the File method switched on. Dispose undoes InitLog, and ReopenLog runs the two in
 * turn.
 */
using System;
using System.Collections;
using System.IO;
using System.Linq;
using System.Text;

/// <summary>Log lines by channel and level, to the engine's log, to a file of this run, or to both. Silent until it is started and told where to write.</summary>
public partial class LogManager : Singleton<LogManager>
{
    const int FilesKept = 10, LongestQueue = 1000;

    /// <summary>
    /// Indexed by MessageKind, so the order must match that enum: Error is 0 and gives [E], Log is
    /// 3 and gives [I].
    /// </summary>
    static readonly string[] tags = ["[E]", "[A]", "[W]", "[I]", "[P]"];

    /// <summary>
    /// One builder for each thread, so that lines need no lock. An initializer here would run for a
    /// single thread only, which is why Write creates it on demand.
    /// </summary>
    [ThreadStatic] static StringBuilder _strBuild;

    /// <summary>
    /// One slot more than there are channels, so that LogType.Count is a valid index too; EnableLog
    /// leaves that slot on.
    /// </summary>
    readonly bool[] _isLogEnable = [.. Enumerable.Repeat(true, (int)LogType.Count + 1)];
    LogMethod _isLogMethodEnable;
    LogLevel _logLevel, _editorLogLevel;
    AsyncFileLogSink _fileLogSink;
    string _logFilePath = "adf.log";

    public bool Initialized { get; private set; }

    public bool Init() => InitLog();

    public bool InitLog()
    {
        if (Initialized)
            return true;
        // Old files go before the new one is opened: with twelve in the folder two are deleted,
        // and this run makes eleven. Reopening within the same second gives the same name, and the
        // sink then appends to that file.
        _logFilePath = Path.Combine(CheckLogDir(), $"{DateTime.Now:yyyy-MM-dd-HH-mm-ss}.log");
        _fileLogSink = new AsyncFileLogSink();
        if (!_fileLogSink.Init(_logFilePath, LongestQueue))
        {
            Engine.Log.Error($"open log file {_logFilePath} failed");
            return false;
        }
        Initialized = true;
        // Subscribes only once the file is open, so a failed start leaves nothing subscribed and
        // may be tried again.
        Engine.Log.Received += OnEngineLog;
        return true;
    }

    public void Dispose()
    {
        // Cleared first, so that Write turns new lines away while the sink drains what is queued.
        Initialized = false;
        if (_fileLogSink == null)
            return;
        Engine.Log.Received -= OnEngineLog;
        _fileLogSink.Dispose();
        _fileLogSink = null;
    }

    public void ReopenLog()
    {
        Dispose();
        InitLog();
    }

    public string GetLogDir() => Path.Combine(Runtime.PersistentFolder, "LogDir");

    /// <summary>Keeps the newest files only.</summary>
    public string CheckLogDir()
    {
        string folder = Directory.CreateDirectory(GetLogDir()).FullName;
        // The names begin with year, month, day and time at fixed width, so ordinal order is order
        // of age and the last ones are the newest.
        foreach (string old in Directory.GetFiles(folder).Order(StringComparer.Ordinal).SkipLast(FilesKept))
            File.Delete(old);
        return folder;
    }

    public string GetLogFileName() => string.IsNullOrEmpty(_logFilePath) ? "" : Path.GetFileName(_logFilePath);

    public void EnableLog(LogType channel, bool on)
    {
        if (channel >= LogType.Main && channel < LogType.Count)
            _isLogEnable[(int)channel] = on;
    }

    /// <summary>
    /// The methods are bits: with File (1) and Editor (2) on the value is 3, and switching File off
    /// leaves 3 &amp; ~1 = 2.
    /// </summary>
    public void EnableLogMethod(LogMethod method, bool on) => _isLogMethodEnable = on ? _isLogMethodEnable | method : _isLogMethodEnable & ~method;

    public void SetLogLevel(LogLevel level) => _logLevel = level;

    /// <summary>What is below goes to the file only.</summary>
    public void SetEditorLogLevel(LogLevel level) => _editorLogLevel = level;

    public void Log(LogLevel level, LogType channel, string format, params object[] args)
    {
        // The text is put together only after the check, so a filtered line costs no formatting.
        if (CheckCanLog(level, channel))
            Output(level, TagOf(channel), Fill(format, args), null);
    }

    public void LogColor(LogLevel level, LogType channel, Color color, string format, params object[] args)
    {
        if (CheckCanLog(level, channel))
            Output(level, TagOf(channel), Fill(format, args), color);
    }

    public void LogException(LogType channel, Exception exception, string format, params object[] args)
    {
        if (!CheckCanLog(LogLevel.Exception, channel))
            return;
        // Either half may be missing: an empty format leaves the exception alone, a null exception
        // leaves the text and its line break.
        string text = string.IsNullOrEmpty(format) ? "" : Fill(format, args) + Environment.NewLine;
        if (exception != null)
            text += $"{exception.GetType().FullName}: {exception.Message}=>{exception.StackTrace}";
        Output(LogLevel.Exception, TagOf(channel), text, null);
    }

    /// <summary>
    /// Skips the level and channel filters; only the conditions in Write still apply.
    /// </summary>
    public void LogFile(MessageKind kind, string content) => Write(tags[(int)kind] + content);

    public void LogFile(MessageKind kind, LogType channel, string content) => Write(TagOf(channel) + tags[(int)kind] + content);

    /// <summary>Everything in the engine's log reaches the file.</summary>
    public void HandleLog(string message, string stackTrace, MessageKind kind) =>
        LogFile(kind, kind == MessageKind.Log ? message : $"{message}=>{stackTrace}");

    // No log leaves the device.
    public void UploadLog() { }

    public IEnumerator SendLog()
    {
        yield break;
    }

    public IEnumerator SendSingleLog(string path, Action<bool> callback)
    {
        yield return null;
    }

    bool CheckCanLog(LogLevel level, LogType channel) => Initialized && level >= _logLevel && _isLogEnable[(int)channel];

    void Output(LogLevel level, string tag, string text, Color? color)
    {
        // With the editor level at Warning, an Info line on Net goes straight to the file as
        // [I][Net] and its text, and without its colour.
        if (!_isLogMethodEnable.HasFlag(LogMethod.Editor) || level < _editorLogLevel)
        {
            LogFile(KindOf(level), tag + text);
            return;
        }
        if (color is { } c)
            text = $"<color=#{c.ToHex()}>{text}</color>";
        switch (level)
        {
            case LogLevel.Debug or LogLevel.Info:
                Engine.Log.Info(tag + text);
                break;
            case LogLevel.Warning:
                Engine.Log.Warning(tag + text);
                break;
            case LogLevel.Exception:
                Engine.Log.Write(tag + text, Environment.StackTrace, LogKind.Exception);
                break;
            // Assert and Error both end here, so an assertion goes to the engine as an error; the
            // [A] tag appears only on the direct way to the file.
            default:
                Engine.Log.Error(tag + text);
                break;
        }
    }

    void Write(string content)
    {
        // Another thread may be closing it.
        if (_fileLogSink is not { } sink || !Initialized || !_isLogMethodEnable.HasFlag(LogMethod.File))
            return;
        var line = (_strBuild ??= new StringBuilder(256)).Clear();
        line.Append($"[{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff}]").AppendLine(content);
        sink.Log(line.ToString());
    }

    void OnEngineLog(string text, string trace, LogKind kind) => HandleLog(text, trace, kind switch
    {
        LogKind.Info => MessageKind.Log,
        LogKind.Warning => MessageKind.Warning,
        LogKind.Error => MessageKind.Error,
        _ => MessageKind.Exception,
    });

    /// <summary>
    /// Without arguments the text is not treated as a format, so braces in a plain message are kept
    /// and cannot throw.
    /// </summary>
    internal static string Fill(string format, object[] args) => args is { Length: > 0 } ? string.Format(format, args) : format;

    static string TagOf(LogType channel) => $"[{channel}]";

    static MessageKind KindOf(LogLevel level) => level switch
    {
        LogLevel.Debug or LogLevel.Info => MessageKind.Log,
        LogLevel.Warning => MessageKind.Warning,
        LogLevel.Assert => MessageKind.Assert,
        LogLevel.Error => MessageKind.Error,
        _ => MessageKind.Exception,
    };
}
