using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The board: its spaces, and the ways over them.</summary>
public partial class LdMap(LdCore core, string m_mapPathName)
{
    readonly Dictionary<int, LdMapCom> dictTile = [];

    /// <summary>The scene around the board.</summary>
    public SceneObject MapObj { get; private set; }

    /// <summary>The board itself.</summary>
    public SceneObject MapRes { get; private set; }

    public LdCamController CamController { get; private set; }

    /// <summary>How many spaces a colour passes, its first one included.</summary>
    public int OneLineCount { get; private set; }

    public bool IsLoadFinish { get; private set; }

    /// <summary>False when there is nothing to play on.</summary>
    public async Task<bool> Init()
    {
        MapObj = await ResourcesMgr.InstantiateUni(m_mapPathName);
        MapRes = MapObj == null ? null : await ResourcesMgr.InstantiateUni(core.LudoGameData.GetAssetPath("map_res") ?? "");
        if (MapRes == null || core.Life.HasEnded)
        {
            Destory();
            Utility.SafeDestroy(MapRes);
            return false;
        }
        MapObj.Name = "MapRoot";
        MapObj.Transform.SetParent(core.World.Root.Transform);
        MapRes.Transform.SetParent(MapObj.Transform);
        MapObj.SetActive(true);
        MapRes.SetActive(true);
        if (!InitMapComs())
            return false;
        OneLineCount = GetLessCount(FlyingColor.Red, GetStartMapCom(FlyingColor.Red)) + 1;
        CamController = new(core, MapObj.Transform);
        InitMapVfx();
        return IsLoadFinish = true;
    }

    bool InitMapComs()
    {
        foreach (var told in core.NetMgr.boardSpaces)
        {
            var space = core.ComMgr.CreateMapCom();
            space.SetData(told);
            dictTile[space.id] = space;
        }
        var places = MapRes.Transform.Find("Mapid");
        foreach (var space in dictTile.Values)
            space.m_obj = places?.Find(space.id.ToString())?.SceneObject;
        if (dictTile.Count > 0 && dictTile.Values.All(s => s.m_obj != null))
            return true;
        YLog.Error($"The board has no place for the spaces {string.Join(", ", dictTile.Values.Where(s => s.m_obj == null).Select(s => s.id))}");
        return false;
    }

    public LdMapCom GetTile(int id) => dictTile.GetValueOrDefault(id);

    public LdMapCom GetStartMapCom(FlyingColor color) => dictTile.Values.FirstOrDefault(s => s.specialType == FlyingTileSpecialType.Start && s.color == color);

    /// <summary>Zero for no colour.</summary>
    public Vector3 GetStartPos(FlyingColor color) => GetStartMapCom(color)?.Position ?? default;

    /// <summary>The one from which a way leads there; null for none.</summary>
    public LdMapCom GetPreTile(int id) => dictTile.Values.FirstOrDefault(s => s.specialType != FlyingTileSpecialType.Start && id != 0 && (s.nextId == id || s.turnId == id));

    public LdMapCom GetFinalTile() => dictTile.Values.FirstOrDefault(s => s.specialType == FlyingTileSpecialType.End);

    /// <summary>The next space on a colour's way; null at its end.</summary>
    public LdMapCom GetNext(FlyingColor color, LdMapCom space) => GetTile(space.turnId != 0 && space.turnColor == color ? space.turnId : space.nextId);

    /// <summary>The board's first and last space along a direction.</summary>
    public (float First, float Last) Reach(Vector3 direction) => (dictTile.Values.Min(s => Vector3.Dot(s.Position, direction)), dictTile.Values.Max(s => Vector3.Dot(s.Position, direction)));

    /// <summary>How many steps are left.</summary>
    public int GetLessCount(FlyingColor color, LdMapCom space)
    {
        int count = 0;
        for (var next = space; next != null && count <= dictTile.Count; count++)
            next = GetNext(color, next);
        return Math.Max(count - 1, 0);
    }

    public void Destory()
    {
        CamController?.Destroy();
        Utility.SafeDestroy(MapObj);
    }
}
