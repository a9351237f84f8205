using System;
using System.IO;

namespace App.Data.Models;

/// <summary>What the host tells at the start: global configuration, device, environment.</summary>
public class InitData
{
    public GlobalAllData Global;
    public DeviceData DeviceInfo;
    public EnvData EnvInfo;
}

public class UnityInitModel
{
    const string Failed = "[UnityInitModel.UpdateInitData] Error! init_data_json: ";

    public InitData initData { get; private set; }

    /// <summary>What can't be read is kept in a file for a later look and changes nothing.</summary>
    public void UpdateInitData(string json)
    {
        if (string.IsNullOrEmpty(json))
            return;
        try
        {
            initData = Json.Read<InitData>(json);
            if (initData == null)
                YLog.Error("initData is null." + Failed + json);
            else if (initData.Global == null)
                YLog.Error("initData.Global is null." + Failed + json);
            else if (initData.Global.global == null)
                YLog.Error("initData.Global.global is null." + Failed + json);
            if (initData.Global != null && initData.DeviceInfo != null)
                DataManager.Instance.GlobalModel.UpdateQualityData(initData.Global, initData.DeviceInfo, initData.EnvInfo);
        }
        catch (Exception e)
        {
            File.WriteAllText(Path.Combine(Runtime.PersistentFolder, "init_data_json.json"), json);
            YLog.Error(e, Failed + json);
        }
    }
}
