using System;

/// <summary>Animations that an avatar needs whatever else it clears away meanwhile.</summary>
static class WaitingLoads
{
    /// <param name="loaded">Gets null when the animation can't be had.</param>
    public static void Add(CM_AvatarSkillPlayController player, string asset, Action<SkinEntity> loaded)
    {
        DT_SkillAnimGroupAbs group = null;
        player.AddSkillGroup(asset, model =>
        {
            if (model == null && group is { HasFailed: false })
                Add(player, asset, loaded);
            else
                loaded(model);
        });
        group = player.data.GetDTSkillAnimGroup(asset);
    }
}
