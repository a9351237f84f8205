using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The board: its spaces, the pads on which pawns wait, and the props that lie about.</summary>
public class LdMap(LdCore core)
{
    const string Scene = "Assets/GameRes/Prefab/Scene/Chess.prefab";
    const float Raised = 1, SinkSeconds = 1, PropHeight = .25f, PropTurn = 45;

    /// <summary>What a pawn stands on until it is ready: raised, then level with the board.</summary>
    sealed record Pad(Transform Tile, Transform Point, Vector3 Down, float Above);

    readonly Dictionary<int, LdMapCom> dictTile = [];
    readonly Dictionary<int, (int Prop, SceneObject Model)> items = [];
    readonly List<Pad> pads = [];

    public SceneObject MapObj { get; private set; }

    public LdCamController CamController { get; private set; }

    /// <summary>How many spaces a colour passes, its first one included.</summary>
    public int OneLineCount { get; private set; }

    /// <summary>False when there is nothing to play on.</summary>
    public async Task<bool> Load()
    {
        var environment = core.LudoGameData.Environment;
        var scene = await ResourcesMgr.InstantiateUni(Scene);
        var board = scene == null ? null : await ResourcesMgr.InstantiateUni(environment.PathOf("map_res"));
        if (board == null || core.Life.HasEnded)
        {
            Utility.SafeDestroy(scene);
            Utility.SafeDestroy(board);
            return false;
        }
        MapObj = scene;
        scene.Name = "MapRoot";
        scene.Transform.SetParent(core.World.Root.Transform);
        board.Transform.SetParent(scene.Transform);
        scene.SetActive(true);
        board.SetActive(true);

        foreach (var told in environment.GameBoard.LogicBoardSpaces)
            dictTile[told.SpaceId] = new(told);
        var places = board.Transform.Find("Mapid");
        foreach (var space in dictTile.Values)
            space.Place = places?.Find(space.id.ToString());
        if (dictTile.Count == 0 || dictTile.Values.Any(s => s.Place == null))
        {
            YLog.Error($"The board has no place for the spaces {string.Join(", ", dictTile.Values.Where(s => s.Place == null).Select(s => s.id))}");
            return false;
        }
        OneLineCount = GetLessCount(FlyingColor.Red, GetStartMapCom(FlyingColor.Red)) + 1;
        for (int seat = 0; seat < LdCore.Seats; seat++)
        {
            var tile = board.Transform.Find($"AssetRoot/QV_gr_flyingbox_03_0{seat + 1}_LP");
            var point = GetStartMapCom((FlyingColor)seat)?.Place;
            if (tile != null && point != null)
                pads.Add(new(tile, point, tile.Position, point.Position.Y - tile.Position.Y));
            else
                YLog.Error("InitStartTiles failed");
        }
        CamController = new(core, scene.Transform);
        return true;
    }

    public LdMapCom GetTile(int id) => dictTile.GetValueOrDefault(id);

    public LdMapCom GetStartMapCom(FlyingColor color) => dictTile.Values.FirstOrDefault(s => s.IsStart && s.color == color);

    public LdMapCom GetFinalTile() => dictTile.Values.FirstOrDefault(s => s.IsEnd);

    /// <summary>The next space on a colour's way; null at its end.</summary>
    public LdMapCom GetNext(FlyingColor color, LdMapCom space) => GetTile(space.turnId != 0 && space.turnColor == color ? space.turnId : space.nextId);

    /// <summary>How many steps are left.</summary>
    public int GetLessCount(FlyingColor color, LdMapCom space)
    {
        int count = 0;
        for (var next = space; next != null && count <= dictTile.Count; count++)
            next = GetNext(color, next);
        return System.Math.Max(count - 1, 0);
    }

    /// <summary>A pad with who stands on it: up before the game, down when they are ready.</summary>
    public void SetStartTileState(int seat, bool isDown, bool atOnce = false)
    {
        if (seat >= pads.Count)
            return;
        var pad = pads[seat];
        var to = pad.Down + (isDown ? Vector3.Zero : Vector3.UnitY * Raised);
        Tween.KillAll(pad.Tile.SceneObject);
        if (atOnce || !isDown)
            Put(to);
        else
            Tween.Between(pad.Tile.Position, to, SinkSeconds, Put).SetEase(Ease.InSine).SetTarget(pad.Tile.SceneObject).OnComplete(() => core.Sound("sound_flying_depart_light"));

        void Put(Vector3 place)
        {
            pad.Tile.Position = place;
            pad.Point.Position = place + Vector3.UnitY * pad.Above;
            if (core.CharacterMgr.GetPlayer(seat) is { Avatar: not null, CurMapCom.IsStart: true } pawn)
                pawn.Avatar.Transform.Position = pad.Point.Position;
        }
    }

    /// <summary>Puts down what the state names, and takes away what it names no more.</summary>
    public void InitItem()
    {
        var lies = core.LudoGameData.panoramicInfo.PropInfos.ToDictionary(p => p.SpaceId, p => (int)p.PropId);
        foreach (int space in items.Keys.Where(s => !lies.TryGetValue(s, out int prop) || prop != items[s].Prop).ToArray())
            ClearItem(space);
        foreach (var (space, prop) in lies)
            if (!items.ContainsKey(space) && GetTile(space) is { Place: not null } tile)
            {
                items.Add(space, (prop, null));
                core.Life.Play(() => PutItem(tile, prop));
            }
    }

    async Task PutItem(LdMapCom tile, int prop)
    {
        var model = core.LudoGameData.GetPropPath(prop) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
        // It may have been picked up meanwhile.
        if (model == null || core.Life.HasEnded || !items.TryGetValue(tile.id, out var known) || known != (prop, null))
        {
            Utility.SafeDestroy(model);
            return;
        }
        items[tile.id] = (prop, model);
        model.Transform.SetParent(tile.Place, false);
        model.Transform.LocalPosition = new(0, PropHeight, 0);
        model.Transform.LocalEuler = new(0, PropTurn, 0);
        model.SetActive(true);
        model.Transform.LocalScale = default;
        model.Transform.TweenScale(1, .35f).SetEase(Ease.OutBack);
        Tween.To(() => model.Transform.LocalPosition.Y, y => model.Transform.LocalPosition = new(0, y, 0), PropHeight + .18f, 1.1f)
            .SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth).SetTarget(model);
    }

    public void ClearItem(int space)
    {
        if (items.Remove(space, out var known))
            Utility.SafeDestroy(known.Model);
    }

    public void Destroy() => Utility.SafeDestroy(MapObj);
}
