using System.Collections.Generic;

/// <summary>What the scenes of the boxes share.</summary>
public static class BlindBoxState
{
    static readonly Dictionary<int, float> stateHeight = new() { [0] = 0.31f, [1] = 0.354f, [2] = 0.404f, [3] = 0.434f };

    static BlindBoxState() => TestReset.Register(Init);

    /// <summary>Touches do nothing meanwhile.</summary>
    public static bool IsTimelinePlaying;

    /// <summary>Places in the list of series; -1 for none.</summary>
    public static int SeriesId { get; private set; } = -1;
    public static int LastSeriesId { get; private set; } = -1;
    public static bool isBgActive;

    public static void Init()
    {
        SeriesId = LastSeriesId = -1;
        isBgActive = IsTimelinePlaying = false;
    }

    public static void SetSeriesId(int id) => (LastSeriesId, SeriesId) = (SeriesId, id);

    /// <summary>How high the prize stands: more lies below it in some results.</summary>
    public static float GetHeightByState(int state) => stateHeight[state];
}
