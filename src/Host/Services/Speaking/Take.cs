using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Bridge;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;

namespace Host.Services.Speaking;

/// <summary>What is heard for one purpose: how loud it is, and the sound itself when it is to be kept.</summary>
sealed class Take(string id, bool keeps)
{
    const int MostSeconds = 60;

    /// <summary>Below it nobody speaks.</summary>
    const float Silence = 0.2f;

    /// <summary>From the softest sound that counts to the loudest there is, in decibels.</summary>
    const double Range = 50;

    readonly List<float> samples = [], levels = [];

    public string Id => id;

    public bool Keeps => keeps;

    /// <summary>Answers how loud it was, from 0 to 1.</summary>
    public float Hear(float[] part)
    {
        if (keeps && samples.Count < MostSeconds * IMicrophone.Rate) samples.AddRange(part);
        var level = Level(part);
        levels.Add(level);
        return level;
    }

    internal static float Level(float[] part)
    {
        if (part.Length == 0) return 0;
        var power = part.Sum(sample => (double)sample * sample) / part.Length;
        return power == 0 ? 0 : (float)Math.Clamp(1 + 10 * Math.Log10(power) / Range, 0, 1);
    }

    /// <summary>The recording as a wave file, and its levels while somebody spoke.</summary>
    public JObject Save(string folder, string language)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, $"recording-{Guid.NewGuid():N}.wav");
        var spoken = levels.Where(level => level >= Silence).ToList();
        // A silent room isn't made loud.
        File.WriteAllBytes(file, spoken.Count == 0 ? Waves.Write([.. samples]) : Babble.Write([.. samples]));
        return new()
        {
            ["localPath"] = file,
            ["speechText"] = "",
            ["textLanguage"] = language,
            ["averageDb"] = spoken.Count == 0 ? 0 : spoken.Average(),
            ["minDb"] = levels.Count == 0 ? 0 : levels.Min(),
            ["maxDb"] = levels.Count == 0 ? 0 : levels.Max(),
        };
    }
}
