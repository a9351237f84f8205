using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace KivoroGame;

// What lies about on the board.
public partial class LdMap
{
    const float PropHeight = .25f, PropTurn = 45, Comes = .35f, Bobs = .18f, Lifted = 2.9f, Opens = .45f;

    readonly Dictionary<int, (int Prop, SceneObject Model)> items = [];

    /// <summary>Puts down what the state names, and takes away what it names no more.</summary>
    public void InitItem()
    {
        var lies = Core.LudoGameData.panoramicInfo.listPropInfo.ToDictionary(p => p.spaceId, p => (int)p.propId);
        foreach (int space in items.Keys.Where(s => !lies.TryGetValue(s, out int prop) || prop != items[s].Prop).ToArray())
            ClearItem(space);
        foreach (var (space, prop) in lies)
            if (!items.ContainsKey(space) && GetTile(space) is { Place: not null } tile)
            {
                items.Add(space, (prop, null));
                Core.Life.Play(() => PutItem(tile, prop));
            }
    }

    async Task PutItem(LdMapCom tile, int prop)
    {
        var model = Core.LudoGameData.GetPropAssetId(prop) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
        // It may have been picked up meanwhile.
        if (model == null || Core.Life.HasEnded || !items.TryGetValue(tile.id, out var known) || known != (prop, null))
        {
            Utility.SafeDestroy(model);
            return;
        }
        items[tile.id] = (prop, model);
        model.Transform.SetParent(tile.Place, false);
        model.Transform.LocalPosition = new(0, PropHeight, 0);
        model.Transform.LocalEuler = new(0, PropTurn, 0);
        model.SetActive(true);
        model.Transform.LocalScale = default;
        model.Transform.TweenScale(1, Comes).SetEase(Ease.OutBack);
        Tween.To(() => model.Transform.LocalPosition.Y, y => model.Transform.LocalPosition = new(0, y, 0), PropHeight + Bobs, 1.1f)
            .SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth).SetTarget(model);
    }

    /// <summary>Somebody takes it: it rises above their head.</summary>
    /// <param name="content">The model of what was in the box; empty when one has seen what it is.</param>
    public void Lift(int space, string content)
    {
        if (!items.TryGetValue(space, out var lies) || lies.Model == null)
            return;
        Rise(lies.Model);
        if (content.Length > 0)
            Core.Life.Play(async () =>
            {
                var found = await ResourcesMgr.InstantiateUni(content);
                if (found == null || Core.Life.HasEnded || lies.Model == null)
                {
                    Utility.SafeDestroy(found);
                    return;
                }
                // Goes with the box.
                found.Transform.SetParent(lies.Model.Transform, false);
                found.SetActive(true);
                found.Transform.LocalScale = default;
                found.Transform.TweenScale(1, Opens).SetDelay(Opens).SetEase(Ease.OutBack);
                for (int i = 0; i < lies.Model.Transform.ChildCount; i++)
                    if (lies.Model.Transform.GetChild(i) is var part && part != found.Transform)
                        part.TweenScale(0, Opens).SetDelay(Opens);
            });
    }

    static void Rise(SceneObject model)
    {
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
        if (items.Remove(space, out var known))
            Utility.SafeDestroy(known.Model);
    }
}
