using System.Collections.Generic;

// What a worn part does, by its kind.
namespace App.Data.Models;

public enum MainType { Unknown, Head, Body }

public class SlotsConf : DataCloneable
{
    public SlotBites longSlots;
    public int mainType;
    public int slotsId;
    public bool hideHair;
}

public class StickerConf : SlotsConf
{
    public List<StickerItem> TexturesItems;

    public override object Clone()
    {
        var copy = (StickerConf)base.Clone();
        copy.TexturesItems = CloneList(TexturesItems);
        return copy;
    }
}

public class FacialConf : SlotsConf
{
    public FacialItem bsNew;

    public override object Clone()
    {
        var copy = (FacialConf)base.Clone();
        copy.bsNew.bsList = CloneList(bsNew.bsList);
        return copy;
    }
}

public class FaceOrnamentConf : SlotsConf
{
    public UVItems UvList;

    public override object Clone()
    {
        var copy = (FaceOrnamentConf)base.Clone();
        copy.UvList.multiUv = CloneList(UvList.multiUv);
        return copy;
    }
}

public class ClothingConf : SlotsConf
{
    public int clothState = 1;
    public string boneJointName;
    public string handHoldParams;
    public string footType;
    public bool needHeadBs;
    public bool isHair;
    public bool isHat;
    public bool isNormalOnQVModel;
    public string headBsVName;
    public string headBsValue;
    public string footThres;
    public string legWaistThres;
    public string bodyThres;
    public string armThres;
    public string handThres;
    public string assetId;
    public bool doubleSide;
    public int outlineX;
    public int outlineY;
    public int outlineZ;
    public prShowUnit prShow;
}

public struct StickerItem
{
    public int layerTh;
    public string leftUpX;
    public string leftUpY;
    public string rightDownX;
    public string rightDownY;
    public StickerTextureInfo baseTex;
    public StickerTextureInfo msTex;
    public StickerTextureInfo bumpTex;
}

public struct StickerTextureInfo
{
    public string texName;
    public string color;
}

public struct FacialItem
{
    public string gaFile;
    public List<BSParam> bsList;
}

/// <summary>A blend shape and its weight.</summary>
public struct BSParam
{
    public string meshRenderName;
    public string bsName;
    public int value;
    public int relatedID;
    public string relatedBs;
    public int relatedValue;
}

public struct UVItems
{
    public List<UVItem> multiUv;
}

public struct UVItem
{
    public int uvID;
    public List<UVParam> UvList;
}

public struct UVParam
{
    public int UvPoint;
    public trans3d prShow;
    public string prefabName;
}

public struct trans3d
{
    public System.Numerics.Vector3 position;
    public System.Numerics.Vector3 rotation;
    public System.Numerics.Vector3 scale;
}

public class prShowUnit
{
    public bool hasAnim;
    public List<trans3d> prTrans;
}

public class ClothMaskBsParam
{
    public int RelatedId;
    public string BsName;
    public int Value;
}
