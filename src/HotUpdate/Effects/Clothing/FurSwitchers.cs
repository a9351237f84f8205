using System.Linq;

/// <summary>Stands beside fur and lets it grow or not, as the quality says.</summary>
public abstract class FurSwitcher : Behaviour
{
    const string FurShader = "Avatar/Fur";

    [Runtime] public Behaviour FurContainer;

    void Update()
    {
        if (FurContainer != null)
            FurContainer.Enabled = RendererGlobalControllerFeature.enableFurEffect;
    }

    /// <summary>Away while something else covers the cloth.</summary>
    public void Switch(bool isOn)
    {
        Enabled = isOn;
        if (FurContainer != null)
            FurContainer.Enabled = isOn && RendererGlobalControllerFeature.enableFurEffect;
    }

    /// <summary>When it is drawn, for this one alone: others wear the same fur.</summary>
    public void SetQueue(int queue)
    {
        foreach (var shell in Get<Renderer>().Materials.Where(static m => m != null && m.Shader.Name == FurShader))
            shell.RenderQueue = queue;
    }
}

public class SkinnedFurSwitcherByScene : FurSwitcher;

public class StaticFurSwitcherByScene : FurSwitcher;
