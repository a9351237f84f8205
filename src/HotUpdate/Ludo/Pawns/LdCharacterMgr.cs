using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The four pawns, and what they act out together.</summary>
public class LdCharacterMgr(LdCore core)
{
    const int StoryLimit = 8000, DressLimit = 5000;

    /// <summary>Apart from the board.</summary>
    static readonly Vector3 stage = new(-200, -200, 0);

    readonly List<LdCharacter> pawns = [];
    bool hasNames = true;

    /// <summary>By seat.</summary>
    public IReadOnlyList<LdCharacter> listPlayer => pawns;

    public bool IsLoadFinish => pawns.Count > 0 && pawns.TrueForAll(p => p.IsLoadFinish);

    public void Init()
    {
        var root = new SceneObject("PlayerRoot", core.Map.MapObj.Transform).Transform;
        for (int seat = 0; seat < LdCore.Seats; seat++)
            pawns.Add(new(core, (FlyingColor)seat, core.LudoGameData.GetUser(seat)));
        foreach (var pawn in pawns)
            pawn.Init(root);
    }

    public LdCharacter GetPlayer(int seat) => seat >= 0 && seat < pawns.Count ? pawns[seat] : null;

    public LdCharacter GetPlayerByUid(string uid) => pawns.Find(p => p.RoomUserInfo?.Uid == uid);

    public LdCharacter GetPlayerIsMe() => pawns.Find(p => p.IsMe);

    /// <summary>Who stands there beside the one who comes.</summary>
    public LdCharacter GetPlayerOn(LdMapCom space, LdCharacter comes) => pawns.Find(p => p != comes && p.CurMapCom == space);

    public bool HasInLine() => pawns.Exists(p => p.CurMapCom.is_inline);

    /// <summary>They would be in the way of a show.</summary>
    public void ShowNames(bool areShown) => hasNames = areShown;

    public void Update()
    {
        foreach (var pawn in pawns)
        {
            pawn.FollowName(core.Cameras.mainCamera, hasNames);
            if (pawn.IsLoadFinish)
                pawn.Update();
        }
    }

    /// <summary>For two: whoever leads, and who has to bear it. Ends in any case.</summary>
    public Task PlayStoryboardAni(LdCharacter leads, LdCharacter other, string asset, string leadNode, string otherNode) =>
        PlayStory([leads, other], (copies, begun, ended) => ShowOffUtility.PlayDoubleAni(copies[0], copies[1], asset, leadNode, otherNode, begun, ended));

    public Task PlayStoryboardAniFourSlot(LdCharacter[] four, string asset, string[] nodes) => PlayStory(four, (copies, begun, ended) =>
        ShowOffUtility.PlayFourAni(asset, copies[0], copies[1], copies[2], copies[3], nodes[0], nodes[1], nodes[2], nodes[3], begun, ended));

    async Task PlayStory(LdCharacter[] cast, Action<ET_Avatar[], Action, Action> play)
    {
        ET_Avatar[] copies = [.. cast.Select(pawn => pawn.CloneAvatar(stage))];
        bool hasEnded = false;
        try
        {
            if (!await core.Life.Until(() => Array.TrueForAll(copies, c => c.IsSkinComplete()), DressLimit))
                return;
            Messenger.Broadcast(MsgType.EnterTheStoryboardAct, true);
            foreach (var copy in copies)
                copy.SetLayer("FloatingPhoto", true);
            play(copies, () =>
            {
                if (!hasEnded && copies[0].Transform.FindDeep("PlayCamera")?.Get<Camera>() is { } camera)
                    core.Cameras.UITransfer(camera);
            }, () => hasEnded = true);
            await core.Life.Until(() => hasEnded, StoryLimit);
        }
        finally
        {
            hasEnded = true;
            foreach (var copy in copies)
                copy.SetDestroy(true);
            if (!core.Life.HasEnded)
            {
                core.Cameras.UITransfer(null);
                Messenger.Broadcast(MsgType.EnterTheStoryboardAct, false);
            }
        }
    }

    /// <summary>With the board's end.</summary>
    public void Destory()
    {
        foreach (var pawn in pawns)
            pawn.Avatar?.SetDestroy(true);
    }
}
