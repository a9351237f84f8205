/*
 * Records named moments of the start in a StopWatch made with the boot log path. There is none
 * until Stopwatch_Start has run, and the ?. then turns every other call into nothing, so callers
 * needn't check.
 */
namespace AppBoot;

// Nothing is measured in the online environment.
public partial class AppBoot
{
    StopWatch _stopWatch;

    public void Stopwatch_Start()
    {
        _stopWatch = new StopWatch(AppResourceManifestsPathUtility.BootLogPath);
        _stopWatch.Start();
    }

    public void Stopwatch_Mark(string key, string additionalInfo = "") => _stopWatch?.Mark(key, additionalInfo);
    public void Stopwatch_Mark_Log(string key) => _stopWatch?.MarkAndLog(key);
    public void Stopwatch_MarkSub(string key, string additionalInfo = "") => _stopWatch?.MarkSub(key, additionalInfo);
    public void Stopwatch_MarkSub_Log(string key) => _stopWatch?.MarkSubAndLog(key);
    public void Stopwatch_Stop() => _stopWatch?.Stop();
}
