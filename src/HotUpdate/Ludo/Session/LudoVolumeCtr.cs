using System;
using System.Collections.Generic;
using System.Linq;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

namespace KivoroGame;

/// <summary>How loud the user wants the game, and whether the phone may shake.</summary>
public class LudoVolumeCtr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    const string ServiceName = "NAVolumeSettingService", ActionQueryVolume = "queryVolume", ActionShowVolumeSettingPage = "showVolumeSettingPage", KVolumeUpdate = "kVolumeUpdate";

    public override void Init() => Life.HearHost(KVolumeUpdate, OnVolumeUpdate);

    /// <summary>The phone app's own page.</summary>
    /// <param name="page">From where it is opened.</param>
    /// <param name="hasVoices">Others can be heard there.</param>
    public static void ShowVolumeSettingPage(string page, bool hasVoices)
    {
        var param = Param(hasVoices);
        param.Analysis = Json.Write(new Dictionary<string, string> { ["page"] = page, ["card"] = "bgm_card" });
        UnityPbBridgeService.Instance.CallNaPbService(ServiceName, ActionShowVolumeSettingPage, param, null);
    }

    public void QueryVolume() => UnityPbBridgeService.Instance.CallNaPbService(ServiceName, ActionQueryVolume, Param(true), Life.Guard<byte[]>(data =>
    {
        if (Apply(data))
            LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
    }));

    static VolumeParam Param(bool hasVoices)
    {
        var param = new VolumeParam { Scene = LudoGameConst.LudoBusinessId };
        if (hasVoices)
            param.TypeList.Add(VolumeType.Call);
        param.TypeList.Add([VolumeType.Music, VolumeType.Vibration]);
        return param;
    }

    void OnVolumeUpdate(JToken body)
    {
        if ((string)JObject.Parse(Json.TextOf(body))["data"] is { Length: > 0 } data)
            Apply(Convert.FromBase64String(data));
    }

    /// <returns>Whether something was said about the music.</returns>
    bool Apply(byte[] data)
    {
        VolumeData told;
        try
        {
            told = VolumeData.Parser.ParseFrom(data);
        }
        catch (InvalidProtocolBufferException e)
        {
            YLog.Error(e, "The volumes can't be read");
            return false;
        }
        if (told.VolumeList.FirstOrDefault(v => v.Type == VolumeType.Vibration) is { } vibration)
            LudoMdu.CtrlGroup.LudoVibrationCtr.IsVibrationEnabled = vibration.Switch;
        if (told.VolumeList.FirstOrDefault(v => v.Type == VolumeType.Music) is not { } music)
            return false;
        var sound = LudoMdu.CtrlGroup.SoundCtrl;
        sound.IsPlayMusic = music.Switch;
        sound.MusicVolume = sound.IsPlayMusic ? music.Volume / 100f : 0;
        sound.SetVolume();
        return true;
    }
}
