using System.Linq;
using System.Threading.Tasks;

static class BlindBoxWaits
{
    /// <summary>Of the game's time.</summary>
    public static async Task Seconds(float seconds)
    {
        double end = Time.Now + seconds;
        while (Time.Now < end)
            await Loop.NextFrame();
    }

    /// <summary>Also over when what moved is gone.</summary>
    public static async Task Done(this Tween tween)
    {
        while (!tween.IsKilled && !tween.IsComplete)
            await Loop.NextFrame();
    }
}
