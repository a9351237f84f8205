using System;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>The dice: in the hand of who is on turn, through the air, and its number above their head.</summary>
public class LdDice
{
    const float StrongestPress = 6, FlightSeconds = .62f, Head = 2.5f, NumberHeight = 3.75f, NumberSize = 17, Turns = 900, InHand = .45f;
    const int Six = 6, ShownFor = 1000;

    readonly LdCore core;
    readonly SceneObject root;
    readonly WorldLabel number;
    SceneObject dice;

    /// <summary>The place in the hand that it lies in.</summary>
    Transform followPointTarget, above;

    public LdDice(LdCore core)
    {
        this.core = core;
        root = core.Map.MapObj.Transform.Find("Dice").SceneObject;
        number = new SceneObject("Number", core.Map.MapObj.Transform, ui: true).Add<WorldLabel>();
        (number.Weight, number.FontSize, number.Align, number.Anchor, number.Color) = (800, NumberSize, TextAlign.Center, TextAnchor.Middle, Color.Parse("#F2776B"));
        number.OutlineColor = Color.White;
        number.OutlineWidth = .3f;
        number.SceneObject.SetActive(false);
        core.Life.Play(async () =>
        {
            var made = await ResourcesMgr.InstantiateUni(core.LudoGameData.Environment.PathOf("mod_dice"));
            if (made == null || core.Life.HasEnded)
            {
                Utility.SafeDestroy(made);
                return;
            }
            dice = made;
            dice.Transform.SetParent(root.Transform, false);
            dice.SetActive(followPointTarget != null);
        });
    }

    /// <summary>It lies in nobody's hand without one.</summary>
    public void PrePare(LdCharacter pawn, string place)
    {
        if (Find(pawn.Avatar.Transform, place)?.FindDeep("touzi_root") is not { } hand)
            return;
        followPointTarget = hand;
        root.Transform.LocalScale = new(InHand);
        SetVisible(true);
    }

    static Transform Find(Transform from, string name)
    {
        if (from.SceneObject.Name.Contains(name))
            return from;
        for (int i = 0; i < from.ChildCount; i++)
            if (Find(from.GetChild(i), name) is { } found)
                return found;
        return null;
    }

    public void SetVisible(bool isShown)
    {
        if (!isShown)
            followPointTarget = null;
        if (dice != null)
            dice.SetActive(isShown);
    }

    /// <summary>Until the number has been read.</summary>
    public async Task Roll(LdCharacter pawn, int value, float pressTime)
    {
        await pawn.PlayLoaded(AnimState.anim_dice_roll);
        PrePare(pawn, "Kiv_game_flight_throw_002_LP");
        await core.Life.Wait(600);
        core.Sound("sound_flying_dice_short");
        var from = followPointTarget != null ? followPointTarget.Position : pawn.Avatar.Transform.Position + new Vector3(.4f, 1.2f, .4f);
        SetVisible(true);
        followPointTarget = null;
        float height = 1.5f + 1.5f * Math.Clamp(pressTime / StrongestPress, 0, 1);
        for (float t = 0; t < 1;)
        {
            t = MathF.Min(t + Time.Delta / FlightSeconds, 1);
            root.Transform.LocalScale = new(float.Lerp(InHand, 1, t));
            root.Transform.Place(
                Vector3.Lerp(from, pawn.Avatar.Transform.Position + Vector3.UnitY * Head, t) + Vector3.UnitY * (height * MathF.Sin(MathF.PI * t)), Angles.ToRotation(Turns * t, Turns * .6f * t, 0));
            await Loop.NextFrame();
            core.Life.Token.ThrowIfCancellationRequested();
        }
        SetVisible(false);
        ShowNumber(pawn, value);
        core.Sound(value == Six ? "sound_flying_dice_six" : "sound_flying_dice_normal");
        pawn.Play(value == Six ? AnimState.anim_happy : AnimState.anim_dice_afterroll);
        await core.Life.Wait(ShownFor);
    }

    /// <summary>The thrown number, then what is left of it; 0 for none.</summary>
    public void ShowNumber(LdCharacter pawn, int value)
    {
        above = value > 0 ? pawn.Avatar.Transform : null;
        number.SceneObject.SetActive(value > 0);
        if (value <= 0)
            return;
        number.Text = value.ToString();
        number.Transform.KillTweens();
        number.Transform.LocalScale = new(.5f);
        number.Transform.TweenScale(1, .25f).SetEase(Ease.OutBack);
        Follow();
    }

    /// <summary>After the pawns have moved.</summary>
    public void Follow()
    {
        if (followPointTarget != null)
            root.Transform.Place(followPointTarget.Position, followPointTarget.Rotation);
        if (above != null)
            number.Transform.Place(above.Position + Vector3.UnitY * NumberHeight, core.Cameras.mainCamera.Transform.Rotation);
    }
}
