/*
 * Runs one sight from Init to its end. Init collects the timelines under the active children,
 * switches them off and queues as many draws as the row asks for; Update moves on through PlayNext
 * when the current one stops. The sight's own clock ends it, whether timelines are left or not,
 * and SceneryMgr can end it earlier through the same Destroy. Init must follow directly on
 * creation, since Update reads Data.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Cfg;

/// <summary>One sight. It plays its timelines as its row tells, and goes when its time is over.</summary>
public class Scenery : Behaviour
{
    const int GlowingSea = 1;

    readonly Queue<TimelinePlayer> _queue = new();
    SceneryMgr _sceneryMgr;
    TimelinePlayer _currentPlayableDirector;
    double reached;
    float _timer;

    public FloatingScenaryData Data { get; private set; }

    FloatingWaterController Water => _sceneryMgr.BoatMgr is { } boats && boats != null ? boats.waterController : null;

    public void Init(SceneryMgr sceneryMgr, FloatingScenaryData data)
    {
        (_sceneryMgr, Data) = (sceneryMgr, data);
        var players = Enumerable.Range(0, Transform.ChildCount).Select(Transform.GetChild).Where(c => c.SceneObject.ActiveSelf)
            .SelectMany(c => c.GetAllInChildren<TimelinePlayer>()).ToList();
        if (players.Count == 0)
            return;
        foreach (var player in players)
            player.SceneObject.SetActive(false);
        var same = Draw();
        // A PlayNum of 0 still plays once. RandomType 0 repeats one draw; otherwise each turn is
        // drawn anew, and the same timeline may come twice.
        for (int i = 0; i < Math.Max(data.PlayNum, 1); i++)
            _queue.Enqueue(data.RandomType == 0 ? same : Draw());
        PlayNext();
        if (data.WaterEff == GlowingSea && Water is { } water)
            water.ShowBlueTears();

        TimelinePlayer Draw() => players[Random.Shared.Next(players.Count)];
    }

    void PlayNext()
    {
        // Off before on: when the same timeline comes twice in a row, the other order would leave
        // it switched off.
        if (_currentPlayableDirector != null)
            _currentPlayableDirector.SceneObject.SetActive(false);
        (_currentPlayableDirector, reached) = (_queue.TryDequeue(out var next) ? next : null, 0);
        if (_currentPlayableDirector != null)
            _currentPlayableDirector.SceneObject.SetActive(true);
    }

    void Update()
    {
        _timer += Time.Delta;
        if (_timer >= Data.PlayDuration / 1000f)
        {
            Destroy();
            return;
        }
        if (_currentPlayableDirector == null)
            return;
        // A timeline that was covered begins anew when it shows again: it goes on where it was.
        double time = _currentPlayableDirector.Time;
        // With reached at 3.2 and the time back at 0.1, it jumps to 3.2.
        if (_currentPlayableDirector.IsPlaying && time < reached)
            _currentPlayableDirector.Time = reached;
        else if (_currentPlayableDirector.IsPlaying)
            reached = time;
        else
            PlayNext();
    }

    public void Destroy()
    {
        // The glow belongs to the sea, so it would outlast the sight.
        if (Data.WaterEff == GlowingSea && Water is { } water)
            water.HideBlueTears();
        Destroy(SceneObject);
    }
}
