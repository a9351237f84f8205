using System;
using System.Collections.Generic;
using System.Linq;
using Host.Server;

namespace Host.People;

/// <summary>
/// Something that everyone simulated does, such as playing a game. It is found by itself, made with the town, and hears all that the server
/// pushes to them; it acts through <see cref="Town.VisitorOf"/>, by the same paths as the person at the window.
/// </summary>
public abstract class Habit(Town town)
{
    protected Town Town => town;

    /// <summary>Somebody real has signed in for the first time: what people do of their own accord begins.</summary>
    public virtual void Begin() { }

    /// <summary>True when nobody else has to hear it.</summary>
    public abstract bool Hear(string user, Push push);

    internal static List<Habit> All(Town town) =>
    [
        .. OwnClasses.Of<Habit>().OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Habit)Activator.CreateInstance(type, town)),
    ];
}
