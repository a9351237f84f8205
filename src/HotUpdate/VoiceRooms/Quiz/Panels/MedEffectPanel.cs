/*
 * Keeps name plates, arrows and hearts in step with the players of the quiz. SetData collects the
 * plates from the map and the arrows from the panel, then listens for broadcasts. Plates are dealt
 * out by position in ListPlayer whenever MedEnterGame comes, and the last selection is applied
 * again afterwards. SetData has to run after the map is there, since the other methods work on the
 * lists it fills.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace VoiceRooms;

/// <summary>What happens around the players: their plates come and go, hearts fly to two who think alike, arrows show whom the phone means.</summary>
public class MedEffectPanel : UIPanelViewRef<APP.MedEffectPanelRef>
{
    const float Fading = 0.2f;
    static readonly Color[] hearts = [new(0.91f, 0.69f, 0.97f), new(0.91f, 0.52f, 0.97f), new(0.89f, 0.3f, 0.97f)];

    List<MedNameBg> listName = [];
    List<UIFollowObject> listArrow = [];
    List<string> selected = [];
    bool areNamesShown = true;

    static MedCore Core => MedCore.Instance;

    /// <summary>Null before the stage is there.</summary>
    public static MedEffectPanel Current => UIManager.Instance.GetUI<MedEffectPanel>(UIType.MedEffectPanel).Alive();

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        listName = MedCore.CurMap.MapObj.Transform.FindDeep("MedNamePanel").SceneObject.GetAllInChildren<MedNameBg>(true);
        listArrow = viewRef.RootArrow.GetAllInChildren<UIFollowObject>(true);
        UpdateEnterGame();
        this.Life.Hear(MsgType.MedEnterGame, UpdateEnterGame);
        this.Life.Hear<string, string>(MsgType.MedHepaiHeartAppear, HepaiHeartAppear);
        this.Life.Hear<List<string>>(MsgType.MedUpdateSelectPlayer, UpdateSelectPlayer);
        InitVoiceMic();
    }

    static void InitVoiceMic() => Core.VoiceRoomManager?.SendQueryMicInfo(Core.Net.OnRecieveMicUpdate);

    public MedNameBg GetNameByUid(string uid) => listName.Find(plate => plate.uid == uid);

    void UpdateEnterGame()
    {
        var players = Core.CharacterMgr.ListPlayer;
        // With six plates and four players, the first four are shown and the last two freed. A
        // player's plate can change when somebody before them leaves.
        for (int i = 0; i < listName.Count; i++)
        {
            // Who comes while the plates are away shows theirs with the others.
            listName[i].SceneObject.SetActive(i < players.Count && areNamesShown);
            if (i < players.Count)
                listName[i].SetData(players[i]);
            else
                Free(listName[i]);
        }
        // Whoever is pointed at may have gone, and plates change hands.
        UpdateSelectPlayer(selected);
    }

    /// <summary>It may have been faded out when its player left; whoever gets it next is to be seen.</summary>
    static void Free(MedNameBg plate)
    {
        plate.uid = "";
        var group = plate.SceneObject.GetOrAdd<CanvasGroup>();
        // A fade still running would overwrite the alpha set below.
        Tween.KillAll(group);
        group.Alpha = 1;
    }

    void UpdateSelectPlayer(List<string> users)
    {
        // Kept so that UpdateEnterGame can apply it again; null clears the selection.
        selected = users ?? [];
        foreach (var arrow in listArrow)
            arrow.SceneObject.SetActive(false);
        foreach (var plate in listName)
            plate.SetSelected(false);
        // Players who have gone are dropped before arrows are given out: of three uids with the
        // second gone, the first and third get the first two arrows. If arrows run out, the
        // remaining players get no mark on their plates either.
        foreach (var (player, arrow) in selected.Select(Core.CharacterMgr.GetPlayerFromUid).Where(static player => player != null).Zip(listArrow))
        {
            (arrow.target, arrow.change) = (player.Root, true);
            arrow.SceneObject.SetActive(true);
            GetNameByUid(player.Uid)?.SetSelected(true);
        }
    }

    public void SetNameVisible(bool visible, bool isEcxptMe)
    {
        // Remembered for players who come later. Free plates, those whose player has gone and, if
        // asked, one's own are not faded.
        areNamesShown = visible;
        foreach (var plate in listName.Where(plate => plate.uid != "" && !(isEcxptMe && DataManager.IsMe(plate.uid)) && Core.CharacterMgr.GetPlayerFromUid(plate.uid) != null))
            Fade(plate.SceneObject, visible);
    }

    public void SetHepaiHeartVisible(bool visible)
    {
        foreach (var plate in listName)
            Fade(plate.viewRef.GroupHeart, visible);
    }

    static void Fade(SceneObject what, bool visible)
    {
        var group = what.GetOrAdd<CanvasGroup>();
        Tween.KillAll(group);
        // To fade in, it has to be active from the start; when fading out, it's switched off only
        // once the alpha has reached zero.
        if (visible)
            what.SetActive(true);
        group.TweenAlpha(visible ? 1 : 0, Fading).OnComplete(() => what.SetActive(visible));
    }

    /// <summary>From the middle to where each has theirs.</summary>
    void HepaiHeartAppear(string uid1, string uid2)
    {
        Fly(viewRef.Heart1, uid1, 0);
        Fly(viewRef.Heart2, uid2, 0.1f);
    }

    /// <summary>The same flight to fixed places, to be tried while no round runs.</summary>
    public void Play()
    {
        const float aside = 100;
        Fly(viewRef.Heart1, new(-aside, -aside, 0), 0, 0, 0.5f, Ease.Linear);
        Fly(viewRef.Heart2, new(aside, -aside, 0), 0, 0.1f, 0.5f, Ease.Linear);
    }

    void Fly(SceneObject heart, string uid, float later)
    {
        if (GetNameByUid(uid) is not { } plate || Core.CharacterMgr.GetPlayerFromUid(uid) is not { } player)
            return;
        var group = plate.viewRef.GroupHeart.Transform;
        // The count picks the child to fly to, such as HeartPoint2 for a count of 2; if there is
        // none, the group itself is the target.
        var target = group.Find("HeartPoint" + player.HeipaiCount) ?? group;
        // Counts 1 to 3 take the colours in order; any other count takes the third.
        heart.Get<Image>().Color = hearts[player.HeipaiCount is >= 1 and <= 3 ? player.HeipaiCount - 1 : 2];
        Fly(heart, MedCore.CurMap.CamController.mainCamera.WorldToScreen(target.Position) with { Z = 0 }, 0.3f, later, 0.4f, Ease.InCubic);
    }

    /// <summary>
    /// Pause, shrink, wait, then fly and shrink together. From HepaiHeartAppear the first heart
    /// takes 0.3 + 0.2 + 0.1 + 0.4 = 1 second and the second 1.1, as its later is 0.1.
    /// </summary>
    static void Fly(SceneObject heart, Vector3 place, float pause, float later, float seconds, Ease ease)
    {
        const float high = 250;
        Tween.KillAll(heart);
        // The last flight left the heart small and at its target, or was cut off on the way, so
        // place and scale start afresh.
        heart.Transform.LocalPosition = new(0, high, 0);
        heart.Transform.LocalScale = Vector3.One;
        heart.SetActive(true);
        new Sequence().AppendInterval(pause).Append(heart.Transform.TweenScale(0.75f, 0.2f)).AppendInterval(0.1f + later)
            .Append(heart.Transform.TweenPosition(place, seconds).SetEase(ease)).Join(heart.Transform.TweenScale(0.1f, seconds))
            .SetTarget(heart).OnComplete(() => heart.SetActive(false));
    }
}
