/*
 * Turns calls on an input field into requests for the host, addressed by service and action and
 * carrying the field's id and a type such as alloc or delete. Allocate hands out the id, sends the
 * properties and remembers them; later calls name the field by that id. Answers come back through
 * Then, and keyboard events through OnKeyboard, which the subclass passes on to its own listeners.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>
/// What the input facades share. The host draws the fields over the picture and keeps their text; here are only their ids and how they
/// were made.
/// </summary>
public abstract class HostInputs<TSelf, TProperties> : Singleton<TSelf> where TSelf : HostInputs<TSelf, TProperties>
{
    protected const string _NAKeyboardWillShowNotification = "NAKeyboardWillShowNotification", _NAKeyboardWillHideNotification = "NAKeyboardWillHideNotification";

    /// <summary>
    /// Filled by Allocate and read by GetConfig, which gives the default value for an unknown id.
    /// </summary>
    readonly Dictionary<int, TProperties> _configsCache = [];
    readonly string service, action;
    bool hearsKeyboard;

    /// <summary>
    /// The id given last, not the next free one; subclasses can read it to name the newest field.
    /// </summary>
    protected int _lastid;

    protected HostInputs(string service, string action, int firstId) => (this.service, this.action, _lastid) = (service, action, firstId);

    /// <summary>The properties as the field was made with, whatever came later.</summary>
    public TProperties GetConfig(int id) => _configsCache.GetValueOrDefault(id);

    public void DeleteWidget(int id) => Send(id, "delete");

    protected abstract void OnKeyboard(bool isShown, float height);

    protected int Allocate(bool showKeyboard, TProperties properties, (string Key, object Value)? more = null)
    {
        // Connects the keyboard events with the first field and not again; a second registration
        // would report one keyboard change twice.
        if (!hearsKeyboard)
        {
            hearsKeyboard = true;
            NativeManager.AddNativeEvent(_NAKeyboardWillShowNotification, body => OnKeyboard(true, Height(body)));
            NativeManager.AddNativeEvent(_NAKeyboardWillHideNotification, body => OnKeyboard(false, Height(body)));
        }
        // Counts up before use: with a firstId of 1000 the first field gets 1001.
        int id = ++_lastid;
        var request = Request(id, "alloc", showKeyboard, properties);
        if (more is { } last)
            request[last.Key] = last.Value;
        // The last chance to see or change the request, after the extra entry has been put in and
        // before it is sent.
        BeforeAllocation(request);
        Send(request);
        _configsCache[id] = properties;
        return id;
    }

    protected virtual void BeforeAllocation(Dictionary<string, object> request) { }

    /// <summary>
    /// Sends the properties from the field's making along with the keyboard's new state, so changes
    /// sent since then aren't in them.
    /// </summary>
    protected ServiceBusCaller.AsyncService SendKeyboard(int id, bool isShown) =>
        Send(Request(id, isShown ? "showKeybord" : "hideKeybord", isShown, GetConfig(id)));

    protected static Dictionary<string, object> Request(int id, string type) => new() { ["id"] = id, ["type"] = type };

    /// <summary>
    /// The properties may be null when a request concerns the field's state and not its look.
    /// </summary>
    protected static Dictionary<string, object> Request(int id, string type, bool isKeyboardShown, object properties) =>
        new() { ["id"] = id, ["type"] = type, ["keybord_show"] = isKeyboardShown, ["properties"] = properties };

    protected ServiceBusCaller.AsyncService Send(int id, string type) => Send(Request(id, type));

    protected ServiceBusCaller.AsyncService Send(Dictionary<string, object> request) => NativeManager.SendNativeService(service, action, request);

    /// <summary>Once, whatever comes of the call; null when the host failed.</summary>
    protected static void Then(ServiceBusCaller.AsyncService call, Action<JToken> then)
    {
        // Without a call there is nothing to wait for, and the action isn't run.
        if (call != null)
            call.completed += () => then(call.IsValid ? call.Result : null);
    }

    /// <summary>
    /// The body must be an object with a whole number under this key, spelled as the host spells
    /// it.
    /// </summary>
    static float Height(JToken body) => (int)((JObject)body)["keybord_height"];
}
