/*
 * Lets a post be heard in another voice. Voice lists are merged as they arrive and also supply the
 * usual voices for typed and recorded posts. A tap broadcasts the choice; ClickToChangeVoice takes
 * one and uses a known URL or asks the server, and ChangeVoiceFinish stores the result and replays
 * the post, or goes back to the former voice. curInfo.audioId is the voice of the post,
 * _curtimbreId the one marked in the list.
 */
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

// The voice in which a post is said.
public partial class ShowOffMainPanel
{
    readonly List<ShowOffVoiceInfoMsg> _curVoiceItemList = [];

    /// <summary>The post in the voices that were heard already.</summary>
    readonly Dictionary<int, string> curCacheUrl = [];

    /// <summary>
    /// For the two defaults 0 means not known yet. _lastSelectid is the voice to go back to when a
    /// change fails.
    /// </summary>
    int _defaultVideoTimbreId, _defaultTextTimbreId, _curtimbreId, _lastSelectid;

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
            // Known voices are skipped, so a repeated reply adds no duplicates.
            if (_curVoiceItemList.Exists(known => known.timbreID == voice.timbreID))
                continue;
            _curVoiceItemList.Add(voice);
            // The first voice flagged as usual is kept; later ones don't replace it.
            if (_defaultVideoTimbreId == 0 && voice.voiceIsSelected == 1)
                _defaultVideoTimbreId = voice.timbreID;
            else if (_defaultTextTimbreId == 0 && voice.textIsSelected == 1)
                _defaultTextTimbreId = voice.timbreID;
        }
        // A post may have been made before anybody knew which voices there are.
        if (curInfo is { audioId: 0 })
            curInfo.audioId = GetTimbreId(_showOffType == 0);
        RefreshVoicePanel();
    }

    /// <summary>Chooses the usual voice of typed or of recorded words.</summary>
    public int GetTimbreId(bool isTextShowOff) => CurtimbreId = isTextShowOff ? _defaultTextTimbreId : _defaultVideoTimbreId;

    public void OnBtnVoiceClick()
    {
        SetPanelState(PanelState.Voice);
        viewRef.VoiceGridRoot.provideData = VoicePanelProvideData;
        if (_curVoiceItemList.Count == 0)
            Net.RequestTheShowOffVoiceList();
        // The list knows its size when it has been laid out.
        Life.AfterFrames(2, RefreshVoicePanel);
    }

    public void RefreshVoicePanel()
    {
        if (_curPanelState != PanelState.Voice)
            return;
        viewRef.VoiceNoneTip.SetActive(_curVoiceItemList.Count == 0);
        viewRef.VoiceGridRoot.EnsureSize<ShowOffVoiceItem>(_curVoiceItemList.Count, true);
    }

    void VoicePanelProvideData(Transform cell, int index)
    {
        var voice = _curVoiceItemList[index];
        // ClickToChangeVoice has already put the new id into curInfo, so the voice being fetched
        // is the one marked as changing.
        bool isChanging = Net.IsVoiceChanging && curInfo.audioId == voice.timbreID;
        cell.Get<ShowOffVoiceItem>().SetData(this, voice, OnClickVoice, voice.timbreID == _curtimbreId, isChanging);
    }

    void OnClickVoice(ShowOffVoiceInfoMsg voice, bool _)
    {
        if (voice.timbreID == _curtimbreId)
            return;
        if (Net.IsVoiceChanging)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_operate_frequent");
            return;
        }
        // A typed post, with _showOffType 0, can't take a voice flagged as usual for recordings.
        if (voice.voiceIsSelected == 1 && _showOffType == 0)
        {
            UIManager.Instance.ShowMessageWithKey("space_showoff_toast_nodefault");
            return;
        }
        // Written to the field, not the property, so that the list is redrawn once, after the
        // broadcast, when a request may already be running.
        _curtimbreId = voice.timbreID;
        Messenger.Broadcast(MsgType.ShowOffAudioIdChange, new NAChangeVoiceId { audioId = voice.timbreID });
        RefreshVoicePanel();
    }

    public void ClickToChangeVoice(NAChangeVoiceId chosen)
    {
        // Has to be read before the next line overwrites it.
        _lastSelectid = curInfo.audioId;
        curInfo.audioId = chosen.audioId;
        // A known URL is broadcast in the form of a server result, marked as cached.
        if (curCacheUrl.TryGetValue(chosen.audioId, out string known))
            Messenger.Broadcast(MsgType.ShowOffVoiceChange, true, new AIMatchResult { isCache = true, voice_uri_new = known });
        else
            Net.RefreshTheVoice(curInfo, ShowOffWorld.selfFlag, _lastSelectid);
    }

    public void ChangeVoiceFinish(bool success, AIMatchResult result)
    {
        // A null result means failure: post and list both return to the former voice.
        if (result == null)
        {
            curInfo.audioId = CurtimbreId = _lastSelectid;
            StopWaitingForVoice();
            return;
        }
        curInfo.audio_cdn_change = string.IsNullOrEmpty(result.voice_uri_new) ? result.voice_uri : result.voice_uri_new;
        // A cached result carries only the URL; copying its text would wipe that of the post.
        if (!result.isCache)
        {
            curInfo.showoffTxt = result.voice_text;
            curCacheUrl.TryAdd(curInfo.audioId, curInfo.audio_cdn_change);
        }
        RefreshVoicePanel();
        ReplayShowOff(_etAvatar, curInfo.audio_cdn_change);
    }
}
