using System.Globalization;

namespace Host.Server.Posts;

/// <summary>Where people are. They wander about all day: who is in a quarter changes a little every few minutes.</summary>
static class Whereabouts
{
    const long Stay = 2 * 3_600_000;

    /// <summary>Null for who is out of town.</summary>
    /// <param name="isFriend">Friends of the house live around its home; everybody else has a quarter of their own.</param>
    public static Quarter Of(string user, bool isFriend, long now)
    {
        var id = Number(user);
        var chance = Mix(id, (now + Mix(id, 0) % Stay) / Stay);
        return (chance % 10) switch
        {
            < 6 => Own(id, isFriend),
            < 9 => Quarter.All[(int)(chance / 10 % Quarter.All.Count)],
            _ => null,
        };
    }

    /// <summary>A step away from the middle of the quarter, the same for as long as they stay.</summary>
    public static (double Longitude, double Latitude) At(string user, Quarter quarter, long now)
    {
        var chance = Mix(Number(user), now / Stay + 7);
        return (quarter.Longitude + (chance % 1000 - 500) * 1.6e-5, quarter.Latitude + (chance / 1000 % 1000 - 500) * 1.6e-5);
    }

    /// <summary>A third lives around the home.</summary>
    static Quarter Own(long id, bool isFriend) => isFriend || id % 3 == 0 ? Quarter.Home : Quarter.All[(int)(id / 3 % (Quarter.All.Count - 1)) + 1];

    internal static long Number(string user) => long.TryParse(user, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : user.Length;

    /// <summary>Never negative.</summary>
    internal static long Mix(long id, long time)
    {
        unchecked
        {
            var mixed = ((ulong)id * 0x9E3779B97F4A7C15 + (ulong)time) * 0xBF58476D1CE4E5B9;
            mixed ^= mixed >> 31;
            return (long)(mixed * 0x94D049BB133111EB >> 2);
        }
    }
}
