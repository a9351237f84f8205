/// <summary>
/// Switches behaviours on or off and returns them for chaining; As gives null when the type doesn't
/// fit.
/// </summary>
public static class BehaviourUtility
{
    public static T Enable<T>(this T behaviour) where T : Behaviour
    {
        behaviour.Enabled = true;
        return behaviour;
    }

    public static T Disable<T>(this T behaviour) where T : Behaviour
    {
        behaviour.Enabled = false;
        return behaviour;
    }

    public static T As<T>(this object o) where T : class => o as T;
}
