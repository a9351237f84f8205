using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

public struct DressupErrorData
{
    public List<DT_DressUpPart> vaildAssets, unvaildAssets;
}

// The run that makes the avatar wear what the lists say.
public partial class DT_DressUp
{
    readonly List<DT_DressUpPartBodyHead> addBodyHeadParts = [];
    readonly List<DT_DressUpPartCloth> allAddCloth = [];
    readonly List<DT_DressUpPartFacial> allAddFacials = [];
    readonly List<DT_DressUpPartSticker> allAddStickers = [];
    List<DT_DressUpPart> needReleaseParts = [];
    readonly List<DT_DressUpPartCloth> _defaultCloth = [];
    bool _isDefaultClothSuccess;
    Task placeholders;

    /// <summary>Runs under way. One that ends while another has begun has nothing to tell.</summary>
    int running;

    /// <summary>Of the latest clothes; its results are taken once they are bound.</summary>
    InstaniateGroup ClothGroup;
    bool clothesTaken = true;

    public AvatarSkeletonController avatarSkeletonController { get; private set; }
    public BodyController bodyController { get; private set; }
    public AvatarColliderController colliderController { get; private set; }
    public Transform modelTM { get; private set; }
    public Transform childTM { get; private set; }
    public Transform bodyTM { get; set; }
    public Transform headTM { get; set; }
    public Transform statusParentTM { get; private set; }
    public Transform statusTM { get; private set; }

    bool IsGone => owner == null || owner.data.isDestroy;

    /// <summary>Whatever happens, the component hears of the end.</summary>
    public async void OnChange()
    {
        running++;
        try
        {
            await Change();
            running--;
        }
        catch (Exception e)
        {
            running--;
            YLog.Error(e, "DressUp");
            if (com.isDressUpComplete || running > 0)
                return;
            com.isDressUpComplete = true;
            com.onDressUpError?.Invoke(new() { vaildAssets = [], unvaildAssets = [] });
        }
    }

    async Task Change()
    {
        var bits = mask;
        Take(DT_DressUpType.BodyHeads, _addBodyHeads, addBodyHeadParts);
        Take(DT_DressUpType.DressProperties, _addDressProperties, allAddCloth);
        Take(DT_DressUpType.Facials, _addFacials, allAddFacials);
        Take(DT_DressUpType.Stickers, _addStickers, allAddStickers);
        ProcessRemoveAllPart();
        // From here on, whatever anybody queues is for the next run.
        ClearMask();

        if (CheckAsset(out var error))
        {
            allAddCloth.Clear();
            allAddStickers.Clear();
            allAddFacials.Clear();
            com.isDressUpComplete = running == 1;
            com.onDressUpError?.Invoke(error);
            throw new InvalidOperationException("DT_Dressup load part fail  !!Error AssetID :" + string.Concat(error.unvaildAssets.Select(p => p.AssetId + "\n")));
        }
        if (bits.GetBit((int)DT_DressUpType.DressProperties))
            CheckDefaultPlaceholder();
        bool loads = addBodyHeadParts.Count + allAddCloth.Count + allAddStickers.Count + allAddFacials.Count > 0;
        if (addBodyHeadParts.Count > 0 && !IsGone)
            await ProcessAddBodyHead();
        com.onBodyHeadComplete?.Invoke();
        if (allAddCloth.Count > 0 && !IsGone)
            await ProcessAddPart();
        if (allAddStickers.Count > 0 && !IsGone)
            await ProcessAddStick();
        if (allAddFacials.Count > 0 && !IsGone)
            await ProcessAddFacials();
        if (!_isDefaultClothSuccess && !IsGone)
            await ProcessAddDefaultCloth();
        if (loads)
            await DressingPace.Turn();
        ProcessReleasePart();
        if (!IsGone)
        {
            Try(UpdateClothsBlendShapes);
            Try(ShowAllPart);
            Try(RecalculateBounds);
            Try(() => RefreshPartColor(false));
            Try(HideClothForMask);
            Try(T0SuitHandle);
        }
        if (running > 1)
            return;
        com.isDressUpComplete = true;
        com.onDressUpComplete?.Invoke();
        YLog.Debug(E_LogType.DressUp, $"---dress up complete owner:{owner?.data.uid} frame:{Time.Frame}");

        void Take<T>(DT_DressUpType type, List<T> pending, List<T> waiting)
        {
            if (!bits.GetBit((int)type))
                return;
            waiting.AddRange(pending);
            pending.Clear();
        }
    }

    /// <summary>One bad value in a record must not undress an avatar.</summary>
    void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            YLog.Error(e, step.Method.Name);
        }
    }

    /// <returns>Something to wear is missing from the packages.</returns>
    public bool CheckAsset(out DressupErrorData error)
    {
        error = new() { vaildAssets = [], unvaildAssets = [] };
        foreach (DT_DressUpPart part in (IEnumerable<DT_DressUpPart>)[.. allAddCloth, .. allAddStickers, .. allAddFacials])
            if (part != null && GetAssetString(part.AssetId) is { Length: > 0 } path)
                (ResourcesMgr.HasAsset(path) ? error.vaildAssets : error.unvaildAssets).Add(part);
        return error.unvaildAssets.Count > 0;
    }

    public string GetAssetString(string assetId) => AssetUtility.LoadAssetItemResourcePath(assetId, 0);

    /// <summary>Nobody goes without eyes and eyebrows.</summary>
    public void CheckDefaultPlaceholder()
    {
        if (_bodyHeads.Count == 0)
            return;
        var worn = _dressProperties.Select(p => p.Slots).OfType<SlotBites>()
            .Where(s => !s.Conflict(DressUpConst.cUpperSlot) || s.Conflict(DressUpConst.cPantsSlot)).ToHashSet();
        if (!worn.Contains(DressUpConst.cEyeSlot))
            InsertDefaultCloth(DressUpConst.cDefaultEye);
        if (!worn.Contains(DressUpConst.cEyeBrowSlot))
            InsertDefaultCloth(DressUpConst.cDefaultEyebrow);
    }

    public void InsertDefaultCloth(string assetId)
    {
        var part = CreatePartCloth<DT_DressUpPartCloth>(assetId);
        allAddCloth.Add(part);
        _dressProperties.Add(part);
    }

    InstaniateGroup NewGroup(bool visible, bool tellsErrors)
    {
        var group = MgrInstianteGroup.Instance.CreateInstantiateGroup(priority);
        group.defaultVisible = visible;
        if (tellsErrors)
            group.OnInstanceEachCallback = entry =>
            {
                if (entry.instObj == null)
                    com.onDressBundleResLoadError?.Invoke(entry.name);
            };
        return group;
    }

    static void Renew(DT_DressUpPart part)
    {
        part.Model?.SetDead(0, -1);
        part.skinID = SkinIdGenerator.GenId();
    }

    /// <summary>What has arrived, in the order it was asked for; nothing for an avatar that is gone.</summary>
    IEnumerable<(T Part, InstantiateResData Entry)> Arrived<T>(InstaniateGroup group) where T : DT_DressUpPart
    {
        foreach (var entry in group.result.Values.ToArray())
        {
            if (entry.instObj == null || entry.data is not T part)
                continue;
            if (!IsGone)
                yield return (part, entry);
            else if (entry.instObj is SkinEntity model)
                model.SetDead(0, -1);
            else if (entry.AssetHandle != null)
                ResourcesMgr.ReleaseAssetHandle(entry.AssetHandle, "DT_DressUp");
        }
    }

    async Task ProcessAddBodyHead()
    {
        CreateBasicNode();
        var group = NewGroup(com.defaultBodyHeadVisible, false);
        foreach (var part in addBodyHeadParts)
        {
            Renew(part);
            group.Add(part.AssetId, part);
        }
        addBodyHeadParts.Clear();
        await group.StartInstantiate<SkinDressPartModel>();
        await DressingPace.Turn();
        foreach (var (part, _) in Arrived<DT_DressUpPartBodyHead>(group))
        {
            part.Bind(this);
            part.CreateDressUpPartLod();
        }
        if (IsGone || bodyTM == null)
            return;
        CreateAvatarSkeleton();
        YLog.DevChannel1("body and head part ok");
    }

    public void CreateBasicNode()
    {
        if (modelTM == null)
            modelTM = Node("d-" + owner.data.uid, owner.Transform);
        if (childTM == null)
            childTM = Node("Child", modelTM);
        if (statusParentTM == null)
        {
            statusParentTM = Node("s-" + owner.data.uid, owner.Transform);
            statusTM = Node("Status", statusParentTM);
        }

        static Transform Node(string name, Transform parent) => new SceneObject(name, parent).Transform;
    }

    public void CreateAvatarSkeleton()
    {
        if (avatarSkeletonController == null)
        {
            var holder = modelTM.SceneObject;
            avatarSkeletonController = holder.Add<AvatarSkeletonController>();
            avatarSkeletonController.avatarMakeupController = holder.Add<AvatarMakeupController>();
            avatarSkeletonController.avatarFootController = holder.Add<AvatarFootController>();
            avatarSkeletonController.avatarFaceOrnamentController = holder.Add<AvatarFaceOrnamentController>();
            avatarSkeletonController.avatarHandController = holder.Add<AvatarHandController>();
        }
        if (bodyController == null)
        {
            bodyController = new();
            bodyController.Init();
        }
        colliderController ??= new(bodyTM, headTM);
        avatarSkeletonController.Init(childTM, bodyTM, bodyController);
        avatarSkeletonController.ModifyRigData(ModifyType.None);
    }

    async Task ProcessAddPart()
    {
        TakeOverCancelled();
        var group = ClothGroup = NewGroup(false, true);
        clothesTaken = false;
        // Of one asset the last one counts.
        var seen = new HashSet<string>();
        for (int i = allAddCloth.Count - 1; i >= 0; i--)
            if (!seen.Add(allAddCloth[i].AssetId))
                allAddCloth.RemoveAt(i);
        foreach (var part in allAddCloth)
        {
            if (AssetUtility.LoadAssetItemResourcePathList(part.AssetId) is not { Count: > 0 } paths)
            {
                YLog.Error("warning!!! asset path is empty:" + part.AssetId);
                continue;
            }
            Renew(part);
            part.isMultiModelPart = paths.Count > 1;
            group.Add(AssetUtility.MakeAssetResPath(paths), part);
        }
        allAddCloth.Clear();
        await group.StartInstantiate<SkinDressPartModel>();
        await DressingPace.Turn();
        if (group == ClothGroup)
            clothesTaken = true;
        var removed = new List<DT_DressUpPartCloth>();
        // Taken off while it loaded, or about to be by another that came along: only the first is unwanted.
        var wanted = _dressProperties.ToHashSet();
        foreach (var (part, _) in Arrived<DT_DressUpPartCloth>(group))
        {
            if (!wanted.Contains(part))
            {
                part.Release();
                continue;
            }
            ClothMutexProcessing(part, ref removed);
            part.Bind(this);
            part.CreateDressUpPartLod();
        }
        ReleaseAll(removed);
        YLog.DevChannel1("all other part ok");
    }

    /// <summary>Clothes still on their way join the new load, if they are still wanted.</summary>
    void TakeOverCancelled()
    {
        if (clothesTaken || ClothGroup == null)
            return;
        var left = new List<DT_DressUpPartCloth>();
        foreach (var entry in ClothGroup.result.Values)
        {
            if (entry.instObj is SkinEntity model && model != null)
                model.SetDead(0, -1);
            if (entry.data is DT_DressUpPartCloth part && _dressProperties.Contains(part) && !allAddCloth.Contains(part))
                left.Add(part);
        }
        allAddCloth.InsertRange(0, left);
        ClothGroup.ClearPrefab();
    }

    static void ReleaseAll<T>(List<T> parts) where T : DT_DressUpPart
    {
        foreach (var part in parts)
            part.Release();
        parts.Clear();
    }

    async Task ProcessAddStick()
    {
        var group = NewGroup(true, true);
        foreach (var part in allAddStickers)
        {
            string path = GetAssetString(part.AssetId);
            if (path == "")
            {
                YLog.Error("warning!!! asset path is empty:" + part.AssetId);
                continue;
            }
            part.skinID = SkinIdGenerator.GenId();
            group.Add(path, part);
        }
        allAddStickers.Clear();
        await group.StartInstantiate<Texture>();
        var removed = new List<DT_DressUpPartSticker>();
        var wanted = _stickers.ToHashSet();
        foreach (var (part, entry) in Arrived<DT_DressUpPartSticker>(group))
        {
            part.Bind(this, (Texture)entry.instObj, entry.name, entry.AssetHandle);
            if (wanted.Contains(part))
                StickerMutexProcessing(part, ref removed);
            else
                removed.Add(part);
        }
        ReleaseAll(removed);
        YLog.DevChannel1("all sticker ok");
    }

    async Task ProcessAddFacials()
    {
        var group = NewGroup(false, true);
        var removed = new List<DT_DressUpPartFacial>();
        foreach (var part in allAddFacials)
        {
            string path = GetAssetString(part.AssetId);
            Renew(part);
            if (path != "")
            {
                group.Add(path, part);
                continue;
            }
            FacialsMutexProcessing(part, ref removed);
            part.Bind(this);
        }
        ReleaseAll(removed);
        allAddFacials.Clear();
        if (group.result.Count == 0)
            return;
        await group.StartInstantiate<SkinDressPartModel>();
        var wanted = _facials.ToHashSet();
        foreach (var (part, _) in Arrived<DT_DressUpPartFacial>(group))
        {
            if (!wanted.Contains(part))
            {
                part.Release();
                continue;
            }
            FacialsMutexProcessing(part, ref removed);
            part.Bind(this);
            part.CreateDressUpPartLod();
        }
        ReleaseAll(removed);
        YLog.DevChannel1("all Facials ok");
    }

    /// <summary>Clothes for who wears none: one load at a time, whoever asks.</summary>
    Task ProcessAddDefaultCloth() => placeholders is { IsCompleted: false } ? placeholders : placeholders = LoadPlaceholders();

    async Task LoadPlaceholders()
    {
        DT_DressUpPartCloth[] pair = [CreatePartCloth<DT_DressUpPartCloth>(DressUpConst.cDefaultUpper), CreatePartCloth<DT_DressUpPartCloth>(DressUpConst.cDefaultPants)];
        ReleaseAll(_defaultCloth);
        _defaultCloth.AddRange(pair);
        var group = NewGroup(false, false);
        foreach (var part in pair)
            group.Add(GetAssetString(part.AssetId), part);
        await group.StartInstantiate<SkinDressPartModel>();
        foreach (var (part, _) in Arrived<DT_DressUpPartCloth>(group))
        {
            if (_defaultCloth.Contains(part))
                part.Bind(this);
            else
                part.Release();
        }
        if (IsGone || !_defaultCloth.Contains(pair[0]))
            return;
        _isDefaultClothSuccess = true;
        YLog.DevChannel1("all DefaultCloth ok");
    }

    public void ClothMutexProcessing(DT_DressUpPartCloth part, ref List<DT_DressUpPartCloth> removed) => MutexProcessing(_dressProperties, part, ref removed);
    public void StickerMutexProcessing(DT_DressUpPartSticker part, ref List<DT_DressUpPartSticker> removed) => MutexProcessing(_stickers, part, ref removed);
    public void FacialsMutexProcessing(DT_DressUpPartFacial part, ref List<DT_DressUpPartFacial> removed) => MutexProcessing(_facials, part, ref removed);

    /// <summary>What has just come takes off whatever holds one of its slots.</summary>
    static void MutexProcessing<T>(List<T> source, T part, ref List<T> removed) where T : DT_DressUpPart
    {
        if (part.Slots is not { } slots)
        {
            YLog.Error("part no have Conf data This can lead to mutex exceptions So it needs to be taken down  AssetId ： " + part.AssetId);
            part.Release();
            return;
        }
        bool isThere = false;
        for (int i = source.Count - 1; i >= 0; i--)
        {
            var other = source[i];
            if (other.skinID == part.skinID)
            {
                isThere = true;
                continue;
            }
            if (other.Slots is not { } taken || !taken.Conflict(slots))
                continue;
            removed.Add(other);
            source.RemoveAt(i);
        }
        if (isThere)
            return;
        removed.Remove(part);
        source.Add(part);
    }

    /// <summary>Shown where nothing else covers the body.</summary>
    public void RefreshDefaultClothState()
    {
        if (_bodyHeads.Count == 0)
            return;
        var (upper, pants) = (DressUpConst.cUpperSlot, DressUpConst.cPantsSlot);
        var masks = new HashSet<SlotBites>();
        var suit = SlotBites.Zero;
        foreach (var part in _dressProperties)
        {
            if (!IsSeen(part) || part.Slots is not { } slots)
                continue;
            if (slots.Conflict(upper) && slots.Conflict(pants))
                suit = slots;
            else
                masks.Add(slots);
        }
        bool suitAlone = suit.NotZero && !masks.Any(suit.Conflict);
        Show(0, !suitAlone && !masks.Any(m => m.Conflict(upper)));
        Show(1, !suitAlone && !masks.Any(m => m.Conflict(pants)));

        void Show(int index, bool shown)
        {
            if (index >= _defaultCloth.Count)
                return;
            if (shown)
                _defaultCloth[index].Show();
            else
                _defaultCloth[index].Hide();
        }
    }

    /// <summary>A part whose model couldn't be had covers nothing.</summary>
    static bool IsSeen(DT_DressUpPart part) => !part.IsHide && part.Model != null;

    public void ProcessRemoveAllPart()
    {
        Move(_removeBodyHeads);
        Move(_removeDressProperties);
        Move(_removeFacials);
        Move(_removeStickers);

        void Move<T>(List<T> from) where T : DT_DressUpPart
        {
            needReleaseParts.AddRange(from);
            from.Clear();
        }
    }

    public void ProcessReleasePart() => ReleaseAll(needReleaseParts);

    public void ProcessRemoveDifferentPart()
    {
        ReleaseAll(_removeBodyHeads);
        ReleaseAll(_removeDressProperties);
        ReleaseAll(_removeFacials);
        ReleaseAll(_removeStickers);
    }

    public void RemoveAllDressUpData()
    {
        Remove_AllBodyHeads();
        Remove_AllFacials();
        Remove_AllDressProperties();
        Remove_AllSticker();
        ReleaseAll(_defaultCloth);
        _isDefaultClothSuccess = false;
    }

    public void RemoveAllDressup()
    {
        Remove_AllFacials();
        Remove_AllDressProperties();
        Remove_AllSticker();
    }

    public void RefreshToDefaultDressUp()
    {
        RemoveAllDressup();
        InsertDefaultCloth(DressUpConst.cDefaultEye);
        InsertDefaultCloth(DressUpConst.cDefaultEyebrow);
    }

    /// <summary>A part belongs to one avatar: who comes later gets a copy.</summary>
    T Adopt<T>(T part) where T : DT_DressUpPart
    {
        if (part.Wearer != null && part.Wearer != this)
            part = (T)part.Copy();
        part.Wearer = this;
        return part;
    }

    public void AddAllDressUpData(DT_DressUp other)
    {
        foreach (var part in other._bodyHeads)
            Add_BodyHeads(Adopt(part));
        foreach (var part in other._dressProperties)
            Add_DressProperties(Adopt(part));
        foreach (var part in other._facials)
            Add_Facials(Adopt(part));
        foreach (var part in other._stickers)
            Add_Stickers(Adopt(part));
    }

    static void RemoveDifferentDTForEach<T>(List<T> own, List<T> wanted, List<T> remove, List<T> different) where T : DT_DressUpPart
    {
        var gone = own.FindAll(p => !wanted.Exists(w => w.AssetId == p.AssetId));
        different.AddRange(wanted.FindAll(w => !own.Exists(p => p.AssetId == w.AssetId)));
        remove.AddRange(gone);
        foreach (var part in gone)
            own.Remove(part);
    }

    public void RemoveDifferentDTDressUp(DT_DressUp other)
    {
        RemoveDifferentDTForEach(_bodyHeads, other._bodyHeads, _removeBodyHeads, _differentBodyHeads);
        RemoveDifferentDTForEach(_dressProperties, other._dressProperties, _removeDressProperties, _differentDressProperties);
        RemoveDifferentDTForEach(_facials, other._facials, _removeFacials, _differentFacials);
        RemoveDifferentDTForEach(_stickers, other._stickers, _removeStickers, _differentSticker);
    }

    public void AddDifferentDressUpData()
    {
        YLog.Debug($"-----different count: \n _differentBodyHeads={_differentBodyHeads.Count}\n _differentDressProperties={_differentDressProperties.Count}\n _differentFacials={_differentFacials.Count}\n _differentSticker={_differentSticker.Count}frame={Time.Frame}");
        _differentBodyHeads.ForEach(p => Add_BodyHeads(Adopt(p)));
        _differentDressProperties.ForEach(p => Add_DressProperties(Adopt(p)));
        _differentFacials.ForEach(p => Add_Facials(Adopt(p)));
        _differentSticker.ForEach(p => Add_Stickers(Adopt(p)));
        _differentBodyHeads.Clear();
        _differentDressProperties.Clear();
        _differentFacials.Clear();
        _differentSticker.Clear();
    }

    public void Release()
    {
        RemoveAllDressUpData();
        ProcessRemoveAllPart();
        ProcessReleasePart();
        if (avatarSkeletonController != null)
            avatarSkeletonController.Release();
        bodyController?.Dispose();
        colliderController?.Dispose();
        Model.Dispose();
        YLog.DevChannel1($"data dress:{owner?.data.uid} released");
    }
}
