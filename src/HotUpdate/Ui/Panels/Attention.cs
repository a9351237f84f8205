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

    /// <param name="page">With it ends what it shows. While another one covers it, its turn hasn't come.</param>
    /// <param name="isWanted">Asked when its turn has come; what has been found meanwhile needs no hint.</param>
    /// <param name="show">Gets what to call when it has gone.</param>
    public void Ask(UIBasePanel page, Func<bool> isWanted, Action<Action> show) => page.Life.After(Look, () => Try(page, isWanted, show));

    void Try(UIBasePanel page, Func<bool> isWanted, Action<Action> show)
    {
        if (!isWanted())
            return;
        if (shown != null || Time.Now < restsUntil || !page.IsActive())
        {
            page.Life.After(Again, () => Try(page, isWanted, show));
            return;
        }
        var turn = shown = new();
        page.Life.OnEnd(turn.End);
        turn.OnEnd(() =>
        {
            shown = null;
            restsUntil = Time.Now + Pause;
        });
        show(turn.End);
    }
}
