using Newtonsoft.Json.Linq;

namespace App.Data.Models;

/// <summary>The app-wide configuration that the host hands over.</summary>
public class GlobalModel
{
    public JObject allData { get; private set; }
    public JObject deviceData { get; private set; }
    public JObject envData { get; private set; }

    public void UpdateQualityData(JObject all, JObject device, JObject env)
    {
        allData = all;
        deviceData = device;
        envData = env;
    }

    public string GetServerEnv() => SharePreference.GetString("serverEnv", "prod");

    public int GetRelationship(string uid) => DataManager.IsMe(uid) ? 3 : 0;
}
