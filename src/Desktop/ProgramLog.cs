/*
 * Writes the engine's log lines to a small file that is kept, and on request each line to a second
 * one. Log.Received and crashes arrive in OnLog, which folds repeats and passes the rest through
 * Keep to Write, where secrets are starred. Debug texts and the phone's lines go through
 * Everything to the second file only. Both writers and the repeat count are shared under one lock,
 * until Dispose detaches the handlers and closes the files.
 */
using System;
using System.IO;
using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace Desktop;

/// <summary>
/// What the 3D part reports, in "program.log" of the data folder; the run before is in "program.old.log". With --log everything goes
/// to that file too, debug texts and the phone app's lines as well.
/// </summary>
sealed partial class ProgramLog : IDisposable
{
    /// <summary>
    /// Largest is compared with characters written, not bytes, and before a write, so the last
    /// entry may go beyond it.
    /// </summary>
    const int Largest = 2 << 20, LongestLine = 8000;

    /// <summary>
    /// OnLog holds it while Everything takes it again, which a monitor allows on the same thread.
    /// </summary>
    readonly object gate = new();
    readonly string path, old;
    StreamWriter kept, all;
    string last;
    int repeats, size;

    public ProgramLog(string folder, string everything = null)
    {
        path = Path.Combine(folder, "program.log");
        old = Path.Combine(folder, "program.old.log");
        Begin();
        if (everything != null)
        {
            all = Open(everything);
            Log.DebugSink = text => Everything('D', text);
        }
        Log.Received += OnLog;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
    }

    public void Phone(string line) => Everything('P', line);

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        Log.Received -= OnLog;
        Log.DebugSink = null;
        lock (gate)
        {
            // A count still pending would be lost once the files are closed.
            TellRepeats();
            kept?.Dispose();
            all?.Dispose();
            kept = all = null;
        }
    }

    /// <summary>Passwords, tokens and the like become stars.</summary>
    internal static string Clean(string text)
    {
        if (text.Length > LongestLine)
            text = text[..LongestLine] + "…";
        return Secrets().Replace(text, "$1$2***");
    }

    /// <summary>
    /// Group 1 is the name with its separator, group 2 an opening quote, perhaps escaped:
    /// "token":"abc" becomes "token":"***".
    /// </summary>
    [GeneratedRegex("""((?:password|passwd|secret|token|authorization|cookie|session_?id|api_?key|phone_?number)\\*["']?\s*[:=]\s*)"""
        + """(?:(\\*["'])[^"'\\]+|(?:bearer\s+)?[^"'\\,;&\s}\]]+)""", RegexOptions.IgnoreCase)]
    private static partial Regex Secrets();

    /// <summary>Tells of the error that ends the program.</summary>
    public void End(object error) => OnLog("The program ends: " + error, "", LogKind.Exception);

    void OnCrash(object sender, UnhandledExceptionEventArgs e) => End(e.ExceptionObject);

    void OnLog(string text, string trace, LogKind kind)
    {
        // The kind's number picks the letter, so the order of LogKind matters here.
        char mark = "IWEE"[(int)kind];
        if (kind >= LogKind.Error && trace != "")
            text += "\n" + trace;
        lock (gate)
        {
            Everything(mark, text);
            // Three equal texts in a row give one line, and "(and 2 more times)" once another text
            // comes.
            if (text == last)
            {
                repeats++;
                return;
            }
            TellRepeats();
            last = text;
            Keep(mark, text);
        }
    }

    void TellRepeats()
    {
        if (repeats > 0)
            Keep(' ', $"(and {repeats} more times)");
        repeats = 0;
    }

    /// <summary>
    /// Callers hold the gate. If Begin can't open the file, Write returns 0 and size stays 0, so
    /// nothing is tried again.
    /// </summary>
    void Keep(char mark, string text)
    {
        if (size > Largest)
        {
            kept?.Dispose();
            Begin();
        }
        size += Write(kept, mark, text);
    }

    void Everything(char mark, string text)
    {
        lock (gate)
            Write(all, mark, text);
    }

    static int Write(StreamWriter file, char mark, string text)
    {
        if (file == null)
            return 0;
        string line = $"{DateTime.Now:HH:mm:ss.fff} {mark} {Clean(text)}";
        try
        {
            file.WriteLine(line);
        }
        catch (IOException)
        {
            // A full disk: the program matters more than its log.
        }
        return line.Length;
    }

    void Begin()
    {
        size = 0;
        try
        {
            if (File.Exists(path))
                File.Move(path, old, true);
            kept = Open(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another window writes there: the data folder itself has been checked before.
            kept = null;
        }
    }

    /// <summary>
    /// AutoFlush puts each line into the file at once, so the last ones survive a crash.
    /// </summary>
    static StreamWriter Open(string path) =>
        new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete), new UTF8Encoding(false)) { AutoFlush = true };
}
