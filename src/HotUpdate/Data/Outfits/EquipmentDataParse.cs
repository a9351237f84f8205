using System.Collections.Generic;
using AssetCfg;

public class EquipmentInfo : DataCloneable
{
    public string assetId;
    public string fallback;
    public string dressAssetId;
    public bool isSupport = true;
}

/// <summary>An asset id with what the catalogue says about it.</summary>
public class EquipmentDataParse : DataCloneable
{
    public EquipmentInfo info;
    public AbsEquipmentConfItem conf;

    public override object Clone() => new EquipmentDataParse { info = CloneIt(info), conf = CloneUtility.DeepCopyWithBinarySerialize(conf) };
}

/// <summary>An outfit of such assets.</summary>
public class EquipmentsParse
{
    public Dictionary<string, DressPropertyItem<EquipmentDataParse>> dress = [];
    public List<EquipmentDataParse> facial = [];
    public List<EquipmentDataParse> sticker = [];
    public List<Color_info> color_info = [];
    public List<Color_info> clolor_shade_info = [];
}
