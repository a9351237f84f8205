using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>Tells good news from bad, also where no topic is near: learned from the examples, by how their topics move.</summary>
sealed class Feelings
{
    const int Rounds = 80;
    const float First = 0.5f, Slower = 0.1f, Forget = 0.0005f;

    readonly float[] direction = new float[SentenceModel.Size];
    float middle;

    public Feelings(IEnumerable<(string Mood, float[] Meaning)> examples)
    {
        var known = examples.Select(one => (IsGood: IsGood(one.Mood), one.Meaning)).Where(one => one.IsGood != null).ToList();
        for (var round = 0; round < Rounds; round++)
        {
            var step = First / (1 + round * Slower);
            foreach (var (isGood, meaning) in known)
            {
                var off = 1 / (1 + MathF.Exp(-Of(meaning))) - (isGood == true ? 1 : 0);
                middle -= step * off / 10;
                for (var i = 0; i < direction.Length; i++) direction[i] -= step * (off * meaning[i] + Forget * direction[i]);
            }
        }
    }

    /// <summary>Above zero for good news, below for bad.</summary>
    public float Of(float[] meaning) => middle + SentenceModel.Dot(direction, meaning);

    /// <summary>Null for what is neither.</summary>
    public static bool? IsGood(string mood) => mood switch { "hug" or "angry" or "facepalm" or "sad" => false, "cheer" or "happy" or "proud" => true, _ => null };
}
