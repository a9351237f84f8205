/*
 * Picks movements for the listening avatar and passes them on with a loudness, from the microphone
 * or from the length of the typed text. UpdateRecordingAnim is meant to run on every update and
 * calls NextMovement when another is due. Both share _recording, which marks a take, and _index,
 * which collects its movements.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

// The avatar talks along while its user speaks or types.
public partial class ShowOffMainPanel
{
    const float TalkPause = 0.6f, Murmur = 0.08f, Excited = 0.7f;
    const int LongText = 31;

    /// <summary>The movements of this take; the post is said with them.</summary>
    List<int> _index;

    bool _recording;
    /// <summary>
    /// Starts above TalkPause, so the first update acts at once.
    /// </summary>
    float _recordTimeCounter, _curInstensityRefreshCd = 1;
    string _curPlayingRecordingId;

    void UpdateRecordingAnim()
    {
        if (_curWorkFlowState != ShowOffWorkFlowState.Edit || _isUpMove || _etIdlePlayer?.etAvatar is not { } avatar)
            return;
        bool types = _curState == ShowOffInputStateEnum.PopUpKeyboard;
        if (_curState == ShowOffInputStateEnum.Initial)
            _recording = false;
        else if (!types && _curState != ShowOffInputStateEnum.Recording)
            return;
        else if (!_recording)
        {
            // Begins a new take; only Initial ends one.
            _recording = true;
            _recordTimeCounter = 0;
            _index = [];
        }
        // An empty list is due at once, then one movement per interval. Outside a take the current
        // one stays.
        if (_curPlayingRecordingId == null || _recording && _recordTimeCounter >= _index.Count * ShowOffConst.recordChangeInterval)
            NextMovement();
        _recordTimeCounter += Time.Delta;
        if ((_curInstensityRefreshCd += Time.Delta) <= TalkPause)
            return;
        _curInstensityRefreshCd = 0;
        float level = !types ? VolumeIntensity : _curKeyBoardInputNumber < LongText ? Murmur : Excited;
        World.SetShowOffWaveIntensity(_recording ? level : 0);
        avatar.RequireCom<CM_VoiceRecordPlayController>().PlayVoiceRecord(_curPlayingRecordingId, level, _curState == ShowOffInputStateEnum.Recording, false);
    }

    /// <summary>Never the same twice in a row.</summary>
    void NextMovement()
    {
        int playing = Array.IndexOf(ShowOffConst.recordingIds, _curPlayingRecordingId);
        // Draws from one fewer and steps over the current: with 5 ids and 2 playing, draws of 2
        // and 3 become 3 and 4.
        int next = Random.Shared.Next(ShowOffConst.recordingIds.Length - 1);
        if (playing >= 0 && playing <= next)
            next++;
        if (_recording)
            _index.Add(next);
        _curPlayingRecordingId = ShowOffConst.recordingIds[next];
    }
}
