using System;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>
/// Whether the 3D part may know where this phone is, and where that is. A desktop has no idea: it is in the part of town that its user has gone to last.
/// </summary>
public sealed class PhoneLocation(KeyValueStore kept)
{
    const string Key = "location.access", Place = "location.quarter";

    public enum Access { Allowed, Refused, SwitchedOff }

    public event Action Changed;

    /// <summary>The user has gone to another part of town.</summary>
    public event Action Moved;

    public Access State
    {
        get => (Access)kept.GetInt(Key);
        set
        {
            if (value == State) return;
            kept.SaveInt(Key, (int)value);
            Changed?.Invoke();
        }
    }

    public bool IsKnown => State == Access.Allowed;

    Quarter Quarter => Quarter.Of(kept.GetString(Place)) ?? Quarter.Home;

    /// <summary>The key of that part of town; empty while nobody may know.</summary>
    public string PartOfTown => IsKnown ? Quarter.Key : "";

    /// <param name="quarter">A part of town, by its key; others change nothing.</param>
    public void GoTo(string quarter)
    {
        if (Quarter.Of(quarter) is not { } there || there == Quarter) return;
        kept.SaveString(Place, there.Key);
        Moved?.Invoke();
    }

    internal JObject Here => new()
    {
        ["SubLocality"] = Quarter == Quarter.Home ? "Tiong Bahru" : Quarter.Key,
        ["Locality"] = "Singapore",
        ["SubAdminArea"] = "Central Region",
        ["AdminArea"] = "Singapore",
        ["CountryName"] = "Singapore",
        ["CountryCode"] = "SG",
        ["latitude"] = Quarter.Latitude,
        ["longitude"] = Quarter.Longitude,
    };
}
