/// <summary>The ground of one curved line.</summary>
public abstract class ShowOffEventDescLineBg : Behaviour
{
    public Image EventIcon;
    public SetTMPUGUICircle SetTMPUGUICircleScript;

    /// <param name="line">1 or 2.</param>
    public void SetShowLayout(int line)
    {
        var circle = SetTMPUGUICircleScript;
        // The second line's centre lies 91.6 lower with the same radius of 1000, so both lines
        // bend alike, one below the other.
        circle.Transform.LocalPosition = new(0, line == 1 ? -492.4f : -584, 0);
        (circle.rotOffset, circle.radius, circle.spaceCoff) = (line == 1 ? -0.01f : 0, 1000, 0.02f);
        circle.enableCircle = circle.enableCircleMiddleAlignment = circle.needUpdate = true;
        SceneObject.SetActive(true);
    }

    public void SetHide() => SceneObject.SetActive(false);
    public Image GetEventIcon() => EventIcon;
}

/// <summary>
/// These three types add nothing to the base; a ground's size follows from its place in the arrays
/// of ShowOffEventDesc.
/// </summary>
public class ShowOffEventDescLineBgLg : ShowOffEventDescLineBg;
public class ShowOffEventDescLineBgMd : ShowOffEventDescLineBg;
public class ShowOffEventDescLineBgSm : ShowOffEventDescLineBg;
