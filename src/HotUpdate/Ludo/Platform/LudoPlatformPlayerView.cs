using System;
using System.Numerics;
using System.Threading.Tasks;
using Kivoro.Base.Protobuf;

namespace KivoroGame;

/// <summary>Somebody on the platform: dressed, in the pose that they chose, with their name and what they say above.</summary>
public class LudoPlatformPlayerView
{
    const string Poke = "000_hd_contact_chuoyichuo";
    const int FirstMask = 2008, LoadLimit = 5000;

    /// <summary>Who isn't dressed by then comes as they are.</summary>
    const float Latest = 4;

    readonly LudoPlatformMgr mgr;
    readonly Lifetime life;
    readonly LudoPlatformPlayerHUD _hud;
    readonly Transform anchor;
    readonly ET_Avatar _avatar;
    readonly AvatarAnimPlayer _avatarAnimPlayer;
    bool _isShowingAvatar, isDressed, isPosed;
    int changes;

    /// <param name="pose">Which they chose before; empty for none.</param>
    public LudoPlatformPlayerView(LudoPlatformMgr mgr, Lifetime life, int seat, UserInfo user, string pose)
    {
        (this.mgr, this.life, Seat, Uid, anchor) = (mgr, life, seat, user.Uid, mgr.View.GetPlayerViewParentGo(seat));
        mgr.View.ShowBornVfx(seat);
        _hud = mgr.AddPlate();
        var plate = _hud.SceneObject;
        life.OnEnd(() => EngineObject.Destroy(plate));
        _hud.Init(seat, user.NickName, user.IsBot, IsSelf, anchor);
        // Without clothes of their own they would wear the user's.
        var outfit = CompressUtility.GetEquipments(user.DressDataGzip, Uid) ?? new Equipments();
        _avatar = GameUtility.CreateAvatarImmediately(outfit, mgr.World, Dressed, Dressed, () => life.Play(() => TakePose(pose)), FirstMask);
        life.OnEnd(() => _avatar.SetDestroy(true));
        _avatar.SceneObject.Name = user.NickName;
        _avatar.RequireCom<CM_AvatarSkillPlayController>();
        _avatar.Transform.SetParent(anchor, false);
        _avatar.SetLocalPosition(Vector3.Zero, true);
        _avatar.Transform.LocalRotation = Quaternion.Identity;
        _avatar.Transform.LocalScale = Vector3.Zero;
        _avatarAnimPlayer = new(_avatar);
        life.OnEnd(_avatarAnimPlayer.Destroy);
        ShowEffects(user);
        life.After(Latest, Show);
        life.EachFrame(LookForward);
        life.Hear(MsgType.LudoPlatformStart, () =>
        {
            _avatarAnimPlayer.IsLudoPlatformStarted = true;
            _avatarAnimPlayer.PlayT0SuitIdle();
        });
    }

    public int Seat { get; }
    public string Uid { get; }
    public bool IsSelf => DataManager.IsMe(Uid);

    public bool Owns(Transform touched) => touched.IsBelow(_avatar.Transform);

    void ShowEffects(UserInfo user)
    {
        const string frozen = "frozen", glitch = "glitch";
        bool Has(string name)
        {
            foreach (var effect in user.EffectStacks)
                if (effect.Name == name)
                    return effect.State == 1;
            return false;
        }
        if (Has(frozen))
            _avatar.ShowFrozenEffect();
        else if (Has(glitch))
            _avatar.ShowGlitchEffect();
        else
            _avatar.HideClothingEffects();
    }

    async Task TakePose(string pose)
    {
        await ChangeAnim(string.IsNullOrEmpty(pose) ? mgr.RandomPose("") : pose);
        isPosed = true;
        ShowWhenReady();
    }

    void Dressed()
    {
        isDressed = true;
        ShowWhenReady();
    }

    void ShowWhenReady()
    {
        if (isDressed && isPosed)
            Show();
    }

    void Show()
    {
        const float growing = .35f;
        if (_isShowingAvatar || life.HasEnded)
            return;
        _isShowingAvatar = true;
        _avatar.SetLayer("Player", true);
        _avatar.Transform.TweenScale(1, growing).SetEase(Ease.OutBack);
        _hud.SetHeadGo(_avatar.GetHeadObj());
    }

    /// <summary>However the platform turns, one sees their face; they only lean a little into it.</summary>
    void LookForward()
    {
        const float leaning = .22f;
        float turned = MathF.IEEERemainder(anchor.Euler.Y, 360);
        _avatar.Transform.Rotation = Angles.ToRotation(0, turned * leaning, 0);
    }

    public void ShowMessage(string text) => _hud.ShowMessage(text);

    public void HideHUD() => _hud.SceneObject.SetActive(false);

    /// <summary>One's own next pose; everybody else sees it, too.</summary>
    public void OnPoke()
    {
        if (!_isShowingAvatar || mgr.RandomPose(_avatarAnimPlayer.CurrentAnimAssetId) is not { Length: > 0 } pose)
            return;
        _ = ChangeAnim(pose);
        mgr.BroadcastAnim(pose);
        _hud.OnPoke();
    }

    public void OnPokeNotMe()
    {
        string before = _avatarAnimPlayer.CurrentAnimAssetId;
        if (_isShowingAvatar && before != Poke)
            _ = ChangeAnim(Poke, () => _ = ChangeAnim(before));
    }

    /// <summary>Loaded first. Of two the later one counts, whichever comes sooner.</summary>
    public async Task ChangeAnim(string asset, Action completed = null)
    {
        if (string.IsNullOrEmpty(asset))
            return;
        int mine = ++changes;
        var loader = new AvatarAnimLoader(_avatarAnimPlayer, _avatar, asset);
        bool isThere = await life.Until(() => loader.IsDone, LoadLimit) && loader.IsValid;
        loader.Destroy();
        if (isThere && mine == changes && !life.HasEnded)
            _avatarAnimPlayer.ChangeAnim(AvatarAnimPlayer.AnimData.Endless(asset, ""), completed, false);
    }
}
