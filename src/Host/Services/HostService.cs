/*
 * Base of the services: a constructor enters its actions with On or Accept, and Call finds them by
 * name. The forms of On bring plain answers, effects and tasks into one shape.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>A service that lists its actions in its constructor.</summary>
abstract class HostService(string name) : IHostService
{
    /// <summary>
    /// Names are case-sensitive, and entering one twice throws in the constructor.
    /// </summary>
    readonly Dictionary<string, Func<JObject, JObject, Task<JToken>>> actions = new(StringComparer.Ordinal);

    public string Name => name;

    /// <summary>
    /// A null action goes to Unlisted, as the dictionary would throw on it.
    /// </summary>
    public Task<JToken> Call(string action, JToken parameters, JToken options) =>
        action != null && actions.TryGetValue(action, out var found)
            ? found(Json.Object(parameters), Json.Object(options))
            : Unlisted(action, Json.Object(parameters), Json.Object(options));

    protected void On(string action, Func<JObject, JToken> answer) => actions.Add(action, (parameters, _) => Task.FromResult(answer(parameters)));

    /// <summary>
    /// The cast picks the overload; a bare null would fit the one with a task too.
    /// </summary>
    protected void On(string action, Action<JObject> effect) => On(action, p =>
    {
        effect(p);
        return (JToken)null;
    });

    protected void On(string action, Func<JObject, Task<JToken>> answer) => actions.Add(action, (parameters, _) => answer(parameters));

    protected void On(string action, Func<JObject, JObject, Task<JToken>> answer) => actions.Add(action, answer);

    /// <summary>Actions that need no more than an acknowledgement.</summary>
    protected void Accept(params string[] names)
    {
        foreach (var action in names) On(action, _ => (JToken)null);
    }

    /// <summary>
    /// Throws straight out of Call unless a service overrides it.
    /// </summary>
    protected virtual Task<JToken> Unlisted(string action, JObject parameters, JObject options) => throw new ServiceError(ServiceTable.NoSuchService, name);
}
