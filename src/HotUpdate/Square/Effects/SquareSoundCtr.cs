using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>What one hears of a place on the map: the sea or the town by day, crickets at night, rain.</summary>
public class SquareSoundCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string Sea = "Assets/GameRes/Square/Sounds/sea.wav", Town = "Assets/GameRes/Square/Sounds/town.wav", Crickets = "Assets/GameRes/Square/Sounds/night.wav",
        Rain = "Assets/GameRes/Boats/rain.wav", Steps = "Assets/GameRes/Square/Sounds/step_";

    const int Night = 2;

    /// <summary>Beside the others: on the water one hears more of it.</summary>
    const float RainVolume = .4f;

    /// <summary>How far from the middle of the view somebody is heard, as a part of it, and how loud they still are there.</summary>
    const float Earshot = .5f, Farthest = .25f;

    /// <summary>No two steps of anybody are alike.</summary>
    const float Lighter = .88f, Heavier = 1.12f;

    static readonly string[] byTheSea = ["harbour", "island", "beach"];

    static readonly Dictionary<string, string> grounds = new() { ["harbour"] = "planks", ["beach"] = "sand", ["oldtown"] = "stone" };

    readonly Dictionary<string, Lifetime> heard = [];

    (string Place, string Weather, int Period) now;

    public override void Init() { }

    public override void OnUpdate()
    {
        if (SquareMdu.MduType != SquareMduType.MapSquare || SquareMdu.Model.PlaceInfo is not { } place)
            return;
        var before = now;
        now = (place.PlaceId, SquareMdu.Model.SquareWeatherInfo?.Weather, SquareTimePeriodHelper.GetCurrentTimePeriod());
        if (now == before)
            return;
        string[] wanted = [.. SoundsOf(now.Place, now.Weather, now.Period)];
        foreach (string gone in heard.Keys.Except(wanted).ToArray())
            Stop(gone);
        foreach (string sound in wanted)
            if (heard.TryAdd(sound, new()))
                heard[sound].Surround(sound, sound == Rain ? RainVolume : 1);
    }

    /// <param name="period">As <see cref="SquareTimePeriodHelper"/> counts them.</param>
    public static IEnumerable<string> SoundsOf(string place, string weather, int period)
    {
        bool rains = weather is "rain" or "rainstorm";
        if (rains)
            yield return Rain;
        if (byTheSea.Contains(place))
            yield return Sea;
        else if (!rains && period != Night)
            yield return Town;
        if (!rains && period == Night)
            yield return Crickets;
    }

    /// <summary>Only of who passes before one's eyes: all steps of a square at once would patter like hail.</summary>
    public void Step(Vector3 place)
    {
        var camera = SquareMdu.ControllerGroup.SquareILCtrl.GetSquareMainCamera();
        if (camera == null)
            return;
        var at = camera.WorldToViewport(place);
        float away = Vector2.Distance(new(at.X, at.Y), new(.5f)) / Earshot;
        if (away >= 1)
            return;
        AudioPlay.Instance.PlayByPath(StepOn(SquareMdu.Model.PlaceInfo?.PlaceId), false, step =>
        {
            if (step == null)
                return;
            step.Volume *= float.Lerp(1, Farthest, away);
            step.Pitch = float.Lerp(Lighter, Heavier, Random.Shared.NextSingle());
            step.Pan = (at.X - .5f) * 2;
        });
    }

    /// <summary>What a step sounds like there: most places are meadows.</summary>
    public static string StepOn(string place) => $"{Steps}{grounds.GetValueOrDefault(place ?? "", "grass")}.wav";

    void Stop(string sound)
    {
        if (heard.Remove(sound, out var life))
            life.End();
    }

    public override void OnPause()
    {
        base.OnPause();
        foreach (string sound in heard.Keys.ToArray())
            Stop(sound);
        now = default;
    }

    public override void OnDispose() => OnPause();
}
