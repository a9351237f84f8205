/*
 * Rewrites the keyboard names that differ from the engine's, drops spaces from the rest and parses
 * the result as a Key.
 */
using System;
using Engine;

namespace Desktop;

/// <summary>Names of the keyboard to the engine's keys.</summary>
static class Keys
{
    public static bool TryFind(string name, out Key key)
    {
        string plain = name switch
        {
            "Return" => "Enter",
            "Left Ctrl" => "LeftControl",
            "Right Ctrl" => "RightControl",
            "-" => "Minus",
            "=" => "Equals",
            "," => "Comma",
            "." => "Period",
            "/" => "Slash",
            { Length: 1 } digit when char.IsAsciiDigit(digit[0]) => "Digit" + digit,
            _ => (name ?? "").Replace(" ", ""),
        };
        // TryParse also accepts numerals, even ones that match no key; IsDefined turns those away.
        return Enum.TryParse(plain, ignoreCase: true, out key) && Enum.IsDefined(key);
    }
}
