using Host.Bridge;

namespace Host.Services;

/// <summary>Keeps the 3D part's warnings and errors.</summary>
sealed class LogService : HostService
{
    const int Warning = 3;

    public LogService(HostLog log) : base("LogService") => On("log", p =>
    {
        if (p.Get<int>("logLevel") >= Warning) log.Write($"3D {p.Get("tag", "")} {p.Get("info", "")}");
    });
}
