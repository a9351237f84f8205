/*
 * Builds the avatar of a new user, dresses it, tints it, animates it and destroys it.
 * CreateDefaultAvatar makes a hidden avatar in default clothes, and _IsAvatarReady becomes true
 * once they have settled. UpdateDressUpAsset and WaitForAvatarReadyAndSetColor may be called
 * earlier, because their routines wait for that flag. The waiting routines run in life, which
 * Dispose ends. When isMasked is set, a stencil limits where the materials draw until
 * ReStoreMaterial clears it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

/// <summary>The avatar that a person gets by their answers.</summary>
/// <param name="isMasked">Until the end it shows only where the stage lets it through.</param>
public class NewUserView(string userId, LogicWorld world, bool isMasked)
{
    const int MaskedQueue = 2670, Mask = 5;
    const float BlendTime = .2f;

    readonly Lifetime life = new();
    SceneObject _avatarRoot;
    ET_Avatar _etAvatar;
    CM_DressUp dress;
    /// <summary>
    /// _isChangeClothing turns true when a look with assets is accepted, and keeps further looks
    /// out.
    /// </summary>
    bool _IsAvatarReady, _isChangeClothing;
    SkillTimeline _currentSkillTimeLine;

    public SceneObject RootObject { get; set; }
    public ET_Avatar GetAvatar => _etAvatar;

    /// <summary>The avatar wears what everybody has at first.</summary>
    public bool IsWhiteShort { get; private set; } = true;

    /// <summary>It has its look, or there is none to wait for.</summary>
    public bool IsDressed { get; private set; }

    public void CreateDefaultAvatar()
    {
        if (_etAvatar != null)
            return;
        RootObject = new SceneObject("NewUserView-" + userId, world.Root.Transform);
        // Hidden until ReadyAvatar, or it would be seen half dressed.
        MoveAvatarRootObject(false);
        _avatarRoot = new SceneObject("NewUserView-Avatar-" + userId, RootObject.Transform);
        var usual = DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass().property_list;
        _etAvatar = world.CreateAvatar<ET_Avatar>(usual, GameUtility.Normal);
        _etAvatar.Transform.SetParent(_avatarRoot.Transform, false);
        _etAvatar.SetPosition(Vector3.Zero);
        _etAvatar.Transform.LocalEuler = new(0, 180, 0);
        dress = _etAvatar.RequireCom<CM_DressUp>();
        life.Run(Settle(isWhole =>
        {
            // A missing part is only logged. The avatar has to become ready all the same, or the
            // routines that wait for it would never go on.
            if (!isWhole)
                YLog.Error("the new user's avatar lacks a part of its first clothes");
            SetMaterial();
            _IsAvatarReady = true;
        }));
    }

    /// <summary>Puts the look on once; later calls do nothing. Without one the avatar shows in its first clothes.</summary>
    public void UpdateDressUpAsset(AssetListModel look, Action onSuccess, Action onError) => life.Run(Dress(look, onSuccess, onError));

    IEnumerator Dress(AssetListModel look, Action onSuccess, Action onError)
    {
        while (!_IsAvatarReady)
            yield return null;
        while (!dress.isDressUpComplete)
            yield return null;
        // Asked after the waits, so that of several looks waiting together just one with assets
        // gets through. Those after it end without either callback.
        if (_isChangeClothing)
            yield break;
        _isChangeClothing = look?.asset_list is { Count: > 0 };
        IsWhiteShort = !_isChangeClothing;
        // An empty look ends the wait too: the avatar shows in its first clothes, IsDressed turns
        // true and onError runs. _isChangeClothing stays false, so a later call can still bring a
        // look.
        if (IsWhiteShort)
        {
            YLog.Error("SkinTone_Avatar | SetTheAvatarSuitByAssetId : assetListModel is null");
            ReadyAvatar();
            IsDressed = true;
            onError();
            yield break;
        }
        foreach (string id in look.asset_list)
            dress.AddDressUpPart(id);
        foreach (var colour in look.color_info ?? [])
            dress.UpdatePartColor(new() { colorInfo = colour });
        yield return Settle(isWhole =>
        {
            // Shown even when a part failed; only the callback differs.
            ReadyAvatar();
            IsDressed = true;
            (isWhole ? onSuccess : onError)();
        });
    }

    /// <summary>Another suit over the first clothes, once what it wears now has come.</summary>
    public void ChangeSuit(List<string> suit, Action<bool> then)
    {
        // dress is null before CreateDefaultAvatar, so that has to be called first.
        life.Run(Change());

        IEnumerator Change()
        {
            while (!dress.isDressUpComplete)
                yield return null;
            // Starts from the default again, so that pieces of the last suit don't stay under the
            // new one.
            dress.data.RefreshToDefaultDressUp();
            foreach (string id in suit)
                dress.AddDressUpPart(id);
            yield return Settle(then);
        }
    }

    /// <summary>
    /// Calls back once, when there is nothing left to put on: false when a part couldn't be had; all others are worn. At once, when
    /// nothing has changed.
    /// </summary>
    IEnumerator Settle(Action<bool> then)
    {
        bool isWhole = true;
        // One error is enough to make the answer false, but the wait goes on for the other parts.
        dress.onDressUpError += Failed;
        while (dress.data.mask != Bit64Array.Zero || !dress.isDressUpComplete)
            yield return null;
        dress.onDressUpError -= Failed;
        then(isWhole);

        void Failed(DressupErrorData error) => isWhole = false;
    }

    public void ReadyAvatar()
    {
        if (!_IsAvatarReady)
            return;
        // Set again before showing, since clothes put on after the last call may have brought
        // materials of their own.
        SetMaterial();
        MoveAvatarRootObject(true);
    }

    public void MoveAvatarRootObject(bool shown) => RootObject.SetActive(shown);

    public void SetMaterial() => SetMaterial(true);

    public void ReStoreMaterial() => SetMaterial(false);

    void SetMaterial(bool masked)
    {
        // Nothing to do for an unmasked view, nor before the avatar exists or after it is
        // destroyed.
        if (!isMasked || _etAvatar?.SceneObject is not { IsDestroyed: false } avatar)
            return;
        if (masked)
            SetAvatarMaterialsStencil(avatar);
        else
            SceneStencil.Clear(avatar);
    }

    /// <summary>
    /// Draws the avatar only where the stencil holds 5, in render queue 2670. Unlike SetMaterial it
    /// doesn't ask isMasked.
    /// </summary>
    public void SetAvatarMaterialsStencil(SceneObject avatar) => SceneStencil.Set(avatar, Mask, CompareFunction.Equal, MaskedQueue);

    public void WaitForAvatarReadyAndSetColor(Color_info colour) => life.Run(Tint(colour));

    IEnumerator Tint(Color_info colour)
    {
        // A tone chosen before the avatar is ready waits here instead of being lost.
        while (!_IsAvatarReady)
            yield return null;
        dress.UpdatePartColor(new() { colorInfo = colour });
    }

    public void PlayAnim(string assetId, int loopCount, Action onComplete)
    {
        if (_etAvatar == null)
            return;
        // The animation being replaced must not report its end to the earlier caller, neither
        // while the new one loads nor when Stop ends it.
        if (_currentSkillTimeLine != null)
            _currentSkillTimeLine.SkillGraph.OnCompleted = null;
        var player = _etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.AddSkillGroup(assetId, model =>
        {
            // Without a model there is nothing to play, and the caller goes on at once.
            if (model == null)
                onComplete?.Invoke();
            else
                life.Run(Play());
        });

        IEnumerator Play()
        {
            // The old timeline is left alone until the clothes are complete, and is stopped right
            // before the new one starts.
            while (!dress.isDressUpComplete)
                yield return null;
            _currentSkillTimeLine?.Stop(true, true, true);
            _currentSkillTimeLine = player.PlaySkillTimeline(GameUtility.GetAssetConfArtFirstNodeId(assetId), true, loopCount, BlendTime);
            if (_currentSkillTimeLine != null)
                _currentSkillTimeLine.SkillGraph.OnCompleted = _ => onComplete?.Invoke();
        }
    }

    public void Dispose()
    {
        // Ended first, so that no routine wakes up on an avatar that is gone.
        life.End();
        _etAvatar?.SetDestroy(true);
        _etAvatar = null;
        _avatarRoot = null;
        if (RootObject != null)
            EngineObject.Destroy(RootObject);
        RootObject = null;
    }
}
