using System;
using Host.Bridge;
using Host.Pages;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host;

public sealed partial class PhoneApp
{
    /// <summary>Services, server and people; null until <see cref="Start"/>.</summary>
    public HostCore Core { get; private set; }

    /// <param name="toGuest">Takes the texts for the 3D part.</param>
    /// <param name="record">File that gets every message of the pipe.</param>
    public void Start(Action<string> toGuest, IPhoneSound sound = null, string record = null)
    {
        Core = new HostCore(Options, Screen, toGuest, sound, record);
        Core.GuestBecameReady += () => Screen.Connect(Core.Guest);
        Core.Pushed += Screen.Hear;
        Screen.Server = Core.Ask;
        Screen.Localize = new Texts(Options.ContentFolder, Core.Account.Language).Of;
        Screen.Greet();
    }

    /// <summary>Takes a text of the 3D part; it is answered in the next frame.</summary>
    public void Receive(string text) => Core.Receive(text);

    /// <summary>Call it first in every frame, with the seconds since the last one.</summary>
    public void Update(double seconds)
    {
        Core?.Update();
        Screen.Status.Update(Screen.Display.Time);
        Screen.Display.Update((float)seconds);
    }
}
