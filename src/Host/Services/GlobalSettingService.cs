/*
 * Gives the time as milliseconds since 1970 in UTC, read from the given clock.
 */
using System;
using Newtonsoft.Json.Linq;

namespace Host.Services;

sealed class GlobalSettingService : HostService
{
    public GlobalSettingService(TimeProvider clock) : base("GlobalSettingService") =>
        On("getServerMilliTime", _ => new JObject { ["serviceMilliTime"] = clock.GetUtcNow().ToUnixTimeMilliseconds() });
}
