using System;
using Content.Sounds;

namespace Host.Server.Voices;

/// <summary>Somebody's own words in another voice: out of a smaller or larger mouth, faster or slower.</summary>
static class Disguise
{
    /// <summary>Moments at once, and how far the next ones may be moved to fit those before.</summary>
    const int Grain = 1760, Step = Grain / 2, Reach = 440;

    const float Ringing = 0.8f;

    /// <returns>Null for what this phone hasn't recorded.</returns>
    public static byte[] Of(byte[] recording, Timbre timbre)
    {
        if (Waves.Read(recording) is not { Length: > Grain } said) return null;
        var changed = Stretch(said, timbre.Small / timbre.Pace);
        // Without a melody everything rings on one note.
        var period = timbre.Melody == 0 ? (int)(Instruments.Rate / timbre.Height) : int.MaxValue;
        for (var i = period; i < changed.Length; i++) changed[i] += changed[i - period] * Ringing;
        return Babble.Write(Babble.Mix([(0, changed)], changed.Length / timbre.Small / Instruments.Rate, timbre.Small));
    }

    /// <summary>Longer or shorter, as high as before.</summary>
    static float[] Stretch(float[] said, double longer)
    {
        var all = new float[(int)(said.Length * longer) + Grain];
        for (int at = 0, from = 0; at + Grain <= all.Length; at += Step)
        {
            from = at == 0 ? 0 : Likest(said, from + Step, (int)(at / longer));
            if (from + Grain > said.Length) break;
            for (var i = 0; i < Grain; i++) all[at + i] += said[from + i] * (float)(0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Grain));
        }
        return all;
    }

    /// <summary>Where near a place it sounds most like what would come next.</summary>
    static int Likest(float[] said, int next, int near)
    {
        var (best, most) = (near, double.MinValue);
        for (var from = Math.Max(0, near - Reach); from <= near + Reach && Math.Max(from, next) + Step <= said.Length; from += 2)
        {
            double likeness = 0;
            for (var i = 0; i < Step; i += 4) likeness += said[next + i] * said[from + i];
            if (likeness > most) (best, most) = (from, likeness);
        }
        return best;
    }
}
