/// <summary>How much falls, by how simple pictures shall be.</summary>
public class WeatherEffectAdapter
{
    /// <summary>
    /// An entry with 0 gives 0; the type's own amount is for levels without an entry.
    /// </summary>
    public int GetAmount(SeaWeatherType type) => Level(type)?.Amount ?? type.Amount;

    public int GetAdditionalAmount(SeaWeatherType type) => Level(type)?.AdditionalAmount ?? type.AdditionalAmount;

    static WeatherAmount Level(SeaWeatherType type)
    {
        // The cast needs both enums to number their levels alike.
        var level = (DeviceLevel)DynamicPerformanceUtility.GetCurrentQualityLevel();
        return type.Levels.Find(one => one.Level == level);
    }
}
