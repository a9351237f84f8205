/*
 * Ties a world's life to one scene object made from a prefab path: Load creates it synchronously
 * into _root, SetShown switches it on or off, and Release lets it go on closing. _root is the
 * state that the shared methods go by, and null means that there is no scene. The room, floating
 * and AR worlds add steps around this, such as environment settings, panels, performance events
 * and an audio mute. The Game properties at the end hand out the worlds by type.
 */
using System;

/// <summary>Its scene is a pooled model. Opened again, it keeps the one it has.</summary>
public abstract class ModelWorld : LogicWorld
{
    /// <summary>
    /// Null before the first load, after Release, and when the prefab could not be made, so code
    /// that uses it must expect null.
    /// </summary>
    protected SkinGamePrefab _root;

    protected abstract string ScenePath { get; }

    public string Template => ScenePath;

    /// <summary>
    /// Read once per model, in Load's callback, and written to its isUsePool. ARWorld overrides it
    /// with false.
    /// </summary>
    protected virtual bool IsPooled => true;

    public override void OpenWorld() => Load();

    public override void CloseWorld()
    {
        Release();
        base.CloseWorld();
    }

    /// <returns>Whether there was none before.</returns>
    protected bool Load()
    {
        if (_root != null)
            return false;
        // Callers read _root straight after Load, so the callback has to run before Create
        // returns. That is why the load type is Sync.
        SkinGamePrefabMgr.Instance.Create<SkinGamePrefab>(0, ScenePath, default, made =>
        {
            // A failed creation leaves _root null, so the next Load tries again.
            if (made == null)
                return;
            _root = made;
            made.SceneObject.Name = System.IO.Path.GetFileNameWithoutExtension(ScenePath);
            made.isUsePool = IsPooled;
            SetWorldParent(made.SceneObject);
        }, E_ResLoadType.Sync, 0);
        // True says only that there was no scene on entry. Creation may still have failed and left
        // _root null.
        return true;
    }

    protected void Release()
    {
        if (_root != null)
            _root.SetDead(0, 0);
        // Forgetting the model lets the next Load make a new one and turns a second Release into a
        // no-op.
        _root = null;
    }

    protected void SetShown(bool shown)
    {
        if (_root != null)
            _root.SceneObject.SetActive(shown);
    }
}

public class RoomWorld : ModelWorld
{
    /// <summary>
    /// Panels that hide and return together with the room. A type for which GetUI gives nothing is
    /// skipped.
    /// </summary>
    static readonly UIType[] panels =
        [UIType.KnapsackPanel, UIType.RoomEditPanel, UIType.RoomAtHomePanel, UIType.RoomFurniturePanel, UIType.RoomPlayerPanel, UIType.RoomFlowerEditPanel];

    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/sc_room_RoomStart.prefab";

    public override float HeadSize => 1.3f;

    public override void OpenWorld()
    {
        // Only a call that found no scene sets the environment. After HideWorld the scene still
        // exists, so opening changes nothing and it stays hidden until ShowWorld.
        if (Load())
            EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.PersonalSpace);
    }

    /// <summary>Back from below another scene, with its panels.</summary>
    public void ShowWorld()
    {
        SetShown(true);
        foreach (var type in panels)
            if (UIManager.Instance.GetUI(type) is { } panel)
                panel.ShowInScreen();
        Messenger.Broadcast(MsgType.RefreshPhotoWallText);
    }

    /// <summary>
    /// Keeps _root, unlike CloseWorld, so ShowWorld brings back the same scene without loading it
    /// again.
    /// </summary>
    public void HideWorld()
    {
        SetShown(false);
        foreach (var type in panels)
            if (UIManager.Instance.GetUI(type) is { } panel)
                panel.HideInScreen();
    }
}

public partial class FloatingWorld : ModelWorld
{
    /// <summary>Whether the water shows the boats upside down.</summary>
    public static bool IsWaterReflecting { get; private set; } = true;

    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/Floating/sc_floating_start.prefab";

    /// <summary>
    /// The flag is static and outlives any one world, so the registered reset puts back its initial
    /// value of true.
    /// </summary>
    static FloatingWorld() => TestReset.Register(static () => IsWaterReflecting = true);

    public override void OpenWorld()
    {
        // While a scene is there the whole opening is skipped, which keeps the enter event from
        // being sent again for it.
        if (_root != null)
            return;
        var quality = DynamicPerformanceUtility.GetCurrentUserSettingQualityLevel();
        // Set before Load, so that whatever reads the flag while the scene is being made finds the
        // value for this quality.
        SetWaterReflection(quality);
        Load();
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.FloatingScene);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.floating_main);
        SkinEntityMgr.Instance.SetWaterEffect(quality, true);
    }

    public override void CloseWorld()
    {
        // The scene is let go before the exit event goes out. The base call releases once more,
        // finds _root null and does nothing.
        Release();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.floating_main);
        base.CloseWorld();
    }

    /// <summary>Chosen by the user; the automatic choice leaves the reflections as they are.</summary>
    public void SetWaterReflection(UserSettingQualityLevel level)
    {
        // Low and Medium turn the reflection off and the other levels up to Super turn it on. A
        // level above Super skips the assignment, so the last value stays.
        if (level <= UserSettingQualityLevel.Super)
            IsWaterReflecting = level is not (UserSettingQualityLevel.Low or UserSettingQualityLevel.Medium);
    }
}

/// <summary>Steps aside for the game that stands in it.</summary>
public abstract class GameWorld : ModelWorld
{
    /// <summary>
    /// The Ludo and Med worlds both take this default, but each has its own _root and so a model of
    /// its own.
    /// </summary>
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/sc_ludo_start.prefab";

    /// <summary>One of the places in its scene, by name; null while there is no scene.</summary>
    public SceneObject Place(string name) => _root == null ? null : _root.Transform.Find(name)?.SceneObject;

    /// <summary>
    /// Starts the hiding: the scene goes out of sight but stays loaded, and HideEnd shows it again.
    /// </summary>
    public void HideStart() => SetShown(false);

    public void HideEnd() => SetShown(true);
}

public class LudoGameWorld : GameWorld;

public class MedGameWorld : GameWorld;

public class StatusPostWorld : GameWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/StatusPost/StatusPostScene.prefab";

    public SkinGamePrefab StatusPostRoot => _root;

    public SceneObject CreateScenePrefab()
    {
        // Load keeps a scene that is already there, so a repeated call returns the same object.
        // The result is null only when there was none and creation failed.
        Load();
        return _root == null ? null : _root.SceneObject;
    }

    public void DestroyScenePrefab() => Release();

    public bool IsScenePrefabExist() => _root != null;

    public void ShowScenePrefab() => SetShown(true);

    public void HideScenePrefab() => SetShown(false);
}

/// <summary>Draws as well as it can at the time.</summary>
public class ARWorld : ModelWorld
{
    /// <summary>
    /// isOpen says whether the AR settings are in force, apart from whether a scene exists. The
    /// other field holds the performance mode to put back on closing.
    /// </summary>
    bool isOpen, _preAutomaticPerformanceMode;

    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/sc_ar_ARStart.prefab";

    protected override bool IsPooled => false;

    /// <summary>Opens with a callback only.</summary>
    public override void OpenWorld() { }

    public override void OpenWorld(Action onComplete)
    {
        Load();
        // Runs on every call, even when the world is open already, and before the settings below
        // are changed.
        onComplete?.Invoke();
        // Without this return a second opening would save the automatic mode that the first one
        // switched on, and closing would restore true instead of the earlier value.
        if (isOpen)
            return;
        isOpen = true;
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.ARScene);
        ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.AR, true);
        _preAutomaticPerformanceMode = DynamicPerformanceUtility.GetIsAutomaticPerformanceMode();
        DynamicPerformanceUtility.SetIsAutomaticPerformanceMode(true);
        DynamicPerformanceUtility.SetScalerIsEnable(true, null);
    }

    public override void CloseWorld()
    {
        // The scene is released in any case. The settings below are undone only if an opening
        // applied them, and only once.
        base.CloseWorld();
        if (!isOpen)
            return;
        isOpen = false;
        ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.AR, false);
        DynamicPerformanceUtility.SetIsAutomaticPerformanceMode(_preAutomaticPerformanceMode);
        DynamicPerformanceUtility.SetScalerIsEnable(false, null);
    }
}

public partial class Game
{
    public static RoomWorld RoomWorld => World<RoomWorld>();
    public static FloatingWorld FloatingWorld => World<FloatingWorld>();
    public static LudoGameWorld LudoWorld => World<LudoGameWorld>();
    public static MedGameWorld MedWorld => World<MedGameWorld>();
    public static StatusPostWorld StatusPostWorld => World<StatusPostWorld>();
    public static ARWorld ARWorld => World<ARWorld>();
}
