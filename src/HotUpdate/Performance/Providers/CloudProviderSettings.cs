/*
 * Turns the stored remote configuration, a JSON object, into a table of tuning values. Each read
 * of TableDatas parses the text again and refills the same list. A caller that keeps an earlier
 * result sees it change, and must not read the property again while looping over it.
 */
using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;
using Newtonsoft.Json.Linq;

namespace Kivoro.DynamicPerformance.Provider.Cloud;

/// <summary>What the servers sent during an earlier run.</summary>
[DynamicPerformanceConfigurationData("Cloud", "performance.cloud")]
public class CloudProviderSettings : ProviderSettings<CloudProviderSettings>
{
    protected List<CloudPerformanceData> cloudTables = [];

    /// <summary>Read anew each time; ends at the first entry that makes no sense.</summary>
    public override IEnumerable<PerformanceDataBase> TableDatas
    {
        get
        {
            string text = SharePreference.GetString(DynamicPerformanceConst.PerformanceConfigKeys);
            // With no text, the list stays as it was.
            if (text == "")
                return cloudTables;
            try
            {
                // Parsed and cast before the list is cleared, so text that isn't a JSON object
                // leaves the earlier entries in place.
                var entries = (JObject)global::Json.Parse(text);
                cloudTables.Clear();
                foreach (var (key, value) in entries)
                {
                    cloudTables.Add(new CloudPerformanceData().SetData(key, value));
                    // This member gets an entry of its own like the others, and then one for each
                    // record in its array, named by the record's "key".
                    if (key == DynamicPerformanceConst.PerformanceConfigKey && value is JArray records)
                        foreach (var record in records)
                            cloudTables.Add(new CloudPerformanceData().SetData((string)record["key"], record));
                }
            }
            catch (Exception e) when (e is Newtonsoft.Json.JsonException or InvalidOperationException or ArgumentException or InvalidCastException or FormatException or OverflowException)
            {
                // Entries added before the failure stay and are returned.
                Log.Debug("remote tuning values: " + e.Message);
            }
            return cloudTables;
        }
    }
}
