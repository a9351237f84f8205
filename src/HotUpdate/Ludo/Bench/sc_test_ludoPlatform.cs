using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Linq;
using System.Threading.Tasks;
using Kivoro.Liveroom.Protobuf;
using Kivoro.Ludogame.Protobuf.GameRoundResult;

namespace KivoroGame;

/// <summary>Where people meet before a round, and what remains of it.</summary>
[Description("The board game's room before a round, and the pictures of its great moments")]
public class sc_test_ludoPlatform : Bench
{
    const string Scene = "Assets/GameRes/Prefab/Scene/sc_ludo_start.prefab";
    const string Short = "hello!", Long = "I have been practising all morning, and my neighbour says that the clouds are on my side today";
    const float Controls = 300, Wide = 102, Tall = 186;

    readonly List<MemberProxy> members = [];
    SampleRound round;
    LudoPlatformMgr _ludoPlatformMgr;
    LudoSoundCtrl sounds;
    Lifetime shown;
    Transform scene;
    RectTransform pictures;
    bool isTaking;

    protected override void Build()
    {
        round = new();
        sounds = new LudoMdu(this.Life, new()) { Model = { LudoEnvironmentInfo = round.Environment } }.CtrlGroup.SoundCtrl;
        sounds.Init();
        pictures = DividePanel(Controls);
        scene = ResourcesMgr.InstantiateSync(Scene).Transform;
        scene.SetParent(Transform, false);
        foreach (string place in new[] { "Camera", "LogoRoot" })
            scene.Find(place).SceneObject.SetActive(false);
        Open();
        Panel.Buttons([.. Enumerable.Range(0, LdCore.Seats).Select<int, (string, Action)>(seat => ((seat + 1).ToString(), () => ComeOrGo(seat)))]);
        Panel.Buttons(("Speaks", () => Say(Short)), ("Says a lot", () => Say(Long)), ("Who begins?", Choose));
        Panel.Buttons(("Once more", Open), ("Great moments", () => this.Life.Play(TakeMoments)));
    }

    void Open()
    {
        members.Clear();
        _ludoPlatformMgr = new(this.Life.Instead(ref shown), scene.Find("PrepareRoot"), World, round.Environment, sounds, null);
        ComeOrGo(0);
    }

    void ComeOrGo(int seat)
    {
        if (members.RemoveAll(m => m.Player.PlayerSeats == seat) == 0)
            members.Add(new(new Member { Uid = round.Users[seat].Uid, UserInfo = round.Users[seat], Player = new() { PlayerSeats = seat } }, null));
        _ludoPlatformMgr.Show(members);
    }

    void Say(string text)
    {
        foreach (var member in members)
            _ludoPlatformMgr.ShowPlayerMessage(member.Uid, text);
    }

    void Choose()
    {
        if (members.Count > 0 && !_ludoPlatformMgr.View.IsFinalRotateStarted)
            _ludoPlatformMgr.BeginRotate(members[^1].Player.PlayerSeats, () => { }, () => { });
    }

    /// <summary>One of each kind.</summary>
    async Task TakeMoments()
    {
        if (isTaking)
            return;
        isTaking = true;
        var told = new Kivoro.Ludogame.Protobuf.IMGameRoundResult.Message { GameRoundResultInfo = new(), UserInfo = { round.Users } };
        foreach (var looks in round.Environment.EpicMoments)
            told.GameRoundResultInfo.EpicMoments.Add(new EpicMoment { Type = looks.Type, Uids = { round.Users.Take(looks.Type == 0 ? 1 : 2).Select(u => u.Uid) } });
        var taken = await LudoSnapshotMgr.Take(this.Life, told, round.Environment);
        isTaking = false;
        for (int i = pictures.ChildCount - 1; i >= 0; i--)
            EngineObject.DestroyNow(pictures.GetChild(i).SceneObject);
        for (int i = 0; i < taken.Count; i++)
        {
            var picture = new SceneObject("Moment", pictures, ui: true).Add<RawImage>();
            picture.Texture = MonoUtility.LoadTextureFromFile(taken[i]);
            (picture.Rect.AnchorMin, picture.Rect.AnchorMax, picture.Rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
            (picture.Rect.SizeDelta, picture.Rect.AnchoredPosition) = (new(Wide, Tall), new(i * (Wide + ToolPanel.Gap), 0));
        }
    }

    void Update()
    {
        if (Camera.Main is { } camera)
            camera.Viewport = new(0, Free.Y, Free.Width, 1 - Free.Y);
    }
}
