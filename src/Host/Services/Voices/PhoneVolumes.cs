using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Services.Voices;

/// <summary>How loud calls and music are where people play, and whether the phone shakes. It is kept, and the 3D part hears of each change.</summary>
public sealed class PhoneVolumes(KeyValueStore preferences, Action<string, JObject> tell)
{
    const int Usual = 80;

    /// <summary>From 0 to 100.</summary>
    public int this[VolumeType type]
    {
        get => preferences.GetInt("volume." + type, Usual);
        set => Set("volume." + type, Math.Clamp(value, 0, 100));
    }

    public bool IsOn(VolumeType type) => preferences.GetInt("volume.on." + type, 1) == 1;

    public void Switch(VolumeType type, bool isOn) => Set("volume.on." + type, isOn ? 1 : 0);

    /// <summary>As the 3D part reads it.</summary>
    public VolumeData Describe(string scene, IEnumerable<VolumeType> types = null)
    {
        var data = new VolumeData { Scene = scene };
        var wanted = types?.ToList() is { Count: > 0 } some ? some : [VolumeType.Call, VolumeType.Music, VolumeType.Vibration];
        data.VolumeList.AddRange(wanted.Select(type => new VolumeItemData { Type = type, Volume = this[type], Switch = IsOn(type) }));
        return data;
    }

    void Set(string key, int value)
    {
        if (preferences.GetInt(key, -1) == value) return;
        preferences.SaveInt(key, value);
        tell("kVolumeUpdate", new JObject { ["data"] = Convert.ToBase64String(Describe("").ToByteArray()) });
    }
}
