/// <summary>How much falls, by what the device can do.</summary>
public class WeatherEffectAdapter
{
    public int GetAmount(SeaWeatherType type) => Level(type)?.Amount ?? type.Amount;

    public int GetAdditionalAmount(SeaWeatherType type) => Level(type)?.AdditionalAmount ?? type.AdditionalAmount;

    static WeatherAmount Level(SeaWeatherType type)
    {
        var level = DynamicPerformanceUtility.GetCurrentDeviceLevel();
        return type.Levels.Find(one => one.Level == level);
    }
}
