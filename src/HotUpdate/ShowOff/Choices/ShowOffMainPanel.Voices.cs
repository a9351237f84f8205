using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

// The voice in which a post is said.
public partial class ShowOffMainPanel
{
    readonly List<ShowOffVoiceInfoMsg> _curVoiceItemList = [];
    readonly Dictionary<int, string> curCacheUrl = [];
    int _defaultVideoTimbreId, _defaultTextTimbreId, _curtimbreId;
    int _lastSelectid;
    string _last_audio_cdn_change;

    public int CurtimbreId
    {
        get => _curtimbreId;
        set
        {
            _curtimbreId = value;
            RefreshVoicePanel();
        }
    }

    public void OnReviceShowOffVoiceListMsg(List<ShowOffVoiceInfoMsg> list)
    {
        foreach (var voice in list ?? [])
        {
            _curVoiceItemList.Add(voice);
            if (_defaultVideoTimbreId == 0 && voice.voiceIsSelected == 1)
                _defaultVideoTimbreId = voice.timbreID;
            else if (_defaultTextTimbreId == 0 && voice.textIsSelected == 1)
                _defaultTextTimbreId = voice.timbreID;
        }
    }

    /// <summary>Chooses the usual voice of typed or of recorded words.</summary>
    public int GetTimbreId(bool isTextShowOff) => CurtimbreId = isTextShowOff ? _defaultTextTimbreId : _defaultVideoTimbreId;

    public void OnBtnVoiceClick() { }
    public void RefreshVoicePanel() { }
    public void ClickToChangeVoice(NAChangeVoiceId chosen) { }
    public void ChangeVoiceFinish(bool success, AIMatchResult result) { }
}
