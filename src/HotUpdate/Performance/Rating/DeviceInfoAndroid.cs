/*
 * Holds entries of the lists that fix a level for a model, and finds the one that fits a device.
 * Both kinds hand their own pair of names to the shared search, which returns the first fitting
 * entry in list order. ConvertRateNum then turns its level text into an enum value.
 */
using System;
using System.Collections.Generic;

/// <summary>A model of device whose level somebody has fixed.</summary>
public abstract class DeviceInfo
{
    public string ID, Level, Platform;

    /// <summary>Null for a level that doesn't exist.</summary>
    public DeviceLevel? ConvertRateNum() => Enum.TryParse<DeviceLevel>(Level, out var level) && Enum.IsDefined(level) ? level : null;

    /// <summary>The first whose names, the narrower one before the wider, stand in the model's text.</summary>
    protected static T Find<T>(string model, List<T> devices, Func<T, (string Narrow, string Wide)> names) where T : DeviceInfo =>
        string.IsNullOrEmpty(model) ? null : devices?.Find(d => names(d) is var n && (n.Narrow != null && model.Contains(n.Narrow) || n.Wide != null && model.Contains(n.Wide)));

    /// <summary>
    /// Fills the object itself and returns it, so T must be its own type or a base of it; the cast
    /// throws otherwise.
    /// </summary>
    protected T Usual<T>() where T : DeviceInfo
    {
        (ID, Level, Platform) = ("-1", nameof(DeviceLevel.High), Environment.OSVersion.Platform.ToString());
        return (T)this;
    }
}

public class DeviceInfoAndroid : DeviceInfo
{
    public string Model, Manufacture, Brand, DeviceModel;

    public static DeviceInfoAndroid Default => new DeviceInfoAndroid().Usual<DeviceInfoAndroid>();

    /// <summary>
    /// DeviceModel is tried before Model within one entry, but an earlier entry that fits by Model
    /// still wins over a later one that fits by DeviceModel.
    /// </summary>
    public static DeviceInfoAndroid GetCurrenDevice(string model, List<DeviceInfoAndroid> devices) => Find(model, devices, static d => (d.DeviceModel, d.Model));
}

public class DeviceInfoIos : DeviceInfo
{
    public string CPUName, CPUNameCom, CPUNameNumber, Score = "-1", CPUFrequency, CPUModel;

    public static DeviceInfoIos Default
    {
        get
        {
            var device = new DeviceInfoIos { CPUFrequency = DeviceFacts.Current.Clock.ToString() };
            // One text stands in all four names, as the device facts hold no separate processor
            // name.
            device.CPUName = device.CPUNameCom = device.CPUNameNumber = device.CPUModel = DeviceFacts.Current.Model;
            return device.Usual<DeviceInfoIos>();
        }
    }

    public static DeviceInfoIos GetCurrenDevice(string model, List<DeviceInfoIos> devices) => Find(model, devices, static d => (d.CPUNameNumber, d.CPUModel));
}
