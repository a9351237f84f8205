/*
 * Turns a state, a pose or a suit's own motion into something the avatar plays. A state goes
 * through Play, which finds its asset and hands it to the private Play, where poses end up as
 * well. The counter plays ties it all together: whatever begins raises it, and callbacks that
 * still hold an older number do nothing. Before the avatar is dressed only CurAnimState is kept,
 * and LoadOk starts from that.
 */
using System;
using System.Collections.Generic;

namespace VoiceRooms;

// What they do with their bodies.
public partial class MedCharacter
{
    /// <summary>
    /// Both lists need the same length, since one index serves them both and wraps at the length of
    /// idles.
    /// </summary>
    static readonly AnimState[] idles = [AnimState.anim_med_idle01, AnimState.anim_med_idle02, AnimState.anim_med_idle03], waits = [AnimState.anim_med_wait01, AnimState.anim_med_wait02, AnimState.anim_med_wait03];

    /// <summary>Unless the server names another for the state.</summary>
    static readonly Dictionary<AnimState, string> animations = new()
    {
        [AnimState.dengdai] = "240820064232100800003810", [AnimState.dati] = "250415072558103000009310", [AnimState.dawanti] = "240921112239101000012310",
        [AnimState.zhunbei] = "241122035636101100003610", [AnimState.reshen] = "250212064937102100012410", [AnimState.shuruzhong] = "230923124012010100000110",
        [AnimState.jupai] = "250415072558103000009310", [AnimState.sp_hepai] = "250514041429103100003010", [AnimState.jiafen] = "22101122104101010000012",
        [AnimState.jianfen] = "22101122162501010000012", [AnimState.hepai] = "241225025524101900006610", [AnimState.qinsong] = "241213083734101800000410",
        [AnimState.sp_taotai] = "250414034657103000000910", [AnimState.taotai] = "241217024732101800012510", [AnimState.sp_win] = "250414054502103000008910",
        [AnimState.win] = "250328030527103000004010",
        [AnimState.anim_med_idle01] = "250611103411103100011310", [AnimState.anim_med_idle02] = "250612024549103100010410", [AnimState.anim_med_idle03] = "250612024835103100001710",
        [AnimState.anim_med_start01] = "250613033328103100000910", [AnimState.anim_med_start02] = "250613033430103100010210", [AnimState.anim_med_start03] = "250613063750103100003510",
        [AnimState.anim_med_wait01] = "250612031229103100003710", [AnimState.anim_med_wait02] = "250612031802103100009210", [AnimState.anim_med_wait03] = "250612031831103100010010",
        [AnimState.anim_med_think] = "250617023422103100003810", [AnimState.anim_med_submit] = "250617062647103100001710", [AnimState.anim_med_timeout] = "250617030312103100003310",
        [AnimState.anim_med_answer1_1] = "250620085159103100005710", [AnimState.anim_med_answer1_2] = "250620101016103100007610", [AnimState.anim_med_answer1_3] = "250620100826103100010810",
        [AnimState.anim_med_answer1_4] = "250620100536103100006710", [AnimState.anim_med_answer1_5] = "250620100039103100000610",
        [AnimState.anim_med_answer2_1] = "250620094035103100002310", [AnimState.anim_med_answer2_2] = "250620102613103100004910", [AnimState.anim_med_answer2_3] = "250620102404103100005110",
        [AnimState.anim_med_answer2_4] = "250620102243103100011710", [AnimState.anim_med_answer2_5] = "250620101844103100010010",
        [AnimState.anim_med_getmed] = "250613082028103100005610", [AnimState.anim_med_lossmed] = "250612030024103100010110", [AnimState.anim_med_allmed] = "250612095447103100000710",
        [AnimState.anim_med_sp_compatible1] = "250617103800103100012310", [AnimState.anim_med_sp_compatible2] = "250305061902102600012010", [AnimState.anim_med_sp_compatible3] = "250305061902102600012010",
        [AnimState.anim_med_sp_win] = "250414054502103000008910", [AnimState.anim_med_win] = "250701070555103100006310", [AnimState.anim_med_end_compatible] = "250616022116103100001410", [AnimState.anim_med_end_win] = "250616022237103100002610",
        [AnimState.anim_med_end_idle] = "250616022249103100007910",
    };

    /// <summary>What a pose has interrupted.</summary>
    AnimState m_lastAnimState;

    /// <param name="loadComplete">When it shows.</param>
    /// <param name="playComplete">After its first round, unless something else plays by then.</param>
    public void Play(AnimState state, bool isForce, Action loadComplete, Action playComplete)
    {
        // Unforced, a state that already runs goes on undisturbed. LoadOk forces it, because there
        // the state was noted but never shown.
        if (!isForce && state == CurAnimState)
            return;
        // Noted even if no asset is found or the clothes are still missing, as LoadOk reads it
        // later.
        CurAnimState = state;
        // This one has a fixed asset and node. The others ask the server's data by the name of the
        // state, then the table, and use node 0; a state found in neither plays nothing.
        if (state == AnimState.anim_idle)
            Play("22092821120901010000015", "6060300310", loadComplete, playComplete);
        else if (core.DataMgr.GetAssetIdByKey(state.ToString()) is { Length: > 0 } named || animations.TryGetValue(state, out named))
            Play(named, "0", loadComplete, playComplete);
    }

    /// <summary>A pose, or anything else that avatars do.</summary>
    public void Play(string assetId, string nodeId, Action playComplete)
    {
        (m_lastAnimState, CurAnimState) = (CurAnimState, AnimState.none);
        // CurAnimState is none by now, so a second pose on top of the first remembers none, and
        // PlayPoseEnd then goes to idle.
        Play(assetId, nodeId, null, playComplete);
    }

    /// <summary>
    /// Goes back to the state that the pose has interrupted. No force is needed while CurAnimState
    /// is none, as the pose has left it.
    /// </summary>
    public void PlayPoseEnd()
    {
        // Another pose, or something in their hands, is over by now.
        if (m_lastAnimState == AnimState.none)
            PlayIdle(MyIdleType.idle);
        else
            Play(m_lastAnimState, false, null, null);
    }

    void Play(string asset, string node, Action loaded, Action ended)
    {
        // Counted before the check for clothes, so that callbacks of what came before fall silent
        // even when nothing can be played yet.
        int mine = ++plays;
        // What comes before the clothes is played with them.
        if (!IsLoadFinish)
            return;
        // isWanted lets the player ask whether this is still the newest thing to play.
        ShowOffUtility.AvatarPlay(Avatar, asset, node, false, () => Once(ref loaded), () => Once(ref ended), false, isWanted: () => mine == plays);

        // The player tells the end of every round.
        void Once(ref Action action)
        {
            // Taken out before it is called, so a second round finds null. If something newer
            // plays, or the game has ended, it is dropped without a call.
            var call = mine == plays && !core.Life.HasEnded ? action : null;
            action = null;
            call?.Invoke();
        }
    }

    /// <summary>Once as the suit does it, then like everybody.</summary>
    void AppearInSuit()
    {
        // Read, not raised: anything that begins during the appearance raises it, and the idle
        // below is then left out.
        int mine = plays;
        // Without a spawn animation, or with one that has no nodes, the wait is 0 seconds.
        float seconds = Avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var spawn) && spawn.nodeIds is [var first, ..] ? GameUtility.GetAssetConfArtDuration(spawn.assetId, first) : 0;
        Suit.PlayT0SuitAppear();
        core.Life.After(seconds, () =>
        {
            if (mine == plays)
                PlayIdleWithProp();
        });
    }

    bool IsInPrepareState => core.GameMachine?.CurrentStateType == MedGameStateMachine.StateType.MedGameChooseTopicState;

    /// <summary>One after the other, so that no two do the same.</summary>
    public void PlayIdle(MyIdleType idleType)
    {
        // Shared by all players through the manager: after 2 comes (2 + 1) % 3 = 0, so this one
        // takes the first idle and the next caller the second.
        core.CharacterMgr.randomIdleIndex = (core.CharacterMgr.randomIdleIndex + 1) % idles.Length;
        // The suit's own idle is only for the time when the topic is chosen; otherwise suits stand
        // like everybody.
        if (IsLoadFinish && IsInPrepareState && Avatar.GetIsWearT0Suit())
        {
            // With none here, a later unforced Play of the former state is not mistaken for one
            // that still runs.
            CurAnimState = AnimState.none;
            // The suit does not go through Play, so the callbacks of what ran before must be
            // outdated by hand.
            plays++;
            // Or what they did before would begin anew.
            Avatar.GetCom<CM_AvatarSequenceSkillPlayController>()?.Clear(false, true, false, true);
            Suit.PlayT0SuitIdle();
        }
        else
            Play((idleType == MyIdleType.wait ? waits : idles)[core.CharacterMgr.randomIdleIndex], false, null, null);
    }
}
