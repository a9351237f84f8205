/*
 * Plays the timelines that move both boats. The constructor loads their asset asynchronously, and
 * Take files the players by name once it is there. PlayAnim notes a name in wanted and tries
 * Begin; while the root is inactive the name waits, and OnUpdate tries again each frame. OnUpdate
 * also resumes interrupted timelines, notices the end and lets TogetherJoin follow OtherAppear.
 * Callers wait on IsBusy, which covers a waiting movement as well as a running one.
 */
using System.Collections.Generic;

/// <summary>Moves both boats when they meet and part.</summary>
public class FloatingGroupAnimController
{
    public const string
        AnimNameOfOtherAppear = "OtherAppear", AnimNameOfOtherDisappear = "OtherDisapper",
        AnimNameOfTogetherJoin = "TogetherJoin", AnimNameOfTogetherDismiss = "TogetherDismiss",
        SelfTrack = "Self", OtherTrack = "Other";

    const string Variant = "02";

    static readonly Dictionary<string, string> timelines = new()
    {
        [AnimNameOfOtherAppear] = "other_appear_timeline_", [AnimNameOfOtherDisappear] = "other_disappear_timeline_",
        [AnimNameOfTogetherJoin] = "together_join_timeline_", [AnimNameOfTogetherDismiss] = "together_dismiss_timeline_",
    };

    readonly Lifetime life = new();
    readonly Dictionary<string, TimelinePlayer> _playableDirectors = [];
    readonly SceneObject _selfBoatParent, _otherBoatParent, _animParentGo;
    /// <summary>
    /// The second holds a name not yet begun, null when there is none; a newer PlayAnim replaces
    /// it.
    /// </summary>
    string _currentAnimName, wanted;
    TimelinePlayer _currentDirector;
    double reached;

    public FloatingGroupAnimController(Transform root, SceneObject self, SceneObject other)
    {
        (_animParentGo, _selfBoatParent, _otherBoatParent) = (root.SceneObject, self, other);
        FloatingBoatMgr.InstantiateByAssetId(FloatingAssetConfigs.GroupFloatingAnim.assetId, root, E_ResLoadType.Async, life.Guard<SceneObject>(Take));
        life.EachFrame(OnUpdate);
    }

    /// <summary>Until its root shows.</summary>
    public bool IsWaitingToPlay => wanted != null;

    public bool IsPlaying { get; private set; }

    public bool IsBusy => IsWaitingToPlay || IsPlaying;

    void Take(SceneObject made)
    {
        if (made == null || made.Transform.Find("Timelines") is not { } all)
            return;
        for (int i = 0; i < all.ChildCount; i++)
            if (all.GetChild(i).Get<TimelinePlayer>() is { } player)
            {
                // The players lie inactive until Begin activates one, so none moves the boats by
                // itself.
                player.PlayOnAwake = false;
                player.SceneObject.SetActive(false);
                _playableDirectors[player.Name] = player;
            }
    }

    public void PlayAnim(string name)
    {
        wanted = name;
        Begin();
    }

    void Begin()
    {
        if (!_animParentGo.IsActive)
            return;
        string name = wanted;
        wanted = null;
        // The former timeline has to release the boats before the next one binds them.
        StopAnim();
        _currentAnimName = name;
        if (!timelines.TryGetValue(name, out var timeline))
            return;
        // OtherAppear, for example, needs a player named other_appear_timeline_02. If it is
        // missing or not loaded yet, _currentDirector becomes null and IsPlaying stays false, so
        // whoever waits on IsBusy goes on without the movement.
        if (!_playableDirectors.TryGetValue(timeline + Variant, out _currentDirector))
        {
            YLog.Error($"The boats have no movement {timeline}{Variant} yet.");
            return;
        }
        _currentDirector.Bind(SelfTrack, _selfBoatParent);
        _currentDirector.Bind(OtherTrack, _otherBoatParent);
        _currentDirector.SceneObject.SetActive(true);
        (IsPlaying, reached) = (true, 0);
        _currentDirector.Play(wrap: TimelineWrap.Hold);
    }

    /// <summary>Both boats stay where they are.</summary>
    public void StopAnim()
    {
        IsPlaying = false;
        if (_currentDirector == null)
            return;
        // Unbound before Stop, so that stopping no longer touches the boats.
        foreach (var track in _currentDirector.Timeline.Tracks)
            _currentDirector.Unbind(track);
        _currentDirector.Stop();
        _currentDirector.SceneObject.SetActive(false);
        _currentDirector = null;
    }

    void OnUpdate()
    {
        if (wanted != null)
            Begin();
        if (!IsPlaying || !_currentDirector.IsLive)
            return;
        // Whatever covers the scene stops its timelines, and they forget where they were.
        if (!_currentDirector.IsPlaying)
        {
            // Stopped at 3.2, say, it goes on from 3.2 rather than from the start.
            _currentDirector.Time = reached;
            _currentDirector.Play(wrap: TimelineWrap.Hold);
            return;
        }
        reached = _currentDirector.Time;
        // With Hold the timeline stays at its end, so reaching Duration is the sign that it is
        // over. The bindings last until the next Begin or StopAnim.
        if (reached < _currentDirector.Duration)
            return;
        IsPlaying = false;
        // Asked for within the same call, so IsBusy shows no gap between the two movements.
        if (_currentAnimName == AnimNameOfOtherAppear)
            PlayAnim(AnimNameOfTogetherJoin);
    }

    public void Destroy() => life.End();
}
