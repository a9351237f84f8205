using System;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>How loud the user wants the game, and whether the phone may shake.</summary>
public class LudoVolumeCtr
{
    const string ServiceName = "NAVolumeSettingService", KVolumeUpdate = "kVolumeUpdate";

    readonly Lifetime life;

    public LudoVolumeCtr(Lifetime life)
    {
        this.life = life;
        life.HearHost(KVolumeUpdate, body =>
        {
            if ((string)JObject.Parse(Json.TextOf(body))["data"] is { Length: > 0 } data)
                Apply(Convert.FromBase64String(data));
        });
        UnityPbBridgeService.Instance.CallNaPbService(ServiceName, "queryVolume", Param(), life.Guard<byte[]>(Apply));
    }

    public bool IsVibrationEnabled { get; private set; } = true;

    public void LudoRequestVibrateService(VibrateNativeService.VibrationLevel level)
    {
        if (IsVibrationEnabled)
            VibrateNativeService.RequestVibrateService(level);
    }

    public static void ShowVolumeSettingPage() => UnityPbBridgeService.Instance.CallNaPbService(ServiceName, "showVolumeSettingPage", Param(), null);

    static VolumeParam Param() => new() { Scene = "Ludo", TypeList = { VolumeType.Call, VolumeType.Music, VolumeType.Vibration } };

    void Apply(byte[] data)
    {
        VolumeData told;
        try
        {
            told = VolumeData.Parser.ParseFrom(data);
        }
        catch (InvalidProtocolBufferException e)
        {
            YLog.Error(e, "The volumes can't be read");
            return;
        }
        if (told.VolumeList.FirstOrDefault(v => v.Type == VolumeType.Vibration) is { } vibration)
            IsVibrationEnabled = vibration.Switch;
        if (told.VolumeList.FirstOrDefault(v => v.Type == VolumeType.Music) is { } music)
            life.Volume(music.Switch ? music.Volume / 100f : 0);
    }
}
