using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

/// <summary>
/// Copies of avatars that act out a storyboard, while those whom they look like stay where they are. They are made one after the other, so
/// that no frame has to wait for them: gather them before they are wanted.
/// </summary>
public sealed class StoryCast(LogicWorld world, Lifetime life)
{
    const int BetweenTwo = 120, DressLimit = 6000, Longest = 9000;

    /// <summary>Apart from any stage.</summary>
    static readonly Vector3 apart = new(-99, -99, 0);

    readonly Lifetime own = life.Part();
    readonly List<ET_Avatar> copies = [];
    int wanted = -1;

    /// <summary>Somebody has left before they could be copied.</summary>
    bool isMissing;

    public IReadOnlyList<ET_Avatar> Copies => copies;

    public void Gather(IReadOnlyList<ET_Avatar> alike)
    {
        wanted = alike.Count;
        own.OnEnd(() => copies.ForEach(static copy => copy.SetDestroy(true)));
        own.Play(async () =>
        {
            foreach (var one in alike)
            {
                // Whoever gathers them has something else to show just then.
                await own.Wait(BetweenTwo);
                if (one.SceneObject == null)
                {
                    isMissing = true;
                    return;
                }
                var copy = world.CreateAvatar<ET_Avatar>(one.GetCom<CM_DressUp>().data.DeepClone(), apart);
                copy.RequireCom<CM_AvatarSkillPlayController>();
                copy.RequireCom<CM_MouthVoice>();
                copies.Add(copy);
            }
        });
    }

    /// <summary>Comes back when it is over; at once, with false, when somebody is missing.</summary>
    /// <param name="nodes">The parts, whoever leads first.</param>
    /// <param name="begun">When it shows.</param>
    public async Task<bool> Play(string asset, IReadOnlyList<string> nodes, Action begun)
    {
        bool hasBegun = false, isOver = false;
        try
        {
            if (!await life.Until(() => isMissing || copies.Count == wanted && copies.TrueForAll(static copy => copy.IsSkinComplete()), DressLimit) || isMissing || wanted == 0)
                return false;
            Messenger.Broadcast(MsgType.EnterTheStoryboardAct, true);
            foreach (var copy in copies)
                copy.SetLayer("FloatingPhoto", true);
            ShowOffUtility.PlayFiveAni(
                asset, copies[0], copies.ElementAtOrDefault(1), copies.ElementAtOrDefault(2), copies.ElementAtOrDefault(3), copies.ElementAtOrDefault(4),
                nodes[0], nodes.ElementAtOrDefault(1), nodes.ElementAtOrDefault(2), nodes.ElementAtOrDefault(3), nodes.ElementAtOrDefault(4), Begin, () => isOver = true);
            await life.Until(() => isOver, Longest);
            return hasBegun;
        }
        finally
        {
            own.End();
            if (!life.HasEnded)
                Messenger.Broadcast(MsgType.EnterTheStoryboardAct, false);
        }

        void Begin()
        {
            if (hasBegun || own.HasEnded)
                return;
            hasBegun = true;
            begun?.Invoke();
        }
    }

    /// <summary>When they aren't wanted after all.</summary>
    public void Leave() => own.End();
}
