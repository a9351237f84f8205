/*
 * Writes each effect in content/effects as a prefab, along with the materials that its particles
 * need. Run reads file after file with an EffectReader, checks that the sprites have drawings, and
 * has Template build the prefab. Read and Template are also open to the rest of the assembly, so
 * that an effect can be built into something else, under other ids or with a limited time.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content.Build;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Effects;

/// <summary>Effects as templates, by the names that content/effects gives them.</summary>
public sealed class EffectFiles : Step
{
    const string Source = "content/effects", Folder = "Assets/GameRes/Effect", Sprites = "content/drawings/" + Folder + "/Sprites";

    /// <summary>Of an avatar that stands; the origin of what belongs to the head.</summary>
    public const float HeadMiddle = 1.9f;

    public override string Name => "effects";

    public override string[] Inputs => [Source, Sprites, "src/Content/Effects"];

    /// <summary>Those with a place of their own are called by it.</summary>
    public static string PathOf(string effect) => effect.StartsWith("Assets/") ? effect + ".prefab" : $"{Folder}/{effect}.prefab";

    /// <summary>
    /// Problems are dropped here, since Run reports them. Names have to be unique over all files,
    /// or ToDictionary throws.
    /// </summary>
    internal static Dictionary<string, EffectDraft> Read(string repository) =>
        Directory.GetFiles(Path.Combine(repository, Source), "*.txt").SelectMany(f => Read(f, (_, _) => { })).ToDictionary(e => e.Name);

    /// <summary>
    /// Each file gets a new reader, so particles at its top can't end up with the last effect of
    /// another file.
    /// </summary>
    static IReadOnlyList<EffectDraft> Read(string file, Action<int, string> report)
    {
        var reader = new EffectReader(report);
        reader.Read(File.ReadLines(file));
        return reader.Effects;
    }

    public override void Run(Stage stage)
    {
        // Shared by all files: emitters with the same sprite and shader use one material, and only
        // the first writes it.
        var materials = new HashSet<string>();
        foreach (string file in Directory.GetFiles(stage.Input(Source), "*.txt"))
            foreach (var effect in Read(file, (line, problem) => stage.Report(file, line, problem)))
            {
                // A missing sprite is reported at the effect's line, as emitters keep none of
                // their own. Its material is left out, but the prefab is still written.
                foreach (var emitter in effect.Emitters)
                    if (!File.Exists(stage.Input($"{Sprites}/{emitter.Sprite}.txt")))
                        stage.Report(file, effect.Line, $"{effect.Name}: there is no sprite \"{emitter.Sprite}\"");
                    else if (materials.Add(Material(emitter)))
                        stage.Write(Material(emitter), new JObject
                        {
                            ["shader"] = "Effects/" + emitter.Shader,
                            ["properties"] = new JObject { ["_MainTex"] = $"{Folder}/Sprites/{emitter.Sprite}.png" },
                        }.ToString(Formatting.None));
                stage.Write(PathOf(effect.Name), Template(effect).ToString(Formatting.None));
            }
    }

    /// <summary>
    /// Works on a copy of the fields, so one draft can serve for several templates. With 2 seconds,
    /// say, looping ends and Duration becomes 2, whatever the draft says.
    /// </summary>
    static JObject Particles(EmitterDraft emitter, float seconds)
    {
        var fields = new JObject(emitter.Fields) { ["type"] = "ParticleSystem" };
        if (seconds > 0)
            (fields["Loop"], fields["Seamless"], fields["Duration"]) = (false, false, seconds);
        return fields;
    }

    /// <summary>
    /// The path is also the key by which Run knows a material, so whatever sets two materials apart
    /// has to be part of it.
    /// </summary>
    static string Material(EmitterDraft emitter) => $"{Folder}/Materials/{emitter.Sprite}_{emitter.Shader}.mat";

    /// <param name="id">Begins the ids of its particles.</param>
    /// <param name="seconds">In which particles begin, for one that would go on for ever; 0 leaves it as it is.</param>
    internal static JObject Template(EffectDraft effect, float seconds = 0, string id = "p")
    {
        // Two emitters get "p0" and "p1", and the lists below refer to them as
        // "#p0:ParticleSystem" and so on. Effects that share one template need different
        // beginnings, or their ids would clash.
        var ids = effect.Emitters.Select((_, i) => id + i).ToArray();
        // The seconds count only for an effect whose life is 0; one with a life of its own keeps
        // its fields as they were read.
        return new()
        {
            ["name"] = Path.GetFileName(effect.Name),
            ["components"] = new JArray(
                new JObject { ["type"] = "LifeScript", ["lifeTime"] = effect.Life },
                new JObject
                {
                    ["type"] = "SkinEffectComContainer",
                    ["particleSystemList"] = new JArray(ids.Select(i => $"#{i}:ParticleSystem")),
                    ["renderers"] = new JArray(ids.Select(i => $"#{i}:ParticleRenderer")),
                }),
            ["children"] = new JArray(effect.Emitters.Select((emitter, i) => new JObject
            {
                ["name"] = emitter.Sprite,
                ["id"] = ids[i],
                ["position"] = emitter.Place,
                ["components"] = new JArray(
                    new JObject { ["type"] = "ParticleRenderer", ["SharedMaterials"] = new JArray(Material(emitter)) },
                    Particles(emitter, effect.Life == 0 ? seconds : 0)),
            })),
        };
    }
}
