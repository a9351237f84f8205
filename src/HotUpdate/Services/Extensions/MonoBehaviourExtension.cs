/*
 * Runs an action later on a behaviour, tells whether one is missing, and places one as a dialog.
 */
using System;
using System.Collections;

public static class MonoBehaviourExtension
{
    /// <summary>After some seconds of game time, unless the component ends before.</summary>
    public static Routine Delay<T>(this T script, float time, Action action) where T : Behaviour
    {
        return script.StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return new WaitSeconds(time);
            action();
        }
    }

    /// <summary>
    /// The order matters: the name and the scene object are read only once the script is known not
    /// to be null. A behaviour named "null" counts as missing.
    /// </summary>
    public static bool IsNil<T>(this T script) where T : Behaviour => script == null || script.Name == "null" || script.SceneObject == null;

    public static bool IsNotNil<T>(this T script) where T : Behaviour => !script.IsNil();

    /// <summary>On top of all panels.</summary>
    public static T Dialog<T>(this T script, float scale) where T : Behaviour =>
        script.SetParent(UIManager.Instance.Layer3, false).AsLastSibling().LocalScale(scale);
}
