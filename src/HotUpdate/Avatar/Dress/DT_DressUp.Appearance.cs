/*
 * Brings the look of a dressed avatar in line with what it wears: face shapes, hidden pieces,
 * clipped skin, colours and head size. UpdateClothsBlendShapes comes first in a run, because it
 * works out from the clothes' records whether hair, head and body are hidden; ShowAllPart,
 * HideClothForMask and RefreshBodyClip only read those flags. Hiding in turn decides which default
 * clothes appear and how much skin is clipped, so HideClothForMask ends by refreshing both.
 * Materials and bone poses are remembered as the body and head came, so that colours and poses can
 * be taken back later.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

// How the whole looks: shapes, hidden parts, covered skin, colours.
public partial class DT_DressUp
{
    /// <summary>
    /// HeadWear is compared with a record's MainType, the three slot ids with its SlotsId.
    /// </summary>
    const int HeadWear = 1, EyeBrowSlotsId = 1002, EyeSlotsId = 1003, HairSlotsId = 1017;

    /// <summary>
    /// Like IsHideHead and IsHideBody, worked out afresh by UpdateClothsBlendShapes and outdated
    /// between a change of clothes and that call.
    /// </summary>
    bool _isHideHair;
    Bounds boundingBox;

    public bool IsHideHead { get; private set; }
    public bool IsHideBody { get; private set; }

    /// <summary>
    /// Null until CreateAvatarSkeleton has made the body controller.
    /// </summary>
    IBodyFeatureBlendShape Shapes => bodyController?.GetFeature<BodyFeatureBlendShape>();

    void SetOnHead(string shape, float value)
    {
        // Sets all three levels of detail alike, so that the face keeps its shape when the level
        // changes. Without a living skeleton controller nothing happens.
        if (avatarSkeletonController.Alive() is { } s)
            DressupUtility.SetLODValue(Shapes, s.headSkin, s.headSkinLOD1, s.headSkinLOD2, shape, value);
    }

    /// <summary>The face's own shapes, and those that what is worn asks for.</summary>
    public void UpdateClothsBlendShapes()
    {
        if (avatarSkeletonController == null)
            return;
        List<BSParam> shapes = [.. _facials.SelectMany(f => f.BsParams ?? [])];
        foreach (var facial in _facials)
            facial.OnChange(shapes);
        float big = shapes.Find(s => s.bsName == DressUpConst.HEAD_BS_BIG).value;
        // Cleared before the loop, where a piece may set it again through HeadBsVName; otherwise
        // the value from a piece taken off would stay.
        SetOnHead(DressUpConst.EARSOFF, 0);
        _isHideHair = IsHideHead = IsHideBody = false;
        DT_DressUpPartCloth hat = null, hair = null;
        var followers = new List<DT_DressUpPartCloth>();
        foreach (var part in _dressProperties)
        {
            if (part.GetConf() is not ClothArtItem row)
                continue;
            if (row.IsHat)
                hat = part;
            if (row.IsHair)
                hair = part;
            // One piece is enough to hide hair, head or body, whereas of several hats or hairs the
            // last one counts.
            _isHideHair |= row.HideHair;
            IsHideHead |= row.HideHead;
            IsHideBody |= row.HideBody;
            if (row.NeedHeadBs)
                followers.Add(part);
            // Only whole numbers count: "80" sets the shape to 80, while "12.5" or an empty text
            // leaves it as it is.
            if (!string.IsNullOrEmpty(row.HeadBsVName) && int.TryParse(row.HeadBsValue, CultureInfo.InvariantCulture, out int value))
                SetOnHead(row.HeadBsVName, value);
        }
        if (hair?.Model is { } hairModel)
            ShapeHair(hairModel.Transform, big, hat != null);
        // Ears of a suit make room for a hat as hair does.
        foreach (var part in _dressProperties)
            if (part != hair && part != hat && part.Model is { } model && model.GetInChildren<SkinnedRenderer>(true) is { Mesh: { } mesh } && mesh.ShapeIndex(DressUpConst.HEAD_BS_HAT) >= 0)
                ShapeHair(model.Transform, 0, hat != null);
        // A pass of its own, because until the first loop has ended a later piece can still change
        // a shape of the head.
        foreach (var part in followers)
            if (part.Model is { } model)
                DressupUtility.SetSameBSNameValue(avatarSkeletonController, Shapes, [.. model.GetAllInChildren<SkinnedRenderer>(true)]);
        avatarSkeletonController.avatarFaceOrnamentController.RemapUV();
    }

    void ShapeHair(Transform hair, float big, bool underHat)
    {
        SkinnedRenderer Child(int index) => index < hair.ChildCount ? hair.GetChild(index).Get<SkinnedRenderer>() : null;
        // A single child serves all three levels. With two children the third level is null, with
        // three or more the first three are used, and without children all are null.
        var (lod0, lod1, lod2) = hair.ChildCount == 1 ? (Child(0), Child(0), Child(0)) : (Child(0), Child(1), hair.ChildCount > 2 ? Child(2) : null);
        // With big at 40 and a hat the three shapes get 40, 40 and 100; without a hat they get 40,
        // 0 and 0. Pieces other than hair pass 0 for big, so only the last shape reacts to the
        // hat.
        DressupUtility.SetLODValue(Shapes, lod0, lod1, lod2, DressUpConst.HEAD_BS_BIG, big);
        DressupUtility.SetLODValue(Shapes, lod0, lod1, lod2, DressUpConst.HEAD_BS_BIGHAT, underHat ? big : 0);
        DressupUtility.SetLODValue(Shapes, lod0, lod1, lod2, DressUpConst.HEAD_BS_HAT, underHat ? 100 : 0);
    }

    /// <summary>Leaves out the skin below what is worn. Of each zone the last piece that says something counts.</summary>
    public void RefreshBodyClip()
    {
        if (bodyTM == null)
            return;
        float foot = 1, leg = 1, body = 1, arm = 1, hand = 1, body1 = 1, body2 = 1;
        // Default clothes come first, so that the outfit's own values override theirs.
        foreach (var part in _defaultCloth.Concat(_dressProperties))
        {
            // Hidden or missing pieces must not clip skin that one can see, so this has to run
            // again whenever a piece is shown or hidden.
            if (!IsSeen(part) || part.GetConf() is not ClothArtItem row)
                continue;
            // With a hidden body, an outfit piece that gives a foot value sets 0 instead: "0.3"
            // becomes 0, while the same text on a default piece stays 0.3.
            if (Read(row.FootThres, ref foot) && IsHideBody && !_defaultCloth.Contains(part))
                foot = 0;
            Read(row.LegWaistThres, ref leg);
            Read(row.BodyThres, ref body);
            Read(row.ArmThres, ref arm);
            Read(row.HandThres, ref hand);
            Read(row.BodyThres1, ref body1);
            Read(row.BodyThres2, ref body2);
        }
        AvatarBodyClipController.ApplySkinClip(bodyTM.SceneObject, new(Text(foot), Text(leg), Text(body), Text(arm), Text(hand), Text(body1), Text(body2)));

        // Always with a point, as 0.5 would become "0,5" under some system languages.
        static string Text(float value) => value.ToString(CultureInfo.InvariantCulture);

        static bool Read(string text, ref float value)
        {
            // An empty or unreadable text leaves the value of the earlier pieces, or the initial
            // 1, untouched.
            if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float read))
                return false;
            value = read;
            return true;
        }
    }

    public void ShowAllPart()
    {
        foreach (var part in _bodyHeads)
        {
            part.Show();
            // HideClothForMask scales a hidden head to zero. A run takes the bounds between these
            // two methods, so the head's model is measured at full scale.
            if (IsHideHead && part.Model is { } model)
                model.Transform.LocalScale = Vector3.One;
        }
        foreach (var part in _dressProperties)
            SetShown(part, !(_isHideHair && part.IsHair));
        foreach (var part in _facials)
            part.Show();
    }

    static void SetShown(DT_DressUpPart part, bool shown)
    {
        if (shown)
            part.Show();
        else
            part.Hide();
    }

    internal void SetClothMask(SlotBites mask)
    {
        _clothMask = mask;
        // During a run the mask is only stored; the run applies it when it calls HideClothForMask
        // near its end.
        if (com.isDressUpComplete)
            HideClothForMask();
    }

    /// <summary>Hides what stands on blocked slots, and whatever a hidden head would carry.</summary>
    public void HideClothForMask()
    {
        var blocked = InitialMask | _clothMask;
        foreach (var part in _dressProperties)
        {
            var row = part.GetConf() as SlotsConfItem;
            // Three reasons to hide, each enough: hair under a piece that hides it, a blocked
            // slot, or headwear on a hidden head. A piece without a slot record counts as blocked
            // as soon as any slot is.
            bool hidden = _isHideHair && part.IsHair
                || blocked.NotZero && (row == null || SlotBites.FromString(row.Slots).Conflict(blocked))
                || IsHideHead && row?.MainType == HeadWear;
            SetShown(part, !hidden);
        }
        if (_bodyHeads.Find(p => p.Type == E_DressupPartType.Head) is { } head)
        {
            if (head.Model is { } model)
                model.Transform.LocalScale = IsHideHead ? Vector3.Zero : Vector3.One;
            else
                YLog.Error("skinEntity is null!!!");
        }
        // The order matters: default clothes depend on which pieces were just hidden, and the skin
        // clip on both.
        RefreshDefaultClothState();
        RefreshBodyClip();
    }

    /// <summary>From the avatar's place.</summary>
    public Bounds GetBounds() => boundingBox;

    public void RecalculateBounds()
    {
        // Without a model the former box stays.
        if (modelTM != null)
            GameUtility.RecalculateBounds(owner.SceneObject, out boundingBox);
    }

    public void InitPartColor(Equipments equipments)
    {
        // Only stores the colours, each with the first shade record of the same tag or null if
        // there is none; they show after the next RefreshPartColor.
        foreach (var color in equipments.color_info ?? [])
            if (color != null)
                DressupUtility.SetPartColorData(Model.PartColorDatas, new() { colorInfo = color, clolor_shade_info = equipments.clolor_shade_info?.Find(s => s?.tag == color.tag) });
    }

    public void UpdatePartColor(PartColorMessage message)
    {
        DressupUtility.SetPartColorData(Model.PartColorDatas, message);
        RefreshPartColor(false);
    }

    public void RefreshPartColor(bool isForce)
    {
        var colors = Model.PartColorDatas;
        foreach (var part in _dressProperties)
        {
            if (part.GetConf() is not SlotsConfItem row || part.Model is not { } model)
                continue;
            if (row.SlotsId == EyeBrowSlotsId)
                DressupUtility.SetLitAddColor(colors, model.SceneObject, "EyeBrowColor");
            else if (row.SlotsId == EyeSlotsId)
                DressupUtility.SetLitAddColor(colors, model.SceneObject, "EyeColor");
            else if (row.SlotsId == HairSlotsId)
                DressupUtility.SetHairColor(colors, row as ClothArtItem, model.SceneObject, Model.QVModel);
        }
        // Clothes, brows, eyes and hair above can be coloured without a skeleton; skin and
        // stickers can't.
        if (avatarSkeletonController == null)
            return;
        var s = avatarSkeletonController;
        SkinnedRenderer[] skins = [s.headSkin, s.headSkinLOD1, s.headSkinLOD2, s.bodySkin, s.bodySkinLOD1, s.bodySkinLOD2];
        if (colors.TryGetValue("SkinColor", out var skin) && skin.firstColor != null)
        {
            // Remembers that the skin was tinted, so that the bare material is put back once when
            // the colour disappears and not at every refresh.
            hasSkinColor = true;
            var selected = DressupUtility.ParseColor(skin.firstColor.select_color);
            foreach (var renderer in skins)
                DressupUtility.UpdateSkinColor(renderer, Model.GetBaseMap(renderer), skin, selected);
            if (skin.firstColor.color_type > 0)
                s.avatarMakeupController.ReBindOriginBase(skin.firstColor.color_type, isForce);
        }
        else if (hasSkinColor)
        {
            hasSkinColor = false;
            foreach (var renderer in skins)
                if (renderer != null && bareMaterials.TryGetValue(renderer.Name, out var bare))
                    DressupUtility.ResetSkinColor(renderer, Model.GetBaseMap(renderer), bare[0]);
            s.avatarMakeupController.ReBindOriginBase(1, isForce);
        }
        if (_stickers.Count == 0)
            return;
        foreach (var sticker in _stickers)
            sticker.OnChange(null);
        // At once, or the bare face would show for a frame.
        bodyController?.GetFeature<BodyFeatureTextureMakeup>().DoBlendTexturePSManual();
    }

    /// <summary>Hangs the effects of special suits on their bones.</summary>
    public void T0SuitHandle()
    {
        // The pattern also fails on a missing record or a missing list, so only pieces with at
        // least one mount and an effect list id get here.
        foreach (var part in _dressProperties)
            if (part.GetConf() is ClothArtItem { EffectMountInfoList.Count: > 0 } row && !string.IsNullOrEmpty(row.EffectListId))
                part.BindEffectMountClothPart(row);
    }

    public void ResetBodyBaseTexture() => ResetMaterial(DressUpConst.cDefaultBody, "body");

    public void ResetHeadBaseTexture() => ResetMaterial(DressUpConst.cDefaultHead, "head");

    /// <summary>As the model's template has it.</summary>
    void ResetMaterial(string assetId, string prefix)
    {
        // Without such a part, or as long as it has no model, nothing is reset.
        if (GetPart(GetAssetString(assetId))?.Model is not { } model)
            return;
        foreach (var renderer in model.GetAllInChildren<SkinnedRenderer>())
            if (renderer.Name.StartsWith(prefix) && bareMaterials.TryGetValue(renderer.Name, out var bare))
                renderer.SharedMaterials = bare;
    }

    /// <summary>
    /// Keyed by renderer name for body and head together, so a newer model with the same names
    /// replaces the entries of the former one.
    /// </summary>
    readonly Dictionary<string, Material[]> bareMaterials = [];
    bool hasSkinColor;
    readonly Dictionary<string, (Vector3 Position, Quaternion Rotation, Vector3 Scale)> restPose = [];

    /// <summary>Remembers a body or head as it came.</summary>
    internal void Remember(SkinEntity model)
    {
        foreach (var renderer in model.GetAllInChildren<SkinnedRenderer>(true))
            bareMaterials[renderer.Name] = [.. renderer.SharedMaterials];
        // Only the body's bones are remembered, so bodyTM must already point to the new body when
        // this is called.
        if (model.Transform == bodyTM)
            Walk(bodyTM, node => restPose[node.Name] = (node.LocalPosition, node.LocalRotation, node.LocalScale));
    }

    public void ResetAvatarBodySkeletonData()
    {
        if (bodyTM != null)
            Walk(bodyTM, node =>
            {
                // Nodes that didn't come with the body, such as things hung on it later, have no
                // entry and keep their pose.
                if (restPose.TryGetValue(node.Name, out var rest))
                    (node.LocalPosition, node.LocalRotation, node.LocalScale) = rest;
            });
        // The rest pose has just overwritten the head's scale, so the wanted size is set again.
        SizeHead(com.HeadSize);
    }

    /// <summary>With all that is worn on it.</summary>
    internal void SizeHead(float size)
    {
        // Scales the parent of the named node evenly on all axes; without a body or that node
        // nothing happens.
        if (bodyTM != null && Utility.FindChildByName(bodyTM, DressUpConst.HeadName)?.Parent is { } head)
            head.LocalScale = new(size);
    }

    static void Walk(Transform above, System.Action<Transform> visit)
    {
        // Visits a node before its children, but not the starting node. Of nodes with the same
        // name the last visited one stays in restPose.
        for (int i = 0; i < above.ChildCount; i++)
        {
            visit(above.GetChild(i));
            Walk(above.GetChild(i), visit);
        }
    }
}
