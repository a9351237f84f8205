using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace VoiceRooms;

/// <summary>
/// Chance that is the same for everybody who has the seed. <see cref="Random"/> keeps the sequence of a seed in every version; a test compares it.
/// Seed 0 is replaced by one that nobody else has.
/// </summary>
public class SeededRandomUtil
{
    int seed;
    Random random;

    public SeededRandomUtil(int seed) => SetSeed(seed == 0 ? Environment.TickCount : seed);

    public int Seed => seed;

    public void Reset() => random = new(seed);

    public void SetSeed(int newSeed) => (seed, random) = (newSeed, new(newSeed));

    public int NextInt(int max) => random.Next(max);
    public int NextInt(int min, int max) => random.Next(min, max);
    public float NextFloat() => (float)random.NextDouble();
    public float NextFloat(float min, float max) => (max - min) * NextFloat() + min;
    public bool NextBool(float probability) => NextFloat() < probability;
    public Vector2 NextVector2(Vector2 min, Vector2 max) => new(NextFloat(min.X, max.X), NextFloat(min.Y, max.Y));
    public Vector3 NextVector3(Vector3 min, Vector3 max) => new(NextFloat(min.X, max.X), NextFloat(min.Y, max.Y), NextFloat(min.Z, max.Z));

    public Vector2 NextInsideUnitCircle()
    {
        float angle = NextFloat() * MathF.Tau, radius = MathF.Sqrt(NextFloat());
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * radius;
    }

    public Color NextColor(bool includeAlpha) => new(NextFloat(), NextFloat(), NextFloat(), includeAlpha ? NextFloat() : 1);

    public int NextWeightedIndex(int[] weights)
    {
        if (weights is not { Length: > 0 })
            throw new ArgumentException("权重数组不能为空");
        int sum = weights.Sum();
        if (sum <= 0)
            throw new ArgumentException("权重总和必须大于0");
        int drawn = NextInt(sum);
        for (int i = 0, running = 0; i < weights.Length; i++)
            if ((running += weights[i]) > drawn)
                return i;
        return weights.Length - 1;
    }

    public T Choose<T>(List<T> list) => list is { Count: > 0 } ? list[NextInt(list.Count)] : throw new ArgumentException("列表不能为空");

    public T Choose<T>(T[] array) => array is { Length: > 0 } ? array[NextInt(array.Length)] : throw new ArgumentException("数组不能为空");

    public T[] ChooseMultiple<T>(T[] array, int count)
    {
        if (array is not { Length: > 0 })
            throw new ArgumentException("数组不能为空");
        if (count > array.Length)
            throw new ArgumentException("选择数量不能超过数组长度");
        int[] order = [.. Enumerable.Range(0, array.Length)];
        Shuffle(order);
        return [.. order.Take(count).Select(i => array[i])];
    }

    public T ChooseWeighted<T>(T[] items, int[] weights)
    {
        if (items == null || weights == null)
            throw new ArgumentException("数组不能为空");
        return items.Length == weights.Length ? items[NextWeightedIndex(weights)] : throw new ArgumentException("元素数组和权重数组长度必须相同");
    }

    public void Shuffle<T>(IList<T> list)
    {
        for (int n = list.Count; n > 1; n--)
        {
            int k = NextInt(n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }
}
