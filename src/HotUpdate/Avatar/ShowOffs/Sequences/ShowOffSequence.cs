using System.Collections.Generic;
using System.Linq;

/// <summary>How the base pose shares the body with the action over it.</summary>
public enum ShowOffMaskType { Default, Everything, Nothing }

/// <summary>Whether a restart speaks again.</summary>
public enum ShowOffLoopType { VoiceOneAndLoopPR, LoopVoiceAndPR }

/// <summary>A post acted out by an avatar: what it does, one after the other and at the same time, and its voice.</summary>
public class ShowOffSequence
{
    readonly List<ShowOffSkillData> sequenceSkillDataList = [];

    /// <summary>The result stands; it isn't looked at again.</summary>
    public bool isChecked;
    public bool checkResult = true;

    public ShowOffMaskType showOffMaskType;

    /// <summary>The base pose, or the prop in its place.</summary>
    public ShowOffSkillData residentMaskData;

    /// <summary>The prop and the base pose play together.</summary>
    public bool isPropMaskCheck;

    public string audioUrl = "";
    public bool isLoop = true, isPlayAudio = true;
    public AudioSession audioSession = AudioSession.ShowOffPost;
    public bool isARPlay;

    /// <summary>The voice has a talking animation for each of its slices.</summary>
    public bool isUseNewVoiceData;

    public void AddSkillData(ShowOffSkillData skill) => InsertSkillData(sequenceSkillDataList.Count, skill);

    public void InsertSkillData(int index, ShowOffSkillData skill)
    {
        skill.showOffSequence = this;
        sequenceSkillDataList.Insert(index, skill);
    }

    public void RemoveSkillData(ShowOffSkillData skill) => sequenceSkillDataList.Remove(skill);
    public void RemoveSkillData(SequenceSkillType type) => sequenceSkillDataList.RemoveAll(s => s.type == type);
    public ShowOffSkillData GetSequenceSkillData(SequenceSkillType type) => ShowOffUtility.GetSequenceSkillData(sequenceSkillDataList, type);
    public List<ShowOffSkillData> GetResidentList() => [.. sequenceSkillDataList.Where(s => s.type == SequenceSkillType.Resident)];
    public List<ShowOffSkillData> GetSkillDataList() => sequenceSkillDataList;

    public ShowOffSkillData ProcessShowOffMask()
    {
        var type = showOffMaskType;
        residentMaskData = GameUtility.CalShowOffMaskType(sequenceSkillDataList, ref type, ref isPropMaskCheck);
        showOffMaskType = type;
        return residentMaskData;
    }

    public string DebugStr() => string.Concat(sequenceSkillDataList.Select(s => s.DebugStr()));
}
