using System;
using Host.Bridge;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Host.Services;

/// <summary>How good the scene's pictures are to be. The 3D part keeps the chosen level in the same place.</summary>
/// <param name="told">Tells the 3D part that the person has chosen.</param>
public sealed class PictureChoice(KeyValueStore kept, Action told)
{
    const string Key = "key_quality_setting", Automatic = "auto_quality";

    /// <summary>They follow what the machine can do.</summary>
    public bool IsAutomatic
    {
        get => (bool?)Read()[Automatic] ?? false;
        set
        {
            var choice = Read();
            choice[Automatic] = value;
            kept.SaveString(Key, choice.ToString(Formatting.None));
            told();
        }
    }

    JObject Read()
    {
        try { return JObject.Parse(kept.GetString(Key, "{}")); }
        catch (JsonException) { return []; }
    }
}
