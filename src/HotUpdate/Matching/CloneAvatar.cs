/*
 * Makes a second avatar in another world from a deep copy of the first one's dress-up data. Clone
 * starts the chain, OnDressUpComplete brings the copy's animation to the original's running time,
 * and Finish hands the copy to the callback. The fields hold one clone at a time, so a second
 * Clone before the callback overwrites the first one's state.
 */
using System;

/// <summary>The same avatar once more in another world, in the middle of the same movement.</summary>
public class CloneAvatar
{
    ET_Avatar _originalAvatar, _newAvatar;
    string _animAssetId;
    Action<ET_Avatar> _cb;

    public void Clone(ET_Avatar avatar, string animAssetId, LogicWorld world, Action<ET_Avatar> cb)
    {
        (_originalAvatar, _animAssetId, _cb) = (avatar, animAssetId, cb);
        _newAvatar = world.CreateAvatar<ET_Avatar>(avatar.GetCom<CM_DressUp>().data.DeepClone());
        _newAvatar.GetCom<CM_DressUp>().onDressUpComplete += OnDressUpComplete;
    }

    void OnDressUpComplete()
    {
        // Unsubscribed first, so that a later change of dress doesn't run these steps again.
        _newAvatar.GetCom<CM_DressUp>().onDressUpComplete -= OnDressUpComplete;
        if (string.IsNullOrEmpty(_animAssetId))
        {
            Finish();
            return;
        }
        var player = _newAvatar.RequireCom<CM_AvatarSkillPlayController>();
        player.AddSkillGroup(_animAssetId, _ =>
        {
            string node = GameUtility.GetAssetConfArtFirstNodeId(_animAssetId);
            // Without a running timeline on the original the time is 0, and the copy starts from
            // the beginning.
            float time = _originalAvatar.GetCom<CM_AvatarSkillPlayController>()?.GetSkillTimeline(node)?.skill.RunningTime ?? 0;
            player.StepUpdateSkillTimeline(node, time);
            player.ResumeSkillTimeline(node);
            Finish();
        });
    }

    public void Finish() => _cb?.Invoke(_newAvatar);
}
