using System;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Measured stretches of time get a name; nobody collects them here.</summary>
sealed class PerformanceMonitorService : HostService
{
    public PerformanceMonitorService() : base("PerformanceMonitorService")
    {
        On("startTrace", _ => new JObject { ["traceId"] = Guid.NewGuid().ToString("N") });
        Accept("addMetrics", "stopTrace");
    }
}
