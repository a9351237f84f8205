/*
 * Fits a worn piece to the body and applies the hand and foot poses it asks for. Bind stores the
 * outfit, then goes by the type of the config row: face ornaments hang on the mark-point skin,
 * while clothes are either skinned to the skeleton or attached to one named bone, with effect
 * mounts placed afterwards. Poses are separate from binding: Show applies them, and Hide and
 * Release take them off. The skeleton belongs to the whole outfit, so the piece remembers which
 * poses it set and undoes only those.
 */
using System.Globalization;
using AssetCfg;
using Cfg;

/// <summary>Whatever is worn on slots of the body: clothes, hair, eyes, ornaments of the face.</summary>
public class DT_DressUpPartCloth : DT_DressUpPart
{
    /// <summary>
    /// Record which poses this piece has put on the skeleton; RefreshBone sets them and ResetBone
    /// clears them.
    /// </summary>
    bool _hasHandPoseL, _hasHandPoseR, _hasFootType;

    public bool IsHair { get; set; }

    internal override string ResourcePath
    {
        get
        {
            var paths = AssetUtility.LoadAssetItemResourcePathList(AssetId) ?? [];
            // Reading the path also sets this flag: two paths make it true, one or none false.
            // Code that relies on the flag needs ResourcePath to have been read first.
            isMultiModelPart = paths.Count > 1;
            return AssetUtility.MakeAssetResPath(paths);
        }
    }

    public override void Bind(DT_DressUp dressUp)
    {
        // Has to come first, since the binding methods below reach the skeleton through it.
        dtDressup = dressUp;
        var row = GetConf<SlotsConfItem>();
        if (row is MultiMountArtItem ornament)
        {
            BindFaceOrnament(ornament);
            return;
        }
        if (row is not ClothArtItem cloth)
            return;
        IsHair = cloth.IsHair;
        if (string.IsNullOrEmpty(cloth.BoneJointName))
            BindSkinClothPart();
        else
            BindAttachClothPart();
        // Mounts are placed here only for a piece that names no effect list of its own.
        if (string.IsNullOrEmpty(cloth.EffectListId) && cloth.EffectMountInfoList is { Count: > 0 })
            BindEffectMountClothPart(cloth);
    }

    public void BindSkinClothPart()
    {
        if (Model is not SkinDressPartModel model)
            return;
        BindToSkeleton(model, dtDressup);
        model.Transform.PutBelow(dtDressup.childTM);
    }

    internal static void BindToSkeleton(SkinDressPartModel model, DT_DressUp dressUp)
    {
        // The mapping is worked out only while the model has none; later binds reuse the one
        // stored on it.
        if (model.boneMapping == null)
            BodyUtils.SaveBones(model.SceneObject, dressUp.avatarSkeletonController, ref model.boneMapping, ref model.rootBones);
        BodyUtils.BindBones(model.SceneObject, dressUp.bodyTM, dressUp.avatarSkeletonController, model.boneMapping, model.rootBones);
    }

    public void BindAttachClothPart()
    {
        // If the bone is not found the model stays where it is, without an error.
        if (Model is { } model && GetConf<ClothArtItem>() is { } row && dtDressup.avatarSkeletonController.GetBone(row.BoneJointName) is { } bone)
            model.Transform.PutBelow(bone);
    }

    /// <summary>Hangs the effects that came with the model on their bones.</summary>
    public void BindEffectMountClothPart(ClothArtItem row)
    {
        if (Model is not SkinDressPartModel model)
            return;
        foreach (var mount in row.EffectMountInfoList)
            if (model.EffectMountList.TryGetValue(mount, out var node) && node != null)
                TrySetParent(node, mount);
    }

    bool TrySetParent(Transform node, EffectMountInfo mount)
    {
        // The pattern ignores any == operator that the type defines, so the second test is not
        // redundant.
        if (dtDressup.avatarSkeletonController.GetBone(mount.boneJointName) is not { } bone || bone == null)
            return false;
        // The parent comes before the placement, because local position, rotation and scale are
        // relative to it. Only the first prTrans entry is used.
        node.PutBelow(bone);
        if (mount.prTrans is { Count: > 0 })
        {
            var place = mount.prTrans[0];
            node.LocalPosition = place.Position;
            node.LocalEuler = place.Rotation;
            node.LocalScale = place.Scale;
        }
        return true;
    }

    public void BindFaceOrnament(MultiMountArtItem row)
    {
        var skeleton = dtDressup.avatarSkeletonController;
        if (skeleton == null || skeleton.markPointSkin == null)
        {
            YLog.Error("avatarSkeletonController.markPointSkin is empty");
            return;
        }
        if (Model is not SkinDressPartModel model)
            return;
        model.Transform.SetParent(skeleton.markPointSkin.Transform, false);
        if (model is SkinMultiDressPartModel pieces)
        {
            // Pieces and places are paired by index up to the shorter list: with three pieces and
            // two places the third keeps its name, yet is still handed to the controller.
            for (int i = 0; i < row.MultiUv.Count && i < pieces.gameObjects.Count; i++)
                pieces.gameObjects[i].Name = PlaceName(row.MultiUv[i]);
            skeleton.avatarFaceOrnamentController.SetFaceOrnaments(pieces.gameObjects);
        }
        else if (row.MultiUv.Count > 0)
        {
            model.SceneObject.Name = PlaceName(row.MultiUv[0]);
            skeleton.avatarFaceOrnamentController.SetFaceOrnaments([model.SceneObject]);
        }
        model.isUsePool = false;
    }

    /// <summary>
    /// Pads to three digits, so UvID 7 gives "007" in any culture. The name must be set before the
    /// controller receives the object.
    /// </summary>
    static string PlaceName(uv_item place) => place.UvID.ToString("d3", CultureInfo.InvariantCulture);

    /// <summary>The hands and feet that this piece wants.</summary>
    public void RefreshBone(ClothArtItem row)
    {
        if (row == null || dtDressup?.avatarSkeletonController is not { } skeleton || skeleton == null)
            return;
        if (int.TryParse(row.HandHoldParams, out int hand) && Conf.Get<HandTypeDataConf>().TryGetDataById(hand, out var handPose))
        {
            string bone = row.BoneJointName ?? "";
            // A capital L or R anywhere in the bone name picks the hand, and a name with both
            // poses both. Without a bone name neither is set.
            if (bone.Contains('L') && !_hasHandPoseL)
            {
                // Marked before BoneData is read, so that ResetBone still restores the hand if the
                // read throws.
                _hasHandPoseL = true;
                skeleton.avatarHandController.SetData(true, handPose.BoneData);
            }
            if (bone.Contains('R') && !_hasHandPoseR)
            {
                _hasHandPoseR = true;
                skeleton.avatarHandController.SetData(false, handPose.BoneData);
            }
        }
        if (int.TryParse(row.FootType, out int foot) && Conf.Get<FootTypeDataConf>().TryGetDataById(foot, out var footPose))
        {
            _hasFootType = true;
            skeleton.avatarFootController.SetData(footPose.BoneData);
        }
    }

    public void ResetBone()
    {
        if (dtDressup?.avatarSkeletonController is not { } skeleton || skeleton == null)
            return;
        if (_hasHandPoseL)
            skeleton.avatarHandController.RecoverData(true);
        if (_hasHandPoseR)
            skeleton.avatarHandController.RecoverData(false);
        if (_hasFootType)
            skeleton.avatarFootController.SetData(null);
        _hasHandPoseL = _hasHandPoseR = _hasFootType = false;
    }

    public override void Show()
    {
        // Clears the hand flags first; otherwise showing the piece again would skip its hand
        // poses.
        ResetBone();
        try
        {
            RefreshBone(GetConf() as ClothArtItem);
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            // Pose data that fails to parse costs only the pose: the error is logged and the piece
            // is still shown.
            YLog.Error(e, AssetId);
        }
        base.Show();
    }

    public override void Hide()
    {
        ResetBone();
        base.Hide();
    }

    public override void OnChange(object value) { }

    public override void Release()
    {
        ResetBone();
        GiveBack();
    }
}
