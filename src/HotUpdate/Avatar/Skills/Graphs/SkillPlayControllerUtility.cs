/*
 * Connects the tracks of a skill to the models that play them, and hands them their layer
 * settings. Binding looks in the skill's first avatar unit for the body and face tracks, and in
 * its first scene unit for the tracks that follow the body. Settings and resets instead go through
 * the units of the type asked for. The class keeps no state: results are written to the tracks,
 * and the two players found come back to the caller.
 */
using Framework;

public struct SkillUnitParams
{
    public BodyMask facemask, mask;
    public int layer;
    public bool isLooping, nullNotPlay;
}

/// <summary>Joins an animation's tracks, by their names, to the avatar that plays it.</summary>
public static class SkillPlayControllerUtility
{
    public const string BodyTrack = "body", FaceTrack = "face", TransferRoleTrack = "Transform Trac", TransformVfxTrack = "Transform vfx", BindPropRoleTrack = "BindProp Track", EventTrack = "Event";

    public static void BindSkillTimeline(Skill skill, Transform bodyTM, Transform headTM, out SkinPlayerAnimationLayer head, out SkinPlayerAnimationLayer body)
    {
        BindAvatarAnim(skill, bodyTM, headTM, out head, out body);
        BindSceneTransfer(skill, bodyTM);
        BindSceneBindProp(skill, bodyTM);
    }

    public static void BindAvatarAnim(Skill skill, Transform bodyTM, Transform headTM, out SkinPlayerAnimationLayer head, out SkinPlayerAnimationLayer body)
    {
        // Each player stays null unless the unit, the named track and the model are all there, so
        // callers must expect null. A missing model is logged only when there is a track that
        // wants it.
        head = body = null;
        if (First<SkillUnitAvatar>(skill) is not { } unit)
            return;
        if (unit.GetTracK<SkillTrackAnimation>(BodyTrack) is { } bodyTrack)
            body = Bind(bodyTrack, bodyTM, "bodyTM is null in BindAvatarAnim skill:" + skill.Name);
        if (unit.GetTracK<SkillTrackAnimation>(FaceTrack) is { } faceTrack)
            head = Bind(faceTrack, headTM, "headTM is null in BindAvatarAnim skill:" + skill.Name);
    }

    static SkinPlayerAnimationLayer Bind(SkillTrackAnimation track, Transform model, string problem)
    {
        if (model == null)
        {
            YLog.Error(problem);
            return null;
        }
        // The model goes in before the old player is dropped, so the property is read back with
        // the new model in place.
        track.animatorObj = model.SceneObject;
        track.SkinPlayerAnimationLayer = null;
        return track.SkinPlayerAnimationLayer;
    }

    /// <summary>
    /// The list pattern fails on null as well as on an empty list, so a skill without such a unit
    /// gives null.
    /// </summary>
    static T First<T>(Skill skill) where T : SkillUnit => skill.GetSkillUnits<T>() is [var first, ..] ? first : null;

    public static void BindSceneTransfer(Skill skill, Transform bodyTM)
    {
        foreach (var t in First<SkillUnitScene>(skill)?.GetTracks() ?? [])
            if (t is SkillTrackTransform track && track.Name is TransferRoleTrack or TransformVfxTrack)
                track.BodyTM = bodyTM;
    }

    public static void BindSceneBindProp(Skill skill, Transform bodyTM)
    {
        // A null bodyTM empties bindObj, which is how UnBindSkillTimeline reuses this method.
        foreach (var t in First<SkillUnitScene>(skill)?.GetTracks() ?? [])
            if (t is SkillTrackBindProp { Name: BindPropRoleTrack } track)
                track.bindObj = bodyTM == null ? null : bodyTM.SceneObject;
    }

    public static void UnBindSkillTimeline(Skill skill)
    {
        if (First<SkillUnitAvatar>(skill) is not { } unit)
            return;
        foreach (string name in new[] { BodyTrack, FaceTrack })
            if (unit.GetTracK<SkillTrackAnimation>(name) is { } track)
                track.animatorObj = null;
        BindSceneTransfer(skill, null);
        BindSceneBindProp(skill, null);
    }

    public static void SetSkillUnitParams<T>(Skill skill, SkillUnitParams param) where T : SkillUnit
    {
        foreach (var unit in skill.GetSkillUnits<T>())
            foreach (var t in unit.GetTracks())
                if (t is SkillTrackAnimation track)
                {
                    // The face track is told apart by its name alone; an animation track with any
                    // other name gets the general mask.
                    track.avatarMask = track.Name == FaceTrack ? param.facemask : param.mask;
                    (track.nullNotPlay, track.layer, track.isLooping) = (param.nullNotPlay, param.layer, param.isLooping);
                }
    }

    public static void ResetSkinPlayerAnimationLayer<T>(Skill skill) where T : SkillUnit
    {
        // SkillTimeline.Stop comes here before its own null check, so a missing skill has to pass
        // quietly.
        if (skill == null)
            return;
        // Two tracks may share a player. The second Clear then finds nothing showing and leaves
        // the pose that the first one held.
        foreach (var unit in skill.GetSkillUnits<T>())
            foreach (var t in unit.GetTracks())
                if (t is SkillTrackAnimation track && track.animatorObj != null && track.animatorObj.Get<SkinPlayerAnimationLayer>() is { } player)
                    player.Clear();
    }
}
