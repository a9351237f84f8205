using System;
using System.Numerics;

namespace KivoroGame;

/// <summary>A pawn: the avatar of one of those who play, on a space of the board.</summary>
public partial class LdCharacter(LdCore core, FlyingColor color, LdRoomUserInfo card)
{
    const int FirstMask = 2008;
    const float Home = 45;

    public FlyingColor TypeColor => color;
    public int Seat => (int)color;

    /// <summary>Null for nobody whom the server has told of.</summary>
    public LdRoomUserInfo RoomUserInfo => card;

    public ET_Avatar Avatar { get; private set; }

    /// <summary>Dressed, or as far as it can be.</summary>
    public bool IsLoadFinish { get; private set; }

    public LdMapCom CurMapCom { get; private set; }
    public bool IsMe => core.LudoGameData.IsMe(Seat);

    Transform Body => Avatar.Transform;

    public void Init(Transform parent)
    {
        CurMapCom = core.Map.GetStartMapCom(color);
        var outfit = CompressUtility.GetEquipments(card?.DressDataGzip, card?.Uid) ?? new Equipments();
        Avatar = GameUtility.CreateAvatarImmediately(outfit, core.World, LoadOk, LoadOk, null, FirstMask);
        Body.SetParent(parent);
        Body.Place(CurMapCom.Position, Angles.ToRotation(0, Home, 0));
        Avatar.RequireCom<CM_AvatarSkillPlayController>();
        Avatar.RequireCom<CM_MouthVoice>();
        Avatar.SceneObject.GetOrAdd<SetFlyingBoxObjectsLayer>();
    }

    void LoadOk()
    {
        if (core.Life.HasEnded || IsLoadFinish)
            return;
        IsLoadFinish = true;
        Avatar.SetLayer(PlayerLayerName, true);
        if (card is { isFrozen: true })
            Avatar.ShowFrozenEffect();
        else if (card is { isGlitch: true })
            Avatar.ShowGlitchEffect();
        Play(CurAnimState == AnimState.none ? AnimState.anim_start : CurAnimState, isForce: true);
    }

    public void Update()
    {
        if (IsLoadFinish)
            UpdateIdle();
    }

    /// <summary>How many spaces are left to the end.</summary>
    public int GetLessMapCount() => core.Map.GetLessCount(color, CurMapCom);

    public void TellDistance() => Messenger.Broadcast(MsgType.PlayerLessCount, color, GetLessMapCount(), core.Map.OneLineCount);

    /// <summary>Towards who looks.</summary>
    public void LookAtBase() => TurnTo(Angles.ToRotation(0, Home, 0));

    public void LookAt(Vector3 target, bool isLookBack = false)
    {
        var way = (target - Body.Position) with { Y = 0 };
        if (way.LengthSquared() > 1e-6f)
            TurnTo(Angles.Look(isLookBack ? -way : way));
    }

    /// <summary>Along the way that lies ahead.</summary>
    public void LookAhead()
    {
        if (core.Map.GetNext(color, CurMapCom) is { } next)
            LookAt(next.Position);
    }

    void TurnTo(Quaternion to, float seconds = .1f)
    {
        var from = Body.Rotation;
        Tween.KillAll(Body);
        Tween.Between(0f, 1f, seconds, t => Body.Rotation = Quaternion.Slerp(from, to, t)).SetTarget(Body);
    }

    /// <summary>At once, without a step.</summary>
    public void MovetoMapCom(LdMapCom space)
    {
        Tween.KillAll(Avatar.SceneObject);
        CurMapCom = space;
        Body.Position = space.Position;
    }

    /// <summary>Through the air, or wherever no space is.</summary>
    public void Float(Vector3 place, float seconds)
    {
        var from = Body.Position;
        Tween.KillAll(Avatar.SceneObject);
        Tween.Between(0f, 1f, seconds, t => Body.Position = Vector3.Lerp(from, place, t)).SetEase(Ease.InOutSine).SetTarget(Avatar.SceneObject);
    }

    /// <summary>Where the state says; true when it was elsewhere.</summary>
    public bool Settle()
    {
        if (core.LudoGameData.GetPlayerInfo(Seat) is not { } info || core.Map.GetTile(info.playerSpaceId) is not { } space)
            return false;
        bool wasElsewhere = space != CurMapCom || Vector3.Distance(Body.Position, space.Position) > .01f;
        if (wasElsewhere)
            MovetoMapCom(space);
        return wasElsewhere;
    }

    /// <summary>As if nothing had been shown: where the state says, and as large as ever.</summary>
    public void Reconnection()
    {
        Settle();
        SetScale(1, 0);
        LookAhead();
        Play(CurMapCom.specialType == FlyingTileSpecialType.Start ? AnimState.anim_start : AnimState.anim_idle);
        TellDistance();
    }

    public void SetScale(float scale, float seconds)
    {
        Tween.KillAll(Light);
        if (seconds > 0)
            Tween.Between(Body.LocalScale.X, scale, seconds, size => Body.LocalScale = new(size)).SetTarget(Light);
        else
            Body.LocalScale = new(scale);
    }

    public void GoHome() => LookAtBase();

    public void RollDice(int number) => core.Life.Play(() => core.diceController.ldDice.Roll(this, number, 0));

    public void PlaySkill(int skillId, LdCharacter target) => core.SkillMgr.PlaySkill(skillId, this, target);

    /// <summary>Who they are, for whoever wants to know.</summary>
    public void ShowCard() => core.ShowCard(Seat);

    /// <summary>Another one who looks the same, for a storyboard.</summary>
    public ET_Avatar CloneAvatar(Vector3 place)
    {
        var copy = core.World.CreateAvatar<ET_Avatar>(Avatar.GetCom<CM_DressUp>().data.DeepClone(), place);
        copy.RequireCom<CM_AvatarSkillPlayController>();
        copy.RequireCom<CM_MouthVoice>();
        return copy;
    }
}
