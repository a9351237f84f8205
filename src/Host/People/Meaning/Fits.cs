using System;
using System.Collections.Generic;

namespace Host.People.Meaning;

/// <summary>How likely each answer of replies.txt would fit a message.</summary>
/// <param name="Topics">How much of that would also fit what else belongs to a topic, from 0 to 1.</param>
sealed record Fits(string[] Names, float[] Chances, IReadOnlyDictionary<string, float> Topics)
{
    public float Of(string name) => Chances[Array.IndexOf(Names, name)];
}
