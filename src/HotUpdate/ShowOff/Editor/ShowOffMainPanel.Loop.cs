/*
 * Keeps a loading avatar turning through poses until `_isLastLoop` is set, then eases it to the
 * front and puts the post's own avatar on the stage. OpenLoaidng3DShow starts AvatarLoop and holds
 * it in `loop`; CloseLoaidng3DShow stops it and parks the avatar. Reveal is the loop's last step:
 * it clears both fields and moves the work flow to MatchDone.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

// While the server thinks, an avatar turns through little poses. When the post is ready it slows down, faces front and is the post's.
public partial class ShowOffMainPanel
{
    const float waitTime = 0.5f, blendTime = 0.01f, FullTurn = 360, JumpHeight = 0.6f, JumpSeconds = 0.5f;
    static readonly Vector3 _startPos = new(0, 0.79f, 0);

    static readonly string[] _mShowofflist =
    [
        "22102022362701010000015", "22229818166849515915", "22092700043701010000015", "22100723542201010000015",
        "22102120284001010000015", "22100723491801010000015", "22092700100301010000015", "22120718484001020000015",
    ];

    /// <summary>The post is ready: the next step is the last one.</summary>
    bool _isLastLoop;

    Routine loop;

    void OpenLoaidng3DShow()
    {
        // Poses already in the cache are used now. For the others a download begins, but the list
        // is made once, so they can't join this wait.
        ShowOffMatchExposeBusinessTrack();
        var poses = new List<string>();
        foreach (string id in _mShowofflist)
            if (World.HasLocalCache(id, out var download))
                poses.Add(id);
            else
                download?.Begin();
        // Two running loops would both place the same parent, so the earlier one ends first.
        loop?.Stop();
        _isLastLoop = false;
        loop = Life.Run(AvatarLoop(poses));
    }

    void CloseLoaidng3DShow()
    {
        loop?.Stop();
        loop = null;
        if (_etLoadingParent != null)
            _etLoadingParent.Position = parked;
        if (World.Config != null && World.Config.waveRainbowLoadingAnim != null)
            World.Config.waveRainbowLoadingAnim.SetActive(false);
    }

    IEnumerator AvatarLoop(List<string> poses)
    {
        var config = World.Config;
        config.showEffect.SetActive(false);
        config.waveRainbowLoadingAnim.SetActive(true);
        var parent = _etLoadingParent;
        (parent.LocalRotation, parent.LocalScale) = (Quaternion.Identity, new Vector3(0.9f));
        // `shown` starts at waitTime so that the first pose needs no wait once the avatar is
        // dressed.
        float turned = 0, shown = waitTime, since = 0;
        int index = -1;
        // Also without a pose to show, it waits for the post.
        while (!_isLastLoop)
        {
            if (shown >= waitTime && poses.Count > 0 && _etLoading?.etAvatar is { } avatar && avatar.GetCom<CM_DressUp>() is { isDressUpComplete: true })
            {
                shown = 0;
                // Starts from -1 and wraps: three poses give 0, 1, 2, 0.
                index = (index + 1) % poses.Count;
                Pose(avatar, poses[index]);
            }
            since += Time.Delta;
            shown += Time.Delta;
            turned = (turned + FullTurn * Time.Delta) % FullTurn;
            // `since` is not reset within the loop, so the avatar jumps once, at the start.
            PlaceLoading(turned, _startPos.Y + JumpAt(since));
            yield return null;
        }
        // Easing out begins at twice the average speed, so twice the time keeps the speed of 360
        // degrees a second without a jerk. From 270, 90 degrees are left and take 0.5 seconds.
        float way = Math.Max(FullTurn - turned, 1), seconds = way * 2 / FullTurn;
        for (float t = 0; t < seconds; t += Time.Delta)
        {
            float done = t / seconds;
            // Slower and slower until it faces front.
            PlaceLoading(turned + way * (1 - (1 - done) * (1 - done)), float.Lerp(_startPos.Y, _idlePlayStandPos.Y, done * done));
            yield return null;
        }
        Reveal();
    }

    /// <summary>
    /// Half a sine wave: 0 at the start, 0.6 after 0.25 seconds, 0 again from 0.5 on.
    /// </summary>
    static float JumpAt(float time) => time >= JumpSeconds ? 0 : JumpHeight * MathF.Sin(time / JumpSeconds * MathF.PI);

    void PlaceLoading(float turned, float height)
    {
        _etLoadingParent.LocalPosition = _idlePlayStandPos with { Y = height };
        _etLoadingParent.LocalEuler = new(0, turned, 0);
    }

    static void Pose(ET_Avatar avatar, string asset)
    {
        var skills = avatar.RequireCom<CM_AvatarSkillPlayController>();
        skills.AddSkillGroup(asset, model =>
        {
            // The model may arrive after the avatar is destroyed.
            if (model == null || avatar.data.isDestroy)
                return;
            skills.StopAllSkillTimeline(true);
            skills.PlaySkillTimeline(GameUtility.GetAssetConfArtFirstNodeId(asset), loopCount: 0, blendTime: blendTime);
        });
    }

    void Reveal()
    {
        loop = null;
        _isLastLoop = false;
        var config = World.Config;
        config.waveRainbowLoadingAnim.SetActive(false);
        // It isn't needed any more.
        _etLoadingParent.SceneObject.SetActive(false);
        // Sets scale and position first, because the effect below is placed where the avatar
        // stands.
        StandOnStage();
        _etPlayerParent.LocalRotation = Quaternion.Identity;
        // Comes before the play, since IsMyVoice ignores voices outside MatchDone.
        OnShowOffWorkFlowChange(ShowOffWorkFlowState.MatchDone);
        PlayShowOff(true);
        config.showEffect.Transform.Position = _etPlayerParent.Position;
        config.showEffect.SetActive(true);
        SetNormalShowState(true);
    }
}
