/*
 * Shows one record player close up, to listen to or to put another record on. SetData empties the
 * view, asks the server what lies on it, then shows and plays that. ContainerMusicMgr does the
 * playing, and its status broadcasts set the icons. A new record is chosen through
 * ContainerMusicEditCtrl and saved on the server before it plays. The music field is the record
 * shown, null for none.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A record player close up: everybody can listen to its record, its owner puts on another one.</summary>
public class ContainerMusicPreviewPanel : UIPanelViewRef<APP.ContainerMusicPreviewPanelRef>
{
    /// <summary>
    /// 0.3 turns are 108 degrees a second; Update scales that by the frame's time, so the speed
    /// doesn't depend on the frame rate.
    /// </summary>
    const float TurnsPerSecond = 0.3f;

    [Runtime] string spaceId, objectId;
    [Runtime] MusicDetail music;
    readonly ImageLoader cover = new();
    ContainerMusicEditCtrl edit;
    /// <summary>
    /// The question SetData has out. A new one takes its place, and PutOn ends it.
    /// </summary>
    Lifetime asking;

    static ContainerMusicMgr Player => ContainerMusicMgr.Instance;
    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.BackBtn.OnClick.Add(() => Close());
        viewRef.BlankSpace.OnClick.Add(() => Close());
        viewRef.PlayBtn.OnClick.Add(PlayOrPause);
        viewRef.SelectBtn.OnClick.Add(Choose);
        Life.Hear<MusicStatus>(MsgType.MusicStatusChange, _ => ShowState());
        Life.Hear<RoomPropContentMsg>(MsgType.RoomPhotoBoardContentUpdateMessage, content =>
        {
            // The message can be about any thing in the room; only this player's counts.
            if (content?.ObjectId == objectId)
                Show(content.MusicInfo);
        });
    }

    /// <param name="args">The <see cref="CFurnitureData"/> of a record player.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var player = (CFurnitureData)args[0];
        (spaceId, objectId) = (player.SpaceId, player.BussinessId);
        viewRef.SelectBtn.SceneObject.SetActive(Room.IsMeRoom || DataManager.IsMe(player.FurnitureInfo?.owner_userid));
        // Takes away the record of an earlier call. It also writes the words for an empty player,
        // which is why the texts are cleared after it and not before.
        Show(null);
        // Whether a record lies on it isn't known yet.
        viewRef.Title.Text = viewRef.Duration.Text = "";
        NetManager.Instance.RoomNet.GetPropContent(Life.Instead(ref asking), spaceId, objectId, answer =>
        {
            // On a failure the texts stay blank, so the player isn't called empty when nobody
            // knows.
            if (IsLeaving || !answer.IsGood)
                return;
            Show(answer.Value?.MusicInfo);
            if (music != null)
                Play(music);
        });
    }

    void Show(MusicDetail shown)
    {
        music = shown;
        viewRef.Title.Text = Text(music?.title ?? "room_record_none");
        viewRef.Duration.Text = music == null ? Text("room_record_none_tip") : TimeUtils.GetDuration((int)music.duration, true);
        viewRef.PlayBtn.SceneObject.SetActive(music != null);
        viewRef.Disc.SceneObject.SetActive(music != null);
        if (music != null)
            cover.SetImage(viewRef.Disc, music.image);
        ShowState();
    }

    void ShowState()
    {
        // Without a record this is false, which suits the hidden button.
        bool isPlaying = Player.IsPlaying(music?.musicId);
        viewRef.PlayIcon.SetActive(!isPlaying);
        viewRef.PauseIcon.SetActive(isPlaying);
    }

    void Update()
    {
        if (Player.IsPlaying(music?.musicId))
            viewRef.Disc.Rect.LocalEuler -= new System.Numerics.Vector3(0, 0, 360 * TurnsPerSecond * Time.Delta);
    }

    void PlayOrPause()
    {
        // Pausing keeps the record known to the manager, so the next tap goes on where it was.
        if (Player.IsPlaying(music?.musicId))
            Player.Pause();
        else
            Play(music);
    }

    /// <summary>Beside the room one sees what plays, also when this has closed.</summary>
    void Play(MusicDetail record) =>
        Player.Play(new() { Page = "other", BusinessId = objectId, MusicId = record?.musicId, VideoDetail = ContainerMusicConst.GetNearVideoDetail() });

    void Choose()
    {
        // An earlier choice may still be listening; left alone, both would answer and the record
        // would be saved twice.
        edit?.Dispose();
        edit = new(PutOn);
    }

    void PutOn(MusicDetail chosen)
    {
        var net = NetManager.Instance.RoomNet;
        // Taken before the request, so the answer is held against the visit it was made in and not
        // a later one.
        var visit = net.Visit;
        net.UpdatePropContent(new()
        {
            objectId = objectId, objectType = FunctionType.MusicContainer, content = chosen.musicId, spaceId = spaceId, scene_type = (int)Room.RoomType, space_name = "",
        }).completedResult += saved =>
        {
            if (saved.Error != null)
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
            // Outside the room nothing would end it.
            if (saved.Error != null || visit.HasEnded)
                return;
            // The first question may still be out, and its answer would put the old record back
            // over the new one.
            asking.End();
            Play(chosen);
            // The panel may be gone by now. The record plays all the same, as long as the visit
            // lasts.
            if (this != null)
                Show(chosen);
        };
    }

    /// <summary>
    /// Ends the listening and the choosing, so a record picked afterwards no longer arrives. The
    /// music isn't stopped.
    /// </summary>
    public override void OnClose()
    {
        cover.Dispose();
        edit?.Dispose();
        ChatCover.Remove(this);
        Life.End();
        base.OnClose();
    }
}
