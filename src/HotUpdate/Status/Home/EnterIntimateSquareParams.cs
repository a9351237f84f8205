using Newtonsoft.Json;

public class EnterIntimateSquareParams
{
    /// <summary>0 behind the phone's home page, 1 with the whole window.</summary>
    public int EnterModel;

    public SquareStatePostInfo StatePostInfo;

    /// <summary>What the home page leaves free; null without one.</summary>
    public HomeSpace Space;
}

/// <summary>Where the avatar has room, in parts of the window from its top left.</summary>
public class HomeSpace
{
    [JsonProperty("top")] public float Top;

    /// <summary>Where its feet are.</summary>
    [JsonProperty("ground")] public float Ground;

    [JsonProperty("middle")] public float Middle = .5f;
}
