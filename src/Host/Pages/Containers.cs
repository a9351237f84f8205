using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>
/// Tells the 3D part which of its pages are open and which one shows. What happens before it listens is told
/// when it does, in the same order.
/// </summary>
public sealed class Containers
{
    const string Service = "UnitySceneStackService";
    readonly List<string> open = [];
    readonly List<(string Action, JObject Parameters, string Id)> held = [];
    IGuest guest;
    string visible;
    int last;

    /// <summary>The 3D part refused to open a page.</summary>
    public Action<string> Failed;

    /// <summary>A 3D page has closed or is covered.</summary>
    public Action Left;

    public string Open(string scene, JToken data)
    {
        var id = $"page{++last}";
        Pause();
        open.Add(id);
        visible = id;
        Send("onCreate", id, new JObject { ["SceneName"] = scene, ["ContainerId"] = id, ["Params"] = Text(data) });
        Send("onResume", id);
        return id;
    }

    public bool IsOpen(string id) => id != null && open.Contains(id);

    /// <param name="reveal">Whether the 3D page below shows again; not when one of the phone's own pages covers it.</param>
    public void Close(string id, bool reveal = true)
    {
        var index = open.IndexOf(id);
        if (index < 0) return;
        open.RemoveAt(index);
        if (visible == id) visible = null;
        Left?.Invoke();
        // One behind another leaves without a change of what shows.
        var previous = index > 0 && index == open.Count ? open[index - 1] : "";
        Send("onFinish", id, new JObject { ["ContainerId"] = id, ["PreviousContainerId"] = previous });
        if (reveal && previous != "") Resume(previous);
    }

    /// <summary>The 3D part has closed its pages by itself: nobody is signed in.</summary>
    public void Forget()
    {
        open.Clear();
        held.Clear();
        visible = null;
    }

    /// <summary>One of the phone's own pages covers the 3D picture.</summary>
    public void Pause()
    {
        if (visible != null)
        {
            Send("onPause", visible);
            Left?.Invoke();
        }
        visible = null;
    }

    public void Resume(string id)
    {
        if (visible == id || !open.Contains(id)) return;
        Pause();
        visible = id;
        Send("onResume", id);
    }

    /// <summary>The 3D part takes page calls from now on.</summary>
    public void Ready(IGuest guest)
    {
        if (this.guest != null) return;
        this.guest = guest;
        foreach (var (action, parameters, id) in held) Call(action, parameters, id);
        held.Clear();
    }

    void Send(string action, string id, JObject parameters = null)
    {
        parameters ??= new JObject { ["ContainerId"] = id };
        if (guest == null) held.Add((action, parameters, id));
        else Call(action, parameters, id);
    }

    async void Call(string action, JObject parameters, string id)
    {
        var reply = await guest.Call(Service, action, parameters);
        if (action == "onCreate" && reply?.Value<int?>("code") is not (null or 0)) Failed?.Invoke(id);
    }

    /// <summary>Parameters travel as text; what is text already goes as it is.</summary>
    static string Text(JToken data) => data switch
    {
        null or { Type: JTokenType.Null } => "{}",
        { Type: JTokenType.String } => (string)data,
        _ => data.ToString(Formatting.None),
    };

    /// <summary>Offers the back key to the 3D part; true when it used it.</summary>
    public async Task<bool> Back()
    {
        if (guest == null || visible == null) return false;
        var reply = await guest.Call("systemEventService", "keypressBack", new JObject());
        return Json.Object(reply?["result"]).Value<bool?>("handleBack") == true;
    }
}
