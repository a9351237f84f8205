/*
 * Keeps an outfit's state apart from its parts: colours by tag, bare textures by the id of the
 * renderer's scene object, and the makeup layers that stickers fill. Data_Dress describes an
 * outfit by asset ids and colours alone, and ToDTDressUp builds the live one by adding them to a
 * bare outfit. UpdateBaseMap has to run while the materials still carry their bare textures,
 * because GetBaseMap hands out what it found.
 */
using System.Collections.Generic;
using System.Numerics;

public struct StickerMakeupTexture
{
    public Texture texture;
    public Color color;
}

/// <summary>One layer of makeup and its rectangle on the face's texture, measured from the upper left.</summary>
public struct StickerAvatarPartConf
{
    /// <summary>
    /// Equals the entry's place in the table once a sticker has filled it; an empty entry has 0
    /// wherever it stands.
    /// </summary>
    public int layerIndex;
    public Vector2 startUV, endUV;
    public StickerMakeupTexture baseTex, msoTex, bumpTex;
}

/// <summary>Colours of an outfit, the bare textures of body and head, and the layers of makeup.</summary>
public class DressupData
{
    public Dictionary<string, ColorInfo> PartColorDatas = [];
    public Dictionary<int, Texture> _baseMaps = [];
    public bool QVModel;
    public StickerAvatarPartConf[] _aryConf = new StickerAvatarPartConf[6];

    /// <summary>
    /// The makeup layers stay as they are: stickers wipe their own in Release.
    /// </summary>
    public void Dispose()
    {
        _baseMaps.Clear();
        PartColorDatas.Clear();
        QVModel = false;
    }

    /// <summary>
    /// Colours, flag and layers are replaced, but base maps are merged, so ids known only here keep
    /// their texture. The collections are copied, so that later entries in one model don't show up
    /// in the other.
    /// </summary>
    public void UpdateModel(DressupData other)
    {
        PartColorDatas = new(other.PartColorDatas);
        foreach (var (id, texture) in other._baseMaps ?? [])
            _baseMaps[id] = texture;
        QVModel = other.QVModel;
        _aryConf = [.. other._aryConf];
    }

    public void AddColor(string tag, ColorInfo color) => PartColorDatas[tag] = color;

    public void UpdateBaseMap(SkinEntity model)
    {
        foreach (var renderer in model.GetAllInChildren<SkinnedRenderer>(true))
        {
            if (renderer.Material is not { } material)
            {
                YLog.Error("UpdateBaseMap material is null, name : " + renderer.Name);
                continue;
            }
            // Both properties write to the same key, so Albedo wins in a material that has both.
            foreach (string property in new[] { AvatarShaderConstants.BaseMap, AvatarShaderConstants.Albedo })
                if (material.Has(property))
                    _baseMaps[renderer.SceneObject.Id] = material.GetTexture(property);
            if (material.Has(AvatarShaderConstants.CurveFactor))
                material.SetFloat(AvatarShaderConstants.CurveFactor, AvatarShaderConstants.DefaultHeadCurveFactor);
        }
    }

    public Texture GetBaseMap(SkinnedRenderer renderer) => renderer == null ? null : _baseMaps.GetValueOrDefault(renderer.SceneObject.Id);

    public DressupData Clone() => new() { PartColorDatas = new(PartColorDatas), _baseMaps = new(_baseMaps), QVModel = QVModel };
}

/// <summary>An outfit in words.</summary>
public class Data_Dress
{
    public List<string> dressProperties = [];
    public List<string> facials = [];
    public List<string> stickers = [];

    public Dictionary<string, ColorInfo> ColorInfos { get; set; } = [];

    public DT_DressUp ToDTDressUp()
    {
        var data = GameUtility.BareDressUp(GameUtility.Normal);
        foreach (string id in dressProperties)
            data.Add_DressProperties(new() { AssetId = id, Type = E_DressupPartType.DressUp, skinID = SkinIdGenerator.GenId() });
        foreach (string id in facials)
            data.Add_Facials(new() { AssetId = id, Type = E_DressupPartType.Facial, skinID = SkinIdGenerator.GenId() });
        foreach (string id in stickers)
            data.Add_Stickers(new() { AssetId = id });
        // Colours go in last and overwrite a tag that the bare outfit already has.
        foreach (var (tag, color) in ColorInfos)
            data.Model.AddColor(tag, color);
        return data;
    }
}
