using System.Linq;

namespace Host.People.Meaning;

/// <summary>How a sentence is meant, whatever it is about: whether somebody asks, and about whom: 1 is the other, -1 themselves.</summary>
readonly record struct Manner(bool Asks, int About)
{
    static readonly string[] you = ["you", "your", "youre", "u", "ur", "yours", "yourself"], me = ["i", "im", "ive", "my", "me", "ill", "id", "we", "our", "mine"];

    /// <param name="text">In English.</param>
    public static Manner Of(string text)
    {
        var message = new Message(text);
        return new(message.IsQuestion, message.Spoken.Any(you.Contains) ? 1 : message.Spoken.Any(me.Contains) ? -1 : 0);
    }
}
