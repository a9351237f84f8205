/*
 * Turns the chosen template into a sequence and has the avatar play it. A choice comes in through
 * PlayAvatarShowoffAnimationInterface, which notes the index, waits for PreloadShowOffAudio and
 * plays only if that index is still the noted one. An index outside the templates is ignored
 * throughout.
 */
using System;
using System.Collections;
using System.Linq;
using App.Data.Models;

// What the avatar does.
public partial class TabQuicklyShowOffMgr
{
    const float LongestPreload = 15, LongestVoice = 6;

    int _currentPlayingIndex = -1;

    bool IsTemplate(int index) => index >= 0 && index < (_data?.Count ?? 0);

    ShowOffSequence CreateShowOffSequence(int index, bool isPlayAudio)
    {
        if (!IsTemplate(index))
            return null;
        var post = _data.conf_list[index];
        return ShowOffAnimHelper.GetPlayShowOffSequence(
            RecordingIndex,
            post.preceding_action == null ? null : new(post.preceding_action.asset_id, post.preceding_action.node_id, SequenceSkillType.Preceding),
            [.. (post.resident_actions ?? []).Where(a => !string.IsNullOrEmpty(a.asset_id)).Select(a => new AnimIdsInfo(a.asset_id, a.node_id, SequenceSkillType.Resident))],
            new() { audioUrl = post.voice_uri_new, isPlayAudio = isPlayAudio, audioSession = AudioSession.QuicklyShowOff, minDb = 0, maxDb = 1 });
    }

    IEnumerator PreloadShowOffAudio(int index, bool ignoreTimeOut, Action<bool> callback)
    {
        // The callback isn't called at all for such an index.
        if (!IsTemplate(index))
            yield break;
        bool isLoaded = false;
        Player.PreLoad(CreateShowOffSequence(index, true), _data.conf_list[index].voice_uri_new, _ => isLoaded = true, null, LongestVoice);
        for (double begun = Time.UnscaledNow; !isLoaded;)
        {
            // Looked at once a frame. With ignoreTimeOut only IsOver ends the wait early; without
            // it, so do 15 seconds.
            if (IsOver || !ignoreTimeOut && Time.UnscaledNow - begun > LongestPreload)
            {
                callback?.Invoke(false);
                yield break;
            }
            yield return null;
        }
        // Loading may finish just as all is over, and that counts as a failure too.
        callback?.Invoke(!IsOver);
    }

    void PlayAvatarShowoffAnimation(int index)
    {
        if (!IsTemplate(index))
            return;
        _currentPlayingIndex = index;
        Player.PlayWithUrl(CreateShowOffSequence(index, true), _data.conf_list[index].voice_uri_new, true, AudioSession.QuicklyShowOff);
    }

    /// <summary>The voice starts again with every round.</summary>
    void Once(Action voice)
    {
        // Kept in a local so that Tell is taken off the same player it was put on.
        var player = Player;
        player.OnVoiceStartCallback += Tell;

        void Tell()
        {
            // Taken off before the call, so a voice started from within it isn't told again.
            player.OnVoiceStartCallback -= Tell;
            voice();
        }
    }

    /// <summary>Of several choices made while one loads, only the last is played.</summary>
    public void PlayAvatarShowoffAnimationInterface(int index)
    {
        if (!IsTemplate(index) || index == _currentPlayingIndex)
            return;
        _currentPlayingIndex = index;
        CoroutineUtility.StartCoroutine(PreloadShowOffAudio(index, true, success =>
        {
            // If 1 is chosen and then 3 while 1 loads, the noted index is 3: the answer for 1 is
            // dropped and only 3 plays.
            if (success && index == _currentPlayingIndex)
                PlayAvatarShowoffAnimation(index);
        }));
    }
}
