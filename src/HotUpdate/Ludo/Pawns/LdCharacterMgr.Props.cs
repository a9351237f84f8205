using System.Collections.Generic;
using System.Linq;

namespace KivoroGame;

// What pawns hold: one of each kind, as large as nothing while nobody has it in their hand.
public partial class LdCharacterMgr
{
    const float InHand = .55f, Grows = .4f, Shrinks = .2f;

    readonly Dictionary<int, SceneObject> dicItemIdPropGo = [];
    readonly Dictionary<int, Transform> dicItemIdPropFollow = [];

    void InitPropGo()
    {
        var root = new SceneObject("propRoot", Core.Map.MapObj.Transform).Transform;
        for (int id = LdSkillMgr.Rollback; id <= LdSkillMgr.Swap; id++)
        {
            int prop = id;
            Core.Life.Play(async () =>
            {
                var made = Core.LudoGameData.GetPropAssetId(prop) is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
                if (made == null || Core.Life.HasEnded)
                {
                    Utility.SafeDestroy(made);
                    return;
                }
                made.Transform.SetParent(root, false);
                made.Transform.LocalScale = default;
                made.SetActive(true);
                dicItemIdPropGo.Add(prop, made);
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

    /// <param name="prop">0 for all.</param>
    public void HidePropGo(int prop = 0)
    {
        foreach (int id in dicItemIdPropFollow.Keys.Where(id => prop == 0 || prop == id).ToArray())
            if (dicItemIdPropGo.TryGetValue(id, out var held))
            {
                held.Transform.KillTweens();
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
