/*
 * Gathers an avatar's colours, equipment, their configurations and clothing groups in dictionaries
 * that start out empty. AvatarInfo holds one and clones it along with itself. Clone builds a new
 * instance and passes the dictionaries through CloneIt one by one.
 */
using System.Collections.Generic;

namespace App.Data.Models;

/// <summary>What is known about the parts an avatar wears, by part or by status.</summary>
public class DressupInfo : DataCloneable
{
    public Dictionary<string, ColorInfo> partColorDatas = [];
    /// <summary>
    /// Equipment and its configuration lie in separate dictionaries, so an entry in one doesn't
    /// promise an entry in the other.
    /// </summary>
    public Dictionary<string, EquipmentInfo> stickerEquipmentInfos = [];
    public Dictionary<string, StickerConf> stickerConfs = [];
    public Dictionary<string, EquipmentInfo> facialEquipmentInfos = [];
    public Dictionary<string, FacialConf> facialConfs = [];
    /// <summary>
    /// Face ornaments and clothing are nested: the first key leads to a dictionary of its own,
    /// which has to exist before an entry can be added.
    /// </summary>
    public Dictionary<string, Dictionary<string, EquipmentInfo>> faceOrnamentEquipmentInfos = [];
    public Dictionary<string, Dictionary<string, FaceOrnamentConf>> faceOrnamentConfs = [];
    public Dictionary<string, Dictionary<string, EquipmentInfo>> clothingEquipmentInfos = [];
    public Dictionary<string, Dictionary<string, ClothingConf>> clothingConfs = [];
    public Dictionary<string, DressupGroupInfo> clothingGroupId = [];

    /// <summary>
    /// Doesn't build on the base's Clone, so a field added to the class must be added here as well.
    /// Otherwise the copy starts with that field's initial value.
    /// </summary>
    public override object Clone() => new DressupInfo
    {
        partColorDatas = CloneIt(partColorDatas),
        stickerEquipmentInfos = CloneIt(stickerEquipmentInfos),
        stickerConfs = CloneIt(stickerConfs),
        facialEquipmentInfos = CloneIt(facialEquipmentInfos),
        facialConfs = CloneIt(facialConfs),
        faceOrnamentEquipmentInfos = CloneIt(faceOrnamentEquipmentInfos),
        faceOrnamentConfs = CloneIt(faceOrnamentConfs),
        clothingEquipmentInfos = CloneIt(clothingEquipmentInfos),
        clothingConfs = CloneIt(clothingConfs),
        clothingGroupId = CloneIt(clothingGroupId),
    };
}
