using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance;

/// <summary>A source of tuning values.</summary>
public interface IDynamicPerformanceSettings
{
    IEnumerable<PerformanceDataBase> TableDatas { get; }
}
