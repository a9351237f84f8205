/*
 * Runs one avatar and its name plate on a seat of the platform. The avatar is created at scale
 * zero and appears once its clothes and its pose have both arrived, or when the timer set with
 * Latest runs out. Later poses go through ChangeAnim, which loads the animation first and plays it
 * only if no newer change has replaced it. Timers, per-frame turning, avatar and plate are tied to
 * the life field, so Destroy only has to end that.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;

namespace KivoroGame;

/// <summary>Somebody on the platform: dressed, in the pose that they chose, with their name and what they say above.</summary>
public class LudoPlatformPlayerView
{
    const string Poke = "000_hd_contact_chuoyichuo";
    const int FirstMask = 2008, LoadLimit = 5000;

    /// <summary>Who isn't dressed by then comes as they are.</summary>
    const float Latest = 4;

    readonly Lifetime life = new();
    readonly LudoPlatformView _platformView;
    readonly PlayerId _playerId;
    readonly string _uid;
    readonly bool _isFrozen, _isGlitch;
    readonly LudoPlatformPlayerHUD _hud;
    readonly ET_Avatar _avatar;
    readonly AvatarAnimPlayer _avatarAnimPlayer;

    /// <summary>
    /// Null until TakePose has loaded a pose; PlayInitAnim does nothing before that.
    /// </summary>
    AvatarAnimPlayer.AnimData _initAnimData;
    Lifetime changing;
    /// <summary>
    /// isDressed and isPosed together open ShowWhenReady. _isShowingAvatar is set once and keeps
    /// the entrance from running twice, by the timer and by the last arrival.
    /// </summary>
    bool _isShowingAvatar, isDressed, isPosed;

    public LudoPlatformPlayerView(LudoPlatformMgr mgr, LudoPlatformView platformView, LudoPlatformMgr.PlayerInfo player)
    {
        (Mgr, _platformView, _playerId, _uid, _isFrozen, _isGlitch) = (mgr, platformView, player.PlayerId, player.Uid, player.IsFrozen, player.IsGlitch);
        IsSelf = LudoPlatformMgr.IsSelf(_playerId, _uid);
        platformView.ShowBornVfx(_playerId);
        var template = mgr.GetHudTemplateGo();
        var plate = EngineObject.Instantiate(template);
        // Tied to life as soon as it exists, so the copy goes when the player goes.
        life.OnEnd(() => EngineObject.Destroy(plate));
        plate.Transform.SetParent(template.Transform.Parent, false);
        _hud = plate.Get<LudoPlatformPlayerHUD>();
        _hud.Init(this, _playerId, player.PlayerName, player.IsRobot, platformView.GetPlayerViewParentGo(_playerId));
        // Without clothes of their own they would wear the user's.
        _avatar = GameUtility.CreateAvatarImmediately(player.Equipments ?? new(), mgr.World, Dressed, Dressed, () => life.Play(TakePose), FirstMask);
        life.OnEnd(() => _avatar.SetDestroy(true));
        _avatar.SceneObject.Name = player.PlayerName;
        // Invisible at this scale, though already present and loading; ShowAvatar grows it to 1.
        _avatar.Transform.LocalScale = Vector3.Zero;
        _avatar.RequireCom<CM_AvatarSkillPlayController>();
        _avatarAnimPlayer = new(_avatar);
        life.OnEnd(_avatarAnimPlayer.Destroy);
        StandOnSeat();
        ShowEffects();
        life.After(Latest, ShowAvatar);
        life.EachFrame(LookForward);
        life.Hear(MsgType.LudoPlatformStart, () =>
        {
            _avatarAnimPlayer.IsLudoPlatformStarted = true;
            _avatarAnimPlayer.PlayT0SuitIdle();
        });
    }

    public LudoPlatformMgr Mgr { get; }
    public bool IsSelf { get; }
    public bool IsDestroyed => life.HasEnded;

    /// <summary>Nothing of them came too late.</summary>
    public bool IsReady { get; private set; }

    public void Destroy() => life.End();

    /// <summary>
    /// Without an anchor the avatar stays where it was created, and ShowAvatar will not show it
    /// either.
    /// </summary>
    void StandOnSeat()
    {
        if (_platformView.GetPlayerViewParentGo(_playerId) is not { } anchor)
            return;
        _avatar.Transform.SetParent(anchor, false);
        _avatar.SetLocalPosition(Vector3.Zero, true);
        _avatar.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// Frozen goes before glitch when both are set.
    /// </summary>
    void ShowEffects()
    {
        if (_isFrozen)
            _avatar.ShowFrozenEffect();
        else if (_isGlitch)
            _avatar.ShowGlitchEffect();
        else
            _avatar.HideClothingEffects();
    }

    async Task TakePose()
    {
        string pose = Mgr.GetUserDataAnimAssetId(_playerId);
        if (string.IsNullOrEmpty(pose))
            pose = RandomPose();
        // With no pose to choose from, or a load that fails, isPosed stays false. ShowWhenReady
        // then never passes, and only the timer brings the avatar in.
        if (pose.Length == 0 || !await Load(pose, life))
            return;
        _initAnimData = AvatarAnimPlayer.AnimData.Endless(pose, "");
        isPosed = true;
        // Who came before their pose makes no entrance any more.
        if (_isShowingAvatar)
            ChangeAnim(pose, null);
        ShowWhenReady();
    }

    void Dressed()
    {
        isDressed = true;
        ShowWhenReady();
    }

    void ShowWhenReady()
    {
        if (!isDressed || !isPosed || IsDestroyed)
            return;
        ShowAvatar();
        // Clothes and pose are both there, even if the timer had already shown the avatar.
        IsReady = true;
    }

    void ShowAvatar()
    {
        const float growing = .35f;
        // Without an anchor _isShowingAvatar stays false, and so pokes and pose changes have no
        // effect either.
        if (_isShowingAvatar || _platformView.GetPlayerViewParentGo(_playerId) == null)
            return;
        _isShowingAvatar = true;
        // The touch test looks for this component on the Player layer, so from here on the avatar
        // can be clicked.
        _avatar.SceneObject.GetOrAdd<LudoPlatformPlayerId>().Init(_playerId, _uid);
        _avatar.SetLayer("Player", true);
        _avatar.Transform.TweenScale(1, growing).SetEase(Ease.OutBack);
        ShowEffects();
        _hud.SetHeadGo(_avatar.GetHeadObj());
        // Does nothing when the timer came before the pose; TakePose then starts the pose through
        // ChangeAnim.
        PlayInitAnim();
    }

    /// <summary>However the platform turns, one sees their face; they only lean a little into it.</summary>
    void LookForward()
    {
        const float leaning = .22f;
        // The remainder brings the anchor's angle into -180 to 180. At 350 degrees it gives -10,
        // and the avatar leans by -2.2; 350 taken directly would turn it by 77. The world rotation
        // is set, so the turn of the parent doesn't add to it.
        if (_platformView.GetPlayerViewParentGo(_playerId) is { } anchor)
            _avatar.Transform.Rotation = Angles.ToRotation(0, MathF.IEEERemainder(anchor.Euler.Y, 360) * leaning, 0);
    }

    public void PlayInitAnim()
    {
        if (_initAnimData != null)
            _avatarAnimPlayer.PlayAppear(_initAnimData);
    }

    public void ShowMessage(string text) => _hud.ShowMessage(text);

    public void HideHUD() => _hud.SceneObject.SetActive(false);

    /// <summary>Another one than now; empty when there are none.</summary>
    string RandomPose()
    {
        var all = Mgr.PlayerAnimAssetIdList;
        if (all.Count == 0)
            return "";
        int index = Random.Shared.Next(all.Count);
        // When the current pose is drawn, the next in the list is taken: with six poses, index 5
        // leads to (5 + 1) % 6 = 0. A list of one gives the same pose again.
        return all[index] == _avatarAnimPlayer?.CurrentAnimAssetId ? all[(index + 1) % all.Count] : all[index];
    }

    /// <summary>One's own next pose; everybody else sees it, too.</summary>
    public void OnPoke()
    {
        if (!_isShowingAvatar || RandomPose() is not { Length: > 0 } pose)
            return;
        // Played here at once, because the room's echo of one's own change is ignored in
        // OnReceiveUserData.
        ChangeAnim(pose, null);
        Mgr.BroadcastAnim(pose);
        _hud.OnPoke();
    }

    public void OnPokeNotMe()
    {
        string before = _avatarAnimPlayer.CurrentAnimAssetId;
        // A poke during a poke is dropped. Otherwise the poke itself would be remembered as the
        // pose to return to, and the real one would be lost.
        if (before == Poke)
            return;
        ChangeAnim(Poke, () =>
        {
            if (!string.IsNullOrEmpty(before))
                ChangeAnim(before, null);
        });
    }

    public void OnChangeAnim(string animAssetId)
    {
        if (!string.IsNullOrEmpty(animAssetId))
            ChangeAnim(animAssetId, null);
    }

    /// <summary>Of two the later one counts, whichever is loaded sooner.</summary>
    public void ChangeAnim(string animAssetId, Action completed)
    {
        if (IsDestroyed || !_isShowingAvatar)
            return;
        // Ends the lifetime of a change that is still loading, so its Load returns false and its
        // animation isn't played.
        var mine = life.Instead(ref changing);
        mine.Play(async () =>
        {
            if (await Load(animAssetId, mine))
                _avatarAnimPlayer.ChangeAnim(AvatarAnimPlayer.AnimData.Endless(animAssetId, ""), completed, false);
        });
    }

    async Task<bool> Load(string animAssetId, Lifetime awaited)
    {
        var loader = new AvatarAnimLoader(_avatarAnimPlayer, _avatar, animAssetId);
        bool isThere = await awaited.Until(() => loader.IsDone, LoadLimit) && loader.IsValid;
        loader.Destroy();
        // Tested once more after the wait: a load can finish although its change has been replaced
        // or the player has left.
        return isThere && !awaited.HasEnded;
    }
}
