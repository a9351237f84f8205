/*
 * Runs the asynchronous change from what an avatar wears to what its lists ask for. OnChange keeps
 * a single run going and repeats Dress while the change mask is set. Dress lets Gather take in
 * changes, load the body and then the rest, binds what has come, releases what was replaced a turn
 * later and finally refreshes the look. Parts move through their progress states, and Fetch asks
 * only for those in the Asked state. Replaced parts wait in needReleaseParts, so that the old
 * outfit stays on until the new one is bound; the mask and isStale say what is left to do.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

public struct DressupErrorData
{
    /// <summary>
    /// Filled by CheckAsset only with parts that are in the Asked state and have a path; others
    /// appear in neither list.
    /// </summary>
    public List<DT_DressUpPart> vaildAssets, unvaildAssets;
}

// The run that makes the avatar wear what the lists say. There is one at a time: what is asked for meanwhile, it takes in.
public partial class DT_DressUp
{
    /// <summary>Worn until the new outfit is there.</summary>
    readonly List<DT_DressUpPart> needReleaseParts = [];

    /// <summary>Shown where nothing else covers the body; no part of the outfit.</summary>
    readonly List<DT_DressUpPartCloth> _defaultCloth = [];

    /// <summary>
    /// A call to OnChange during a run can return at once, because the mask stays set and the
    /// running loop picks it up.
    /// </summary>
    bool isRunning;

    /// <summary>What has changed since is still to be asked for.</summary>
    bool isStale;

    /// <summary>Whatever is worn has to be bound to the new bones.</summary>
    bool isNewBody;

    public AvatarSkeletonController avatarSkeletonController { get; private set; }
    public BodyController bodyController { get; private set; }
    public AvatarColliderController colliderController { get; private set; }
    public Transform modelTM { get; private set; }
    public Transform childTM { get; private set; }
    public Transform bodyTM { get; set; }
    public Transform headTM { get; set; }
    public Transform statusParentTM { get; private set; }
    public Transform statusTM { get; private set; }

    /// <summary>
    /// Asked after each wait, since the avatar can be released or destroyed between two frames.
    /// </summary>
    bool IsGone => IsRelease || owner == null || owner.data.isDestroy;
    bool HasChanged => mask != Bit64Array.Zero;

    internal bool IsRunning => isRunning;

    /// <summary>Whatever happens, the component hears of the end.</summary>
    public async void OnChange()
    {
        if (isRunning)
            return;
        isRunning = true;
        try
        {
            // Changes that arrive after Gather has returned, while Dress waits for its turn, get
            // another round before completion is told.
            do
                await Dress();
            while (HasChanged && !IsGone);
        }
        catch (Exception e)
        {
            YLog.Error(e, "DressUp");
        }
        // Cleared before the callback, so that a change requested there can start a new run.
        isRunning = false;
        // Reached after an error or the avatar's end too, so that nobody waits forever; set before
        // the callback, which thus sees a finished component.
        com.isDressUpComplete = true;
        try
        {
            // Caught here, because nobody can await an async void method and its exceptions would
            // escape the caller.
            com.onDressUpComplete?.Invoke();
        }
        catch (Exception e)
        {
            YLog.Error(e, "DressUp");
        }
        YLog.Debug(E_LogType.DressUp, $"---dress up complete owner:{owner?.data.uid} frame:{Time.Frame}");
    }

    async Task Dress()
    {
        await Gather();
        if (IsGone)
            return;
        bool isNew = ProcessAddPart();
        // A copy, because the list can grow during the wait below; what is added then must stay on
        // until its own replacement is bound in the next round.
        var leaving = needReleaseParts.ToArray();
        needReleaseParts.Clear();
        if (isNew)
            await DressingPace.Turn();
        // Released a turn after the new parts were bound, which spreads the work over time.
        ProcessReleasePart(leaving);
        // Without a body there is nothing to shape, show or colour, so the look is left alone.
        if (IsGone || bodyTM == null)
            return;
        // The order counts: this step works out what is hidden, the next shows the pieces, the
        // bounds are taken, and only then are blocked pieces hidden again. Each step has its own
        // Try, so that one failure doesn't skip the others.
        Try(UpdateClothsBlendShapes);
        Try(ShowAllPart);
        Try(RecalculateBounds);
        Try(() => RefreshPartColor(false));
        Try(HideClothForMask);
        Try(T0SuitHandle);
    }

    /// <summary>Until all that is wanted has come or failed. Nobody waits for what isn't wanted any more.</summary>
    async Task Gather()
    {
        bool isBodyTold = false;
        // For a new avatar the first pass asks for body and head only. Their arrival sets isStale,
        // so a later pass fetches the clothes while the body is put on. The loop then goes on
        // frame by frame until nothing is loading, and waits one more turn before it returns.
        while (!IsGone)
        {
            if (HasChanged)
                TakeChanges();
            if (isStale)
                Fetch();
            if (!_bodyHeads.Exists(IsLoading))
            {
                if (_bodyHeads.Exists(IsLoaded))
                {
                    await DressingPace.Turn();
                    if (IsGone)
                        return;
                    ProcessAddBodyHead();
                }
                // Told once per call of Gather, also if the body was there before or there is
                // none.
                if (!isBodyTold)
                    Try(() => com.onBodyHeadComplete?.Invoke());
                isBodyTold = true;
            }
            if (!HasChanged && !isStale && !AllParts().Any(IsLoading))
            {
                // Nothing new has come, so there is no binding work to wait a turn for.
                if (!AllParts().Any(IsLoaded))
                    return;
                await DressingPace.Turn();
                // A change during that turn sends the loop round again at once, without waiting
                // for a frame.
                if (!HasChanged)
                    return;
                continue;
            }
            await Loop.NextFrame();
        }
    }

    static bool IsLoading(DT_DressUpPart part) => part.Progress == PartProgress.Loading;
    static bool IsLoaded(DT_DressUpPart part) => part.Progress == PartProgress.Loaded;

    /// <summary>
    /// Evaluated lazily over the live lists, so none of them may be changed while somebody walks
    /// through this. Parts in needReleaseParts don't belong to it.
    /// </summary>
    IEnumerable<DT_DressUpPart> AllParts() => _bodyHeads.Concat<DT_DressUpPart>(_dressProperties).Concat(_stickers).Concat(_facials).Concat(_defaultCloth);

    bool IsWanted(DT_DressUpPart part) => AllParts().Contains(part);

    void TakeChanges()
    {
        // Cleared first, so that a change made by the error callback below sets it anew and is
        // taken in by the next pass.
        mask = Bit64Array.Zero;
        isStale = true;
        // What nobody has seen yet can go at once.
        ReleaseAll(needReleaseParts.FindAll(p => p.Progress != PartProgress.Worn && !IsWanted(p)));
        // Leaves only parts that are still worn and no longer wanted; one that was put on again is
        // thereby saved from release.
        needReleaseParts.RemoveAll(p => p.Progress != PartProgress.Worn || IsWanted(p));
        // Has to come before CheckAsset, which looks only at parts in the Asked state.
        foreach (var part in AllParts())
            part.AskAgain();
        if (!CheckAsset(out var error))
            return;
        error.unvaildAssets.ForEach(static p => p.BeMissing());
        YLog.Error("DT_Dressup load part fail  !!Error AssetID :" + string.Concat(error.unvaildAssets.Select(p => p.AssetId + "\n")));
        // For the length of the callback the component counts as complete; afterwards the flag
        // falls back, because the run goes on.
        com.isDressUpComplete = true;
        Try(() => com.onDressUpError?.Invoke(error));
        // The rest is worn all the same.
        com.isDressUpComplete = false;
    }

    /// <summary>One bad value in a record must not undress an avatar.</summary>
    static void Try(Action step)
    {
        // Logs the exception under the step's method name and swallows it, so the caller carries
        // on with its next step.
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
        // Body, head and default clothes aren't checked here. Parts with an empty path are left
        // out too; Begin deals with those.
        foreach (DT_DressUpPart part in (IEnumerable<DT_DressUpPart>)[.. _dressProperties, .. _stickers, .. _facials])
            if (part.Progress == PartProgress.Asked && GetAssetString(part.AssetId) is { Length: > 0 } path)
                (ResourcesMgr.HasAsset(path) ? error.vaildAssets : error.unvaildAssets).Add(part);
        return error.unvaildAssets.Count > 0;
    }

    public string GetAssetString(string assetId) => AssetUtility.LoadAssetItemResourcePath(assetId, 0);

    /// <summary>Nobody goes without eyes and eyebrows.</summary>
    public void CheckDefaultPlaceholder()
    {
        // Placeholders are added only once there is a body or head to carry them.
        if (_bodyHeads.Count == 0)
            return;
        Need(DressUpConst.cEyeSlot, DressUpConst.cDefaultEye);
        Need(DressUpConst.cEyeBrowSlot, DressUpConst.cDefaultEyebrow);

        void Need(SlotBites slots, string assetId)
        {
            // Failed eyes don't count, so if the wanted ones can't be had, the default goes to the
            // front of the list; there MutexProcessing keeps it, as a failed part takes off
            // nothing. The second test prevents a double entry.
            if (!_dressProperties.Exists(p => !p.HasFailed && p.Slots == slots) && !_dressProperties.Exists(p => p.AssetId == assetId))
                InsertDefaultCloth(assetId);
        }
    }

    /// <summary>Before all others: whatever else wants its place gets it.</summary>
    public void InsertDefaultCloth(string assetId) => _dressProperties.Insert(0, TakeBack<DT_DressUpPartCloth>(assetId) ?? CreatePartCloth<DT_DressUpPartCloth>(assetId));

    /// <summary>Still worn, though about to go.</summary>
    T TakeBack<T>(string assetId) where T : DT_DressUpPart =>
        needReleaseParts.Find(p => p is T && p.AssetId == assetId && p.Progress == PartProgress.Worn && !IsWanted(p)) as T;

    /// <summary>Asks for what will be worn and isn't there; calls off what has been replaced meanwhile.</summary>
    void Fetch()
    {
        // Cleared before the work, because Begin sets it again when a part has no path, and Gather
        // then fetches once more.
        isStale = false;
        CheckDefaultPlaceholder();
        // Filled once and in this order: RefreshDefaultClothState relies on the upper being at
        // index 0 and the pants at index 1.
        if (_defaultCloth.Count == 0 && _bodyHeads.Count > 0)
            _defaultCloth.AddRange([CreatePartCloth<DT_DressUpPartCloth>(DressUpConst.cDefaultUpper), CreatePartCloth<DT_DressUpPartCloth>(DressUpConst.cDefaultPants)]);
        // Works on results of its own; the lists themselves stay whole until ProcessAddPart, so a
        // replaced part can return if its successor fails.
        var clothes = MutexProcessing(_dressProperties);
        var facials = MutexProcessing(_facials);
        var stickers = MutexProcessing(_stickers);
        // Only what is on its way or not yet put on is called off; a replaced part that is worn
        // stays on until the new one is bound.
        foreach (var replaced in _dressProperties.Except(clothes).Concat<DT_DressUpPart>(_facials.Except(facials)).Concat(_stickers.Except(stickers)))
            if (replaced.Progress is PartProgress.Loading or PartProgress.Loaded)
                replaced.Release();
        Begin<SkinDressPartModel>(_bodyHeads, com.defaultBodyHeadVisible);
        // Clothes come after the body, so that a crowd's files don't arrive all at once.
        if (_bodyHeads.Exists(IsLoading))
            return;
        // Reached once no body or head is loading any more. Their arrival sets isStale, which
        // makes Gather call Fetch again.
        Begin<SkinDressPartModel>([.. clothes, .. facials, .. _defaultCloth], false);
        Begin<Texture>(stickers, true);
    }

    void Begin<T>(IEnumerable<DT_DressUpPart> parts, bool visible) where T : EngineObject
    {
        // Made with the first part that needs a file, so a call without any starts no group.
        InstaniateGroup group = null;
        foreach (var part in parts)
        {
            // Fetch runs several times in a run; this keeps parts that are loading, worn or failed
            // from being asked for twice.
            if (part.Progress != PartProgress.Asked)
                continue;
            // Without slots it can't be told which other pieces the part would replace, so it is
            // treated as missing.
            if (part is not DT_DressUpPartBodyHead && part.Slots == null)
            {
                YLog.Error("part no have Conf data This can lead to mutex exceptions So it needs to be taken down  AssetId ： " + part.AssetId);
                part.BeMissing();
            }
            else if (part.ResourcePath is { Length: > 0 } path)
            {
                part.Fetch(group ??= NewGroup(visible), path);
            }
            else if (part is DT_DressUpPartFacial)
            {
                // A facial can do without a file, so an empty path counts as loaded and not as
                // missing.
                part.BeLoaded();
            }
            else
            {
                YLog.Error("warning!!! asset path is empty:" + part.AssetId);
                part.BeMissing();
                // As a failed part it no longer replaces anything, so what it had pushed aside has
                // to be fetched by another pass.
                isStale = true;
            }
        }
        group?.StartInstantiate<T>();
    }

    InstaniateGroup NewGroup(bool visible)
    {
        var group = MgrInstianteGroup.Instance.CreateInstantiateGroup(priority);
        group.defaultVisible = visible;
        group.OnInstanceEachCallback = entry =>
        {
            var part = (DT_DressUpPart)entry.data;
            part.Arrive(entry);
            // Instead of one that failed, what it would have replaced stays.
            isStale |= entry.instObj == null || part is DT_DressUpPartBodyHead;
            // Failures of body, head and default clothes aren't reported through this callback.
            if (part.HasFailed && part is not DT_DressUpPartBodyHead && !_defaultCloth.Contains(part))
                com.onDressBundleResLoadError?.Invoke(entry.name);
        };
        return group;
    }

    /// <summary>What is left once each part has taken off whatever held one of its slots. One that failed takes off nothing.</summary>
    static List<T> MutexProcessing<T>(List<T> parts) where T : DT_DressUpPart
    {
        // Take upper A, pants B, a suit C over both and upper D, in this order. C removes A and B,
        // then D removes C, so only D is left and the pants don't come back. Had C failed, it
        // would have stayed in the list beside B, and D would have removed both A and C.
        var lasting = new List<(T Part, SlotBites Slots)>(parts.Count);
        foreach (var part in parts)
        {
            var slots = part.Slots ?? SlotBites.Zero;
            if (!part.HasFailed)
                lasting.RemoveAll(other => other.Slots.Conflict(slots));
            lasting.Add((part, slots));
        }
        return lasting.ConvertAll(static l => l.Part);
    }

    void ProcessAddBodyHead()
    {
        CreateBasicNode();
        // The head hangs on the body.
        foreach (var part in _bodyHeads.OrderBy(static p => p.Type))
            if (part.Model != null)
            {
                // Asks only for a model, not for new arrival, so a head that is worn already is
                // put on the new body again.
                part.PutOn(this);
                part.CreateDressUpPartLod();
            }
        if (bodyTM == null)
            return;
        CreateAvatarSkeleton();
        // Makes ProcessAddPart bind worn parts again, not only freshly loaded ones.
        isNewBody = true;
        YLog.DevChannel1("body and head part ok");
    }

    /// <summary>What has come is bound, still hidden; what it replaces goes with the next step.</summary>
    /// <returns>There was something.</returns>
    bool ProcessAddPart()
    {
        // Only now do replaced parts leave the lists; Dress releases them after its next turn.
        TakeOff(_dressProperties);
        TakeOff(_stickers);
        TakeOff(_facials);
        if (bodyTM == null)
            return false;
        // Clothes are made for the usual head.
        SizeHead(1);
        bool isNew = false;
        foreach (var part in AllParts())
        {
            // Body and head were put on in ProcessAddBodyHead. Of the rest, loaded parts are
            // bound, and worn ones as well if the body is new.
            if (part is DT_DressUpPartBodyHead || !IsLoaded(part) && !(isNewBody && part.Progress == PartProgress.Worn))
                continue;
            isNew = true;
            Try(() => part.PutOn(this));
            part.CreateDressUpPartLod();
        }
        isNewBody = false;
        // Gives the head its wanted size back, now that everything has been bound at size 1.
        SizeHead(com.HeadSize);
        return isNew;

        void TakeOff<T>(List<T> parts) where T : DT_DressUpPart
        {
            // Compared with the full list before that is emptied, so the difference is exactly
            // what was replaced.
            var lasting = MutexProcessing(parts);
            needReleaseParts.AddRange(parts.Except(lasting));
            parts.Clear();
            parts.AddRange(lasting);
        }
    }

    public void CreateBasicNode()
    {
        // Each node is made once and survives a change of body. The status nodes hang directly on
        // the owner, beside the model and not below it.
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
        // The controllers are created once and stay for later bodies; Init below ties them to the
        // present one.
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
        // Built on one particular body and head, so it is replaced each time and the former one
        // disposed of.
        colliderController?.Dispose();
        colliderController = new(bodyTM, headTM);
        avatarSkeletonController.Init(childTM, bodyTM, bodyController);
        avatarSkeletonController.ModifyRigData(ModifyType.None);
    }

    /// <summary>Some may have been put on again meanwhile.</summary>
    void ProcessReleasePart(DT_DressUpPart[] leaving)
    {
        foreach (var part in leaving)
            if (!IsWanted(part))
                Try(part.Release);
    }

    static void ReleaseAll<T>(List<T> parts) where T : DT_DressUpPart
    {
        foreach (var part in parts)
            Try(part.Release);
    }

    /// <summary>Shown where nothing else covers the body.</summary>
    public void RefreshDefaultClothState()
    {
        if (_bodyHeads.Count == 0)
            return;
        var (upper, pants) = (DressUpConst.cUpperSlot, DressUpConst.cPantsSlot);
        // An upper alone hides default 0 and leaves the default pants at index 1 visible. A suit
        // over both slots that conflicts with no other piece hides both; if another piece does
        // conflict with it, only those other pieces count.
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
            // The default clothes may not have been created yet.
            if (index >= _defaultCloth.Count)
                return;
            if (shown)
                _defaultCloth[index].Show();
            else
                _defaultCloth[index].Hide();
        }
    }

    /// <summary>A part whose model couldn't be had covers nothing.</summary>
    static bool IsSeen(DT_DressUpPart part) => !part.IsHide && part.Progress == PartProgress.Worn && part.Model != null;

    public void RemoveAllDressUpData()
    {
        Remove_AllBodyHeads();
        RemoveAllDressup();
        // Not released here but handed to the list, so that they stay on until a run or Release
        // clears it.
        needReleaseParts.AddRange(_defaultCloth);
        _defaultCloth.Clear();
    }

    public void RemoveAllDressup()
    {
        Remove_AllFacials();
        Remove_AllDressProperties();
        Remove_AllSticker();
    }

    public void RefreshToDefaultDressUp()
    {
        // Emptied first; InsertDefaultCloth then reuses default eyes or brows that are still worn
        // and waiting for release.
        RemoveAllDressup();
        InsertDefaultCloth(DressUpConst.cDefaultEyebrow);
        InsertDefaultCloth(DressUpConst.cDefaultEye);
    }

    /// <summary>Wants all that the other has, besides what it has itself.</summary>
    public void AddAllDressUpData(DT_DressUp other)
    {
        // Copies, so that the two avatars don't share parts.
        foreach (var part in other._bodyHeads.Concat(other.GetAllPart()))
            AddDressUpPart(part.Copy());
    }

    /// <summary>Wants what the other has, in its order. What is worn already stays on; the rest gets parts of its own.</summary>
    public void AddDifferentDressUpData(DT_DressUp other)
    {
        Change(_bodyHeads, other._bodyHeads, DT_DressUpType.BodyHeads);
        Change(_dressProperties, other._dressProperties, DT_DressUpType.DressProperties);
        Change(_facials, other._facials, DT_DressUpType.Facials);
        Change(_stickers, other._stickers, DT_DressUpType.Stickers);

        void Change<T>(List<T> own, List<T> wanted, DT_DressUpType type) where T : DT_DressUpPart
        {
            var next = new List<T>(wanted.Count);
            foreach (var part in wanted)
            {
                // Of one asset the last one counts.
                next.RemoveAll(p => p.AssetId == part.AssetId);
                // Prefers the avatar's own part, then one still worn but about to go, and copies
                // only as a last resort. With own A, B and wanted B, C, B the result is C, B,
                // where B is the own part; A goes to needReleaseParts.
                next.Add(own.Find(p => p.AssetId == part.AssetId) ?? TakeBack<T>(part.AssetId) ?? (T)part.Copy());
            }
            // Has to come before the list is cleared, or nothing would be found to release.
            needReleaseParts.AddRange(own.Except(next));
            own.Clear();
            own.AddRange(next);
            Mark(type);
        }
    }

    public void Release()
    {
        // Set first, so that a run in progress sees it after its next wait and stops.
        IsRelease = true;
        RemoveAllDressUpData();
        // Nothing will replace these parts any more, so they go at once instead of waiting for a
        // run; the controllers follow after them.
        ReleaseAll(needReleaseParts);
        needReleaseParts.Clear();
        if (avatarSkeletonController != null)
            avatarSkeletonController.Release();
        bodyController?.Dispose();
        colliderController?.Dispose();
        Model.Dispose();
        YLog.DevChannel1($"data dress:{owner?.data.uid} released");
    }
}
