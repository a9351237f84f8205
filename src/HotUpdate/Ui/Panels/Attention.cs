using System;

namespace KivoroFramework;

/// <summary>
/// Guides, windows and bubbles that nobody has called wait here: one at a time asks for attention, none before one has had a look at
/// the page, and the next a good while after the one before has gone.
/// </summary>
public class Attention : Singleton<Attention>
{
    const float Look = 8, Pause = 45, Again = 1;

    Lifetime shown;
    double restsUntil;

    /// <summary>Whatever asks for a moment longer, such as a red mark for something new, can look here.</summary>
    public bool IsTaken => shown != null;

    /// <param name="life">Of the page: with it ends what it shows.</param>
    /// <param name="isWanted">Asked when its turn has come; what has been found meanwhile needs no hint.</param>
    /// <param name="show">Gets what to call when it has gone.</param>
    public void Ask(Lifetime life, Func<bool> isWanted, Action<Action> show) => life.After(Look, () => Try(life, isWanted, show));

    void Try(Lifetime life, Func<bool> isWanted, Action<Action> show)
    {
        if (!isWanted())
            return;
        if (shown != null || Time.Now < restsUntil)
        {
            life.After(Again, () => Try(life, isWanted, show));
            return;
        }
        var turn = shown = new();
        life.OnEnd(turn.End);
        turn.OnEnd(() =>
        {
            shown = null;
            restsUntil = Time.Now + Pause;
        });
        show(turn.End);
    }
}
