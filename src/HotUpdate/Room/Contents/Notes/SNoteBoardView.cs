/*
 * Keeps the notes of the room's boards hanging in their places and plays the flight of new ones.
 * OnUpdate runs Follow on the entities that have the three component types: it first ties a board
 * to its loaded model, then calls Hang at later updates until nothing is left to wait for. The
 * messages AddNewNote and DelFoldNote change the board's notes, and both end in TellCover, which
 * sends the current cover out as NoteChanged.
 */
using System;
using System.Numerics;
using App.Common.Localization;
using KivoroFramework.RoomECS;

/// <summary>Hangs notes on boards, and lets new ones fly there.</summary>
public class SNoteBoardView : RoomSystemBase
{
    const float Away = .9f, Flight = .2f, Landing = .5f, Growing = .1f;

    /// <summary>
    /// Made once in the constructor, as passing the method itself would create a new delegate at
    /// each update.
    /// </summary>
    readonly Action<string, CNoteBoardView, CFurnitureView, CFurnitureData> follow;

    public SNoteBoardView(WorldBase world) : base(world) => follow = Follow;

    /// <summary>
    /// These types match the parameters of Follow after the uid; change both together.
    /// </summary>
    public override void InitComponnentTypes() => _componenttypes = [nameof(CNoteBoardView), nameof(CFurnitureView), nameof(CFurnitureData)];

    public override void RegisterEvent()
    {
        Life.Hear<Note, string>(MsgType.AddNewNote, CreateNewNote);
        Life.Hear<string, string>(MsgType.DelFoldNote, DeleteNote);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, follow);

    void Follow(string uid, CNoteBoardView board, CFurnitureView view, CFurnitureData data)
    {
        if (!board.IsComplete())
        {
            if (!view.IsComplete() || view.Go is not { } model)
                return;
            // Furniture without a recorded owner counts as the user's own.
            string owner = string.IsNullOrEmpty(data.RoomObjInfo?.owner_userid) ? DataManager.GetMyUid() : data.RoomObjInfo.owner_userid;
            board.SetComplete(model.Transform, owner);
            InitNoteBoardTitle(model, owner);
        }
        else if (!board.IsSetParent)
        {
            board.IsSetParent = Hang(board);
        }
    }

    /// <summary>In a room for two each has one.</summary>
    static void InitNoteBoardTitle(SceneObject board, string owner)
    {
        if (board.GetInChildren<TMPScrollScreenCtrl>(true) is { } sign && sign != null)
            sign.TMPScrollInput(LanguageManager.Instance.GetStringForKey("mine_myprofile_notesboard_title")
                .Replace("%s", DataManager.IsMe(owner) ? DataManager.GetMyName() : DataManager.Instance.RoomDataModule.GetUserNameFromDynamic(owner)));
    }

    /// <summary>Whether nothing more is to come.</summary>
    bool Hang(CNoteBoardView board)
    {
        // New notes fly only while this panel is open, so that the flight isn't missed.
        bool isWatched = UIManager.Instance.GetUI(UIType.RoomOperateStatePanel)?.IsActive() == true, isDone = true;
        foreach (var place in board.notePointTran)
        {
            // An empty place, or an old note that already hangs, needs no work.
            if (place.data is not { } note || place.IsHung && !note.IsNew)
                continue;
            var view = World.GetCFurnitureView(note.id, board.SpaceId);
            if (view?.IsComplete() != true || view.Go is not { } model)
            {
                // Only a view that is still loading keeps the board waiting. HasFailed false makes
                // isDone false, while a failed view, or none at all, leaves it as it was.
                isDone &= view?.HasFailed != false;
                continue;
            }
            if (!place.IsHung)
                Hang(model, place);
            if (!note.IsNew)
                continue;
            // An unwatched new note is hung now but stays new, so a later update comes back to let
            // it fly.
            isDone &= isWatched;
            if (!isWatched)
                continue;
            note.IsNew = false;
            PlayNewAnim(model.Transform);
        }
        return isDone;
    }

    static void Hang(SceneObject model, NotePointTran place)
    {
        place.IsHung = true;
        // A tap on a note is one on its board.
        foreach (var collider in model.GetAllInChildren<Collider>(true))
            collider.Enabled = false;
        // The note takes over the place's position, turn and size, so its local values are reset
        // after the parent changes.
        model.Transform.SetParent(place.transform, keepWorld: false);
        (model.Transform.LocalPosition, model.Transform.LocalRotation, model.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        model.SetActive(true);
    }

    /// <summary>Off the board, towards whoever looks, and back onto it.</summary>
    static void PlayNewAnim(Transform note) => note.TweenLocalPosition(new(0, 0, Away), Flight).OnComplete(() =>
    {
        // The model may have been destroyed during the flight.
        if (note != null)
            PlayPlaceAnim(note, Vector3.Zero);
    });

    static void PlayPlaceAnim(Transform note, Vector3 position)
    {
        note.TweenLocalPosition(position, Landing).SetEase(Ease.OutBounce);
        // Read before the scale is set to zero, or the first tween would have zero as its goal.
        // From 1 the note goes 0, 1, 1.2, 1 in three steps of .1 seconds, while the landing takes
        // .5.
        var scale = note.LocalScale;
        note.LocalScale = Vector3.Zero;
        new Sequence().Append(note.TweenScale(scale, Growing).SetEase(Ease.InOutBack)).Append(note.TweenScale(1.2f, Growing).SetEase(Ease.InOutBack))
            .Append(note.TweenScale(1, Growing).SetEase(Ease.InOutBack)).SetTarget(note);
    }

    /// <summary>
    /// Null when this user has no board in the room; the callers then skip the board but still tell
    /// the cover.
    /// </summary>
    CNoteBoardView BoardOf(string userId, string spaceId) =>
        DataManager.Instance.RoomDataModule.GetNoteBoardFurnitureInfo(userId) is { } board ? World.GetCNoteBoradView(board.object_id, spaceId) : null;

    void CreateNewNote(Note note, string spaceId)
    {
        BoardOf(note.note_board_owner_userid, spaceId)?.Add(note);
        TellCover();
    }

    void DeleteNote(string noteId, string userId)
    {
        // The message carries no space, so the board is looked for in the current room.
        BoardOf(userId, DataManager.Instance.RoomDataModule.SpaceId)?.Remove(noteId);
        TellCover();
    }

    void TellCover()
    {
        if (World.GetCRoomNote(DataManager.Instance.RoomDataModule.SpaceId) is { } notes)
            Messenger.Broadcast(MsgType.NoteChanged, notes.GetCoverNoteMsg());
    }
}
