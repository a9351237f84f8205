using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace KivoroGame;

// What moves and shines on the board: the pads on which pawns wait, one's own way, where a jump leads, and the last lane.
public partial class LdMap
{
    const float Raised = 1, SinkSeconds = 1, ShowsWay = 12, HidesWay = 8;

    /// <summary>What a pawn stands on until it is ready: raised, then level with the board.</summary>
    sealed record StartTileData(Transform tile, Transform point, Vector3 pos, float yOffset, SceneObject fx);

    readonly List<StartTileData> startTilesData = [];
    SceneObject vfx_Map_Final, vfx_Map_Final_Screen;
    ArrowModelPath m_arrowModelPath;
    bool isArrowPathActive;

    void InitMapVfx()
    {
        var effects = MapRes.Transform.Find("Vfx");
        vfx_Map_Final = Part("vfx_game_Flyingbox_final");
        vfx_Map_Final_Screen = Part("vfx_game_Flyingbox_lightwave");

        SceneObject Part(string name) => effects.Alive()?.Find(name)?.SceneObject;
    }

    public void InitStartTiles()
    {
        for (int seat = 0; seat < LdCore.Seats; seat++)
        {
            var tile = MapRes.Transform.Find($"AssetRoot/QV_gr_flyingbox_03_0{seat + 1}_LP");
            var point = GetStartMapCom((FlyingColor)seat)?.m_obj.Transform;
            if (tile == null || point == null)
            {
                YLog.Error("InitStartTiles failed");
                continue;
            }
            startTilesData.Add(new(tile, point, tile.Position, point.Position.Y - tile.Position.Y, MapRes.Transform.Find($"Vfx/vfx_gr_flyingbox_TakeOff_0{seat + 1}")?.SceneObject));
        }
        Reconnection();
        if (core.CharacterMgr.GetPlayerIsMe() is { } me)
            m_arrowModelPath = MapRes.Transform.Find($"ArrowPath/vfx_game_Flyingbox_ArrowPath_00{me.Seat + 1}")?.Get<ArrowModelPath>();
        if (m_arrowModelPath != null)
            m_arrowModelPath.SceneObject.SetActive(true);
    }

    /// <summary>Pads and what lies about, as the state has them.</summary>
    public void Reconnection()
    {
        for (int seat = 0; seat < startTilesData.Count; seat++)
        {
            if (core.LudoGameData.GetPlayerInfo(seat) is { flyingState: not FlyingPlayerState.notReady })
                ReconnectionStartTileState(seat);
            else
                SetStartTileState(seat, false);
            SetStartTileFx(seat, false);
        }
        InitItem();
    }

    /// <summary>Down without a show.</summary>
    public void ReconnectionStartTileState(int seat) => SetStartTileState(seat, true, true);

    /// <summary>A pad with who stands on it: up before the game, down when they are ready.</summary>
    public void SetStartTileState(int seat, bool isDown, bool atOnce = false)
    {
        if (seat >= startTilesData.Count)
            return;
        var pad = startTilesData[seat];
        var to = pad.pos + (isDown ? Vector3.Zero : Vector3.UnitY * Raised);
        Tween.KillAll(pad.tile.SceneObject);
        if (atOnce || !isDown)
            Put(to);
        else
            Tween.Between(pad.tile.Position, to, SinkSeconds, Put).SetEase(Ease.InSine).SetTarget(pad.tile.SceneObject).OnComplete(() => core.Sound("sound_flying_depart_light"));

        void Put(Vector3 place)
        {
            pad.tile.Position = place;
            pad.point.Position = place + Vector3.UnitY * pad.yOffset;
            if (core.CharacterMgr.GetPlayer(seat) is { Avatar: not null } pawn && pawn.CurMapCom.m_obj.Transform == pad.point)
                pawn.Avatar.Transform.Position = pad.point.Position;
        }
    }

    /// <summary>Wind under somebody who takes off.</summary>
    public void SetStartTileFx(int seat, bool isOn)
    {
        if (seat < startTilesData.Count)
            startTilesData[seat].fx.Alive()?.SetActive(isOn);
    }

    /// <summary>Somebody is on the last way home.</summary>
    public void PlayMapVfx(bool isOn)
    {
        if (vfx_Map_Final != null)
            vfx_Map_Final.SetActive(isOn);
        SetFinalScreenFx(isOn);
    }

    /// <summary>A glow at the picture's edges; a storyboard goes without.</summary>
    public void SetFinalScreenFx(bool isOn)
    {
        if (vfx_Map_Final_Screen != null)
            vfx_Map_Final_Screen.SetActive(isOn);
    }

    /// <summary>One's own way, as far as it lies ahead.</summary>
    public void SetArrowPathFxActive(bool isOn)
    {
        if (m_arrowModelPath == null || isArrowPathActive == isOn)
            return;
        isArrowPathActive = isOn;
        m_arrowModelPath.SetArrowPathActive(isOn);
    }

    /// <param name="step">How many one has made.</param>
    public void UpdateArrowPathFx(int step)
    {
        if (m_arrowModelPath != null)
            m_arrowModelPath.SetArrowPath(step);
    }

    /// <summary>From high enough one sees where to go.</summary>
    public void CheckArrowPathFxActive(float cameraSize)
    {
        if (!core.LudoGameData.IsMyTurn)
            SetArrowPathFxActive(false);
        else if (cameraSize > ShowsWay)
            SetArrowPathFxActive(true);
        else if (cameraSize < HidesWay)
            SetArrowPathFxActive(false);
    }
}
