/*
 * Plays tweens and callbacks at set times on one shared clock. The adding methods fill a list
 * sorted by start; Show and ShowEndless turn progress into a time, and MoveTo brings the members
 * between the time shown last and the new one up to date. Rewinding resets that time and the
 * members, so a further round plays them afresh.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Tweens on one clock. A member's own delay shifts its start; <see cref="Join"/> counts from the start of the member added just before.
/// </summary>
public sealed class Sequence : Tween
{
    struct Member
    {
        public Tween Tween;
        public Action Call;
        public float Start;

        public readonly float End => Tween == null ? Start : Start + Tween.TotalDuration;
    }

    readonly List<Member> members = [];
    float duration, lastStart;
    /// <summary>
    /// The time shown last; -1 lies before every start, so callbacks at 0 fire on the first move.
    /// </summary>
    float shown = -1;
    int roundsOfMembers;

    /// <summary>
    /// Way times duration must run evenly as a clock; the default ease of Tween would bend the time
    /// of all members.
    /// </summary>
    public Sequence() => SetEase(Ease.Linear);

    public override float Duration => duration;

    /// <summary>Begins when all that is there has ended.</summary>
    public Sequence Append(Tween tween) => Insert(duration, tween);

    /// <summary>Begins with the member before.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>
    /// The delay is read here, once, so setting it on the tween afterwards doesn't move the member.
    /// With an owner, the tween is no longer stepped by StepAll.
    /// </summary>
    public Sequence Insert(float at, Tween tween)
    {
        if (tween == null || tween.IsKilled || ReferenceEquals(tween, this))
            return this;
        tween.Owner = this;
        return Add(new() { Tween = tween, Start = at + tween.Delay });
    }

    /// <summary>A pause at the end, which counts as the member before for what joins.</summary>
    public Sequence AppendInterval(float seconds)
    {
        lastStart = duration;
        duration += MathF.Max(seconds, 0);
        return this;
    }

    public Sequence AppendCallback(Action call) => Add(new() { Call = call, Start = duration });

    Sequence Add(in Member member)
    {
        lastStart = member.Start;
        int at = members.Count;
        // Stops at equal starts, so members of the same time keep the order they were added in.
        // MoveTo relies on the sorting to stop early.
        while (at > 0 && members[at - 1].Start > member.Start)
            at--;
        members.Insert(at, member);
        duration = MathF.Max(duration, member.End);
        return this;
    }

    protected override void Show(float way, int rounds)
    {
        if (rounds != roundsOfMembers)
        {
            roundsOfMembers = rounds;
            foreach (var member in members)
                if (member.Tween != null)
                    member.Tween.OuterRounds = rounds;
        }
        MoveTo(way * duration);
    }

    protected override void ShowEndless(float time) => MoveTo(time);

    void MoveTo(float now)
    {
        float before = shown;
        shown = now;
        if (now >= before)
        {
            // From 0.9 to 1.4, a member from 0 to 1 is still sought, which lands it on its end; on
            // the next step it is skipped as ended. A callback fires only when its start lies
            // after the time before, hence once a round.
            for (int i = 0; i < members.Count && members[i].Start <= now; i++)
            {
                var member = members[i];
                if (member.Tween == null)
                {
                    if (member.Start > before)
                        member.Call();
                }
                else if (member.End > before || !member.Tween.HasEnded)
                {
                    member.Tween.SeekIn(now - member.Start);
                }
            }
            return;
        }
        // Backwards, the later members go first, so where several change the same value the
        // earliest has the last word. Callbacks are left out.
        for (int i = members.Count - 1; i >= 0; i--)
        {
            var member = members[i];
            if (member.Tween != null && member.Start <= before && member.End >= now)
                member.Tween.SeekIn(now - member.Start);
        }
    }

    protected override void WrapAround()
    {
        // Plays the rest of the round first, or ends and callbacks between the last step and the
        // round's end would be lost.
        MoveTo(duration);
        RewindMembers();
    }

    internal override void Rewind()
    {
        base.Rewind();
        RewindMembers();
    }

    void RewindMembers()
    {
        shown = -1;
        for (int i = members.Count - 1; i >= 0; i--)
        {
            if (members[i].Tween is not { IsKilled: false } tween)
                continue;
            tween.HasEnded = false;
            tween.Rewind();
        }
    }

    internal override int KillFor(EngineObject target, bool complete)
    {
        // If the sequence itself was killed, its members stop with it and aren't counted;
        // otherwise each unfinished member is asked.
        int count = base.KillFor(target, complete);
        if (IsKilled || IsComplete)
            return count;
        foreach (var member in members)
            if (member.Tween is { HasEnded: false })
                count += member.Tween.KillFor(target, complete);
        return count;
    }
}
