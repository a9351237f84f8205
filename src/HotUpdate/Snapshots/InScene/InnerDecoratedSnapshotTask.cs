/// <summary>A picture of a room without what comes and goes in it.</summary>
public partial class InnerDecoratedSnapshotTask : InnerSnapshotTask
{
    /// <summary>
    /// Looked for as part of a name, that of the first child below each piece of the room.
    /// </summary>
    const string Background = "background_mod", NoteBoard = "aa://Assets/Share/ExportBundle/ab_setting/ResDesc/QV_kj_notes_001_mod.asset";

    // Written where the room's weather is.
    static partial void ShowWeather(bool isShown);

    /// <summary>
    /// The base is not called, so bubbles are not turned to a custom camera here.
    /// </summary>
    protected override void BeforeSnapshot()
    {
        Show(false);
        // Needs no undoing, since this camera is put away after the picture.
        if (Request.SnapshotType is InnerSnapshotMgr.SnapshotType.RoomDecoratedDone or InnerSnapshotMgr.SnapshotType.RoomSave)
            Camera.CullingMask &= ~Layers.Mask("Lullen", "LullenBubbles");
    }

    protected override void AfterSnapshot() => Show(true);

    void Show(bool isShown)
    {
        string marker = Request.SnapshotType switch
        {
            InnerSnapshotMgr.SnapshotType.RoomDecoratedDone => Background,
            InnerSnapshotMgr.SnapshotType.RoomSave => NoteBoard,
            _ => null,
        };
        // The second test catches an object that is still referenced but already destroyed.
        if (marker != null && SceneObject.Find("sc_room_RoomStart/Root") is { } root && root != null)
            Switch(root.Transform, marker, isShown);
        ShowWeather(isShown);
        Messenger.Broadcast(MsgType.SetFlowerFullScreenEffectVisible, isShown);
    }

    /// <summary>
    /// Switches the first child that matches and stops; without a match nothing changes. Children
    /// with nothing below them are skipped, as there is no name to compare.
    /// </summary>
    static void Switch(Transform root, string marker, bool isShown)
    {
        for (int i = 0; i < root.ChildCount; i++)
        {
            var child = root.GetChild(i);
            if (child.ChildCount == 0 || !child.GetChild(0).Name.Contains(marker))
                continue;
            child.SceneObject.SetActive(isShown);
            return;
        }
    }
}
