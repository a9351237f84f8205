/*
 * Draws animations from fixed lists, split by the time of day and by whether they are for one or
 * for two. Ordinary ones come out of two bags, and the bag in use is filled again when it is empty
 * or when the period differs from that of the last draw. Special ones are drawn from the whole
 * list each time and may repeat at once. The periods are the numbers 0 to 2 that
 * SquareTimePeriodHelper works out from the local time.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>What people do when they have nothing to say, by the time of day.</summary>
public class SquareRandomAnimCtr(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    const string Idle = "251118085712100100012610", Lean = "251118084609100100005510", Look = "240921112239101000012310";
    const string Together = "251218085958100100011110";

    readonly SquareRandomAnimInfo[]
        _randomAnimsMorning = [new(Idle, false), new(Lean, false), new(Look, false), new("251219094906100100002710", true)],
        _randomAnimsNoon =
            [new(Idle, false), new(Lean, false), new(Look, false), new("241225033514101900001210", false), new("251219100345100100010810", true)],
        _randomAnimsEvening = [new(Idle, false), new(Lean, false), new(Look, false), new(Together, true)],
        _randomSpecialAnimsMorning =
        [
            new("251118090553100100001710", false), new("241129031019101200009010", false), new("241129034045101200011910", false),
            new(Together, true),
        ],
        _randomSpecialAnimsNoon = [],
        _randomSpecialAnimsEvening =
        [
            new("251118090118100100003410", false), new("241129062959101200007610", false), new("241129062015101200011510", false),
            new(Together, true),
        ];

    // What is left to draw, alone and together.
    readonly (List<SquareRandomAnimInfo> Single, List<SquareRandomAnimInfo> Couple) _randomAnimGroup = ([], []);
    int _currentTimePeriod;

    /// <summary>
    /// The 0 needn't match the real period: the bags start empty, and an empty bag is filled on the
    /// next draw whatever the period.
    /// </summary>
    public override void Init() => _currentTimePeriod = 0;

    public override void OnDispose()
    {
        _randomAnimGroup.Single.Clear();
        _randomAnimGroup.Couple.Clear();
    }

    public SquareRandomAnimInfo GetRandomAnim(bool isCouple) => GetRandomAnim(SquareTimePeriodHelper.GetCurrentTimePeriod(), isCouple);

    /// <summary>None comes again before all have come. Null when there is none.</summary>
    public SquareRandomAnimInfo GetRandomAnim(int timePeriod, bool isCouple)
    {
        var bag = isCouple ? _randomAnimGroup.Couple : _randomAnimGroup.Single;
        // With three fitting animations the fourth draw fills the bag again, so it may bring the
        // same one as the third.
        if (bag.Count == 0 || timePeriod != _currentTimePeriod)
        {
            bag.Clear();
            bag.AddRange(_GetAllAnimsByTimePeriod(timePeriod).Where(anim => anim.IsCouple == isCouple));
        }
        _currentTimePeriod = timePeriod;
        // Still empty after filling means that the period has nothing of this kind; drawing would
        // then ask for an index that isn't there.
        if (bag.Count == 0)
            return null;
        int drawn = Random.Shared.Next(bag.Count);
        var result = bag[drawn];
        bag.RemoveAt(drawn);
        return result;
    }

    /// <summary>Null when the time of day has none.</summary>
    public SquareRandomAnimInfo GetRandomSpecialAnim(bool isCouple)
    {
        var fitting = _GetAllSpecialAnimsByTimePeriod(SquareTimePeriodHelper.GetCurrentTimePeriod()).Where(anim => anim.IsCouple == isCouple).ToArray();
        // The special list for period 1 is empty, so this is null then for one and for two alike.
        return fitting.Length == 0 ? null : fitting[Random.Shared.Next(fitting.Length)];
    }

    /// <summary>
    /// A period outside 0 to 2 gives an empty list and no error, which the draw turns into null.
    /// </summary>
    public IReadOnlyList<SquareRandomAnimInfo> _GetAllAnimsByTimePeriod(int timePeriod) => timePeriod switch
    {
        0 => _randomAnimsMorning,
        1 => _randomAnimsNoon,
        2 => _randomAnimsEvening,
        _ => [],
    };

    public IReadOnlyList<SquareRandomAnimInfo> _GetAllSpecialAnimsByTimePeriod(int timePeriod) => timePeriod switch
    {
        0 => _randomSpecialAnimsMorning,
        1 => _randomSpecialAnimsNoon,
        2 => _randomSpecialAnimsEvening,
        _ => [],
    };
}

public static class SquareTimePeriodHelper
{
    /// <summary>
    /// In minutes since midnight: 360, 1050 and 1170.
    /// </summary>
    const int Morning = 6 * 60, Dusk = 17 * 60 + 30, Evening = 19 * 60 + 30;

    /// <summary>0 by day, 1 at dusk, 2 at night.</summary>
    public static int GetCurrentTimePeriod() => PeriodOf(Time.Local);

    /// <summary>
    /// A boundary belongs to the period it opens: 17:29 is 1049 and gives 0, 17:30 is 1050 and
    /// gives 1, 19:30 is 1170 and gives 2. Night runs past midnight, so 05:59, which is 359, falls
    /// to the last case too.
    /// </summary>
    public static int PeriodOf(DateTime time) => (time.Hour * 60 + time.Minute) switch
    {
        >= Morning and < Dusk => 0,
        >= Dusk and < Evening => 1,
        _ => 2,
    };
}
