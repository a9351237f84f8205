/*
 * Fetches an animation's group for an avatar as soon as the loader is built, and keeps the outcome
 * for its owner to look up. The constructor runs StartLoad, which either takes a group that is
 * already there or waits through WaitingLoads; success and failure both end in Finish. Destroy
 * doesn't stop the load but makes its callback return early.
 */
using System;

/// <summary>Loads one animation onto one avatar. It stays out of sight until somebody plays it.</summary>
public class AvatarAnimLoader
{
    IAvatarAnimMgrBase _mgr;
    ET_Avatar _avatar;
    bool _isValid = true, _isDestroyed;

    public AvatarAnimLoader(IAvatarAnimMgrBase mgr, ET_Avatar avatar, string assetId)
    {
        (_mgr, _avatar, CurrentLoadingAnimAssetId) = (mgr, avatar, assetId);
        StartLoad(assetId);
    }

    public string CurrentLoadingAnimAssetId { get; private set; }
    public bool IsDone { get; private set; }
    public SceneObject AnimGo { get; private set; }

    /// <summary>
    /// Until the load ends this means only that it hasn't failed, so read IsDone too. Afterwards
    /// AnimGo is compared anew on each read.
    /// </summary>
    public bool IsValid => IsDone ? _isValid && AnimGo != null : _isValid;

    void StartLoad(string assetId)
    {
        string where = $"[AvatarAnimLoader][StartLoad({assetId})]";
        if (AvatarAnimPlayer.IsAnimExist(_avatar, assetId))
        {
            Finish(AvatarAnimPlayer.GetAnimGo(_avatar, assetId));
            if (_isValid)
                HomePageLog.Log(where + "---End. Anim already exist.");
            else
                HomePageLog.LogError(where + "---End. Anim exist but animGo is null.");
            return;
        }
        try
        {
            var player = _avatar.RequireCom<CM_AvatarSkillPlayController>();
            WaitingLoads.Add(player, assetId, model =>
            {
                // IsDone stays false here, and the group is left as it arrived.
                if (_isDestroyed)
                {
                    HomePageLog.Log(where + "---End. Load canceled.");
                    return;
                }
                Finish(model == null ? null : model.SceneObject);
                // A missing manager counts as not playing, so the group is hidden then as well;
                // DoPlayAnim shows it again.
                if (_mgr?.IsPlayingAssetId(assetId) != true)
                    player.HideSkillGraphGroup(assetId);
            });
        }
        catch (Exception e)
        {
            // IsDone turns true and IsValid false, so whoever waits for the load sees it end.
            Finish(null);
            HomePageLog.LogError($"{where}---End. Load failed. e: {e}");
        }
    }

    void Finish(SceneObject animGo) => (IsDone, AnimGo, _isValid) = (true, animGo, animGo != null);

    /// <summary>What it has loaded stays on the avatar.</summary>
    public void Destroy() => (_mgr, _avatar, CurrentLoadingAnimAssetId, _isDestroyed) = (null, null, "", true);

    /// <summary>Turns a seat towards the other side of a chat.</summary>
    public void ApplyImRotate(bool isLeft)
    {
        var row = ChatAnimHelper.GetAssetConf(CurrentLoadingAnimAssetId);
        if (IsDone && IsValid && ChatAnimHelper.IsSitOrState(row))
            ChatAutoAdjust.SetRotation(AnimGo, row, isLeft);
    }
}
