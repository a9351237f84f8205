using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>Whether the 3D part may know where this phone is. A desktop has no idea: everyone lives in the same friendly neighbourhood.</summary>
public sealed class PhoneLocation(KeyValueStore kept)
{
    const string Key = "location.access";

    public enum Access { Allowed, Refused, SwitchedOff }

    public event Action Changed;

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

    internal static JObject Here => new()
    {
        ["SubLocality"] = "Tiong Bahru",
        ["Locality"] = "Singapore",
        ["SubAdminArea"] = "Central Region",
        ["AdminArea"] = "Singapore",
        ["CountryName"] = "Singapore",
        ["CountryCode"] = "SG",
        ["latitude"] = 1.2853,
        ["longitude"] = 103.8320,
    };
}
