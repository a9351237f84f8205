using System;

/// <summary>Writes something anew while it shows, also while the game's time stands.</summary>
sealed class Refresher : Behaviour
{
    float often, left;
    Action refresh;

    public void Begin(float often, Action refresh) => (this.often, this.refresh) = (often, refresh);

    void Update()
    {
        left -= Time.UnscaledDelta;
        if (left > 0)
            return;
        left = often;
        refresh();
    }
}
