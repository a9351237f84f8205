/*
 * Plays tweenItems as one sequence, building fresh tweens on each Play through
 * CreateTweenFromItem. _activeTweens holds the sequence and its parts, and Stop, Pause and Resume
 * work on that list. Awake builds tweens before Start may call Play, which first stops whatever is
 * there. _isPlaying follows these calls and is cleared when the sequence completes.
 */
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Plays a list of animations: each begins with the one before it, plus its own delay.</summary>
public partial class TweenGroup : Behaviour
{
    public bool autoPlay = true;
    public float delay;
    public bool loop;
    public LoopKind loopType;
    public int loops = -1;
    public List<TweenItem> tweenItems = [];

    readonly List<Tween> _activeTweens = [];
    bool _isPlaying, _isInitialized;

    public bool IsPlaying() => _isPlaying;

    public int GetTweenCount() => tweenItems.Count;

    void Awake() => InitializeTweens();

    void Start()
    {
        if (autoPlay)
            Play();
    }

    void OnDestroy() => Stop();

    void InitializeTweens()
    {
        if (_isInitialized)
            return;
        _activeTweens.Clear();
        foreach (var item in tweenItems)
            if (CreateTweenFromItem(item) is { } tween)
                _activeTweens.Add(tween);
        _isInitialized = true;
    }

    public void Play()
    {
        // Stop must come first: it clears _isPlaying and empties the list, and both are set anew
        // below.
        Stop();
        _isPlaying = true;
        var sequence = new Sequence();
        if (delay > 0)
            sequence.AppendInterval(delay);
        foreach (var item in tweenItems)
        {
            // Items that are null, have no target or find nothing to animate are left out, though
            // GetTweenCount still counts them.
            if (CreateTweenFromItem(item) is not { } tween)
                continue;
            sequence.Join(tween);
            _activeTweens.Add(tween);
        }
        if (loop)
            sequence.SetLoops(loops, loopType);
        sequence.OnComplete(() => _isPlaying = false);
        _activeTweens.Add(sequence);
    }

    /// <summary>Everything jumps to its end; what is endless stays where it is.</summary>
    public void Stop()
    {
        _isPlaying = false;
        foreach (var tween in _activeTweens)
            tween.Kill(complete: true);
        _activeTweens.Clear();
    }

    public void Pause()
    {
        foreach (var tween in _activeTweens)
            tween.Pause();
        _isPlaying = false;
    }

    public void Resume()
    {
        foreach (var tween in _activeTweens)
            tween.Play();
        _isPlaying = true;
    }

    public void Reset()
    {
        // Stop comes first because completing moves targets to their end, which would otherwise
        // overwrite the start values shown here.
        Stop();
        foreach (var item in tweenItems)
            ResetItem(item);
        _isInitialized = false;
    }

    static void ResetItem(TweenItem item)
    {
        if (item == null)
            return;
        // Steps are reset in list order, so where several share a property the last one's start
        // value stays. An Alpha target without a CanvasGroup is passed over, since Show would add
        // one.
        if (item.tweenType == TweenType.Sequence)
            item.subItems.ForEach(ResetItem);
        else if (item.targetObject != null && (item.tweenType != TweenType.Alpha || item.targetObject.Get<CanvasGroup>() != null))
            Show(item, item.startValue);
    }

    /// <summary>
    /// Writes the value at once, without a tween, to the property that the type names. A Sequence,
    /// or a Color target without an Image, changes nothing.
    /// </summary>
    static void Show(TweenItem item, Vector3 value)
    {
        var target = item.targetObject;
        switch (item.tweenType)
        {
            case TweenType.Alpha:
                target.GetOrAdd<CanvasGroup>().Alpha = value.X;
                break;
            case TweenType.Move:
                target.Transform.Position = value;
                break;
            case TweenType.LocalMove:
                target.Transform.LocalPosition = value;
                break;
            case TweenType.Rotate:
                target.Transform.Euler = value;
                break;
            case TweenType.LocalRotate:
                target.Transform.LocalEuler = value;
                break;
            case TweenType.Scale:
                target.Transform.LocalScale = value;
                break;
            case TweenType.Color when target.Get<Image>() is { } image:
                image.Color = new(value.X, value.Y, value.Z);
                break;
        }
    }
}
