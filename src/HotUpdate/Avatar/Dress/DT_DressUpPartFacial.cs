/*
 * Applies a list of blend shapes to the head, to the mark points of the face and, where the part
 * has them, to its teeth. Bind must run first: it fetches the blend shape feature, maps the shape
 * names and collects the tooth renderers, but only fills BsParams without applying them. OnChange
 * applies a list through UpdateBlendShape, which resets everything before it sets the new values.
 * Release resets the face once more, as the head belongs to the outfit and not to this part.
 */
using System.Collections.Generic;
using AssetCfg;

/// <summary>A face shape, perhaps with teeth of its own.</summary>
public class DT_DressUpPartFacial : DT_DressUpPart
{
    const string SettingScene = "UserAvatarSettings";

    readonly HashSet<string> _mouseBsHash =
    [
        DressUpConst.MOUSE_ZHANG, DressUpConst.MOUSE_GRIN01, DressUpConst.MOUSE_GRIN02, DressUpConst.MOUSE_HARELIP, DressUpConst.MOUSE_CAT, DressUpConst.MOUSE_POUT,
    ];
    Dictionary<string, string> _markPointMapping_HeadDic;
    IBodyFeatureBlendShape _blendShap;
    bool _isTooth;
    List<SkinnedRenderer> _toothRender;

    public List<BSParam> BsParams { get; set; }

    /// <summary>From a shape of the head to that of the face's mark points.</summary>
    public Dictionary<string, string> markPointMapping_HeadDic => _markPointMapping_HeadDic ??= [];

    AvatarSkeletonController _avatarSkeleton => dtDressup?.avatarSkeletonController;

    internal override DT_DressUpPart Copy()
    {
        var copy = (DT_DressUpPartFacial)base.Copy();
        // These fields belong to one bound body, so the copy starts without them and must go
        // through Bind itself. A shared dictionary would be emptied for both parts by
        // UpdateFacialData, and _isTooth has to be cleared here because Bind only ever sets it to
        // true.
        copy._markPointMapping_HeadDic = null;
        copy._blendShap = null;
        copy._isTooth = false;
        copy._toothRender = null;
        copy.BsParams = null;
        return copy;
    }

    public override void Bind(DT_DressUp dressUp)
    {
        dtDressup = dressUp;
        _blendShap = dressUp.bodyController?.GetFeature<BodyFeatureBlendShape>();
        _toothRender = [];
        UpdateFacialData();
        if (GetConf<BlendShapeArtItem>() is not { } row)
            return;
        // The empty meshRenderName is what makes UpdateBlendShape send the value to the head.
        BsParams = [.. (row.BsLists ?? []).ConvertAll(b => new BSParam { meshRenderName = "", bsName = b.BsName, value = b.Value })];
        if (Model is not { } model)
            return;
        // Only a row with a GaFile brings teeth, which are bound to the skeleton like skinned
        // clothes.
        if (!string.IsNullOrEmpty(row.GaFile))
        {
            _isTooth = true;
            if (model is SkinDressPartModel teeth)
            {
                DT_DressUpPartCloth.BindToSkeleton(teeth, dressUp);
                _toothRender.AddRange(teeth.GetAllInChildren<SkinnedRenderer>());
            }
        }
        model.Transform.PutBelow(dressUp.childTM);
    }

    public void UpdateFacialData()
    {
        // Cleared before the checks, so that no names from an earlier skeleton remain when there
        // is no mesh now.
        markPointMapping_HeadDic.Clear();
        if (_avatarSkeleton == null || _avatarSkeleton.markPointSkin == null || _avatarSkeleton.markPointSkin.Mesh is not { } mesh)
            return;
        for (int i = 0; i < mesh.ShapeCount; i++)
        {
            string name = mesh.ShapeName(i);
            // The key is the name as the head uses it, the value the name on the mark-point mesh.
            // A name without the marker maps to itself.
            markPointMapping_HeadDic[name.Replace(DressUpConst.HEAD_BS_MARKPOINT, DressUpConst.HEAD_BS_LOD0)] = name;
        }
    }

    public override void OnChange(object value)
    {
        if (value is not List<BSParam> shapes || _avatarSkeleton == null)
            return;
        // Must precede the loop, so that the heads are remembered with the new shapes on them.
        // Values that are not a list of shapes are ignored.
        UpdateBlendShape(shapes);
        foreach (var head in new[] { _avatarSkeleton.headSkin, _avatarSkeleton.headSkinLOD1, _avatarSkeleton.headSkinLOD2 })
            if (head != null)
                BlendShapeController.Remember(head);
    }

    void SetOnHead(string name, float value) =>
        DressupUtility.SetLODValue(_blendShap, _avatarSkeleton.headSkin, _avatarSkeleton.headSkinLOD1, _avatarSkeleton.headSkinLOD2, name, value);

    public void UpdateBlendShape(List<BSParam> shapes)
    {
        if (_avatarSkeleton == null)
            return;
        // Starts from a clean face, so a shape missing from the new list does not linger from the
        // last one.
        ResetAll();
        bool isBig = false;
        foreach (var shape in shapes)
        {
            if (string.IsNullOrEmpty(shape.meshRenderName))
                SetOnHead(shape.bsName, shape.value);
            else if (_avatarSkeleton.GetBone(shape.meshRenderName) is { } bone)
                _blendShap?.SetBlendShape(bone.Get<SkinnedRenderer>(), shape.bsName, shape.value);
            // Face ornaments hang on this skin, so it takes the same value as the head, under its
            // own shape name.
            if (markPointMapping_HeadDic.TryGetValue(shape.bsName, out string mark))
                _blendShap?.SetBlendShape(_avatarSkeleton.markPointSkin, mark, shape.value);
            isBig |= shape.bsName == DressUpConst.MOUSE_BIG && !_mouseBsHash.Contains(shape.bsName);
            UpdateToothBS(shape.bsName, shape.value);
        }
        // Comes after the loop so that a value in the list cannot overwrite the smile.
        if (isBig && Scene.Active.Name == SettingScene)
            SetOnHead(DressUpConst.EXPRESSION_SMILE, 100);
    }

    public void UpdateToothBS(string name, float value)
    {
        if (!_isTooth || name != DressUpConst.MOUSE_DOWN || _toothRender == null)
            return;
        // Picks the last living renderer with, say, "_LOD1" in its name, or null when that level
        // has none.
        SkinnedRenderer Level(int level) => _toothRender.FindLast(r => r != null && r.Name.Contains("_LOD" + level));
        DressupUtility.SetLODValue(_blendShap, Level(0), Level(1), Level(2), name, value);
    }

    public void ResetAll()
    {
        if (_avatarSkeleton == null)
            return;
        foreach (var renderer in new[] { _avatarSkeleton.headSkin, _avatarSkeleton.headSkinLOD1, _avatarSkeleton.headSkinLOD2, _avatarSkeleton.markPointSkin })
            _blendShap?.ResetBlendShapeValues(renderer);
        // The teeth are not among the renderers above, so their one driven shape is set to zero
        // separately.
        UpdateToothBS(DressUpConst.MOUSE_DOWN, 0);
    }

    public override void Release()
    {
        // Runs before GiveBack, while the part still has the renderers it must reset.
        ResetAll();
        GiveBack();
    }
}
