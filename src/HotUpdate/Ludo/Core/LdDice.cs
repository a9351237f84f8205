using System;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The dice: in the hand of who is on turn, and through the air to above their head.</summary>
public class LdDice
{
    /// <summary>Milliseconds to read a number in.</summary>
    public const int ReadFor = 1000;

    const float finalTime = 6, BaseHeight = 1.5f, DeltaHeight = 1.5f, Head = 2.5f, Turns = 900, InHand = .45f, Shakes = 22, Wide = .07f, Tilt = 40, Slowest = .8f, Fastest = 2, Acceleration = .5f, SpeedStep = .1f;
    const int Six = 6, Swing = 600;

    /// <summary>What holds it back on its way: most at the top, nothing on the way down.</summary>
    static readonly AnimationCurve m_SpeedCurve = new(Key(0, .63f), Key(.5f, 1), Key(.62f, 0));

    readonly LdCore core;
    readonly SceneObject m_diceRoot;
    SceneObject m_dice;

    /// <summary>The place in the hand that it lies in.</summary>
    Transform followPointTarget;

    /// <summary>Whose hand shakes it; null until it does.</summary>
    LdCharacter curPlayer;

    /// <summary>How fast it is shaken; 0 for not at all.</summary>
    float animSpeed, handSpeed, shaken;

    public LdDice(LdCore core)
    {
        this.core = core;
        m_diceRoot = core.Map.MapObj.Transform.Find("Dice").SceneObject;
        core.Life.Play(async () =>
        {
            var made = await ResourcesMgr.InstantiateUni(core.LudoGameData.GetAssetPath("mod_dice") ?? "");
            if (made == null || core.Life.HasEnded)
            {
                Utility.SafeDestroy(made);
                return;
            }
            m_dice = made;
            made.Transform.SetParent(m_diceRoot.Transform, false);
            made.SetActive(followPointTarget != null);
        });
    }

    static CurveKey Key(float time, float value) => new(time, value) { InWeight = .3f, OutWeight = .3f, Weighted = WeightedMode.Both };

    /// <summary>It lies in nobody's hand without one.</summary>
    public void PrePare(LdCharacter pawn, string place)
    {
        if (FindDeepChildTransformContainsName(pawn.Avatar.Transform, place)?.FindDeep("touzi_root") is not { } hand)
            return;
        followPointTarget = hand;
        m_diceRoot.Transform.LocalScale = new(InHand);
        SetVisible(true);
    }

    /// <summary>It waits to be thrown.</summary>
    public void Rest(LdCharacter pawn)
    {
        (curPlayer, animSpeed) = (null, 0);
        PrePare(pawn, "Kiv_game_flight_throw_001_LP");
    }

    static Transform FindDeepChildTransformContainsName(Transform from, string name)
    {
        if (from.SceneObject.Name.Contains(name))
            return from;
        for (int i = 0; i < from.ChildCount; i++)
            if (FindDeepChildTransformContainsName(from.GetChild(i), name) is { } found)
                return found;
        return null;
    }

    public void SetVisible(bool isShown)
    {
        if (!isShown)
            (followPointTarget, curPlayer, animSpeed) = (null, null, 0);
        if (m_dice != null)
            m_dice.SetActive(isShown);
    }

    /// <summary>Whoever holds it shakes it.</summary>
    public void LongPressStart(LdCharacter pawn)
    {
        curPlayer = null;
        SetAnimSpeedByLongPressTime(0);
        core.LudoMdu.CtrlGroup.SoundCtrl.PlayLudoSfxByKey("sound_flying_dice_long", true);
        pawn.Play(AnimState.anim_dice_longpress, true, () =>
        {
            (curPlayer, handSpeed) = (pawn, 1);
            PrePare(pawn, "Kiv_game_flight_throw_003_LP");
        });
    }

    /// <summary>The longer the faster, hand and dice.</summary>
    public void SetAnimSpeedByLongPressTime(float seconds)
    {
        animSpeed = MathF.Min(Slowest + Acceleration * seconds, Fastest);
        if (curPlayer != null && MathF.Abs(animSpeed - handSpeed) >= SpeedStep)
            curPlayer.PlaySpeed(handSpeed = animSpeed);
    }

    /// <summary>Until it shows its number.</summary>
    /// <param name="pressTime">Seconds for which it was held: then it flies higher.</param>
    public async Task Roll(LdCharacter pawn, int value, float pressTime)
    {
        // "Tap yourself" is over, and would cover the number.
        if (pawn.IsMe)
            core.LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips();
        await pawn.PlayLoaded(AnimState.anim_dice_roll);
        (curPlayer, animSpeed) = (null, 0);
        PrePare(pawn, "Kiv_game_flight_throw_002_LP");
        await core.Show.Wait(Swing);
        var from = followPointTarget != null ? followPointTarget.Position : pawn.Avatar.Transform.Position + new Vector3(.4f, 1.2f, .4f);
        SetVisible(true);
        followPointTarget = null;
        core.Sound("sound_flying_dice_short");
        await DiceMotion(pawn, from, Math.Clamp(pressTime / finalTime, 0, 1));
        SetVisible(false);
        core.diceController.PlayDiceNumberVFX(pawn.Avatar.Transform, value);
        if (value == Six)
            core.diceController.PlayDiceSixVFX(pawn.Avatar.Transform);
        core.Sound(value == Six ? "sound_flying_dice_six" : "sound_flying_dice_normal");
        pawn.Play(value == Six ? AnimState.anim_happy : AnimState.anim_dice_afterroll);
    }

    async Task DiceMotion(LdCharacter pawn, Vector3 from, float strength)
    {
        for (float t = 0; t < 1;)
        {
            t = MathF.Min(t + Time.Delta * (3 + strength * .05f) * (1 - m_SpeedCurve.Evaluate(t) * (.8f + strength * .05f)), 1);
            m_diceRoot.Transform.LocalScale = new(float.Lerp(InHand, 1, t));
            m_diceRoot.Transform.Place(
                Vector3.Lerp(from, pawn.Avatar.Transform.Position + Vector3.UnitY * Head, t) + Vector3.UnitY * ((BaseHeight + DeltaHeight * strength) * MathF.Sin(MathF.PI * t)),
                Angles.ToRotation(Turns * t, Turns * .6f * t, 0));
            await core.Show.NextFrame();
        }
    }

    /// <summary>It hops when its owner is nudged.</summary>
    public void PlayRootPoke()
    {
        if (m_dice == null)
            return;
        m_dice.Transform.KillTweens();
        m_dice.Transform.LocalScale = Vector3.One;
        m_dice.Transform.TweenScale(1.4f, .12f).SetLoops(2, LoopKind.BackAndForth);
    }

    /// <summary>After the pawns have moved.</summary>
    public void DiceMoveUpdate()
    {
        if (followPointTarget == null)
            return;
        shaken += Time.Delta * animSpeed * Shakes;
        var (sin, cos) = animSpeed > 0 ? MathF.SinCos(shaken) : default;
        m_diceRoot.Transform.Place(followPointTarget.Position + new Vector3(sin, MathF.Abs(cos), cos) * Wide, followPointTarget.Rotation * Angles.ToRotation(sin * Tilt, cos * Tilt, sin * cos * Tilt));
    }
}
