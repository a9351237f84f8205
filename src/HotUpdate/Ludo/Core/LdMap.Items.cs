/*
 * Keeps the models on the board in step with listPropInfo, the state's list of which prop lies on
 * which space. InitItem compares that list with each space's itemId, clears what no longer fits
 * and starts PutItem for what is new. The itemId is set at once, while the model arrives later as
 * the first child of the space's m_obj, so a space can have an itemId and no model yet. Lift
 * animates that child when somebody takes it, and ClearItem drops both.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace KivoroGame;

// What lies about on the board.
public partial class LdMap
{
    const float PropHeight = .25f, PropTurn = 45, Comes = .35f, Bobs = .18f, Lifted = 2.9f, Opens = .45f;

    readonly List<LdMapCom> m_l_hasItemMapCom = [];

    /// <summary>Puts down what the state names, and takes away what it names no more.</summary>
    public void InitItem()
    {
        var lies = core.LudoGameData.panoramicInfo.listPropInfo.ToDictionary(p => p.spaceId, p => p.propId);
        // The copy is needed because ClearItem removes from this list during the loop. A changed
        // prop is cleared as well: with 5 lying and 7 named, itemId falls to -1 and the loop below
        // puts down 7.
        foreach (var space in m_l_hasItemMapCom.Where(s => !lies.TryGetValue(s.id, out long prop) || prop != s.itemId).ToArray())
            ClearItem(space.id);
        // Unknown spaces are skipped, and so are those whose itemId fits already, even while their
        // model still loads, so calling this again starts no second load.
        foreach (var (id, prop) in lies)
            if (GetTile(id) is { } space && space.itemId != prop)
            {
                (space.itemId, space.itemUsed) = (prop, false);
                m_l_hasItemMapCom.Add(space);
                core.Life.Play(() => PutItem(space, prop));
            }
    }

    async Task PutItem(LdMapCom space, long prop)
    {
        var model = core.LudoGameData.GetPropAssetId((int)prop) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
        // It may have been picked up meanwhile.
        if (model == null || core.Life.HasEnded || space.itemId != prop || space.m_obj.Transform.ChildCount > 0)
        {
            Utility.SafeDestroy(model);
            return;
        }
        model.Transform.SetParent(space.m_obj.Transform, false);
        model.Transform.LocalPosition = new(0, PropHeight, 0);
        model.Transform.LocalEuler = new(0, PropTurn, 0);
        model.SetActive(true);
        model.Transform.LocalScale = default;
        model.Transform.TweenScale(1, Comes).SetEase(Ease.OutBack);
        // Sways between .25 and .43 without end; the target lets Rise stop it through KillAll.
        Tween.To(() => model.Transform.LocalPosition.Y, y => model.Transform.LocalPosition = new(0, y, 0), PropHeight + Bobs, 1.1f)
            .SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth).SetTarget(model);
    }

    /// <summary>Somebody takes it: it rises above their head.</summary>
    /// <param name="content">The model of what was in the box; null when one has seen what it is.</param>
    public void Lift(int space, string content)
    {
        if (GetTile(space) is not { itemId: > 0 } lies || lies.m_obj.Transform.ChildCount == 0)
            return;
        var box = lies.m_obj.Transform.GetChild(0);
        Rise(box.SceneObject);
        if (!string.IsNullOrEmpty(content))
            core.Life.Play(async () =>
            {
                var found = await ResourcesMgr.InstantiateUni(content);
                if (found == null || core.Life.HasEnded || box == null)
                {
                    Utility.SafeDestroy(found);
                    return;
                }
                // Goes with the box.
                found.Transform.SetParent(box, false);
                found.SetActive(true);
                found.Transform.LocalScale = default;
                found.Transform.TweenScale(1, Opens).SetDelay(Opens).SetEase(Ease.OutBack);
                // The content hangs under the box by now and has to be left out, or it would
                // shrink with the parts it replaces.
                for (int i = 0; i < box.ChildCount; i++)
                    if (box.GetChild(i) is var part && part != found.Transform)
                        part.TweenScale(0, Opens).SetDelay(Opens);
            });
    }

    static void Rise(SceneObject model)
    {
        // Otherwise the swaying would go on writing the position against the rise.
        Tween.KillAll(model);
        var lay = model.Transform.LocalPosition;
        Tween.Between(0f, 1f, .6f, t =>
        {
            model.Transform.LocalPosition = lay with { Y = float.Lerp(lay.Y, Lifted, t) };
            model.Transform.LocalEuler = new(0, PropTurn + 360 * t, 0);
        }).SetEase(Ease.OutCubic).SetTarget(model);
    }

    public void ClearItem(int space)
    {
        // Remove is false for a space not listed, so a second call does nothing.
        if (GetTile(space) is { } lies && m_l_hasItemMapCom.Remove(lies))
            lies.ClearItem();
    }
}
