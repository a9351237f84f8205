/*
 * Loads one model per prop, at scale zero, and shows or hides it by tweening that scale. Two
 * tables keyed by prop id hold the state: the model that has arrived, and what it is to follow.
 * DisplayPropGo, FlyProp and HidePropGo may change the second before the model is there;
 * FollowProps, called from Update, then puts each model where its entry says.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace KivoroGame;

// What pawns hold: one of each kind, as large as nothing while nobody has it in their hand.
public partial class LdCharacterMgr
{
    const float InHand = .55f, Grows = .4f, Shrinks = .2f, Chest = 1.3f, Thrown = 2;

    readonly Dictionary<int, SceneObject> dicItemIdPropGo = [];
    /// <summary>
    /// No entry means not shown. An entry of null means in flight: FollowProps leaves it alone, and
    /// HidePropGo still finds it.
    /// </summary>
    readonly Dictionary<int, Transform> dicItemIdPropFollow = [];

    void InitPropGo()
    {
        var root = new SceneObject("propRoot", Core.Map.MapObj.Transform).Transform;
        for (int id = LdSkillMgr.Rollback; id <= LdSkillMgr.Swap; id++)
        {
            // A copy for each round: the loop's own variable has moved on by the time the loading
            // resumes.
            int prop = id;
            Core.Life.Play(async () =>
            {
                var made = Core.LudoGameData.GetPropAssetId(prop) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
                // DisposePropGo sees only models in the table, so one that arrives after the end
                // is destroyed here.
                if (made == null || Core.Life.HasEnded)
                {
                    Utility.SafeDestroy(made);
                    return;
                }
                made.Transform.SetParent(root, false);
                made.Transform.LocalScale = default;
                made.SetActive(true);
                dicItemIdPropGo.Add(prop, made);
                // Asked for while it was loading, when DisplayPropGo had no model to grow.
                if (dicItemIdPropFollow.ContainsKey(prop))
                    made.Transform.TweenScale(InHand, Grows);
            });
        }
    }

    /// <summary>Into a hand, or wherever it is to follow.</summary>
    public void DisplayPropGo(int prop, Transform follow)
    {
        dicItemIdPropFollow[prop] = follow;
        if (!dicItemIdPropGo.TryGetValue(prop, out var held))
            return;
        held.Transform.KillTweens();
        held.Transform.TweenScale(InHand, Grows).SetEase(Ease.OutBack);
    }

    /// <summary>Out of the hand that has it, over to somebody.</summary>
    public void FlyProp(int prop, LdCharacter to, float seconds)
    {
        dicItemIdPropFollow[prop] = null;
        if (!dicItemIdPropGo.TryGetValue(prop, out var held))
            return;
        var (from, thing) = (held.Transform.Position, held.Transform);
        // The goal is read anew at each tick, so the prop meets a pawn that moves. The arc adds 8
        // * t * (1 - t): 0 at both ends, 2 at half way.
        Tween.Between(0f, 1f, seconds, t =>
            thing.Position = Vector3.Lerp(from, to.Avatar.Transform.Position + Vector3.UnitY * Chest, t) + Vector3.UnitY * (4 * Thrown * t * (1 - t))).SetEase(Ease.InOutSine).SetTarget(thing);
    }

    /// <param name="prop">0 for all.</param>
    public void HidePropGo(int prop = 0)
    {
        foreach (int id in dicItemIdPropFollow.Keys.Where(id => prop == 0 || prop == id).ToArray())
            if (dicItemIdPropGo.TryGetValue(id, out var held))
            {
                held.Transform.KillTweens();
                // The entry goes only after the shrinking, so the prop stays with its hand until
                // it has vanished.
                held.Transform.TweenScale(0, Shrinks).OnComplete(() => dicItemIdPropFollow.Remove(id));
            }
            else
            {
                dicItemIdPropFollow.Remove(id);
            }
    }

    void DisposePropGo()
    {
        foreach (var held in dicItemIdPropGo.Values)
            Utility.SafeDestroy(held);
        dicItemIdPropGo.Clear();
    }

    void FollowProps()
    {
        foreach (var (id, follow) in dicItemIdPropFollow)
            if (follow != null && dicItemIdPropGo.TryGetValue(id, out var held))
                held.Transform.Place(follow.Position, follow.Rotation);
    }
}
