/*
 * Gives the parts of a keyword group one way to be placed, shown and swayed. The setters and the
 * sway act on Root. AddFloatingEffect books Float after a random wait, and Float starts two
 * endless tweens from where Root then stands. So a part should be in place before that, and
 * RemoveFloatingEffect must run before it is pooled or destroyed.
 */
using System;
using System.Numerics;

/// <summary>A part of the keywords that float over a post's avatar.</summary>
public abstract class KeyworldBubbleBase
{
    const float Step = 0.02f, Sway = 0.04f, Tilt = 5;

    public Transform BubbleRoot;
    public SceneObject Root;

    IFrameActionIndex _floatingEffectIndex;
    Tween _tweenX, _tweenZ;

    public float Scale { set => Root.Transform.LocalScale = new(value); }
    public Vector3 Position { set => Root.Transform.Position = value; }
    public Quaternion Rotation { set => Root.Transform.Rotation = value; }
    public Vector3 LocalPosition { set => Root.Transform.LocalPosition = value; }
    public Quaternion LocalRotation { set => Root.Transform.LocalRotation = value; }
    public bool ActiveSelf { set => Root.SetActive(value); }
    public Transform Parent { set => Put(Root.Transform, value); }

    public virtual float GetItemBaseScale => BubbleRoot.Find("root").LocalScale.X;

    public abstract void Init(string name, Transform parent);
    public abstract void Destroy();
    public virtual void Recycle() => RemoveFloatingEffect();

    /// <summary>
    /// Clears the place, turn and scale left from an earlier use. Setting Parent therefore has to
    /// come before setting LocalPosition or Scale.
    /// </summary>
    protected static void Put(Transform part, Transform parent)
    {
        part.SetParent(parent, keepWorld: false);
        part.LocalPosition = Vector3.Zero;
        part.LocalRotation = Quaternion.Identity;
        part.LocalScale = Vector3.One;
    }

    /// <summary>Each part begins to sway at its own moment.</summary>
    public void AddFloatingEffect()
    {
        // A draw of 0.5 gives (0.1 + 0.35) / 0.02 = 22.5, cut to 22 steps.
        int steps = (int)((0.1f + Random.Shared.NextSingle() * 0.7f) / Step);
        _floatingEffectIndex = FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, Float, steps, 0, true);
    }

    void Float()
    {
        if (Root == null)
            return;
        // Starts the same tweens over; a second pair would measure its sway from a place already
        // shifted.
        if (_tweenX != null)
        {
            _tweenX.Restart();
            _tweenZ.Restart();
            return;
        }
        var root = Root.Transform;
        _tweenX = root.TweenLocalPosition(root.LocalPosition + Vector3.UnitX * Sway, 0.5f).SetEase(Ease.Linear).SetLoops(-1, LoopKind.BackAndForth);
        _tweenZ = root.TweenLocalEuler(new(0, 0, Tilt), 1).SetEase(Ease.Linear).SetLoops(-1, LoopKind.BackAndForth);
    }

    public void RemoveFloatingEffect()
    {
        _tweenX?.Kill();
        _tweenZ?.Kill();
        _tweenX = _tweenZ = null;
        // Float may still be waiting, and would otherwise set a pooled part swaying.
        _floatingEffectIndex?.Remove();
        _floatingEffectIndex = null;
    }
}
