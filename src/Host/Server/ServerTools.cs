using System;
using System.Threading.Tasks;
using Host.Bridge;

namespace Host.Server;

/// <summary>What every server area works with.</summary>
public sealed class ServerTools
{
    public Store Store { get; init; }

    public FileServer Files { get; init; }

    public Catalogue Catalogue { get; init; }

    /// <summary>In the language of the phone that asks.</summary>
    public Texts Texts { get; init; }

    public HostLog Log { get; init; }

    public HostLoop Loop { get; init; }

    public TimeProvider Clock { get; init; }

    /// <summary>Every draw and match comes from here.</summary>
    public Random Random { get; init; }

    /// <summary>How long ago the server lets things happen; only while a first start tells what went before it.</summary>
    public TimeSpan Ago { get; set; }

    public long NowMs => (Clock.GetUtcNow() - Ago).ToUnixTimeMilliseconds();

    public Task Delay(double seconds) => Loop.Delay(seconds);

    /// <summary>Delivers a push to a user: the phone of the person at the window, or the script of someone simulated.</summary>
    public Action<string, Push> Push { get; set; } = (_, _) => { };
}
