/*
 * Opens the choice of ready-made posts on a stage of its own and closes it again.
 * EnterQuicklyShowOff makes the stage if needed and starts a TabQuicklyShowOffMgr, to which
 * publishing is passed on. ExistQuicklyShowOff ends the manager but keeps the stage for the next
 * visit; DestroyQuicklyShowOff removes both. Listening to the surroundings stops on entry and
 * starts again on a cancel.
 */
using System.Numerics;

namespace KivoroFramework;

// Ready-made posts, of which one is chosen and sent.
public partial class ShowOffMainPanel
{
    /// <summary>Of the plane on which their texts stand.</summary>
    public const string TextBubbleLayer = "NativeMapGround";

    /// <summary>Before the stage, or its floor would hide the texts.</summary>
    const float TextsBefore = 8;

    TabQuicklyShowOffMgr _tabQuicklyShowOffMgr;
    SceneObject quickRoot;
    bool _isQuicklyShowOffInitialized;

    /// <summary>
    /// ExistQuicklyShowOff leaves the field set, so a manager that is there but destroyed doesn't
    /// count.
    /// </summary>
    bool ChoosesQuickPost => _tabQuicklyShowOffMgr is { IsDestroyed: false };

    public SceneObject QuicklyShowoffBubbleParentGo { get; private set; }
    public SceneObject QuicklyShowoffAvatarParentGo { get; private set; }
    public SceneObject RegularShowoffAvatarParentGo => _etIdlePlayerParent.Alive()?.SceneObject;
    public SceneObject UIGoNeededToHideWhenQuicklyShowOff => viewRef.RootDown;

    void MakeQuickStage()
    {
        if (quickRoot != null)
            return;
        quickRoot = Holder("QuicklyShowoffAvatarParent").SceneObject;
        QuicklyShowoffAvatarParentGo = Part("QuicklyShowoffAvatarParentGo", new(0, -0.37f, -1));
        QuicklyShowoffAvatarParentGo.Transform.LocalScale = new(1.1f);
        QuicklyShowoffBubbleParentGo = Part("ShowoffBubbleParent", Vector3.Zero);
        QuicklyShowoffBubbleParentGo.Transform.LocalEuler = new(20, -180, 0);
        var ground = Part("QuicklyShowoffCollider", new(0, 0, TextsBefore));
        ground.Layer = Layers.Index(TextBubbleLayer);
        // So thin that it acts as a plane.
        ground.Add<BoxCollider>().Size = new(50, 50, 0.001f);
    }

    SceneObject Part(string name, Vector3 at)
    {
        var part = new SceneObject(name);
        // Without keeping the world position, so that the place set next counts from the stage.
        part.Transform.SetParent(quickRoot.Transform, keepWorld: false);
        part.Transform.LocalPosition = at;
        return part;
    }

    void EnterQuicklyShowOff()
    {
        // The panel gets its two callbacks once, not on each visit.
        if (!_isQuicklyShowOffInitialized)
            viewRef.QuicklyShowOffPanel.Init(ExistQuicklyShowOff, PublishQuicklyShowOff);
        _isQuicklyShowOffInitialized = true;
        if (ChoosesQuickPost)
        {
            YLog.Error("EnterQuicklyShowOff _tabQuicklyShowOffMgr not destroyed.");
            return;
        }
        MakeQuickStage();
        _tabQuicklyShowOffMgr = new(this, viewRef.QuicklyShowOffPanel);
        _tabQuicklyShowOffMgr.Start(null);
        // The manager is already set here, so a start of listening that is answered later sees
        // ChoosesQuickPost and stops itself.
        StopAmbienceRecording();
        ClickQuickPostBusinessTrack();
    }

    public void ExistQuicklyShowOff(bool isCancel)
    {
        // Destroyed before listening restarts, because the start's answer checks ChoosesQuickPost.
        _tabQuicklyShowOffMgr?.Destroy(false);
        if (isCancel)
            StartAmbienceRecording();
    }

    void LeaveQuickPosts()
    {
        // Needs a manager. While it publishes, leaving is ignored.
        if (!_tabQuicklyShowOffMgr.IsPublishing)
            ExistQuicklyShowOff(true);
    }

    void PublishQuicklyShowOff() => _tabQuicklyShowOffMgr?.Publish();

    void DestroyQuicklyShowOff()
    {
        _tabQuicklyShowOffMgr?.Destroy(true);
        _tabQuicklyShowOffMgr = null;
        if (quickRoot != null)
            EngineObject.Destroy(quickRoot);
        // Lets MakeQuickStage build a new stage.
        quickRoot = null;
    }
}
