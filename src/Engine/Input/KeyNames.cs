/*
 * Maps key names to Key values, ignoring case, through a table that is filled once: first the
 * special names, then the enum's own names, then the digits.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Keys by the names that a window gives them.</summary>
public static class KeyNames
{
    static readonly Dictionary<string, Key> byName = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Return"] = Key.Enter, ["Keypad Enter"] = Key.Enter,
        ["Left Shift"] = Key.LeftShift, ["Right Shift"] = Key.RightShift,
        ["Left Ctrl"] = Key.LeftControl, ["Right Ctrl"] = Key.RightControl,
        ["Left Alt"] = Key.LeftAlt, ["Right Alt"] = Key.RightAlt,
        ["-"] = Key.Minus, ["="] = Key.Equals, [","] = Key.Comma, ["."] = Key.Period, ["/"] = Key.Slash,
    };

    static KeyNames()
    {
        // TryAdd leaves an entry from above as it is when an enum name matches it.
        foreach (var key in Enum.GetValues<Key>())
            byName.TryAdd(key.ToString(), key);
        // "7" becomes Digit0 + 7, so the ten digit keys must stay consecutive and in order in the
        // enum.
        for (int i = 0; i < 10; i++)
            byName[i.ToString()] = Key.Digit0 + i;
    }

    /// <summary>None for a key that nobody asks for.</summary>
    public static Key Find(string name) => name != null && byName.TryGetValue(name, out var key) ? key : Key.None;
}
