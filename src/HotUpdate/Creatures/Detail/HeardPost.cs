/*
 * Lets one figure on a CreatureStage act out a post, and replaces the post without making the
 * figure anew. Show dresses the figure, Act then fetches the picture and loads the acting, and
 * only after that does isLoaded allow ReplayShowOff. These steps finish late, so their callbacks
 * compare the post they began with to the current one and drop out if it has changed. Turn says
 * whether the side is in view, which decides if a loaded post starts by itself. The Lifetime from
 * the constructor guards the callbacks and triggers the cleanup.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;

/// <summary>The user's figure on the back of a creature's card. In the clothes of that day it says again what the creature heard.</summary>
public sealed class HeardPost
{
    /// <summary>Tables count from the back.</summary>
    const float Back = 180;

    readonly Lifetime life;
    readonly CreatureStage stage;
    readonly Transform bubbles;
    readonly EtPlayer player = new();
    readonly ShowOffAnim acting = new();
    readonly HomePageShowOffBubble bubble = new();

    /// <summary>
    /// The latest one asked for; late callbacks compare their own post with it.
    /// </summary>
    ShowOffListURLMsg.ShowOffItem post;
    /// <summary>
    /// Slot for the lifetime of the picture request, handed to Instead anew by each Act.
    /// </summary>
    Lifetime pictured;

    /// <summary>Turned to the viewer: it speaks aloud.</summary>
    bool isInFront, isLoaded;

    /// <summary>The figure stands there. Until then it is being made, once.</summary>
    bool isMade;

    public HeardPost(Lifetime life, CreatureStage stage, Transform bubbles)
    {
        (this.life, this.stage, this.bubbles) = (life, stage, bubbles);
        // Registered before anything is shown, so the cleanup has to cope with a missing post and
        // a missing figure.
        life.OnEnd(DestroyShowOff);
    }

    /// <summary>
    /// Three cases: a finished figure is dressed anew, one still being made is left to its
    /// callback, and without one the making starts.
    /// </summary>
    public void Show(ShowOffListURLMsg.ShowOffItem heard)
    {
        (post, isLoaded) = (heard, false);
        acting.Forget();
        if (isMade)
            RefreshShowOffAvatar(player.etAvatar);
        // There is a figure but it isn't finished. A second CreatePlayer would make another; the
        // pending callback sees that the post has changed and dresses for the new one.
        if (player.etAvatar != null)
            return;
        player.CreatePlayer(Game.PlimmoWorld, heard.DressData, life.Guard<ET_Avatar>(avatar =>
        {
            isMade = true;
            stage.Put(avatar.SceneObject);
            var talking = avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
            // Added once, as the figure is made once. While the voice sounds the figure faces the
            // viewer, and afterwards it takes the angle of its movement.
            talking.OnVoiceStartCallback += LookAtCamera;
            talking.OnVoiceFinishCallback += ReadExcel;
            bubble.Creat(new()
            {
                Parent = bubbles, OwnerId = DataManager.GetMyUid(), From = HomePageShowOffBubble.FromType.Plimmo, AudioSession = AudioSession.HomePage,
                PlayClick = isPlaying =>
                {
                    // The button either cuts the voice short or starts the whole acting again.
                    if (isPlaying)
                        ShowOffAnimHelper.SkipVoiceSequence(avatar);
                    else
                        ReplayShowOff();
                },
            });
            // Another post may have been chosen meanwhile.
            if (post == heard)
                Act(avatar);
            else
                RefreshShowOffAvatar(avatar);
        }), true, true);
    }

    /// <summary>As the writer was dressed then.</summary>
    void RefreshShowOffAvatar(ET_Avatar avatar)
    {
        var dress = avatar.RequireCom<CM_DressUp>();
        // Has to be set before the refresh below starts, or its completion could be missed. It
        // removes itself when it runs, so one change of clothes leads to one Act.
        dress.onDressUpComplete = life.Guard(() =>
        {
            dress.onDressUpComplete = null;
            Act(avatar);
        });
        avatar.RefreshDressUpData(DataUtility.MakeDressUpWithDefault(post.DressData, false));
    }

    void Act(ET_Avatar avatar)
    {
        // The field may change while the picture and the acting load, so the callbacks keep this
        // one to compare with.
        var shown = post;
        avatar.RequireCom<CM_AvatarSkillPlayController>().ShowAllSkillTimelineStatics(false);
        bubble.Refresh(new() { ShowData = shown.ShowData ?? new(), IsFullScreen = true, IsMe = true });
        bubble.SetActiveBubble(isInFront);
        // The acting needs the picture for its photo, so it is loaded second. If the picture
        // fails, isLoaded stays false and a replay does nothing.
        shown.GetImageUrl(life.Instead(ref pictured), image =>
        {
            if (shown != post)
                return;
            var photo = new PhotoParams
            {
                AssetId = shown.GetAssetId(), ObjectId = shown.GetObjectId(), UserContentImage = image, Position = Vector3.Zero, Parent = avatar.Transform,
            };
            acting.PreLoadAndPlay(avatar, shown.ActionData ?? new(), shown.GetVoiceUrl(), false, photo, life.Guard(() =>
            {
                if (shown != post)
                    return;
                // Must come before the replay, which returns at once while this is false. If the
                // back isn't in view, nothing starts until Turn.
                isLoaded = true;
                PersonalHomePageSetSoundActive.OpenSoundScreen(true);
                if (isInFront)
                    ReplayShowOff();
            }), () => YLog.Warning("What a creature heard can't be acted out"));
        }, () => YLog.Warning("The picture of what a creature heard can't be had"));
    }

    /// <summary>It speaks to whoever looks.</summary>
    void LookAtCamera() => stage.Turn(0);

    /// <summary>Silent again, it looks where its movement wants it.</summary>
    void ReadExcel()
    {
        if (player.etAvatar is not { } avatar)
            return;
        // Without an asset id the figure keeps its angle. A table angle of 30 becomes 30 + 180 =
        // 210 on the stage.
        var deciding = ShowOffAnimHelper.GetShowOffAvatarRotationIdInfo(avatar);
        if (!string.IsNullOrEmpty(deciding.AssetId))
            stage.Turn(PersonalHomePageExcel.GetRotationY(deciding.AssetId, deciding.NodeId) + Back);
    }

    /// <summary>Another list lies over the card.</summary>
    public void SetBubbleActive(bool isShown) => bubble.SetActiveBubble(isShown && isInFront);

    /// <summary>
    /// The side is remembered even if nothing is loaded yet; the end of the loading reads it and
    /// starts the acting then.
    /// </summary>
    public void Turn(bool isInFront)
    {
        this.isInFront = isInFront;
        bubble.SetActiveBubble(isInFront);
        if (isInFront)
            ReplayShowOff();
        else
            PauseShowOff();
    }

    /// <summary>
    /// Leaves isLoaded as it is, so ReplayShowOff can start the post again later.
    /// </summary>
    public void PauseShowOff()
    {
        if (player.etAvatar is { } avatar)
            ShowOffAnimHelper.SkipVoiceSequence(avatar);
    }

    public bool CurrentIsVoiceSequence() => acting.CurrentIsVoiceSequence();

    public void ReplayShowOff()
    {
        if (!isLoaded)
            return;
        acting.Replay(true);
        bubble.SetScrollTextActive(false);
    }

    /// <summary>
    /// The prop hangs on the figure, so it is removed before the player is destroyed.
    /// </summary>
    void DestroyShowOff()
    {
        acting.Forget();
        if (player.etAvatar is { } avatar && post?.GetAssetId() is { Length: > 0 } prop)
            ShowOffAnimHelper.RemoveProp(avatar, prop);
        bubble.Destroy();
        player.OnDestroy();
    }
}
