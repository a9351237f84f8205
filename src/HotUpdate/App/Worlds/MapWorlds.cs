/// <summary>Over the main map and the home tab.</summary>
public partial class NativeMapWorld : MapWorld
{
    /// <summary>
    /// Seconds, turned into a number of frames by GetFrame.
    /// </summary>
    const float BubbleDelay = 0.5f;

    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/NativeMap/NativeMapScene.prefab";

    public override void OpenWorld()
    {
        base.OpenWorld();
        // Listens only while the world is open; CloseWorld removes the same method.
        Messenger.AddListener<string>(MsgType.Html5ClickToActivity, JoinActivity);
    }

    public override void CloseWorld()
    {
        // Removed before the base closes the world, so no click reaches a map that is being taken
        // down.
        Messenger.RemoveListener<string>(MsgType.Html5ClickToActivity, JoinActivity);
        base.CloseWorld();
    }

    /// <summary>Invites to an activity, if the map is still near when the moment has come.</summary>
    public void JoinActivity(string activityId)
    {
        // The pattern also fails on null, so a map without a scene is skipped like one that is far
        // away.
        if (NativeSceneMgr is not { State: MapState.CloseView })
            return;
        FrameSchedule.Inst.RegisterDelayAction(
            eFrameActionPriority.Other,
            () =>
            {
                // Looked at again because the map may have been zoomed out or closed during the
                // delay.
                if (NativeSceneMgr is { State: MapState.CloseView })
                    OpenGuideBubble();
            },
            FrameSchedule.GetFrame(BubbleDelay), 0, true);
    }

    /// <summary>
    /// Speaks for the Map session only; the history map below uses Footprint, so the sound of one
    /// can be switched without the other.
    /// </summary>
    protected override void AllowSound(bool allowed) => ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.Map, allowed);

    // Written with the map.
    partial void OpenGuideBubble();
}

/// <summary>Over the map of a person's earlier posts.</summary>
public class ShowOffHistoryMapWorld : MapWorld
{
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/ShowOffHistoryMap/ShowOffHistoryMap.prefab";

    protected override void AllowSound(bool allowed) => ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.Footprint, allowed);
}

/// <summary>The 3D part of one post.</summary>
public class ShowOffDetailWorld : OverlayWorld
{
    /// <summary>
    /// Derives from OverlayWorld directly, so it has neither the map manager nor the camera reset
    /// of MapWorld.
    /// </summary>
    protected override string ScenePath => "Assets/GameRes/Prefab/Scene/ShowOffDetail/ShowOffDetail.prefab";

    protected override string SceneName => "sc_ShowOffDetail";

    /// <summary>Where the post's things stand.</summary>
    public SceneObject ItemRoot => _scenePrefab == null || _scenePrefab.Transform.FindDeep("ItemRoot") is not { } found ? null : found.SceneObject;

    /// <summary>
    /// Lets a feature show the scene again without going through OpenWorld; HideWorld is its
    /// counterpart and does not call CloseWorld.
    /// </summary>
    public void ShowWorld() => Show();

    public void HideWorld() => Hide();
}

public partial class Game
{
    /// <summary>
    /// Each map has its own world type, so the main map and the history map keep separate scenes
    /// and camera records.
    /// </summary>
    public static NativeMapWorld NativeMapWorld => World<NativeMapWorld>();
    public static ShowOffHistoryMapWorld ShowOffHistoryMapWorld => World<ShowOffHistoryMapWorld>();
    public static ShowOffDetailWorld ShowOffDetailWorld => World<ShowOffDetailWorld>();
}
