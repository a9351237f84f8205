public partial class ET_Avatar
{
    public void StopSequenceSkillTimeline() => GetCom<CM_AvatarSequenceSkillPlayController>()?.Clear(true, true, true, false);
}
