using System;
using System.Collections.Generic;

/// <summary>
/// A setting that the whole program has once, such as volume, frame rate or light. Whoever took it last decides; at their end it is as those
/// before them had it, whatever the order in which they go.
/// </summary>
public sealed class Lent<T>
{
    readonly Func<T> get;
    readonly Action<T> set;
    readonly List<Claim> claims = [];
    T own;

    sealed class Claim
    {
        public T Value;
    }

    public Lent(Func<T> get, Action<T> set)
    {
        (this.get, this.set) = (get, set);
        TestReset.Register(claims.Clear);
    }

    public void Take(Lifetime life, T value)
    {
        if (life.HasEnded)
            return;
        if (claims.Count == 0)
            own = get();
        var claim = new Claim { Value = value };
        claims.Add(claim);
        set(value);
        life.OnEnd(() =>
        {
            bool decided = claims.Count > 0 && claims[^1] == claim;
            if (claims.Remove(claim) && decided)
                set(claims.Count > 0 ? claims[^1].Value : own);
        });
    }
}
