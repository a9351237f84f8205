/*
 * Lists the catalogue as a tree that can be searched, and shows the chosen entry on the avatar or
 * in its place. A click on a leaf goes to Try, which chooses the way by the entry's kind; the
 * search and the first two choices only make the tree anew. Undo, redo, reset, save and load all
 * work on deep copies of the avatar's outfit, which Wear puts back on. Build has to make the
 * avatar before it copies the first outfit, and the search field before the first RefreshTreeView,
 * which reads it.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using AssetCfg;

namespace ArtVerificationTool;

/// <summary>How a thing is shown: worn, placed, or acted out.</summary>
public enum ModuleType { FittingRoom, Space, State }

/// <summary>
/// The choice "Things" casts its index to this, so the order here must follow the order of its
/// words.
/// </summary>
public enum AssetSelectType { AllAsset, CurAsset }

/// <summary>For makers of clothes, furniture and animations: the catalogue as a tree, and beside it the thing itself.</summary>
[Description("The whole catalogue: worn, placed or acted out, in every quality and light")]
public class UIMainPanel : Bench
{
    const string Kept = "workshop_look";

    /// <summary>
    /// Decides twice: which entries the tree lists for a module, and how Try shows an entry. A kind
    /// in none of these lists does not appear in the tree.
    /// </summary>
    static readonly Dictionary<ModuleType, EquipmentConfType[]> kinds = new()
    {
        [ModuleType.FittingRoom] = [EquipmentConfType.Clothing, EquipmentConfType.FaceOrnament, EquipmentConfType.Sticker, EquipmentConfType.Facial],
        [ModuleType.Space] = [EquipmentConfType.PrivateRoom],
        [ModuleType.State] = [EquipmentConfType.Animation],
    };

    /// <summary>In the order of the levels, from the first on.</summary>
    static readonly string[] qualities = ["low", "medium", "high", "best"];

    /// <summary>
    /// The first is filled once in Build; the second is emptied and filled again whenever the tree
    /// shows what is on the avatar.
    /// </summary>
    readonly Dictionary<EquipmentConfType, List<AssetItem>> _allItemDic = [], _curItemDic = [];
    /// <summary>
    /// Copies of whole outfits. A new change clears redo, since its outfits followed from a state
    /// that has been left.
    /// </summary>
    readonly Stack<DT_DressUp> undo = [], redo = [];
    TreeViewControl _treeViewControl;
    ToolField _searchField;
    ModuleType _moduleType;
    AssetSelectType _assetSelectType;
    ET_Avatar _avatar;
    ET_Furniture placed;
    StatusActor actor;
    DT_DressUp first;
    /// <summary>
    /// What the camera was last aimed for; null at first, so the first Look moves it in any case.
    /// </summary>
    ModuleType? seen;

    protected override void Build()
    {
        // The stage is made when it is first read, so this puts camera, light and floor there
        // before the avatar.
        _ = Stage;
        _avatar = AddAvatar();
        first = _avatar.RequireCom<CM_DressUp>().data.DeepClone();
        actor = new(_avatar);
        // False sorts before true, so names come before numbers. The tree keeps the order in which
        // things are added here.
        foreach (var item in (AssetConfig<AssetItem>.GetAll()?.Values ?? Enumerable.Empty<AssetItem>()).OrderBy(static i => char.IsDigit(i.ID[0])).ThenBy(static i => i.ID, StringComparer.Ordinal))
            if (CanBeTried(item))
                Add(_allItemDic, item);

        var rest = DividePanel(340);
        _searchField = Panel.Field("Search", Searching);
        Panel.Choice("Shown", ["worn", "placed", "acted out"], 0, i => UpdateModule((ModuleType)i));
        Panel.Choice("Things", ["all", "on the avatar"], 0, i => UpdateAsset((AssetSelectType)i));
        // Levels count from 1 and the choices from 0: "high" has index 2 and sets level 3. A level
        // outside the four is shown as the nearest one.
        var quality = DynamicPerformanceUtility.GetCurrentQualityLevel();
        Panel.Choice("Quality", qualities, Math.Clamp((int)quality - 1, 0, qualities.Length - 1), static chosen => SetQuality((QualityLevel)(chosen + 1)));
        this.Life.OnEnd(() => SetQuality(quality));
        Panel.Choice("Light", BenchStage.Lights, 0, Stage.SetLight);
        Panel.Buttons(("Undo", OnUndo), ("Redo", OnDo), ("Reset", OnReset), ("Save", OnSave), ("Load", OnLoad));
        _treeViewControl = TreeViewControl.Create(rest);
        _treeViewControl.ClickItemEvent += item => Try(item.Data.Id);
        RefreshTreeView();
        // The worn parts are read again once dressing is complete. The list of all things does not
        // depend on them, and making it anew would open closed branches and scroll back to the
        // top.
        _avatar.RequireCom<CM_DressUp>().onDressUpComplete += () =>
        {
            if (_assetSelectType == AssetSelectType.CurAsset)
                RefreshTreeView();
        };
        if (DebugOptions.Current.AssetID is { Length: > 0 } asked)
            Try(asked);
    }

    /// <summary>The catalogue also has pieces of games, which nobody wears, and tunes, which nobody sees.</summary>
    static bool CanBeTried(AssetItem item) => (EquipmentConfType)item.EType is var kind && kinds[ModuleType.FittingRoom].Contains(kind)
        ? AssetConfig.GetByAssetId(item.ID) != null
        : kind != EquipmentConfType.PrivateRoom || !item.Values.Exists(static path => path.EndsWith(".wav"));

    /// <summary>For this bench: what the person has chosen for the program stays.</summary>
    static void SetQuality(QualityLevel level)
    {
        DynamicPerformanceUtility.SetCurrentQualityLevel(level);
        // Sent after the level is set, so that whoever listens reads the new one.
        Messenger.Broadcast(MsgType.Performance_NeedUpdateQuality_Event);
    }

    static void Add(Dictionary<EquipmentConfType, List<AssetItem>> groups, AssetItem item)
    {
        var kind = (EquipmentConfType)item.EType;
        if (!groups.TryGetValue(kind, out var group))
            groups[kind] = group = [];
        group.Add(item);
    }

    void UpdateModule(ModuleType module)
    {
        _moduleType = module;
        RefreshTreeView();
    }

    void UpdateAsset(AssetSelectType select)
    {
        _assetSelectType = select;
        RefreshTreeView();
    }

    void UpdateCurAsset()
    {
        _curItemDic.Clear();
        // Parts whose id the catalogue does not know are left out.
        foreach (string id in _avatar.GetAllPartIds())
            if (AssetConfig<AssetItem>.Get(id) is { } item)
                Add(_curItemDic, item);
    }

    void Searching(string text) => RefreshTreeView();

    void RefreshTreeView()
    {
        if (_assetSelectType == AssetSelectType.CurAsset)
            UpdateCurAsset();
        var groups = _assetSelectType == AssetSelectType.CurAsset ? _curItemDic : _allItemDic;
        _treeViewControl.Data = CreateTreeViewData(groups.Where(g => kinds[_moduleType].Contains(g.Key)), _searchField.Text);
        // The rows are made from Data and then laid out, so these three steps must keep their
        // order.
        _treeViewControl.GenerateTreeView();
        _treeViewControl.RefreshTreeView();
    }

    /// <summary>A leaf for each thing whose id has all the words in it, below its kind.</summary>
    public static List<TreeViewData> CreateTreeViewData(IEnumerable<KeyValuePair<EquipmentConfType, List<AssetItem>>> groups, string search = "")
    {
        // An empty search gives no words, and then every item passes. "tea red" finds
        // "red_teapot", as the order of the words does not matter.
        string[] words = search.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return
        [
            .. from row in groups
               from item in row.Value
               where words.All(w => item.ID.Contains(w, StringComparison.OrdinalIgnoreCase))
               select new TreeViewData { Path = $"{row.Key}/{item.ID}", Id = item.ID },
        ];
    }

    /// <summary>Shows a thing as its kind is shown.</summary>
    void Try(string id)
    {
        _treeViewControl.Chosen = id;
        if (AssetConfig<AssetItem>.Get(id) is not { } item)
        {
            Log.Warning("The catalogue has no " + id);
            return;
        }
        var kind = (EquipmentConfType)item.EType;
        // Must come before Place, because it takes away the thing that stood there and would
        // otherwise take the new one.
        Clear(!kinds[ModuleType.Space].Contains(kind));
        if (kinds[ModuleType.FittingRoom].Contains(kind))
        {
            // Kept before the part is added, so that undo leads back to the outfit without it.
            undo.Push(Worn());
            redo.Clear();
            _avatar.RequireCom<CM_DressUp>().AddDressUpPart(id);
            Look(ModuleType.FittingRoom);
        }
        else if (kinds[ModuleType.State].Contains(kind))
        {
            // Acting changes no clothes, so there is nothing to keep for undo.
            actor.Play(id, null, 0, null);
            Look(ModuleType.State);
        }
        else
            Place(id);
    }

    /// <summary>Either the avatar stands there or a thing.</summary>
    void Clear(bool forAvatar)
    {
        placed?.SetDestroy(true);
        // Also ends the wait in Place for a thing that had not yet loaded.
        placed = null;
        _avatar.SceneObject.SetActive(forAvatar);
    }

    /// <summary>Whoever has turned the avatar to see its back goes on seeing it.</summary>
    void Look(ModuleType module)
    {
        if (seen == module)
            return;
        seen = module;
        Stage.LookAt(new(0, 1.1f, 0), module == ModuleType.State ? 2 : 1.3f, module == ModuleType.State ? 2.7f : 2.5f);
    }

    void Place(string id)
    {
        // Makes the next Look differ from what was seen, so the camera goes back to the avatar
        // after furniture.
        seen = ModuleType.Space;
        var thing = placed = World.CreateFurniture(id, default);
        this.Life.Run(Coming());

        System.Collections.IEnumerator Coming()
        {
            // Another one may be chosen before it has come.
            while (thing == placed && !thing.IsSkinComplete())
                yield return null;
            if (thing != placed || thing.SceneObject == null)
                yield break;
            GameUtility.RecalculateBounds(thing.SceneObject, out var box);
            float across = MathF.Max(box.Size.X, box.Size.Z);
            // A thing 2 wide, 1 deep and 0.5 high gets a view 2.6 wide and 1.4 high; half the
            // width as least height keeps flat things from filling the window. Without any extent
            // the camera stays where it is.
            if (across > 0)
                Stage.LookAt(box.Center, across * 1.3f, MathF.Max(box.Size.Y, across / 2) * 1.4f, 30, 15);
        }
    }

    DT_DressUp Worn() => _avatar.RequireCom<CM_DressUp>().data.DeepClone();

    void Wear(DT_DressUp outfit)
    {
        Clear(forAvatar: true);
        Look(ModuleType.FittingRoom);
        _avatar.RefreshDressUpData(outfit);
    }

    void OnUndo() => Step(undo, redo);

    void OnDo() => Step(redo, undo);

    /// <summary>
    /// Wearing B with A on the undo stack, undo puts A on and B on the redo stack. An empty stack
    /// changes nothing.
    /// </summary>
    void Step(Stack<DT_DressUp> from, Stack<DT_DressUp> to)
    {
        if (!from.TryPop(out var outfit))
            return;
        to.Push(Worn());
        Wear(outfit);
    }

    void OnReset()
    {
        undo.Push(Worn());
        redo.Clear();
        // A copy is handed out, so later dressing cannot alter the outfit that the next reset
        // needs.
        Wear(first.DeepClone());
    }

    void OnSave() => SharePreference.SaveString(Kept, Json.Write(Worn().ToDataDress()));

    void OnLoad()
    {
        // With nothing saved, both the outfit and the undo history stay as they are.
        if (SharePreference.GetString(Kept) is not { Length: > 0 } kept)
            return;
        undo.Push(Worn());
        redo.Clear();
        Wear(Json.Read<Data_Dress>(kept).ToDTDressUp());
    }
}
