/*
 * Edits the player's current showOffSequence and starts it again so that the change shows.
 * Preceding and resident changes go through PlayAgain, which loads first and plays afterwards;
 * prop changes unbind the resident action and call Play directly. RemoveSkillReplay puts in a
 * default pose when none is left, and adding a resident takes that default out again. The sequence
 * has to exist before these edits; AddProp checks this itself.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Framework;

// Changing a show-off while it plays.
public partial class CM_AvatarSequenceSkillPlayController
{
    void PlayAgain(Action<List<ShowOffSkillData>> curPlayCallback, Action before = null)
    {
        // Kept in a local so that the callback plays and reports the sequence it loaded, even if
        // the field has changed meanwhile.
        var sequence = showOffSequence;
        PreLoad(sequence, "", StillWanted(sequence, () =>
        {
            // Runs after loading and just before Play, so the old pose stays bound while the new
            // assets are still loading.
            before?.Invoke();
            Play(sequence, "", sequence.audioSession, false, true, true, ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, true);
            curPlayCallback?.Invoke(sequence.GetSkillDataList());
        }), null, 0);
    }

    public void ReplaceAndPlayPreceding(string assetId, string nodeId, Action<List<ShowOffSkillData>> curPlayCallback)
    {
        ReplacePreceding(new(assetId, nodeId, SequenceSkillType.Preceding, 0));
        PlayAgain(curPlayCallback, UnBindResidentAction);
    }

    public void AddAndPlayNewResident(string assetId, string nodeId, Action<List<ShowOffSkillData>> curPlayCallback, object data)
    {
        // The new resident goes in before the default pose comes out, because InsertToFirst needs
        // an existing pose to find its place. Voice and default become voice, new, default, and
        // then voice, new. In the other order no pose would be left and nothing would be inserted.
        InsertToFirst(new(assetId, nodeId, SequenceSkillType.Resident, 1, data: data));
        RemoveZeroSkill();
        PlayAgain(curPlayCallback);
    }

    public void RemoveSkillReplay(string assetId, string nodeId, SequenceSkillType type, Action<List<ShowOffSkillData>> curPlayCallback)
    {
        // The id is resolved first because the search below compares node ids exactly.
        nodeId = ShowOffUtility.NodeOf(assetId, nodeId);
        showOffSequence.RemoveSkillData(showOffSequence.GetSkillDataList().Find(s => s.type == type && s.assetId == assetId && s.nodeId == nodeId));
        NotZeroSkill();
        PlayAgain(curPlayCallback);
    }

    static bool IsPose(ShowOffSkillData skill) => skill.type is SequenceSkillType.Resident or SequenceSkillType.Prop;

    public void InsertToFirst(ShowOffSkillData skill)
    {
        // The new entry takes the place of the first resident or prop: with voice, preceding and a
        // resident, that is index 2. Without a pose, nothing is inserted.
        if (showOffSequence.GetSkillDataList().FindIndex(IsPose) is var first and >= 0)
            showOffSequence.InsertSkillData(first, skill);
    }

    public void ReplacePreceding(ShowOffSkillData skill)
    {
        showOffSequence.RemoveSkillData(SequenceSkillType.Preceding);
        showOffSequence.AddSkillData(skill);
    }

    /// <summary>Nobody stands without a pose.</summary>
    public void NotZeroSkill()
    {
        // A prop counts as a pose too, so the default is added only when neither a resident nor a
        // prop remains.
        if (!showOffSequence.GetSkillDataList().Exists(IsPose))
            showOffSequence.AddSkillData(new(NotZeroAssertId, NotZeroNodeId, SequenceSkillType.Resident, 1));
    }

    public void RemoveZeroSkill() =>
        showOffSequence.RemoveSkillData(showOffSequence.GetResidentList().FindLast(s => s.assetId == NotZeroAssertId && s.nodeId == NotZeroNodeId));

    public void AddProp(string assetId, string nodeId, Action callback, object data)
    {
        // Only one prop is held at a time. This case and a missing sequence are logged and change
        // nothing.
        if (showOffProp.entity != null)
        {
            YLog.Error("Warning!!!,there is already a prop in AddProp, please remove it first");
            return;
        }
        if (showOffSequence == null)
        {
            YLog.Error("Warning!!!,play showoff sequence first before AddProp");
            return;
        }
        var prop = new ShowOffSkillData(assetId, nodeId, SequenceSkillType.Prop, 0, data: data);
        prop.Init(owner);
        InsertToFirst(prop);
        UnBindResidentAction();
        Play(showOffSequence);
    }

    public void RemoveProp(string assetId)
    {
        if (showOffProp.entity == null)
            return;
        UnBindResidentAction();
        // Other timelines are stopped only when the prop was not masked and a resident exists to
        // be played again below.
        if (!isPropMaskCheck && showOffSequence.GetSequenceSkillData(SequenceSkillType.Resident) != null)
            Skills.StopAllSkillTimeline(true, includeFurniture: false);
        ShowOffUtility.RemoveSkinAnimationTreeLayer(owner, AnimationLayerType.Layer2, true);
        Skills.StopSkillTimeline(showOffProp.nodeId, false);
        Skills.RemoveGraphWithAssetId(showOffProp.assetId, false);
        showOffSequence.RemoveSkillData(SequenceSkillType.Prop);
        // Cleared only now, because the steps above still read its node and asset ids. Play then
        // runs the sequence without the prop.
        showOffProp.Clear();
        Play(showOffSequence);
    }

    public ET_Entity GetPropEntity(string assetId) => showOffProp.assetId == assetId ? showOffProp.entity : null;
}
