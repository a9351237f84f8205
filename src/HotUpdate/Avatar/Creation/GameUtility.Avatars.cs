/*
 * Turns outfit records into dress-up data and that data into avatars. CreateDressUp starts from a
 * bare body and head and adds the clothes, face, stickers and colours of one status; the avatar
 * methods hand the result to a world, many of them through DataUtility, which falls back to
 * default clothes. CreateAvatarImmediately gives a default avatar first and lets DressLater change
 * it once the real clothes are preloaded. The rest finds complete suits, builds test outfits and
 * measures an object's meshes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using AssetCfg;
using Cfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>From an outfit record to an avatar in a world.</summary>
public static partial class GameUtility
{
    /// <summary>The everyday status.</summary>
    public const string Normal = "normal";

    /// <summary>Body and head, and nothing to wear.</summary>
    public static DT_DressUp BareDressUp(string state)
    {
        var data = new DT_DressUp(state);
        foreach (var (id, type) in new[] { (DressUpConst.cDefaultBody, E_DressupPartType.Body), (DressUpConst.cDefaultHead, E_DressupPartType.Head) })
            data.Add_BodyHeads(new() { AssetId = AssetUtility.LoadAssetItemResourcePath(id, 0), Type = type, skinID = SkinIdGenerator.GenId() });
        return data;
    }

    /// <summary>The outfit of one status; null when the record has none.</summary>
    /// <param name="checkAsset">Leaves out what the catalogue can't resolve.</param>
    public static DT_DressUp CreateDressUp(string state, Equipments equipments, bool checkAsset)
    {
        if (equipments?.dress == null)
            return null;
        // A status that is present but null counts as not chosen, and the everyday clothes stand
        // in for it.
        bool isChosen = equipments.dress.TryGetValue(state, out var worn) && worn != null;
        if (!isChosen && (!equipments.dress.TryGetValue(Normal, out worn) || worn == null))
        {
            YLog.Error("UserAsset dress is null");
            return null;
        }
        var data = BareDressUp(state);
        // Clothes chosen for this status are taken whole; only borrowed everyday ones are
        // filtered. A chosen status with a null list therefore wears nothing.
        foreach (string id in isChosen ? worn.item ?? [] : PiecesFor(state, worn.item ?? []))
        {
            if (checkAsset && AssetUtility.LoadAssetItemResourcePathList(id) is not { Count: > 0 })
                YLog.Error("warning!!! asset path is empty:" + id);
            else
                data.Add_DressProperties(new() { AssetId = id, Type = E_DressupPartType.DressUp, skinID = SkinIdGenerator.GenId() });
        }
        // Unlike clothes and stickers, a facial piece that can't be resolved is left out without a
        // log entry.
        foreach (string id in equipments.facial ?? [])
            if (!checkAsset || AssetUtility.LoadAssetItemResourcePath(id, 0) != "")
                data.Add_Facials(new() { AssetId = id, Type = E_DressupPartType.Facial, skinID = SkinIdGenerator.GenId() });
        foreach (string id in equipments.sticker ?? [])
        {
            if (checkAsset && AssetUtility.LoadAssetItemResourcePath(id, 0) == "")
                YLog.Error("warning!!! asset path is empty:" + id);
            else
                data.Add_Stickers(new() { AssetId = id });
        }
        AddColors(data, equipments);
        data.Model.QVModel = equipments.qv_model == 1;
        return data;
    }

    /// <summary>Who has chosen nothing for it keeps on what goes with it: no shoes in bed.</summary>
    static IEnumerable<string> PiecesFor(string state, IEnumerable<string> usual)
    {
        // A status without a row gets flag 0, which lets every piece through.
        int flag = Conf.Get<DressTypeDataConf>().Dic.Values.FirstOrDefault(row => row.Key == state)?.Flag ?? 0;
        // With flag 4, a piece whose ClothState is 3 is dropped, as 3 & 4 is 0, while 6 stays, as
        // 6 & 4 is 4. Pieces with state 0, or that aren't ClothArtItem, stay for every status.
        return usual.Where(id => flag == 0 || AssetConfig<ClothArtItem>.Get(id) is not { ClothState: not 0 and var states } || (states & flag) != 0);
    }

    static void AddColors(DT_DressUp data, Equipments equipments)
    {
        // Each colour is paired with the shade of the same tag; without such a shade secondColor
        // is null. Colours that are null or have no tag are skipped.
        foreach (var color in equipments.color_info ?? [])
            if (color?.tag != null)
                data.Model.AddColor(color.tag, new ColorInfo { firstColor = color, secondColor = equipments.clolor_shade_info?.Find(s => s?.tag == color.tag) });
    }

    public static DT_DressUp CreateDefaultDressUp(string status)
    {
        var data = BareDressUp(status);
        data.RefreshToDefaultDressUp();
        return data;
    }

    public static ET_Avatar CreateDefaultAvatar(LogicWorld world, Vector3 position) => world.CreateAvatar<ET_Avatar>(CreateDefaultDressUp(Normal), position);

    /// <summary>
    /// Takes the record as it is, with no default outfit: null equipments give a null avatar.
    /// </summary>
    public static ET_Avatar CreateMyAvatar(Equipments equipments, LogicWorld world)
    {
        if (equipments != null)
            return world.CreateAvatar<ET_Avatar>(equipments, Normal);
        YLog.Error("Equipments can be null!!!!");
        return null;
    }

    public static ET_Avatar CreateAvatarWithDefault(Equipments userAsset, LogicWorld world) =>
        world.CreateAvatar<ET_Avatar>(DataUtility.MakeDressUpWithDefault(userAsset, false));

    public static ET_Avatar CreateMyAvatarWithDefault(LogicWorld world) =>
        world.CreateAvatar<ET_Avatar>(DataUtility.MakeMyDressUpWithDefault(), Vector3.Zero);

    /// <summary>
    /// Asks for checked assets, so pieces the catalogue can't resolve are left out before anything
    /// is preloaded.
    /// </summary>
    public static ET_Avatar CreateAvatarImmediately(
        Equipments equipments, LogicWorld world, Action onSuccess = null, Action onFail = null, Action onDefaultAvatarSuccess = null, int initialMaskId = -1) =>
        CreateAvatarImmediately(DataUtility.MakeDressUpWithDefault(equipments, true), world, onSuccess, onFail, onDefaultAvatarSuccess, initialMaskId);

    /// <summary>A bare avatar at once; its clothes follow when they have been fetched.</summary>
    public static ET_Avatar CreateAvatarImmediately(
        DT_DressUp dressUp, LogicWorld world, Action onSuccess = null, Action onFail = null, Action onDefaultAvatarSuccess = null, int initialMaskId = -1)
    {
        // The caller gets this avatar before its clothes are there, so it waits at the parking
        // place in default dress.
        var avatar = CreateDefaultAvatar(world, LogicWorld.Parking);
        // With a null dressUp the default look is final and none of the callbacks is called.
        if (dressUp != null)
            new DressLater(avatar, dressUp, onSuccess, onFail, onDefaultAvatarSuccess, initialMaskId).Begin();
        return avatar;
    }

    /// <summary>
    /// Dresses in steps: wait for the default look, preload the real outfit, apply it, wait again,
    /// then report. The component has one completion handler, which the steps use in turn.
    /// </summary>
    sealed class DressLater(ET_Avatar avatar, DT_DressUp dressUp, Action onSuccess, Action onFail, Action onDefaultAvatarSuccess, int initialMaskId)
    {
        static readonly SlotBites carried = SlotBites.FromString("0800000000600000");

        readonly CM_DressUp component = avatar.GetCom<CM_DressUp>();

        /// <summary>
        /// The avatar may be destroyed during any wait; from then on the remaining steps and
        /// callbacks are dropped.
        /// </summary>
        bool IsGone => avatar.SceneObject == null;

        public void Begin() => component.onDressUpComplete = () =>
        {
            // Cleared first, so that another completion during the preload can't start this step
            // again.
            component.onDressUpComplete = null;
            if (IsGone)
                return;
            onDefaultAvatarSuccess?.Invoke();
            PreLoadDTDress(dressUp, _ => Change(), path => Fail("PreLoadDTDress failed, assetId:" + path));
        };

        void Change()
        {
            if (IsGone)
                return;
            // An id without a row, such as the default -1 if the table has none, leaves the
            // outfit's mask alone.
            if (Conf.Get<SlotTypeConf>().TryGetDataById(initialMaskId, out var row))
                dressUp.InitialMask = SlotBites.FromString(row.SlotId);
            // The mask must be in the data before this call applies it.
            avatar.RefreshDressUpData(dressUp);
            component.onDressUpComplete = () =>
            {
                if (IsGone)
                    return;
                component.UpdateClothHideMask(carried);
                onSuccess?.Invoke();
            };
        }

        /// <summary>
        /// The avatar keeps its default look; only onFail tells the caller that the clothes didn't
        /// come.
        /// </summary>
        void Fail(string why)
        {
            if (IsGone)
                return;
            YLog.Error(why);
            component.onDressUpComplete = null;
            onFail?.Invoke();
        }
    }

    public static int PreLoadDTDress(DT_DressUp dtDressUp, Action<int> onSuccess, Action<string> onFail) => PreloadFactory.Instance.PreLoadDTDress(dtDressUp, onSuccess, onFail);

    /// <summary>From a record in a file beside the packages, for trying things out.</summary>
    public static DT_DressUp CreateTestDressUp()
    {
        var record = Json.Read<RequestUserDetailInfosMsg>(File.ReadAllText(Path.Combine(Runtime.PackagedFolder, "EditAvatarData.txt")));
        var own = record.GetEquipments();
        // Only clothes, face and stickers are taken over; colours and the model flag are left
        // behind.
        return CreateDressUp(Normal, new() { dress = own.dress, facial = own.facial, sticker = own.sticker }, false);
    }

    public static ET_Avatar CreateTestAvatar(LogicWorld world) => world.CreateAvatar<ET_Avatar>(CreateTestDressUp());

    /// <summary>All statuses in one outfit, each piece sorted by what the catalogue says it is.</summary>
    public static DT_DressUp CreateDressUp1(string state, Equipments equipments, bool qv_model)
    {
        // Needs equipments and its dress to be non-null, unlike CreateDressUp.
        var data = BareDressUp(state);
        foreach (var worn in equipments.dress.Values)
            foreach (string id in worn?.item ?? [])
            {
                var row = AssetConfig.GetByAssetId(id);
                if (row == null)
                {
                    YLog.Error($"AddDressUpPart error, assetId:{id} not found");
                    break;
                }
                if (DT_DressUp.CreatePart(id, row) is { } part)
                    data.AddDressUpPart(part);
                else
                    YLog.Error("confItem is not a valid type, assetId:" + id);
            }
        AddColors(data, equipments);
        data.Model.QVModel = qv_model;
        return data;
    }

    /// <summary>The special suits that are all there.</summary>
    public static List<EffectList> TryGetSkillEffectsFromToSuitByAssetIds(List<string> assetIds)
    {
        // Each suit met so far, with the pieces still missing from it. Being ordered, it returns
        // suits in the order in which their first piece appears in the list.
        var needs = new System.Collections.Generic.OrderedDictionary<int, (EffectList Row, HashSet<string> Missing)>();
        foreach (string id in assetIds)
        {
            // Only clothes whose EffectListId is a positive number belong to a suit.
            if (AssetConfig.GetByAssetId(id) is not ClothArtItem cloth || !int.TryParse(cloth.EffectListId, out int suit) || suit <= 0)
                continue;
            // The first piece of a suit sets up its full list. Tables may use the full-width comma
            // too, so both kinds separate: "a，b,c" gives three ids.
            if (!needs.ContainsKey(suit) && Conf.Get<EffectListConf>().TryGetDataById(suit, out var row))
                needs.Add(suit, (row, [.. row.Assetlist.Replace('，', ',').Split(',')]));
            // For a suit of a, b and c, wearing a and c leaves b missing and the suit is left out;
            // with b as well the set is empty and it counts. Duplicates change nothing.
            if (needs.TryGetValue(suit, out var need))
                need.Missing.Remove(id);
        }
        return [.. needs.Values.Where(n => n.Missing.Count == 0).Select(n => n.Row)];
    }

    /// <summary>
    /// An unknown user, or one without everyday clothes, gets an empty list.
    /// </summary>
    public static List<EffectList> TryGetSkillEffectsFromT0SuitByUid(string uid) =>
        DataManager.TryGetAssetUserInfo(uid, out var info) && info?.user_asset?.dress?.GetValueOrDefault(Normal)?.item is { } worn ? TryGetSkillEffectsFromToSuitByAssetIds(worn) : [];

    public static List<EffectList> TryGetMySkillEffectsFromT0Suit() => TryGetSkillEffectsFromT0SuitByUid(DataManager.GetMyUid());

    /// <summary>
    /// Makes the form that a resource name with several paths has in InstantiateResData.
    /// </summary>
    public static string MakeAssetResPath(List<string> assetResPathList) => string.Join(',', assetResPathList);

    /// <summary>
    /// True for an empty list as well.
    /// </summary>
    public static bool CheckListAllPrefab(List<string> resList) => resList.TrueForAll(p => p.EndsWith(".prefab"));

    /// <summary>The box around its meshes and its own place, as seen from there.</summary>
    public static void RecalculateBounds(SceneObject o, out Bounds boundingBox)
    {
        // The empty box at the origin stands for the object's own place, which is why that place
        // is inside the result.
        boundingBox = default;
        var at = o.Transform.Position;
        foreach (var renderer in o.GetAllInChildren<Renderer>())
        {
            if (renderer is not (MeshRenderer or SkinnedRenderer) || !renderer.SceneObject.IsActive)
                continue;
            var box = renderer.Bounds;
            // Only the position is taken off, not rotation or scale: with the object at (5, 0, 0),
            // a mesh centred on (6, 1, 0) counts as centred on (1, 1, 0).
            box.Center -= at;
            boundingBox.Include(box);
        }
    }
}
