using System;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>How loud the user wants the game, and whether the phone may shake.</summary>
public class LudoVolumeCtr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string ServiceName = "NAVolumeSettingService", ActionQueryVolume = "queryVolume", ActionShowVolumeSettingPage = "showVolumeSettingPage", KVolumeUpdate = "kVolumeUpdate";

    public override void Init()
    {
        Life.HearHost(KVolumeUpdate, OnVolumeUpdate);
        UnityPbBridgeService.Instance.CallNaPbService(ServiceName, ActionQueryVolume, Param(), Life.Guard<byte[]>(Apply));
    }

    public static void ShowVolumeSettingPage() => UnityPbBridgeService.Instance.CallNaPbService(ServiceName, ActionShowVolumeSettingPage, Param(), null);

    static VolumeParam Param() => new() { Scene = LudoGameConst.LudoBusinessId, TypeList = { VolumeType.Call, VolumeType.Music, VolumeType.Vibration } };

    void OnVolumeUpdate(JToken body)
    {
        if ((string)JObject.Parse(Json.TextOf(body))["data"] is { Length: > 0 } data)
            Apply(Convert.FromBase64String(data));
    }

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
            LudoMdu.CtrlGroup.LudoVibrationCtr.IsVibrationEnabled = vibration.Switch;
        if (told.VolumeList.FirstOrDefault(v => v.Type == VolumeType.Music) is not { } music)
            return;
        var sound = LudoMdu.CtrlGroup.SoundCtrl;
        sound.IsPlayMusic = music.Switch;
        sound.MusicVolume = sound.IsPlayMusic ? music.Volume / 100f : 0;
        sound.SetVolume();
    }
}
