/*
 * Stages the user's avatar lying in a floating boat and calls back when it can be photographed.
 * Fill and InitSnapInfo both start Build on the object's Lifetime. Build loads boat and avatar
 * side by side, puts the avatar under the boat's PlayerRoot, then loads and plays the lying pose
 * and waits for the picture to settle. OnDestroy ends that Lifetime before it destroys what Build
 * has made.
 */
using System;
using System.Threading.Tasks;
using AnimData = AvatarAnimPlayer.AnimData;

/// <summary>The user, lying in a boat, to be photographed.</summary>
public class PlazaFlotingIconSnap : Behaviour, IShareCard
{
    /// <summary>What a boat hides of an outfit; pictures until clothes and pose lie still.</summary>
    const int InitialMask = 2008, Settled = 150;

    /// <summary>What the user wears; null for the plain clothes.</summary>
    public static Equipments UserAsset;

    readonly Lifetime life = new();
    AvatarCreator creator;
    AvatarAnimPlayer pose;

    static PlazaFlotingIconSnap() => TestReset.Register(static () => UserAsset = null);

    public void Fill(Action ready) => InitSnapInfo(ready);

    public void InitSnapInfo(Action done) => life.Play(() => Build(done));

    async Task Build(Action done)
    {
        SceneObject boat = null;
        FloatingBoatMgr.InstantiateByAssetId(FloatingAssetConfigs.Boat.assetId, Transform, E_ResLoadType.Async, made => boat = made);
        // A null UserAsset and one with an empty dress list both lead to the default outfit.
        var outfit = UserAsset?.dress is { Count: > 0 } ? GameUtility.CreateDressUp(GameUtility.Normal, UserAsset, false) : GameUtility.CreateDefaultDressUp(GameUtility.Normal);
        creator = new(DataManager.GetMyUid(), outfit, Game.MapSquareWorld, InitialMask, null);
        await life.Until(() => creator.IsDone && boat != null, int.MaxValue);
        // A running animator could move the boat out of the fixed place and angle set next.
        if (boat.Get<Animator>() is { } rocking && rocking != null)
            rocking.Enabled = false;
        boat.Transform.LocalPosition = new(-0.108f, -0.545f, 8.083f);
        boat.Transform.LocalEuler = new(19.165f, -134.722f, 20.787f);
        var avatar = creator.Avatar;
        avatar.SceneObject.Transform.PutBelow(boat.Transform.FindDeep("PlayerRoot"));
        var skills = avatar.RequireCom<CM_AvatarSkillPlayController>();
        (skills.isUseGraphConflict, skills.isForceLayer) = (false, true);
        pose = new(avatar);
        var loader = new AvatarAnimLoader(pose, avatar, FloatingAssetConfigs.FloatingPoseLie.assetId);
        life.OnEnd(loader.Destroy);
        await life.Until(() => loader.IsDone, int.MaxValue);
        avatar.SceneObject.SetActive(true);
        pose.ChangeAnim(AnimData.Endless(FloatingAssetConfigs.FloatingPoseLie.assetId, ""), null, false);
        // With from = 1000 the layer changes at frame 1151 at the earliest, and done is called at
        // 1152 at the earliest; unfinished clothes hold both back.
        int from = Time.Frame;
        await life.Until(() => Time.Frame - from > Settled && avatar.GetCom<CM_DressUp>() is { isDressUpComplete: true }, int.MaxValue);
        Utility.SetLayer(SceneObject, "SnapshotRoomScene", true);
        await life.Until(() => Time.Frame - from > Settled + 1, int.MaxValue);
        done();
    }

    void OnDestroy()
    {
        life.End();
        pose?.Destroy();
        creator?.Destroy();
    }
}
