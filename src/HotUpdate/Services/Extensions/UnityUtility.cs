/*
 * Helpers for scene objects, delayed calls and list copies. The two delays are iterators, so
 * nothing in them runs until a coroutine host steps them.
 */
using System;
using System.Collections;
using System.Collections.Generic;

public static class UnityUtility
{
    static readonly WaitEndOfFrame endOfFrame = new();

    /// <summary>The node itself counts.</summary>
    public static Transform FindDeepChildTransform(Transform transform, string targetName) => transform.FindChildRecursion(targetName);

    /// <summary>Whether its name or one further up contains the text.</summary>
    public static bool CheckPathContains(SceneObject o, string path)
    {
        for (var transform = o.Transform; transform != null; transform = transform.Parent)
            if (transform.Name.Contains(path, StringComparison.Ordinal))
                return true;
        return false;
    }

    /// <summary>
    /// Compares with the object's own flag, so a call that would change nothing is skipped.
    /// </summary>
    public static void SetActiveIfNeed(this SceneObject o, bool active)
    {
        if (o.ActiveSelf != active)
            o.SetActive(active);
    }

    /// <summary>
    /// With frames = 2 it waits twice and then calls; zero or less calls on the first step.
    /// </summary>
    public static IEnumerator DelayCallIE(int frames, Action action)
    {
        for (; frames > 0; frames--)
            yield return endOfFrame;
        action?.Invoke();
    }

    public static IEnumerator DelaySecondCallIE(float seconds, Action action)
    {
        yield return new WaitSeconds(seconds);
        action?.Invoke();
    }

    /// <summary>
    /// A shallow copy: the list is new, its elements are shared.
    /// </summary>
    public static List<T> Clone<T>(this List<T> list) => [.. list];
}
