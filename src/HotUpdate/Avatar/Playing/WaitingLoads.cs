using System;
using System.Collections;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

/// <summary>An avatar loads an animation once, however many ask for it meanwhile, and tells all of them.</summary>
static class WaitingLoads
{
    static readonly ConditionalWeakTable<CM_AvatarSkillPlayController, Dictionary<string, Action<SkinEntity>>> waiting = [];

    public static void Add(CM_AvatarSkillPlayController player, string asset, Action<SkinEntity> loaded)
    {
        var ofPlayer = waiting.GetOrCreateValue(player);
        if (ofPlayer.TryGetValue(asset, out var others))
        {
            ofPlayer[asset] = others + loaded;
            return;
        }
        ofPlayer.Add(asset, loaded);
        Begin(player, asset, ofPlayer);
        CoroutineUtility.StartCoroutine(Watch(player, asset, ofPlayer));
    }

    static bool IsKnown(CM_AvatarSkillPlayController player, string asset) => player.data.skillAnimGroup.ContainsKey(asset);

    static void Begin(CM_AvatarSkillPlayController player, string asset, Dictionary<string, Action<SkinEntity>> ofPlayer) =>
        player.AddSkillGroup(asset, model =>
        {
            if ((model != null || IsKnown(player, asset)) && ofPlayer.Remove(asset, out var all))
                all(model);
        }, 0, true);

    // Another action may have cleared the avatar meanwhile; then the load begins again.
    static IEnumerator Watch(CM_AvatarSkillPlayController player, string asset, Dictionary<string, Action<SkinEntity>> ofPlayer)
    {
        while (true)
        {
            yield return null;
            if (player.owner.data.isDestroy)
                ofPlayer.Remove(asset);
            if (!ofPlayer.ContainsKey(asset))
                yield break;
            if (!IsKnown(player, asset))
                Begin(player, asset, ofPlayer);
        }
    }
}
