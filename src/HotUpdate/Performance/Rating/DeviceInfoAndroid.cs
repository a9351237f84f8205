using System;
using System.Collections.Generic;

/// <summary>A model of device whose level somebody has fixed.</summary>
public class DeviceInfoAndroid
{
    public string ID, Level, Model, Manufacture, Brand, DeviceModel, Platform;

    /// <summary>The first that the model's text names.</summary>
    public static DeviceInfoAndroid GetCurrenDevice(string model, List<DeviceInfoAndroid> devices) =>
        string.IsNullOrEmpty(model) ? null : devices?.Find(d => d.DeviceModel != null && model.Contains(d.DeviceModel) || d.Model != null && model.Contains(d.Model));

    /// <summary>Null for a level that doesn't exist.</summary>
    public DeviceLevel? ConvertRateNum() => Enum.TryParse<DeviceLevel>(Level, out var level) && Enum.IsDefined(level) ? level : null;
}
