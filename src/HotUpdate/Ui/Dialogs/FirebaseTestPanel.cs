/*
 * Gives a developer buttons that crash the program, log a caught exception or let one go uncaught,
 * to try out crash reporting. OnAwake binds the buttons, and OnStart initialises FirebaseMgr
 * before it connects them.
 */
using System;

/// <summary>For development: ends the program, or lets an exception be reported.</summary>
public class FirebaseTestPanel : KivoroFramework.UIBasePanel
{
    const int CallsPerException = 60;

    [Runtime] public Button CrashButton, LogExceptionButton, LogUnExceptionButton;

    int calls;

    public override void OnAwake()
    {
        base.OnAwake();
        var view = KivoroFramework.Binding.Of<APP.CrashReportTestPanelRef>(this, out _);
        (CrashButton, LogExceptionButton, LogUnExceptionButton) = (view.CrashButton, view.LogExceptionButton, view.LogUnExceptionButton);
        view.BackBtn.OnClick.Add(() => Close());
    }

    public override void OnStart()
    {
        base.OnStart();
        FirebaseMgr.Instance.Init();
        CrashButton.OnClick.Add(Crash);
        LogExceptionButton.OnClick.Add(LogException);
        LogUnExceptionButton.OnClick.Add(LogUnException);
    }

    /// <summary>
    /// FailFast ends the process at once, without running catch or finally blocks.
    /// </summary>
    static void Crash() => Environment.FailFast("a crash on purpose");

    /// <summary>
    /// Throws and catches, so the exception reaches the log with a stack trace but not the button's
    /// caller.
    /// </summary>
    static void LogException()
    {
        try
        {
            LogUnException();
        }
        catch (InvalidOperationException e)
        {
            YLog.Error(e, "an exception on purpose");
        }
    }

    static void LogUnException() => throw new InvalidOperationException("an exception on purpose");

    /// <summary>
    /// Throws on the 60th call, the 120th and so on; the calls between only count.
    /// </summary>
    public void ThrowNowAndThen()
    {
        if (++calls % CallsPerException == 0)
            throw new InvalidOperationException("an exception on purpose");
    }
}
