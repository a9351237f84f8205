using System.Collections.Generic;
using AssetCfg;

namespace Content.Catalogue;

/// <summary>
/// Something that features load by an id: what it is made of, and what they need to know of it.
/// Written in content/catalogue as { "id": { these fields } }, or handed to <see cref="Build.Stage.Add(string, Asset)"/>.
/// </summary>
public sealed class Asset
{
    public EquipmentConfType Type;

    /// <summary>The template; none for what is only data.</summary>
    public string Model;

    /// <summary>Templates of an asset that has several.</summary>
    public List<string> Models;

    /// <summary>Further resources by the key that a row names them with.</summary>
    public OrderedDictionary<string, string> Resources;

    /// <summary>Lighter files for lesser devices: what takes which path's place.</summary>
    public Dictionary<string, string> Low, SuperLow;

    public string MinVersion;

    /// <summary>The number by which tables know the asset; made from the id when it is 0.</summary>
    public long PropertyId;

    public ClothArtItem ClothArtItem;
    public FacePasteArtItem FacePasteArtItem;
    public BlendShapeArtItem BlendShapeArtItem;
    public MultiMountArtItem MultiMountArtItem;
    public AssetConfArtItem AssetConfArtItem;
    public PrivateRoomItem PrivateRoomItem;
    public PrivateClimateItem PrivateClimateItem;
    public BeansTypeItem BeansTypeItem;
    public FloatingPictureItem FloatingPictureItem;
    public LudoPictureItem LudoPictureItem;

    /// <summary>The same for the same id in every build; 31 bits, since some tables have no room for more.</summary>
    public static long NumberOf(string id)
    {
        uint hash = 2166136261;
        foreach (char c in id)
            hash = (hash ^ c) * 16777619;
        return hash & 0x7FFFFFFF;
    }
}
