/*
 * Puts LudoPlatformMgr on a bench where it can be tried by hand, without a server. Build makes a
 * sample round, hangs the start scene below the bench and lays out the buttons. Open then starts
 * the manager afresh, and the other buttons seat people, let them speak or turn to who begins. Who
 * is present is known only to the manager, which IsHere asks. TakeMoments goes its own way: it has
 * LudoSnapshotMgr draw pictures of the sample round and lays them out in a row.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;

namespace KivoroGame;

/// <summary>Where people meet before a round, and what remains of it.</summary>
[Description("The board game's room before a round, and the pictures of its great moments")]
public class sc_test_ludoPlatform : Bench
{
    const string Scene = "Assets/GameRes/Prefab/Scene/sc_ludo_start.prefab";
    const string Short = "hello!", Long = "I have been practising all morning, and my neighbour says that the clouds are on my side today";
    const float Controls = 300, Wide = 102, Tall = 186;

    readonly LudoPlatformMgr _ludoPlatformMgr = new();
    SampleRound round;
    LudoMdu mdu;
    Transform scene;
    RectTransform pictures;
    /// <summary>
    /// isTaking keeps a second press out while pictures are being taken; hasBegun allows one choice
    /// for each Open.
    /// </summary>
    bool isTaking, hasBegun;

    protected override void Build()
    {
        // The flag is static and would outlast the bench, so its reset is tied to the same life.
        this.Life.Pair(() => LudoPlatformMgr.IsTestingInEditor = true, () => LudoPlatformMgr.IsTestingInEditor = false);
        round = new();
        mdu = new(this.Life, new()) { Model = { LudoEnvironmentInfo = round.Environment } };
        mdu.CtrlGroup.SoundCtrl.Init();
        pictures = DividePanel(Controls);
        scene = ResourcesMgr.InstantiateSync(Scene).Transform;
        scene.SetParent(Transform, false);
        foreach (string place in new[] { "Camera", "LogoRoot" })
            scene.Find(place).SceneObject.SetActive(false);
        this.Life.OnEnd(() => _ludoPlatformMgr.Destroy(true));
        Open();
        Panel.Buttons([.. Enumerable.Range(0, LdCore.Seats).Select<int, (string, Action)>(seat => ((seat + 1).ToString(), () => ComeOrGo((PlayerId)seat)))]);
        Panel.Buttons(("Speaks", () => Say(Short)), ("Says a lot", () => Say(Long)), ("Who begins?", Choose));
        Panel.Buttons(("Once more", Open), ("Great moments", () => this.Life.Play(TakeMoments)));
    }

    void Open()
    {
        hasBegun = false;
        // Runs on the very first Open too, before anything was started, so Destroy has to bear
        // that.
        _ludoPlatformMgr.Destroy(true);
        _ludoPlatformMgr.Start(new LudoPlatformMgr.StartParam(scene.Find("PrepareRoot").SceneObject, World, mdu));
        // ComeOrGo toggles: this seats Yellow only because the restart has left nobody there.
        ComeOrGo(PlayerId.Yellow);
    }

    bool IsHere(PlayerId seat) => _ludoPlatformMgr.GetPlayerIdByUid(round.Users[(int)seat].Uid) == seat;

    void ComeOrGo(PlayerId seat)
    {
        // The seat's number is the index into Users, so the sample users must stay in seat order.
        var user = round.Users[(int)seat];
        if (IsHere(seat))
            _ludoPlatformMgr.RemovePlayer(seat);
        else
            _ludoPlatformMgr.AddPlayer(new(seat, user.Uid, null, CompressUtility.GetEquipments(user.DressDataGzip, user.Uid), user.NickName, user.IsBot, false, false));
    }

    void Say(string text)
    {
        // Relies on the enum's order: Purple first, Invalid right after the last seat.
        for (var seat = PlayerId.Purple; seat < PlayerId.Invalid; seat++)
            if (IsHere(seat))
                _ludoPlatformMgr.ShowPlayerMessage(seat, text);
    }

    void Choose()
    {
        if (hasBegun)
            return;
        hasBegun = true;
        // Yellow is settled beforehand; the turning only leads up to it.
        _ludoPlatformMgr.BeginRotate(PlayerId.Yellow, () => { }, () => YLog.Notice($"{PlayerId.Yellow} begins"));
    }

    /// <summary>One of each kind.</summary>
    async Task TakeMoments()
    {
        if (isTaking)
            return;
        isTaking = true;
        var told = new Kivoro.Ludogame.Protobuf.IMGameRoundResult.Message { GameRoundResultInfo = new(), UserInfo = { round.Users } };
        // One moment for each look the environment knows, so a new look turns up here by itself.
        foreach (var looks in round.Environment.EpicMoments)
            told.GameRoundResultInfo.EpicMoments.Add(CreateEpicMoment(looks.Type));
        var taken = await LudoSnapshotMgr.Take(this.Life, told, round.Environment);
        isTaking = false;
        // Backwards, because DestroyNow takes a child out at once. Going upwards with three
        // children, removing 0 would move the others down, and index 1 would then hit the last and
        // skip the middle one.
        for (int i = pictures.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(pictures.GetChild(i).SceneObject);
        for (int i = 0; i < taken.Count; i++)
        {
            // Anchored at the upper left; the third picture begins at 2 * (102 + Gap).
            var picture = new SceneObject("Moment", pictures, ui: true).Add<RawImage>();
            picture.Texture = MonoUtility.LoadTextureFromFile(taken[i]);
            (picture.Rect.AnchorMin, picture.Rect.AnchorMax, picture.Rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
            (picture.Rect.SizeDelta, picture.Rect.AnchoredPosition) = (new(Wide, Tall), new(i * (Wide + ToolPanel.Gap), 0));
        }
    }

    /// <summary>
    /// Type 0 is about one person, the other types about two.
    /// </summary>
    EpicMoment CreateEpicMoment(int type) => new() { Type = type, Uids = { round.Users.Take(type == 0 ? 1 : 2).Select(u => u.Uid) } };

    void Update()
    {
        // Set anew each frame, so that the view follows when the free area changes.
        if (Camera.Main is { } camera)
            camera.Viewport = new(0, Free.Y, Free.Width, 1 - Free.Y);
    }
}
