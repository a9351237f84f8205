using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Events that the 3D part announces.</summary>
sealed class EventService : HostService
{
    public EventService(Action<string, JToken> heard) : base("xevent") => On("postEvent", p => heard(p.Get("name", ""), p["body"]));
}
