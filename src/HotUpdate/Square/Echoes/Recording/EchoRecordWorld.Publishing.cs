/*
 * Turns what the user said into a published answer and plays it together with the post.
 * AIMatchSucces takes the server's proposal and starts two things side by side: the user's avatar
 * loads movements and voice, and PublishEcho sends the answer. Act runs when both are done,
 * whichever comes last, with m_couldPlayTogether and isKept as the two marks. When the movements
 * end, PlayIdleRevertAnim puts everybody in place, hands the result over by message and closes the
 * world. A failed request leads to AskAgain, a failed voice only to a silent scene.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using App.Data.Models;
using KivoroFramework;

// The server finds a voice and movements, keeps the answer, and both act it out.
public partial class EchoRecordWorld
{
    const string EchoPublishUrl = "api/proxy/content-core-server/echo/publish";
    const int SpokenWords = 3, FromEchoPage = 1;
    const float Timeout = 10, VoiceWait = 6, Wait = 0.05f, Turn = 0.5f, Tilt = 6;

    static readonly Vector3 _echoRolePos = new(3, 0, 0), _ideRoleRot = new(0, 180, 0), _echoRoleRot = new(0, -162.983f, 0);

    AIMatchResult echoResult;
    ShowData curShowData;
    string echoid_back = "", _uniqKey = "";

    /// <summary>What both need to act it out has come; the server has kept the answer.</summary>
    bool m_couldPlayTogether, isKept;

    /// <summary>Empty when it can't be had.</summary>
    string _voice = "";
    ShowOffBubble _echoBigBubble;

    void StartToCallServerToShow(ShowOffInfos said) => Net.ShowOff_AI_Match(said, ShowOffWorld.selfFlag, ErrorOut);

    void AIMatchSucces(AIMatchResult proposal)
    {
        // A proposal without movements can't be acted out, so nothing of it is kept or published.
        if (proposal?.action == null)
        {
            ErrorOut("map_showoff_echo_toast_fail");
            return;
        }
        echoResult = proposal;
        PlayEffect(EffectType.ThinkFinish);
        // A voice_uri in the proposal wins: voice_uri_new is then blanked and timbre_id is 1000.
        // Without it, voice_uri_new is passed on and timbre_id is 1001.
        bool isOwnVoice = !string.IsNullOrEmpty(proposal.voice_uri);
        curShowData = new()
        {
            text_language = proposal.text_language,
            voice_to_text = proposal.voice_text, origin_voice_text = proposal.voice_text, final_text = proposal.voice_text,
            voice_uri = proposal.voice_uri,
            voice_uri_new = isOwnVoice ? "" : proposal.voice_uri_new,
            timbre_id = isOwnVoice ? "1000" : "1001",
            voice_emotion_color = proposal.action.voice_emotion_color,
            voice_volume = "normal",
            is_show_location = true,
        };
        (_voice, m_couldPlayTogether, isKept) = (ShowOffHelper.GetVoiceUrl(curShowData), false, false);
        // Counts as loaded even without a voice, because the movements can go on in silence. If
        // the server has not kept the answer yet, PlayTogether starts the scene later.
        void Loaded(bool hasVoice)
        {
            if (!hasVoice)
                _voice = "";
            m_couldPlayTogether = true;
            if (isKept && isOpen)
                Act();
        }
        // The marks are reset before this point for a reason: without an avatar Loaded runs at
        // once, and a later reset would wipe out its mark, so that Act would not start.
        if (Echo is { } me)
            me.RequireCom<CM_AvatarSequenceSkillPlayController>().PreLoad(Sequence(true), _voice, _ => Loaded(true), () => Loaded(false), VoiceWait);
        else
            Loaded(false);
        _uniqKey = ShowOffHelper.GetUniqKey("");
        PublishEcho();
    }

    ShowOffSequence Sequence(bool isPlayAudio)
    {
        var action = echoResult.action;
        var (min, max) = action.RecordingIntensity;
        // Reads _voice at the time of the call, so a sequence made after a failed load has no
        // audio.
        return ShowOffAnimHelper.GetPlayShowOffSequence(action.recording_index, action.GetPreAction(), action.GetActionList(null), new()
        {
            audioUrl = _voice, isPlayAudio = isPlayAudio, audioSession = AudioSession.EchoRecord, minDb = min, maxDb = max,
        });
    }

    /// <summary>The same attempt keeps its key, so that trying again makes no second answer.</summary>
    void PublishEcho()
    {
        var call = HttpRequest.HttpPostRequest(EchoPublishUrl, new Dictionary<string, object>
        {
            ["echo_type"] = SpokenWords,
            ["echo_asset_id"] = "",
            ["echo_num"] = 0,
            ["show_off_id"] = squareShowOffInfo.ShowOffId,
            ["content_user_id"] = squareShowOffInfo.UserId,
            ["show_data"] = curShowData,
            ["action_data"] = echoResult.action,
            ["location_info"] = GetLocationInfo(),
            ["uniq_key"] = _uniqKey,
        }, Timeout);
        if (call == null)
        {
            AskAgain();
            return;
        }
        // Read at sending time, so that Forget goes to what Typed gave then, and not to whatever
        // it gives when the answer comes.
        var typed = Typed;
        call.completed += () =>
        {
            // Also for whoever has left meanwhile.
            if (call.IsValid)
                typed?.Forget();
        };
        // A valid call whose body reads as null also asks again, and the unchanged key goes with
        // the next attempt.
        call.completed += Life.Guard(() =>
        {
            if (call.IsValid && Json.Read<EchoBornFinishMsg>(Json.TextOf(call.Result)) is { } kept)
                PlayTogether(kept);
            else
                AskAgain();
        });
    }

    /// <summary>
    /// OK publishes the same proposal again without a new match; cancel gives up through ErrorOut.
    /// </summary>
    void AskAgain() => UIManager.Instance.ShowUI(
        UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "map_showoff_popup_title_nointernet", "map_showoff_popup_content_nointernet",
        Life.Guard(PublishEcho), Life.Guard(() => ErrorOut("map_showoff_echo_toast_fail")),
        "global_content_general_tryagain", "global_popupbutton_general_center_cancel");

    /// <summary>Null while nobody knows where the phone is.</summary>
    static EchoLocalMsg GetLocationInfo() => LocationMgr.Instance.LocationDetail is not { } here ? null : new()
    {
        lon = here.longitude.ToString(CultureInfo.InvariantCulture), lat = here.latitude.ToString(CultureInfo.InvariantCulture),
        geo_country = here.countryName, geo_administrative_area = here.adminArea, geo_locality = here.locality, geo_sub_administrative_area = here.subAdminArea,
        geo_sub_locality = here.subLocality, geo_thoroughfare = here.thoroughfare, country_code = here.countryCode,
    };

    void PlayTogether(EchoBornFinishMsg kept)
    {
        (echoid_back, m_strInputWord) = (kept.echo_id, "");
        // The words as the server keeps them replace the local ones before the bubbles are made
        // from them; if they are missing, the local ones stay. _voice is not derived anew, as it
        // has been loading since the proposal.
        if (Json.Read<ShowData>(kept.show_data ?? "") is { } words)
            curShowData = words;
        ShowBigBubble();
        isKept = true;
        if (m_couldPlayTogether)
            Act();
    }

    void ShowBigBubble()
    {
        if (Echo is not { } avatar)
            return;
        // The small bubble is made now but stays hidden while the big one shows, until
        // PlayIdleRevertAnim swaps them.
        _EchoBubbleItem ??= KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(
            DataManager.GetMyUid(), curShowData, avatar.Transform, avatar.Transform.FindDeep(Head));
        _EchoBubbleItem.Hide();
        _echoBigBubble?.Dispose();
        _echoBigBubble = ShowOffBubble.CreateBubble(AudioSession.ShowOffPost, avatar.data.uid, Root.Transform, Camera.Main);
        if (_echoBigBubble == null)
            return;
        var stand = _echoBigBubble.bubbleObject.Get<BubbleStand>();
        (stand.Avatar, stand.Camera, stand.StaysAbove) = (avatar, Camera.Main, true);
        _echoBigBubble.SetShowData(curShowData, true, false, true);
        _echoBigBubble.SetRotate(Tilt);
        _echoBigBubble.SetScrollText(false, false);
        _echoBigBubble.PlayIdleAnim(true);
        _echoBigBubble.SetPlayClick(_ => { });
    }

    /// <summary>The writer of the post joins in.</summary>
    void Act()
    {
        PlayEffect(EffectType.PlayTogether);
        // Revert can be called by the end of the movements and by the timer, and only the first
        // call counts: if the movements end after 4 seconds, the timer at 9 finds isOver set. A
        // world that has closed meanwhile is left alone.
        bool isOver = false;
        void Revert()
        {
            if (isOver || !isOpen)
                return;
            isOver = true;
            PlayIdleRevertAnim();
        }
        if (Idle is { } writer)
            Play(writer, -30, false, Revert);
        // Only one avatar reports the end: the writer if there is one, else the user. With
        // neither, the timer alone ends the scene. Audio is asked of the user's avatar only, so
        // the voice isn't doubled.
        if (Echo is { } me)
            Play(me, 30, true, Idle == null ? Revert : null);
        // Whatever becomes of the movements, one goes on.
        Life.After(LongestAct, Revert);

        void Play(ET_Avatar avatar, float degrees, bool isPlayAudio, Action finished)
        {
            avatar.Transform.LocalRotation = Angles.ToRotation(0, degrees, 0);
            var player = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
            player.PlayWithUrl(Sequence(isPlayAudio), isPlayAudio ? _voice : "", isPlayAudio, AudioSession.EchoRecord, true, false, true);
            player.OnResidentFinishCallback = finished;
        }
    }

    const float LongestAct = 9;

    /// <summary>Everybody takes their place on the square.</summary>
    void PlayIdleRevertAnim()
    {
        PlayIdleAnim();
        PlayEffect(EffectType.None);
        _EchoBubbleItem?.Show();
        _echoBigBubble?.bubbleObject.Alive()?.SetActive(false);
        if (Idle is { } writer)
        {
            writer.RequireCom<CM_AvatarSequenceSkillPlayController>().OnResidentFinishCallback = null;
            TurnTo(writer.Transform, _ideRoleRot);
        }
        if (Echo is { } me)
        {
            me.Transform.TweenPosition(_echoRolePos, Turn);
            TurnTo(me.Transform, _echoRoleRot);
        }
        // Waits as long as the turns and the move above take, so that everybody stands in place
        // before the list takes over.
        Life.After(Turn, () =>
        {
            string post = squareShowOffInfo.ShowOffId;
            // The ids have the form of uniquely_id in ChangeToShowoffData. For post 42 by user 9,
            // answered by user 7, the first message names 42_7 and carries the answer; the second
            // names 42_9 and asks only for the big bubble.
            Messenger.Broadcast(MsgType.EchoRecordWorldToEchoList, new EchoRecordWorldToEchoListMsg
            {
                Uqid = $"{post}_{DataManager.GetMyUid()}", action = echoResult.action, showData = curShowData, echo_id = echoid_back,
            });
            Messenger.Broadcast(MsgType.EchoRecordWorldToEchoList, new EchoRecordWorldToEchoListMsg { Uqid = $"{post}_{squareShowOffInfo.UserId}", isShowBigBubble = true });
            Life.After(Wait, () =>
            {
                CloseWorld();
                Messenger.Broadcast(MsgType.SquareShowOffEcho);
            });
        });
    }

    static void TurnTo(Transform one, Vector3 degrees)
    {
        // World rotation, unlike the local one set in Act. The start is read once, so each step
        // blends from a fixed pose; the null test covers a transform destroyed during the half
        // second.
        var (from, to) = (one.Rotation, Angles.ToRotation(degrees.X, degrees.Y, degrees.Z));
        Tween.Between(0f, 1f, Turn, t =>
        {
            if (one != null)
                one.Rotation = Quaternion.Slerp(from, to, t);
        });
    }

    /// <summary>The post, and beside it the user's answer that is just being made.</summary>
    ShowoffRetOfSingleShowoff ChangeToShowoffData()
    {
        var post = squareShowOffInfo;
        var (me, here) = (DataManager.GetMyAvatarInfo(), LocationMgr.Instance.LocationDetail);
        // Both entries carry the movements and words of the post; the user's own follow by message
        // under the same uniquely_id. An unknown place becomes 0, 0 for the user here, while
        // GetLocationInfo gives null.
        SingleShowOffData Entry(string userId, string name, string face, string outfit, string time, double longitude, double latitude) => new()
        {
            userid = userId, nickname = name, profile = face, dress_data = outfit, action_data = post._ActionDataStr, show_data = post._ShowDataStr,
            create_time = time, follow_status = post.FollowStatus, show_off_id = post.ShowOffId, uniquely_id = $"{post.ShowOffId}_{userId}",
            lon = longitude, lat = latitude, privacy_status = post.PrivacyStatus,
        };
        return new()
        {
            type = FromEchoPage, echo_type = EchoType.echofinish,
            show_off_list =
            [
                Entry(post.UserId, post.NickName, post.Profile, post._DressDataStr, post.CreateTime, post.Lon, post.Lat),
                Entry(DataManager.GetMyUid(), me?.name, me?.avatarUrl, CompressUtility.GZipCompressStr(Json.Write(me?.assetInfo?.GetEquipments())), "0",
                    here?.longitude ?? 0, here?.latitude ?? 0),
            ],
        };
    }
}
