using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Services.Speaking;

namespace Host.Services.Voices;

/// <summary>What the person says into the microphone, a sentence at a time: until they pause.</summary>
sealed class OwnWords
{
    const float Silence = 0.2f;
    const int Pause = 3, MostSeconds = 10;
    const double LeastSeconds = 0.6;

    readonly List<float> samples = [];
    int quiet, spoken;

    /// <summary>Answers the sentence when it has ended, else null. Coughs and knocks are none.</summary>
    public float[] Hear(float[] part)
    {
        var speaks = Take.Level(part) > Silence;
        if (!speaks && samples.Count == 0) return null;
        samples.AddRange(part);
        if (speaks) spoken += part.Length;
        quiet = speaks ? 0 : quiet + 1;
        if (quiet < Pause && samples.Count < MostSeconds * IMicrophone.Rate) return null;
        var sentence = spoken >= LeastSeconds * IMicrophone.Rate ? samples.ToArray() : null;
        Forget();
        return sentence;
    }

    public void Forget()
    {
        samples.Clear();
        (quiet, spoken) = (0, 0);
    }
}
