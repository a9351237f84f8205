/*
 * Creates avatars for a world and tells whether their assets are cached. Begin and Finish frame
 * each creation, for things as well: Begin takes an entity from the snapshot, the caller adds
 * components and data, and Finish names it, creates its scene object and places it. The cache
 * checks turn asset ids into paths and hand back a downloader for what is missing.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

public abstract partial class LogicWorld
{
    /// <summary>Far from any camera, until somebody places the entity.</summary>
    public static readonly Vector3 Parking = new(-9999);

    /// <summary>A new entity with its place; the caller adds its model, then calls <see cref="Finish"/>.</summary>
    protected T Begin<T>(Vector3? position) where T : ET_Entity, new()
    {
        var entity = snapshot.NewEntity<T>("0");
        entity.world = this;
        // Without a position no CM_Transform is added here; the first setter or getter that needs
        // one adds it.
        if (position is { } at)
            entity.AddCom<CM_Transform>().data.Pos = at;
        return entity;
    }

    protected static T Finish<T>(T entity, E_EntityType type, Vector3? position) where T : ET_Entity
    {
        entity.data.entityType = type;
        // Must come before Create, which names the scene object after it. An avatar with uid 12
        // becomes "Avatar#12".
        entity.data.name = $"{type}#{entity.data.uid}";
        entity.Create();
        if (position is { } at)
            entity.SetPosition(at, true);
        return entity;
    }

    /// <summary>Null for an outfit without a body.</summary>
    public T CreateAvatar<T>(DT_DressUp dtDressUp, Vector3 position) where T : ET_Avatar, new()
    {
        // Tested before Begin, so a refused outfit leaves no half-made entity in the snapshot.
        if (!dtDressUp.CheckBodyHead())
            return null;
        var avatar = Begin<T>(position);
        var clothes = avatar.AddCom<CM_DressUp>();
        clothes.HeadSize = HeadSize;
        clothes.RefreshDressUp(dtDressUp);
        return Finish(avatar, E_EntityType.Avatar, position);
    }

    public T CreateAvatar<T>(DT_DressUp dtDressUp) where T : ET_Avatar, new() => CreateAvatar<T>(dtDressUp, Parking);

    /// <summary>With an outfit for every status of the record, in that of <paramref name="state"/>.</summary>
    public T CreateAvatar<T>(Equipments equipments, Vector3 position, string state, bool flag = false) where T : ET_Avatar, new()
    {
        var avatar = Begin<T>(position);
        avatar.AddCom<CM_DressUp>().HeadSize = HeadSize;
        foreach (string status in equipments.dress.Keys)
            if (GameUtility.CreateDressUp(status, equipments, false) is { } outfit)
                avatar.SetDressupState(status, outfit);
        avatar.ChangeDressupState(state);
        return Finish(avatar, E_EntityType.Avatar, position);
    }

    public T CreateAvatar<T>(Equipments equipments, string state) where T : ET_Avatar, new() => CreateAvatar<T>(equipments, Parking, state);

    static PackageDownloader Combine(PackageDownloader operation, string path)
    {
        // An empty path, a cached one or one without a downloader leaves the operation as it was.
        if (path == "" || ResourcesMgr.HasLocalCache(path) || ResourcesMgr.CreateBundleDownloader(path, 5) is not { } one)
            return operation;
        // The first downloader becomes the collector and later ones are merged into it: null with
        // A gives A, then A with B gives A holding both.
        operation?.Merge(one);
        return operation ?? one;
    }

    /// <summary>Whether nothing has to be fetched first; the operation fetches it.</summary>
    public bool HasLocalCache(string assetId, out PackageDownloader operation)
    {
        string path = AssetUtility.LoadAssetItemResourcePath(assetId, 0);
        operation = path == "" ? null : Combine(null, path);
        // An asset without a path gives false and a null operation, so callers must not take false
        // as a promise of a downloader.
        return path != "" && operation == null;
    }

    public bool HasLocalCache(List<string> assetIds, out PackageDownloader operation)
    {
        operation = null;
        if (assetIds is not { Count: > 0 })
            return false;
        operation = ResourcesMgr.CreateBundleDownloader([.. assetIds.Select(id => AssetUtility.LoadAssetItemResourcePath(id, 0)).Where(p => p != "")]);
        return operation == null;
    }

    public bool AvatarHasLocalCache(DT_DressUp dtDressUp, out PackageDownloader operation)
    {
        operation = null;
        if (dtDressUp.BodyHeads.Count == 0)
            return true;
        // Parts without a path or already cached add nothing. With three parts of which two are
        // missing, the operation fetches those two and the result is false.
        foreach (string id in dtDressUp.GetAllPartIds())
            operation = Combine(operation, AssetUtility.LoadAssetItemResourcePath(id, 0));
        return operation == null;
    }
}
