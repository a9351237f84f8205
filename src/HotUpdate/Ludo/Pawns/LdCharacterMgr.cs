/*
 * Owns the pawns, one per seat with the seat as its index, and finds them by seat, uid, space or
 * scene object. Init needs the board, since pawns and props hang below its object; until then the
 * list is empty and the lookups give null. Update drives the frame, Reconnection brings everything
 * back to the state, and Destory takes down what was made here.
 */
using System.Collections.Generic;
using System.Linq;

namespace KivoroGame;

/// <summary>The four pawns.</summary>
public partial class LdCharacterMgr(LdCore core) : LdBaseMgr(core)
{
    readonly List<LdCharacter> m_l_Player = [];

    /// <summary>By seat.</summary>
    public IReadOnlyList<LdCharacter> listPlayer => m_l_Player;

    /// <summary>
    /// The count matters: TrueForAll is true for an empty list, which would pass for loaded before
    /// Init.
    /// </summary>
    public bool IsLoadFinish => m_l_Player.Count > 0 && m_l_Player.TrueForAll(p => p.IsLoadFinish);

    public void Init()
    {
        var root = new SceneObject("PlayerRoot", Core.Map.MapObj.Transform).Transform;
        for (int seat = 0; seat < LdCore.Seats; seat++)
        {
            // A seat without a uid is only logged; its pawn is made all the same, so that index
            // and seat agree.
            if (GetColorUid((FlyingColor)seat).Length == 0)
                YLog.Error("GetColorUid Error: " + (FlyingColor)seat);
            m_l_Player.Add(new(Core, (FlyingColor)seat, Core.LudoGameData.GetUser(seat)));
        }
        foreach (var pawn in m_l_Player)
            pawn.Init(root);
        InitPropGo();
        InitJumpTipFx();
    }

    public LdCharacter GetPlayer(int seat) => seat >= 0 && seat < m_l_Player.Count ? m_l_Player[seat] : null;

    public LdCharacter GetPlayerByUid(string uid) => m_l_Player.Find(p => p.RoomUserInfo?.Uid == uid);

    public LdCharacter GetCurPlayer() => GetPlayer(Core.LudoGameData.turnPlayerSeat);

    public LdCharacter GetPlayerIsMe() => m_l_Player.Find(p => p.IsMe);

    /// <summary>Whose avatar that is, or a part of it; null for nobody's.</summary>
    public LdCharacter GetPlayerFromObj(SceneObject part)
    {
        // Climbs from the part through its parents until one of them is a pawn's own transform.
        for (var one = part.Alive()?.Transform; one != null; one = one.Parent)
            if (m_l_Player.Find(p => p.Avatar.Transform == one) is { } pawn)
                return pawn;
        return null;
    }

    public string GetColorUid(FlyingColor color) => Core.LudoGameData.GetUid((int)color) ?? "";

    /// <param name="remaining">Spaces to the end.</param>
    /// <param name="lap">Of the whole way.</param>
    public void GetLessMapCount(FlyingColor color, out int remaining, out int lap) => (remaining, lap) = (GetPlayer((int)color)?.GetLessMapCount() ?? 0, Core.Map.OneLineCount);

    /// <summary>Who stands there, unless it is the one of that colour.</summary>
    public LdCharacter GetPlayerWithComIdAndNoColor(FlyingColor color, int space) => m_l_Player.Find(p => p.TypeColor != color && p.CurMapCom.id == space);

    public bool HasInLine() => m_l_Player.Exists(p => p.CurMapCom.is_inline);

    public void Update()
    {
        foreach (var pawn in m_l_Player)
            pawn.Update();
        FollowProps();
        if (Core.HasOpened)
            UpdatePointer();
    }

    /// <summary>All as the state has it.</summary>
    public void Reconnection()
    {
        // Ends an open choice, whose darkness would otherwise outlast the return.
        Clear();
        HidePropGo();
        StopJumpTipFx();
        foreach (var pawn in m_l_Player)
            pawn.Reconnection();
    }

    /// <summary>With the board's end.</summary>
    public void Destory()
    {
        // A pawn that has not been through its Init has no avatar yet.
        foreach (var pawn in m_l_Player.Where(p => p.Avatar != null))
            pawn.Avatar.SetDestroy(true);
        DisposePropGo();
        Utility.SafeDestroy(clickEffect);
    }
}
