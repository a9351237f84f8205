using System;
using System.Numerics;

namespace KivoroGame;

/// <summary>The platform that everybody waits on: it turns, can be turned a little by hand, and chooses who begins.</summary>
public class LudoPlatformView
{
    const float FurthestTurn = 30, Return = .3f, SpinLimit = 10;

    readonly Lifetime life;
    readonly LudoSoundCtrl sounds;
    readonly Transform root;
    readonly LudoPlatformMotion _platformMotion;
    readonly Transform[] anchors = new Transform[LdCore.Seats];
    float _draggedDegree;
    Vector3 _localEulerAnglesBeforeDrag;

    public LudoPlatformView(Lifetime life, Transform root, string path, LudoSoundCtrl sounds)
    {
        (this.life, this.root, this.sounds) = (life, root, sounds);
        if (path.Length == 0 || ResourcesMgr.InstantiateSync(path) is not { } model)
        {
            YLog.Error("The platform can't be shown: " + path);
            return;
        }
        model.Transform.SetParent(root, false);
        _platformMotion = model.Get<LudoPlatformMotion>();
        for (int seat = 0; seat < anchors.Length; seat++)
            anchors[seat] = model.Transform.FindDeep("point" + (seat + 1));
        IsReady = _platformMotion != null && !Array.Exists(anchors, anchor => anchor == null);
    }

    public bool IsReady { get; }

    /// <summary>From then on nobody turns it by hand any more.</summary>
    public bool IsFinalRotateStarted { get; private set; }

    public Transform GetPlayerViewParentGo(int seat) => IsReady && seat >= 0 && seat < anchors.Length ? anchors[seat] : null;

    public void SetEmptyVfx(int seat, bool isShown) => GetPlayerViewParentGo(seat)?.Find("vfx_empty")?.SceneObject.SetActive(isShown);

    public void ShowBornVfx(int seat)
    {
        if (GetPlayerViewParentGo(seat)?.Find("vfx_entry")?.SceneObject is not { } effect)
            return;
        effect.SetActive(false);
        effect.SetActive(true);
        sounds?.PlayLudoSfxByKey("sound_flying_doll_enter", false);
    }

    public void OnBeginDrag()
    {
        if (!IsReady || IsFinalRotateStarted)
            return;
        _platformMotion.StopRotateLoop();
        root.KillTweens();
        (_draggedDegree, _localEulerAnglesBeforeDrag) = (0, root.LocalEuler);
    }

    public void OnDrag(float pixels)
    {
        if (!IsReady || IsFinalRotateStarted)
            return;
        float turned = Math.Clamp(_draggedDegree - pixels / Screen.Width * FurthestTurn, -FurthestTurn, FurthestTurn);
        root.LocalEuler += new Vector3(0, turned - _draggedDegree, 0);
        _draggedDegree = turned;
    }

    public void OnEndDrag()
    {
        if (!IsReady || IsFinalRotateStarted)
            return;
        root.KillTweens();
        root.TweenLocalEuler(_localEulerAnglesBeforeDrag, Return).OnComplete(life.Guard(() =>
        {
            if (!IsFinalRotateStarted)
                _platformMotion.StartRotateLoop();
        }));
    }

    /// <summary>Turns to whoever begins.</summary>
    /// <param name="picked">At the moment of the choice.</param>
    /// <param name="ended">Once, also when nothing moves.</param>
    public void FinalRotate(int seat, Action picked, Action ended)
    {
        if (IsFinalRotateStarted)
            return;
        IsFinalRotateStarted = true;
        bool hasEnded = false;
        var end = life.Guard(() =>
        {
            if (hasEnded)
                return;
            hasEnded = true;
            ended();
        });
        if (!IsReady)
        {
            end();
            return;
        }
        root.KillTweens();
        root.TweenLocalEuler(default, Return);
        _platformMotion.OnAnimStart += () => sounds?.PlayLudoSfxByKey("sound_flying_wheel_spin", false);
        _platformMotion.OnPickFinish += life.Guard(() =>
        {
            sounds?.PlayLudoSfxByKey("sound_flying_select_first", false);
            picked();
        });
        _platformMotion.OnAnimEnd += end;
        _platformMotion.SetFirstAvatar(seat);
        life.After(SpinLimit, () =>
        {
            if (!hasEnded)
                YLog.Error("The platform doesn't come to rest");
            end();
        });
    }
}
