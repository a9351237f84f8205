using System.Collections.Generic;

/// <summary>A tank whose fish sleep when one switches it off: then nothing in it moves, and nothing is worked out.</summary>
public class TankRest : Behaviour
{
    [Runtime] readonly List<Component> moving = [];

    public bool IsAwake { get; private set; } = true;

    void Start()
    {
        var tank = Transform.Parent.SceneObject;
        moving.AddRange(tank.GetAllInChildren<Animator>(true));
        moving.AddRange(tank.GetAllInChildren<Swaying>(true));
    }

    public void Switch(bool isAwake)
    {
        IsAwake = isAwake;
        foreach (var part in moving)
            if (part is Behaviour behaviour)
                behaviour.Enabled = isAwake;
        foreach (var bubbles in Transform.Parent.SceneObject.GetAllInChildren<ParticleSystem>(true))
            if (isAwake)
                bubbles.Play();
            else
                bubbles.Stop();
    }
}
