/*
 * Shows three things over the board: a number above a pawn, an effect for a thrown six, and a
 * second dice that drops. The controller's constructor runs InitVfx, which makes the number label
 * at once and starts loading the other two; until they have arrived, their play methods do
 * nothing. The label follows its pawn through VfxFollow, which the controller's Update calls each
 * frame, while the six and the second dice keep to the place they were given.
 */
using System.Numerics;

namespace KivoroGame;

// The number above somebody's head: what was thrown, then what is left of it.
public partial class LdDiceController
{
    const float NumberHeight = 4.5f, NumberSize = 17, Growing = .25f, Flies = 1.1f;

    static readonly Color ahead = Color.Parse("#F2776B"), behind = Color.Parse("#7B6BC8");

    WorldLabel m_diceNumberVfx;
    SceneObject m_diceSixVfx, m_ldDice_back;
    Transform vfxfollow;

    void InitVfx()
    {
        m_diceNumberVfx = new SceneObject("Number", core.Map.MapObj.Transform, ui: true).Add<WorldLabel>();
        (m_diceNumberVfx.Weight, m_diceNumberVfx.FontSize, m_diceNumberVfx.Align, m_diceNumberVfx.Anchor) = (800, NumberSize, TextAlign.Center, TextAnchor.Middle);
        (m_diceNumberVfx.OutlineColor, m_diceNumberVfx.OutlineWidth) = (Color.White, .3f);
        m_diceNumberVfx.SceneObject.SetActive(false);
        Load("vfx_dice_six_celebrate", made => m_diceSixVfx = made);
        Load("mod_dice_back", made => m_ldDice_back = made);
    }

    void Load(string key, System.Action<SceneObject> loaded) => core.Life.Play(async () =>
    {
        var made = core.LudoGameData.GetAssetPath(key) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
        // The round can end during the wait; what was made is then destroyed and the field stays
        // null.
        if (made == null || core.Life.HasEnded)
        {
            Utility.SafeDestroy(made);
            return;
        }
        made.Transform.SetParent(core.Map.MapObj.Transform, false);
        made.SetActive(false);
        loaded(made);
    });

    /// <param name="follow">Above whom; null for nobody.</param>
    /// <param name="isBack">It leads backwards.</param>
    /// <param name="isMoving">On the way it only counts.</param>
    public void PlayDiceNumberVFX(Transform follow, int number, bool isBack = false, bool isMoving = false)
    {
        // A number of 0 or less hides the label just as a missing pawn does; Clear passes both.
        vfxfollow = number > 0 ? follow : null;
        m_diceNumberVfx.SceneObject.SetActive(vfxfollow != null);
        if (vfxfollow == null)
            return;
        (m_diceNumberVfx.Text, m_diceNumberVfx.Color) = (number.ToString(), isBack ? behind : ahead);
        // A growth still running from the number before would go on writing the scale set next.
        m_diceNumberVfx.Transform.KillTweens();
        m_diceNumberVfx.Transform.LocalScale = new(isMoving ? .8f : .3f);
        m_diceNumberVfx.Transform.TweenScale(1, Growing).SetEase(Ease.OutBack);
        // Placed at once, so that it isn't seen where the last number stood until the next Update.
        VfxFollow();
    }

    public void PlayDiceSixVFX(Transform above)
    {
        if (m_diceSixVfx == null)
            return;
        m_diceSixVfx.SetActive(false);
        m_diceSixVfx.Transform.Position = above.Position;
        m_diceSixVfx.SetActive(true);
    }

    /// <summary>A second dice falls from above and is thrown there by nobody.</summary>
    public void PlayBackDice(Vector3 place)
    {
        if (m_ldDice_back == null)
            return;
        var dice = m_ldDice_back.Transform;
        const float high = 4, head = 2.8f, turns = 720;
        // Ends an earlier flight, whose completion would otherwise hide the dice in the middle of
        // this one.
        dice.KillTweens();
        m_ldDice_back.SetActive(true);
        Tween.Between(0f, 1f, Flies, t =>
        {
            dice.Place(place + Vector3.UnitY * float.Lerp(high, head, t), Angles.ToRotation(turns * t, turns * .6f * t, 0));
            // Full size from a quarter of the way: at t = .25 the scale is 1 and the height 3.7.
            dice.LocalScale = new(System.MathF.Min(1, 4 * t));
        }).SetEase(Ease.OutBounce).SetTarget(dice).OnComplete(() => m_ldDice_back.SetActive(false));
    }

    /// <summary>After the pawns have moved.</summary>
    void VfxFollow()
    {
        if (vfxfollow != null)
            m_diceNumberVfx.Transform.Place(vfxfollow.Position + Vector3.UnitY * NumberHeight, core.Cameras.mainCamera.Transform.Rotation);
    }
}
