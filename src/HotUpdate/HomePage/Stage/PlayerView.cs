/*
 * Shows one post on an avatar and tells the page when it stands. Refresh starts two halves: the
 * avatar is dressed and then plays its status or show-off, while the bubble is filled with the
 * words. Each half sets its flag, and OnAllCompleteCallback reports once both are set; trouble
 * with the avatar goes to OnLoadFailed instead. Callbacks are guarded by _life, which Destroy
 * ends, so a view that has gone doesn't act on late answers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;

/// <summary>One post on the page's avatar: its clothes, its voice, its movements, its words.</summary>
public class PlayerView : IPersonalHomePageView
{
    readonly Equipments _equipments;
    readonly ShowOffAnim _showOffAnim = new();
    readonly EtPlayer _etPlayer;
    readonly Lifetime _life = new();
    /// <summary>
    /// Belongs to the image request under way; PreLoadAndPlay hands it over by reference so that a
    /// new request takes the old one's place.
    /// </summary>
    Lifetime pictured;
    PersonalHomePageViewMgr.ViewParam _viewParam;
    /// <summary>
    /// Nothing sets these back to false, so they tell of completion for the first Refresh only.
    /// </summary>
    bool _isBubbleCreated, _isPlayerCreated;

    static PersonalHomePageViewMgr Views => PersonalHomePageViewMgr.Instance;
    static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;
    static HomePageShowOffBubble HomePageShowOffBubble => Views.HomePageShowOffBubble;
    static IEnterMsg EnterMsg => Data.EnterParams;
    static bool IsFullScreen => EnterMsg.IsFullScreen();
    static bool IsMe => EnterMsg.IsMe();

    /// <summary>
    /// Null without a player; RefreshPlayer then reports a failed load.
    /// </summary>
    ET_Avatar EtAvatar => _etPlayer?.etAvatar;

    public PlayerView(Equipments equipments, EtPlayer player)
    {
        (_equipments, _etPlayer) = (equipments, player);
        if (EtAvatar?.GetCom<CM_AvatarSequenceSkillPlayController>() is not { } sequence)
            return;
        sequence.OnVoiceStartCallback += OnVoiceStartCallback;
        sequence.OnVoiceFinishCallback += OnVoiceFinishCallback;
        // The handlers are static, so they would stay on the controller and go on acting for the
        // page after this view has gone. An avatar without that controller needs neither step.
        _life.OnEnd(() =>
        {
            sequence.OnVoiceStartCallback -= OnVoiceStartCallback;
            sequence.OnVoiceFinishCallback -= OnVoiceFinishCallback;
        });
    }

    static void OnVoiceStartCallback() => Views.LookAtCamera();
    static void OnVoiceFinishCallback() => Views.ReadExcel();

    public SceneObject GetItem() => _etPlayer?.m_GameObjet;

    public IPersonalHomePageView Refresh(PersonalHomePageViewMgr.ViewParam viewParam)
    {
        // Stored first, because a missing avatar reports its failure from within RefreshPlayer,
        // and that reads this field.
        _viewParam = viewParam;
        RefreshPlayer(viewParam, EtAvatar);
        RefreshBubble(viewParam);
        return this;
    }

    public void Destroy()
    {
        // Ended before the rest is taken down, so that no guarded callback starts something again.
        // Clearing the two callbacks below covers reports that don't pass through a guard.
        _life.End();
        _showOffAnim.Forget();
        if (_viewParam != null)
            _viewParam.OnLoadComplete = _viewParam.OnLoadFailed = null;
        if (EtAvatar is { } avatar)
        {
            avatar.GetCom<CM_DressUp>()?.onDressUpComplete = null;
            if (_viewParam?.ShowOffItem?.GetAssetId() is { Length: > 0 } prop)
                ShowOffAnimHelper.RemoveProp(avatar, prop);
        }
        HomePageShowOffBubble?.SetActiveBubble(false);
    }

    void RefreshPlayer(PersonalHomePageViewMgr.ViewParam viewParam, ET_Avatar avatar)
    {
        if (avatar == null)
        {
            OnLoadFailed();
            return;
        }
        RefreshCloth(avatar, GameUtility.Normal, () => OnDressed(viewParam, avatar));
    }

    void RefreshCloth(ET_Avatar avatar, string state, Action completed)
    {
        var dress = avatar.RequireCom<CM_DressUp>();
        // Set before any clothes change, so that the end can't be missed. It takes itself off
        // before going on, or a later change of clothes would start the post again.
        dress.onDressUpComplete = _life.Guard(() =>
        {
            dress.onDressUpComplete = null;
            completed();
        });
        // Makes each state known to the avatar before one of them is chosen; without equipments
        // the loop does nothing.
        foreach (string key in _equipments?.dress?.Keys ?? Enumerable.Empty<string>())
            avatar.SetDressupState(key, GameUtility.CreateDressUp(key, _equipments, false));
        // Changing the state works only for one that was registered above, so an outfit without it
        // falls back to the default clothes.
        if (_equipments?.dress?.ContainsKey(state) == true)
            avatar.ChangeDressupState(state);
        else
            avatar.RefreshDressUpData(DataUtility.MakeDressUpWithDefault(null, false));
    }

    void OnDressed(PersonalHomePageViewMgr.ViewParam viewParam, ET_Avatar avatar)
    {
        // Has to come before the post is looked at, as ShowOffItem is null on a page without
        // posts.
        if (viewParam.Msg.IsUnknownStatus())
        {
            ShowOffAnimHelper.PlayRandomUnknownStatusAnim(avatar, _life.Guard(OnPlayerComplete));
            return;
        }
        Progress(PersonalHomePageConst.LoadShowOffProgressValue);
        if (viewParam.ShowOffItem?.IsStatus == true)
        {
            PlayAvatarStatusAnim(viewParam, avatar);
            // A status counts as complete at once, without waiting for its skill group; a show-off
            // further down reports only through its success callback.
            OnPlayerComplete();
            return;
        }
        avatar.RequireCom<CM_AvatarSkillPlayController>().ShowAllSkillTimelineStatics(false);
        PreLoadAndPlay(avatar, viewParam, IsFullScreen, _life.Guard(OnPlayerComplete), _life.Guard(OnLoadFailed));
    }

    void PreLoadAndPlay(ET_Avatar avatar, PersonalHomePageViewMgr.ViewParam viewParam, bool isPlayAudio, Action success, Action failed)
    {
        // A missing or invalid post ends in a failure report, so that the page doesn't wait for an
        // image that was never asked for.
        if (viewParam.ShowOffItem is not { } post || !post.IsValid())
        {
            YLog.Error("PlayShowOff ShowOffMsg IsValid false");
            failed();
            return;
        }
        post.GetImageUrl(_life.Instead(ref pictured), image =>
        {
            // The image may arrive after the model has gone. Nothing is played then, and neither
            // success nor failure is reported from here.
            if (Views.ReloadAfterTrouble() || GetItem() is not { } model || model == null)
                return;
            var photo = new PhotoParams
            {
                AssetId = post.GetAssetId(), ObjectId = post.GetObjectId(), UserContentImage = image, Position = Vector3.Zero,
                Parent = avatar.Transform,
            };
            _showOffAnim.PreLoadAndPlay(avatar, post.ActionData ?? new(), post.GetVoiceUrl(), isPlayAudio, photo, success, failed);
        }, () =>
        {
            YLog.Error("PersonalHomePageResMgr LoadPersonalHomePagePlayer imageUrl is null");
            failed();
        });
    }

    void PlayAvatarStatusAnim(PersonalHomePageViewMgr.ViewParam viewParam, ET_Avatar avatar)
    {
        string asset = viewParam.ShowOffItem.ActionData?.resident_id;
        // Only the movement is left out. The caller still completes the avatar's half, so the post
        // appears.
        if (string.IsNullOrEmpty(asset))
        {
            YLog.Error("PersonalHomePage PlayAvatarStatusAnim assetId is null");
            return;
        }
        var skills = avatar.RequireCom<CM_AvatarSkillPlayController>();
        // The old groups go first, so that a movement from before doesn't stay beside the new one.
        skills.RemoveAllSkillGraphGroup();
        skills.AddSkillGroup(asset, _life.Guard<SkinDressPartModel>(model =>
        {
            if (model != null)
                avatar.PlaySkillTimeline(GameUtility.GetAssetConfArtFirstNodeId(asset), false, true, 0, 0, -1, 1, false);
        }));
        Views.ReadNormalAnimExcel(asset);
    }

    static void Progress(float value) => Messenger.Broadcast(MsgType.HomePageLoadingProgressChanged, value);

    void OnPlayerComplete()
    {
        PersonalHomePageSetSoundActive.OpenSoundScreen(IsFullScreen);
        _isPlayerCreated = true;
        Progress(PersonalHomePageConst.LoadPlayerProgressValue);
        OnAllCompleteCallback();
    }

    void RefreshBubble(PersonalHomePageViewMgr.ViewParam viewParam)
    {
        // Without a post there are no words to fill in, so this half counts as done at once.
        // Returning here also keeps the lines below from reading a null ShowOffItem.
        if (viewParam.Msg.IsUnknownStatus())
        {
            OnBubbleComplete();
            return;
        }
        bool isStatus = viewParam.ShowOffItem.IsStatus;
        var param = new RefreshShowOffBubbleParams
        {
            ShowData = viewParam.ShowOffItem.ShowData ?? new(), OnComplete = _life.Guard(OnBubbleComplete), IsFullScreen = IsFullScreen,
            IsMe = IsMe,
            IsShowPlayBtn = !isStatus, SetStatusTheme = isStatus,
        };
        Data.RefreshShowOffBubbleParams = param;
        // This half completes only through the bubble's OnComplete, so SetBubble must have been
        // called before Refresh.
        HomePageShowOffBubble?.Refresh(param);
    }

    void OnBubbleComplete()
    {
        _isBubbleCreated = true;
        Progress(PersonalHomePageConst.LoadBubbleProgressValue);
        OnAllCompleteCallback();
    }

    /// <summary>
    /// Either half may be first. If the bubble is done and the avatar isn't, nothing happens; the
    /// avatar's own call then finds both flags set and reports.
    /// </summary>
    void OnAllCompleteCallback()
    {
        if (_isBubbleCreated && _isPlayerCreated)
            _viewParam.OnLoadComplete?.Invoke();
    }

    void OnLoadFailed() => _viewParam.OnLoadFailed?.Invoke();

    /// <summary>
    /// Statuses have no show-off to play again, so for them only the scrolling of the words
    /// changes. The unknown status is asked first because ShowOffItem may be null then.
    /// </summary>
    public void ReplayShowOff(bool needRolling)
    {
        if (!_viewParam.Msg.IsUnknownStatus() && !_viewParam.ShowOffItem.IsStatus)
            _showOffAnim.Replay(true);
        HomePageShowOffBubble?.SetScrollTextActive(needRolling);
    }

    public void OnFullScreen()
    {
        PersonalHomePageSetSoundActive.OpenSoundScreen(true);
        ReplayShowOff(true);
    }

    public void OnHalfScreen()
    {
        PersonalHomePageSetSoundActive.OpenSoundScreen(false);
        // Half screen skips the voice sequence on the avatar; going back to full screen starts the
        // show-off over instead of going on from there.
        PauseShowOff();
    }

    public void PauseShowOff()
    {
        if (EtAvatar is { } avatar)
            ShowOffAnimHelper.SkipVoiceSequence(avatar);
    }

    public bool CurrentIsVoiceSequence() => _showOffAnim.CurrentIsVoiceSequence();
}
