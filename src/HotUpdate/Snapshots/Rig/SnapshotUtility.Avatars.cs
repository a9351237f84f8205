using System;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Vector3 = System.Numerics.Vector3;

// Who is photographed, and what they leave out.
public static partial class SnapshotUtility
{
    const string Layer = "Snapshot", CarriedSlots = "0800000000600000";
    const int VipEffectSlots = 1064, CarryingSlots = 2008;

    /// <summary>Not the fitting room, which takes its avatars along when it closes.</summary>
    internal static LogicWorld World => Game.BasicWorld;

    /// <summary>Looks once a frame.</summary>
    public static async Task Until(Func<bool> condition, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        while (!condition())
        {
            await Loop.NextFrame();
            token.ThrowIfCancellationRequested();
        }
    }

    public static DT_DressUp CreateDressUp(Equipments equipments) => DataUtility.MakeDressUpWithDefault(equipments, true);

    /// <summary>In full detail, and gone again when it can't be dressed or isn't wanted any more.</summary>
    public static async Task<ET_Avatar> WaitCreateAvatar(Equipments equipments, Transform parent, Vector3 position, Vector3 eulerAngles,
        int initialMaskId, CancellationToken token)
    {
        bool dressed = false, failed = false;
        var avatar = GameUtility.CreateAvatarImmediately(equipments, World, () => dressed = true, () => failed = true,
            initialMaskId: initialMaskId);
        try
        {
            await Until(() => dressed || (failed ? throw new InvalidOperationException("the outfit couldn't be fetched") : false), token);
        }
        catch
        {
            avatar.SetDestroy(true);
            throw;
        }
        ShowAllDetail(avatar);
        avatar.SetLayer(Layer, true);
        avatar.Transform.SetParent(parent);
        avatar.Transform.LocalPosition = position;
        avatar.Transform.LocalEuler = eulerAngles;
        return avatar;
    }

    /// <summary>Friends see the pictures, whatever this device shows on its screen.</summary>
    internal static void ShowAllDetail(ET_Avatar avatar)
    {
        foreach (var model in avatar.SceneObject.GetAllInChildren<SkinEntity>(true))
            model.SetQuality((int)PrefabQuality.Hight, 0);
        avatar.GetCom<CM_DressUp>().OnUpdateQualityEvent(PrefabQuality.Hight);
    }

    static SlotBites SlotsOf(int slotType) => Conf.Get<SlotTypeConf>().TryGetDataById(slotType, out var row)
        ? SlotBites.FromString(row.SlotId) : SlotBites.Zero;

    public static void RemoveVipEffect(ET_Avatar avatar)
    {
        if (SlotsOf(VipEffectSlots) is { NotZero: true } slots)
            avatar.GetCom<CM_DressUp>().UpdateClothHideMask(slots);
    }

    public static void RemoveVipEffectWithHandThings(ET_Avatar avatar, SlotBites mask) =>
        avatar.GetCom<CM_DressUp>().UpdateClothHideMask(SlotsOf(VipEffectSlots) | mask);

    /// <summary>Nothing that is carried shows, from now on or once the avatar is dressed.</summary>
    public static void RemoveVipEffectWithHandThings(ET_Avatar avatar)
    {
        var dressUp = avatar.GetCom<CM_DressUp>();
        if (SlotsOf(CarryingSlots) is { NotZero: true } slots)
            dressUp.UpdateClothInitialHideMask(slots);
        dressUp.UpdateClothHideMask(SlotBites.FromString(CarriedSlots));
    }

    /// <summary>The slots of all that the avatar holds in its hands.</summary>
    public static SlotBites RemoveHandThings(ET_Avatar avatar)
    {
        var slots = SlotBites.Zero;
        foreach (var part in avatar.GetCom<CM_DressUp>().GetAllPart<DT_DressUpPartCloth>())
            if (part.GetConf() is ClothArtItem { HandHoldParams.Length: > 0 } row)
                slots |= row.GetLongSlots();
        return slots;
    }
}
