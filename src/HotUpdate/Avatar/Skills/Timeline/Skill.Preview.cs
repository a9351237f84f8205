namespace Framework;

// Looking at any moment of it.
public partial class Skill
{
    /// <summary>Stands still where its clock is.</summary>
    public void EnterPreviewMode()
    {
        if (State != SkillState.Inactive)
            return;
        foreach (var unit in GetSkillUnits())
            unit.Initialize();
        hasBeenInitialized = true;
        SetRunningTime(runningTime);
        State = SkillState.Paused;
    }

    /// <summary>Goes on from there.</summary>
    public void PreviewPlay()
    {
        if (State == SkillState.Paused)
            foreach (var unit in GetSkillUnits())
                unit.Resume();
        else if (State == SkillState.Inactive)
            EnterPreviewMode();
        State = SkillState.Playing;
        SceneObject.SetActive(true);
    }

    /// <summary>Shows the moment as if it had played until then.</summary>
    public void ScrubToTime(float newTime)
    {
        State = SkillState.Scrubbing;
        Reset(true);
        UpdateSkill(newTime);
    }

    public void ExitPreviewMode() => Stop(true);

    /// <summary>Looks anew at a skill that was changed.</summary>
    public void Refresh()
    {
        if (State == SkillState.Inactive)
            return;
        float time = runningTime;
        Stop(true);
        EnterPreviewMode();
        SetRunningTime(time);
    }
}
