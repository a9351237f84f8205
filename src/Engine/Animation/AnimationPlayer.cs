namespace Engine;

/// <summary>Plays with the frame's time, as long as it is switched on.</summary>
public abstract class AnimationPlayer : Behaviour
{
    /// <summary>Lower ones go first: timelines drive other players.</summary>
    internal virtual int Rank => 1;

    internal abstract void Frame(float delta);

    protected void Join() => Posing.Join(this);

    protected void Leave() => Posing.Leave(this);

    /// <summary>Calls a clip's events between two moments of playing, the earlier one excluded unless it is the beginning.</summary>
    internal static void CallEvents(SceneObject target, AnimationClip clip, double before, double now)
    {
        if (clip.Events.Count == 0 || now <= before || clip.Length <= 0)
            return;
        double turn = clip.Loop ? System.Math.Floor(before / clip.Length) * clip.Length : 0;
        // A hitch longer than the clip calls each event once.
        double last = System.Math.Min(now, before + clip.Length);
        for (; turn <= last; turn += clip.Length)
        {
            for (int i = 0; i < clip.Events.Count; i++)
            {
                double at = turn + clip.Events[i].Time;
                if ((at > before || at == 0 && before == 0) && at <= last)
                    NamedCalls.Call(target, clip.Events[i].Function, clip.Events[i].Argument);
            }
            if (!clip.Loop)
                return;
        }
    }
}
