/*
 * Asks for the first page of notes of each owner of a room, once for each CRoomNote. OnUpdate
 * calls Load until the grid and room data are ready; ReloadNote lowers the flag, so that a later
 * update asks again. The answers set the cover and refill the owner's board.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Fetches what hangs on the boards of a room, once.</summary>
public class SRoomNote : RoomSystemBase
{
    readonly Action<string, CRoomNote, CRoomGrid> load;
    Lifetime asking;

    public SRoomNote(WorldBase world) : base(world) => load = Load;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomNote), nameof(CRoomGrid)];

    public override void RegisterEvent() => Life.Hear(MsgType.ReloadNote, ReloadNote);
    void ReloadNote()
    {
        if (World.GetCRoomNote(Room.SpaceId) is { } notes)
            notes.NoteListLoaded = false;
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, load);

    void Load(string uid, CRoomNote notes, CRoomGrid grid)
    {
        if (!notes.NoteListLoaded && grid.IsInit && (notes.Room ??= World.GetCRoomDataModuleData(notes.SpaceId))?.RoomDataModule?.RoomSceneMsg != null)
            Load(notes, notes.SpaceId);
    }

    void Load(CRoomNote notes, string space)
    {
        // Set before the requests go out, or the next update would send them again.
        notes.NoteListLoaded = true;
        var wish = Life.Instead(ref asking);
        foreach (string owner in Room.GetRoomInfo<RoomInfoNew>()?.GetRoomOwnerUserIds() ?? [])
        {
            // Starts the owner over at the first page; while it is 0, RoomNotePanel asks for no
            // further one.
            DataManager.Instance.NoteDataModule.NormalNotePageId[owner] = 0;
            NetManager.Instance.NoteNet.StartGetNoteListUrl(wish, owner, page =>
            {
                // The room may have changed during the request; an answer for another CRoomNote is
                // dropped.
                if (World.GetCRoomNote(space) != notes)
                    return;
                notes.SetCoverId(page.cover_id, owner);
                if (Room.GetNoteBoardFurnitureInfo(owner) is { } board)
                    World.GetCNoteBoradView(board.object_id, space)?.Refill();
                if (owner == Room.Uid)
                    Messenger.Broadcast(MsgType.NoteChanged, notes.GetCoverNoteMsg());
            });
        }
    }
}
