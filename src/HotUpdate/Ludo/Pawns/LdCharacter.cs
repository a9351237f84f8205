using System;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Base.Protobuf;

namespace KivoroGame;

/// <summary>A pawn: the avatar of one of those who play, on a space of the board.</summary>
public partial class LdCharacter(LdCore core, FlyingColor color, UserInfo card)
{
    const int Idles = 5, Standbys = 3, FirstMask = 2008, LoadLimit = 4000;
    const float Home = 45, NameHeight = 2.5f, NameSize = 3.8f, UsualView = 9;

    WorldLabel name;
    int plays, curAnimIndex = 1, changeAfter = Random.Shared.Next(8, 13);
    float sinceChange;

    public FlyingColor TypeColor => color;
    public int Seat => (int)color;
    public UserInfo RoomUserInfo => card;
    public ET_Avatar Avatar { get; private set; }

    /// <summary>Dressed, or as far as it can be.</summary>
    public bool IsLoadFinish { get; private set; }

    public LdMapCom CurMapCom { get; private set; }
    public AnimState CurAnimState { get; private set; }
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

        name = new SceneObject("Name", parent, ui: true).Add<WorldLabel>();
        (name.Markup, name.Weight, name.FontSize, name.Align, name.Anchor, name.Color) = (false, 700, NameSize, TextAlign.Center, TextAnchor.Middle, Color.Parse("#3B2A3A"));
        (name.OutlineColor, name.OutlineWidth, name.Text) = (Color.White, .3f, card?.NickName ?? "");
    }

    /// <summary>Above the head, and legible from anywhere.</summary>
    public void FollowName(Camera camera, bool isShown)
    {
        name.SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        name.Transform.Place(Body.Position + Vector3.UnitY * NameHeight, camera.Transform.Rotation);
        name.Transform.LocalScale = new(Math.Clamp(camera.OrthographicSize / UsualView, .6f, 1.7f));
    }

    void LoadOk()
    {
        if (core.Life.HasEnded || IsLoadFinish)
            return;
        IsLoadFinish = true;
        Avatar.SetLayer("Player", true);
        Play(CurAnimState == AnimState.none ? AnimState.anim_start : CurAnimState, isForce: true);
    }

    /// <param name="loaded">When it begins to show. It comes once, and not at all when something else plays by then.</param>
    /// <param name="ended">Also when the animation can't be had.</param>
    public void Play(AnimState state, bool isForce = false, Action loaded = null, Action ended = null, bool isClear = false)
    {
        if (!isForce)
        {
            if (state == CurAnimState)
                return;
            curAnimIndex = 1;
        }
        if (state is not (AnimState.anim_dice_roll or AnimState.anim_dice_longpress or AnimState.anim_dice_default) && CurAnimState is AnimState.anim_dice_default or AnimState.anim_dice_longpress)
            core.CurDice?.SetVisible(false);
        CurAnimState = state;
        sinceChange = 0;
        // What comes before the clothes is played with them.
        if (!IsLoadFinish)
            return;
        int mine = ++plays;
        var (asset, node) = PawnAnimations.Of(state, Configured(state));
        ShowOffUtility.AvatarPlay(Avatar, asset, node, isClear, () => Once(ref loaded), () => Once(ref ended), false, false, () => mine == plays && !core.Life.HasEnded, () => Once(ref ended));
    }

    static void Once(ref Action action)
    {
        var call = action;
        action = null;
        call?.Invoke();
    }

    string Configured(AnimState state) => core.LudoGameData.Environment.AssetIdOf(state switch
    {
        AnimState.anim_start when curAnimIndex > Idles => "anim_standby" + (curAnimIndex - Idles),
        AnimState.anim_start or AnimState.anim_idle => "anim_idle" + curAnimIndex,
        _ => state.ToString(),
    });

    /// <summary>Until it shows, but never for long.</summary>
    public async Task PlayLoaded(AnimState state)
    {
        bool isThere = false;
        Play(state, true, () => isThere = true, () => isThere = true);
        await core.Life.Until(() => isThere, LoadLimit);
    }

    /// <summary>Whoever waits does something else now and then.</summary>
    public void Update()
    {
        if (CurAnimState is not (AnimState.anim_start or AnimState.anim_idle) || (sinceChange += Time.Delta) < changeAfter)
            return;
        int count = CurAnimState == AnimState.anim_start ? Idles + Standbys : Idles;
        curAnimIndex = (curAnimIndex + Random.Shared.Next(1, count) - 1) % count + 1;
        changeAfter = Random.Shared.Next(8, 13);
        Play(CurAnimState, true);
    }

    /// <summary>With the dice in the hand.</summary>
    public void PlayDiceDefault()
    {
        LookAtBase();
        if (!core.IsChoosingProps)
            Play(AnimState.anim_dice_default, true, () => core.CurDice?.PrePare(this, "Kiv_game_flight_throw_001_LP"), isClear: true);
    }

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

    /// <summary>Where the state says; true when it was elsewhere.</summary>
    public bool Settle()
    {
        if (core.LudoGameData.GetPlayerInfo(Seat) is not { } info || core.Map.GetTile(info.PlayerSpaceId) is not { } space)
            return false;
        bool wasElsewhere = space != CurMapCom || Vector3.Distance(Body.Position, space.Position) > .01f;
        if (wasElsewhere)
            MovetoMapCom(space);
        return wasElsewhere;
    }

    public void TellDistance() => Messenger.Broadcast(MsgType.PlayerLessCount, color, core.Map.GetLessCount(color, CurMapCom), core.Map.OneLineCount);

    public void SetScale(float scale, float seconds) => Body.TweenScale(scale, seconds);

    /// <summary>Another one who looks the same, for a storyboard.</summary>
    public ET_Avatar CloneAvatar(Vector3 place)
    {
        var copy = core.World.CreateAvatar<ET_Avatar>(Avatar.GetCom<CM_DressUp>().data.DeepClone(), place);
        copy.RequireCom<CM_AvatarSkillPlayController>();
        copy.RequireCom<CM_MouthVoice>();
        return copy;
    }
}
