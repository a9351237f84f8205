using System;
using System.Collections;

namespace Framework;

public enum StartMethod { OnStart, OnTrigger, None }

/// <summary>Plays a skill when its scene begins, or when somebody steps into the <see cref="Collider"/> beside it.</summary>
public class SkillTrigger : Behaviour
{
    const string Jump = "Jump";

    public StartMethod StartMethod;
    public Skill Skill;

    /// <summary>Who has to step in.</summary>
    public SceneObject TriggerObject;

    /// <summary>The key that ends the skill early; none for an empty name.</summary>
    public string SkipButtonName = Jump;

    /// <summary>Seconds after the scene's beginning.</summary>
    public float Delay;

    bool hasTriggered;

    void Start()
    {
        if (Get<Collider>() is { } volume)
            volume.Entered += OnEntered;
        if (StartMethod != StartMethod.OnStart || Skill == null)
            return;
        hasTriggered = true;
        StartRoutine(PlayLater());
    }

    IEnumerator PlayLater()
    {
        yield return new WaitSeconds(Delay);
        Skill.Play();
    }

    void OnEntered(Collider other)
    {
        if (hasTriggered || other.SceneObject != TriggerObject)
            return;
        hasTriggered = true;
        Skill.Play();
    }

    void Update()
    {
        if (Skill == null || Skill.State != SkillState.Playing || !Enum.TryParse(SkipButtonName == Jump ? nameof(Key.Space) : SkipButtonName, out Key key))
            return;
        if (Input.IsPressed(key))
            Skill.Skip();
    }
}
