/*
 * Loads the platform's model, finds its seats and controls how it turns. The idle loop runs from
 * Init on; a drag stops it and turns this transform, and letting go tweens the transform back
 * before the loop resumes. FinalRotate ends this for good by setting IsFinalRotateStarted, which
 * blocks the loop controls and drags, then lets LudoPlatformMotion turn to the chosen seat and
 * reports through End. Init has to come first, since anchors, motion and sounds depend on it.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using KivoroGame;
using Debug = MyDebug<LudoPlatformMgrLogConfig>;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;

/// <summary>The platform that everybody waits on: it turns, can be turned a little by hand, and chooses who begins.</summary>
public class LudoPlatformView : Behaviour
{
    const float FurthestTurn = 30, Return = .3f, SpinLimit = 10;

    readonly Dictionary<PlayerId, Transform> anchors = [];

    LudoPlatformMotion _platformMotion;
    LudoMdu _ludoMdu;
    float _draggedDegree;
    /// <summary>
    /// The angle at the start of a drag, to which OnEndDrag returns.
    /// </summary>
    Vector3 _localEulerAnglesBeforeDrag;
    Action _finalRotateCallback;

    public bool IsReady { get; private set; }

    /// <summary>From then on nobody turns it by hand any more.</summary>
    public bool IsFinalRotateStarted { get; private set; }

    /// <summary>Null without a model.</summary>
    public LudoPlatformMotion PlatformMotion => _platformMotion.Alive();

    /// <summary>Null when the model brings none.</summary>
    public Camera PlatformCamera { get; private set; }

    public void Init(string platformPath, LudoMdu ludoMdu)
    {
        _ludoMdu = ludoMdu;
        // Without a model there are no anchors and no motion, and IsReady stays false. The methods
        // that turn the platform still accept calls, and FinalRotate then finishes at once.
        if (string.IsNullOrEmpty(platformPath) || ResourcesMgr.InstantiateSync(platformPath) is not { } model)
        {
            Debug.LogError("[Init]InstantiateByAssetPath failed. assetId:" + platformPath);
            return;
        }
        model.Transform.SetParent(Transform, false);
        PlatformCamera = model.GetInChildren<Camera>();
        _platformMotion = model.Get<LudoPlatformMotion>();
        // Purple to Yellow are 0 to 3 and stand at "point1" to "point4" of the model. The loop
        // needs Invalid to stay directly behind the last seat in the enum. A seat without its
        // point is logged and gets no anchor.
        for (var seat = PlayerId.Purple; seat < PlayerId.Invalid; seat++)
            if (model.Transform.FindDeep("point" + ((int)seat + 1)) is { } anchor)
                anchors.Add(seat, anchor);
            else
                Debug.LogError("[Init]FindChildByName failed. " + seat);
        StartRotate();
        IsReady = true;
        foreach (var seat in anchors.Keys)
            SetEmptyVfx(seat, true);
    }

    public Transform GetPlayerViewParentGo(PlayerId playerId) => anchors.GetValueOrDefault(playerId);

    /// <summary>
    /// A seat without an anchor, or a model without an effect of that name, is passed over.
    /// </summary>
    void ShowEffect(PlayerId playerId, string name, bool isShown) => GetPlayerViewParentGo(playerId)?.Find(name)?.SceneObject.SetActive(isShown);

    public void SetEmptyVfx(PlayerId playerId, bool active) => ShowEffect(playerId, "vfx_empty", active);

    public void ShowBornVfx(PlayerId playerId)
    {
        // Off and on again, so the effect restarts even if it is still active from whoever sat
        // here before.
        ShowEffect(playerId, "vfx_entry", false);
        ShowEffect(playerId, "vfx_entry", true);
        PlaySound("sound_flying_doll_enter");
    }

    void PlaySound(string key) => _ludoMdu.CtrlGroup.SoundCtrl.PlayLudoSfxByKey(key, false);

    public void StartRotate()
    {
        if (!IsFinalRotateStarted)
            _platformMotion.Alive()?.StartRotateLoop();
    }

    public void StopRotate()
    {
        if (!IsFinalRotateStarted)
            _platformMotion.Alive()?.StopRotateLoop();
    }

    public void OnBeginDrag()
    {
        if (IsFinalRotateStarted)
            return;
        StopRotate();
        // A return from the last drag may still be running and would turn the platform against the
        // finger.
        Transform.KillTweens();
        (_draggedDegree, _localEulerAnglesBeforeDrag) = (0, Transform.LocalEuler);
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsFinalRotateStarted)
            return;
        // A full screen width stands for 30 degrees, and the sum stays within 30 either way. On a
        // screen 1000 wide, a step of 100 turns from 0 to -3; from -28 it would reach -31 and is
        // held at -30, so only -2 is added to the angle below.
        float turned = Math.Clamp(_draggedDegree - e.Delta.X / Screen.Width * FurthestTurn, -FurthestTurn, FurthestTurn);
        Transform.LocalEuler += new Vector3(0, turned - _draggedDegree, 0);
        _draggedDegree = turned;
    }

    public void OnEndDrag()
    {
        if (IsFinalRotateStarted)
            return;
        Transform.KillTweens();
        // The loop waits for the end of the return. StartRotate checks the flag itself, so a final
        // turn that has begun meanwhile isn't disturbed.
        Transform.TweenLocalEuler(_localEulerAnglesBeforeDrag, Return).OnComplete(StartRotate);
    }

    /// <summary>Turns to whoever begins.</summary>
    /// <param name="cb">Once, also when nothing moves.</param>
    /// <param name="rotateEndCb">At the moment of the choice.</param>
    public void FinalRotate(PlayerId firstPlayerId, Action cb, Action rotateEndCb)
    {
        if (IsFinalRotateStarted)
            return;
        // Must come before the flag is set, as StopRotate does nothing afterwards.
        StopRotate();
        IsFinalRotateStarted = true;
        _finalRotateCallback = cb;
        // Nothing can turn, so the caller gets cb immediately instead of waiting; rotateEndCb
        // isn't invoked on this path.
        if (_platformMotion == null)
        {
            End();
            return;
        }
        // As it was before somebody turned it.
        Transform.KillTweens();
        Transform.TweenLocalEuler(default, Return);
        // The three handlers are attached before SetFirstAvatar, so none of them can miss an event
        // that it sets off.
        _platformMotion.OnAnimStart += () => PlaySound("sound_flying_wheel_spin");
        _platformMotion.OnPickFinish += () =>
        {
            PlaySound("sound_flying_select_first");
            rotateEndCb?.Invoke();
        };
        _platformMotion.OnAnimEnd += End;
        // Green, Blue and Yellow pass as 1, 2 and 3. Purple is 0, and Invalid becomes 0 as well,
        // so the motion gets an existing seat's number.
        _platformMotion.SetFirstAvatar(firstPlayerId is PlayerId.Green or PlayerId.Blue or PlayerId.Yellow ? (int)firstPlayerId : 0);
        // Catches a turn whose OnAnimEnd hasn't come after SpinLimit seconds, so the round isn't
        // held up. After a normal end the callback is already null: nothing is logged, and End
        // does nothing.
        this.Life.After(SpinLimit, () =>
        {
            if (_finalRotateCallback != null)
                Debug.LogError("[ForceFinish]Force finish.");
            End();
        });
    }

    void End()
    {
        // Emptied before the call, so cb runs once although both the animation and the timer come
        // here, even if cb itself leads back to End.
        var callback = _finalRotateCallback;
        _finalRotateCallback = null;
        callback?.Invoke();
    }
}
