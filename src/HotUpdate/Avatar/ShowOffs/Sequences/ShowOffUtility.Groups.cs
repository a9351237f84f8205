/*
 * Plays one animation on a single avatar or on two to five together. Each avatar gets a sequence
 * of one skill from Single, and PlayTogether gives the partners' skills the lead as owner1, which
 * makes them borrow what it loaded. The sequences go through PreLoad first, and playing starts
 * from the lead's load callback. AvatarPlay does the same for one avatar and can still drop out
 * after loading.
 */
using System;
using System.Linq;

// One animation for several avatars. The lead loads it, the others borrow it.
public static partial class ShowOffUtility
{
    public static void PlayDoubleAni(
        ET_Avatar owner, ET_Avatar owner1, string assetId, string nodeId, string nodeId1, Action OnResidentCreateCallback, Action OnResidentFinishCallback) =>
        PlayTogether(assetId, owner, nodeId, [(owner1, nodeId1)], OnResidentCreateCallback, OnResidentFinishCallback);

    public static void PlayFourAni(
        string assetId, ET_Avatar owner, ET_Avatar owner1, ET_Avatar owner2, ET_Avatar owner3, string nodeId, string nodeId1, string nodeId2, string nodeId3,
        Action OnResidentCreateCallback, Action OnResidentFinishCallback) =>
        PlayTogether(assetId, owner, nodeId, [(owner1, nodeId1), (owner2, nodeId2), (owner3, nodeId3)], OnResidentCreateCallback, OnResidentFinishCallback);

    public static void PlayFiveAni(
        string assetId, ET_Avatar owner, ET_Avatar owner1, ET_Avatar owner2, ET_Avatar owner3, ET_Avatar owner4, string nodeId, string nodeId1, string nodeId2,
        string nodeId3, string nodeId4, Action OnResidentCreateCallback, Action OnResidentFinishCallback) =>
        PlayTogether(
            assetId, owner, nodeId, [(owner1, nodeId1), (owner2, nodeId2), (owner3, nodeId3), (owner4, nodeId4)], OnResidentCreateCallback, OnResidentFinishCallback);

    static void PlayTogether(string assetId, ET_Avatar lead, string nodeId, (ET_Avatar Avatar, string Node)[] others, Action created, Action finished)
    {
        // Absent partners are skipped, but seats are counted in the full list: with the first
        // partner missing, the second still gets seat 2. The array fixes the sequences, so those
        // preloaded below are the ones played later; a lazy query would build new ones at each
        // pass.
        var partners = others.Where(o => o.Avatar != null)
            .Select(o => (o.Avatar, Sequence: Single(assetId, o.Node, Array.IndexOf(others, o) + 1, lead)))
            .ToArray();
        foreach (var (avatar, sequence) in partners)
            PlayerOf(avatar).PreLoad(sequence, "", null, null, 0);
        // Has no owner1, so the lead loads the animation itself, and sits at seat 0.
        var own = Single(assetId, nodeId);
        var player = PlayerOf(lead);
        // The partners start from this callback too, because their skills take the timeline from
        // the lead.
        player.PreLoad(own, "", _ =>
        {
            Play(lead, own);
            foreach (var (avatar, sequence) in partners)
                Play(avatar, sequence);
        }, null, 0);
        // The callbacks go to the lead's player alone, so the partners don't repeat them to the
        // caller.
        player.OnResidentFinishCallback = finished;
        player.OnResidentCreateCallback = created;
    }

    static CM_AvatarSequenceSkillPlayController PlayerOf(ET_Entity avatar) => avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    static void Play(ET_Entity avatar, ShowOffSequence sequence) =>
        PlayerOf(avatar).Play(sequence, "", AudioSession.Test, true, true, true, ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, false);

    static ShowOffSequence Single(string assetId, string nodeId, int seat = 0, ET_Entity lead = null, int loopCount = 1)
    {
        var sequence = new ShowOffSequence();
        // AddSkillData also links the skill to its sequence, which the length and mask
        // calculations read.
        sequence.AddSkillData(new(assetId, nodeId, SequenceSkillType.Resident, loopCount, nSeatIndex: seat, owner1: lead));
        return sequence;
    }

    /// <summary>One animation as a show-off of its own.</summary>
    /// <param name="isWanted">Asked when it has loaded: something else may play by then.</param>
    /// <param name="isMirror">Left for right, where the animation has both.</param>
    public static void AvatarPlay(
        ET_Entity owner, string assetId, string nodeId, bool isClear, Action loadComplete, Action playComplete, bool isHideProp, bool isMuted = true,
        Func<bool> isWanted = null, Action failed = null, bool isMirror = false)
    {
        var sequence = Single(assetId, nodeId, loopCount: 0);
        // Read when the timeline is played, so it has to be set before Play.
        sequence.GetSkillDataList()[0].isMirror = isMirror;
        var player = PlayerOf(owner);
        player.PreLoad(sequence, "", _ =>
        {
            // A missing isWanted counts as yes. When it answers false, neither loadComplete nor
            // playComplete is handed to the player.
            if (isWanted?.Invoke() == false)
                return;
            // Set after the check, so an unwanted load leaves the callbacks of whatever plays by
            // then untouched.
            player.OnResidentFinishCallback = playComplete;
            player.OnResidentCreateCallback = loadComplete;
            player.Play(sequence, "", AudioSession.Test, false, isClear, true, ShowOffLoopType.VoiceOneAndLoopPR, true, false, isHideProp, isMuted);
        }, failed, 0);
    }
}
