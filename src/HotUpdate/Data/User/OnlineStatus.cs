using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>Whether somebody is there, and since when.</summary>
public class OnlineStatus
{
    [JsonProperty("status")] public int Status;
    [JsonProperty("timestamp")] public long Timestamp;
}
