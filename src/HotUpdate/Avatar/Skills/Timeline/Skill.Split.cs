/*
 * Spreads playing skills over two frames. Update puts a skill into a bucket, gathers its time in
 * _accTime and calls UpdateSkill with the sum when the bucket's turn comes; OnDisable takes it
 * out. Switch and buckets are static, so all skills share them.
 */
using System.Collections.Generic;

namespace Framework;

// With many avatars, skills can take turns: each goes on in every second frame, by the time of both.
public partial class Skill
{
    public const int SplitUpdateFrameCount = 2;

    static bool _splitUpdate;
    static readonly List<Skill>[] _splitBuckets = [[], []];

    float _accTime;

    static Skill() => TestReset.Register(DisableSplitUpdate);

    public static void EnableSplitUpdate() => _splitUpdate = true;

    public static void DisableSplitUpdate()
    {
        _splitUpdate = false;
        foreach (var bucket in _splitBuckets)
            bucket.Clear();
    }

    public static bool HasAddedToBuckets(Skill s) => System.Array.Exists(_splitBuckets, b => b.Contains(s));

    public static void AddToSplitBucketsIfNot(Skill s)
    {
        if (!_splitUpdate || s == null || HasAddedToBuckets(s))
            return;
        // Only a smaller count wins, so equal buckets fill the first.
        var emptiest = _splitBuckets[0];
        foreach (var bucket in _splitBuckets)
            if (bucket.Count < emptiest.Count)
                emptiest = bucket;
        emptiest.Add(s);
    }

    public static void RemoveFormSplitBuckets(Skill s)
    {
        foreach (var bucket in _splitBuckets)
            if (bucket.Remove(s))
                return;
    }

    /// <summary>
    /// Frame 7 serves bucket 7 % 2 = 1; while splitting, a skill in no bucket gets no turn.
    /// </summary>
    public static bool CanUpdateThisFrame(Skill skill) => !_splitUpdate || _splitBuckets[Time.Frame % SplitUpdateFrameCount].Contains(skill);
}
