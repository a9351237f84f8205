/*
 * Gives each session name a random id and answers the same one until a call with start set
 * replaces it; both actions share Find.
 */
using System;
using System.Collections.Generic;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>One id for every operation that is being measured.</summary>
sealed class SessionGenerateService : HostService
{
    readonly Dictionary<string, string> open = [];

    public SessionGenerateService() : base("SessionGenerateService")
    {
        On("generateSession", Find);
        On("getStartSession", Find);
    }

    JToken Find(JObject parameters)
    {
        var name = parameters.Get("sessionName", "");
        // Keeps the table bounded: names known before it is emptied get new ids afterwards.
        if (open.Count > 1000) open.Clear();
        if (parameters.Get<bool>("start") || !open.TryGetValue(name, out var id)) open[name] = id = Guid.NewGuid().ToString("N");
        return new JObject { ["sessionId"] = id };
    }
}
