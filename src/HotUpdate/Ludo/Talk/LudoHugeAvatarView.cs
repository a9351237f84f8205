using System;
using System.Numerics;

namespace KivoroGame;

/// <summary>Somebody large and close: they lean in from the edge of the picture, and out again.</summary>
public class LudoHugeAvatarView
{
    const int FirstMask = 2008;
    const float Swing = .5f, Hidden = 90, Leans = 13, LeansWide = 34;

    readonly Lifetime life;
    readonly ET_Avatar _avatar;
    readonly float side;
    Lifetime shown;
    string asset = "", node = "";
    Action arrived;
    bool isDressed;
    double leaves;

    /// <param name="side">-1 stands at the left edge, 1 at the right one.</param>
    public LudoHugeAvatarView(Lifetime life, LogicWorld world, Transform parent, LdRoomUserInfo user, int side)
    {
        (this.life, this.side) = (life, side);
        Root = new SceneObject("Huge " + user.NickName, parent).Transform;
        // Without clothes of their own they would wear the user's.
        var outfit = CompressUtility.GetEquipments(user.DressDataGzip, user.Uid) ?? new Equipments();
        _avatar = GameUtility.CreateAvatarImmediately(outfit, world, Dressed, Dressed, null, FirstMask);
        life.OnEnd(() => _avatar.SetDestroy(true));
        _avatar.RequireCom<CM_AvatarSkillPlayController>();
        _avatar.RequireCom<CM_MouthVoice>();
        _avatar.Transform.SetParent(Root, false);
        _avatar.SetLocalPosition(Vector3.Zero, true);
        _avatar.Transform.LocalRotation = Angles.ToRotation(0, 180, 0);
        Root.LocalEuler = new(0, 0, -Hidden * side);
        Root.SceneObject.SetActive(false);
    }

    public Transform Root { get; }

    public bool IsShown => shown is { HasEnded: false };

    public Transform avatarHead => _avatar.GetHeadObj() is { } head && head != null ? head.Transform : null;

    /// <summary>A suit with effects of its own.</summary>
    public bool GetIsT0Suit() => _avatar.GetIsWearT0Suit();

    void Dressed()
    {
        if (isDressed || life.HasEnded)
            return;
        isDressed = true;
        _avatar.SetLayer("Player", true);
        // Nobody that large throws a shadow on the board.
        foreach (var drawn in _avatar.SceneObject.GetAllInChildren<MeshRenderer>(true))
            drawn.CastsShadow = false;
        if (IsShown)
            Begin();
    }

    /// <summary>Again while they are there: then they stay longer.</summary>
    /// <param name="arrived">One sees them now.</param>
    public void PlayAnim(string asset, string node, float seconds, Action arrived, Action left)
    {
        (this.asset, this.node, this.arrived) = (asset, node, arrived);
        bool wasShown = IsShown;
        Stay(seconds, left);
        if (!isDressed)
            return;
        if (wasShown)
        {
            Play();
            arrived();
        }
        else
            Begin();
    }

    /// <summary>At least for so long from now on.</summary>
    public void Stay(float seconds, Action left)
    {
        if (IsShown && Time.Now + seconds <= leaves)
            return;
        leaves = Time.Now + seconds;
        life.Instead(ref shown).After(seconds, () =>
        {
            shown.End();
            left();
            Turn(-Hidden * side).OnComplete(() =>
            {
                if (!IsShown)
                    Root.SceneObject.SetActive(false);
            });
        });
    }

    void Begin()
    {
        Root.SceneObject.SetActive(true);
        Play();
        // Beside a wide picture there is room for all of their face.
        Turn((Screen.Width > Screen.Height ? LeansWide : Leans) * side);
        arrived();
    }

    /// <summary>With the hand that is in the picture.</summary>
    void Play() => ShowOffUtility.AvatarPlay(_avatar, asset, string.IsNullOrEmpty(node) ? "0" : node, false, null, null, false, false, () => IsShown, null, isMirror: side < 0);

    Tween Turn(float to)
    {
        Root.KillTweens();
        return Root.TweenLocalEuler(new(0, 0, to), Swing).SetEase(Ease.OutBack);
    }
}
