using System;
using System.Collections;

static class BlindBoxSteps
{
    /// <summary>A scene's next timeline ends what still waits here.</summary>
    public static void DelayInvoke(this Behaviour host, float seconds, Action callback)
    {
        if (host != null)
            host.StartRoutine(After(seconds, callback));
    }

    static IEnumerator After(float seconds, Action callback)
    {
        yield return new WaitSeconds(seconds);
        callback?.Invoke();
    }

    /// <summary>Shows it from its beginning.</summary>
    public static void Restart(this SceneObject effect)
    {
        if (effect == null)
            return;
        effect.SetActive(false);
        effect.SetActive(true);
    }
}
