using System;

public static partial class RoomUtil
{
    /// <summary>
    /// Chance that is the same on every device: what is drawn depends on the seed and on how many draws came before. Each draw counts,
    /// also one whose answer nobody needs.
    /// </summary>
    public static class RandomGenerator
    {
        static Random _netRandom, _plimmoRandom;
        static int _curNetSeed, _curNetSeedCount, _curPlimmoSeed, _curPlimmoSeedCount;

        static RandomGenerator() => TestReset.Register(static () =>
        {
            (_netRandom, _plimmoRandom) = (null, null);
            (_curNetSeed, _curNetSeedCount, _curPlimmoSeed, _curPlimmoSeedCount) = (0, 0, 0, 0);
        });

        /// <summary>The server's, for the room.</summary>
        public static int NetSeed => _curNetSeed;
        public static int NetSeedCount => _curNetSeedCount;
        public static int PlimmoSeedCount => _curPlimmoSeedCount;

        public static void SetNetSeed(int seed)
        {
            _curNetSeed = seed;
            ResetNetSeed();
        }

        /// <summary>From the beginning.</summary>
        public static void ResetNetSeed() => (_netRandom, _curNetSeedCount) = (new(_curNetSeed), 0);

        /// <summary>The greatest is never drawn.</summary>
        public static int NetRange(int min, int max) => (int)(Net() * ((long)max - min)) + min;
        public static float NetRangeFloat(float min, float max) => (float)Net() * (max - min) + min;

        static double Net()
        {
            _curNetSeedCount++;
            return (_netRandom ??= new(_curNetSeed)).NextDouble();
        }

        /// <summary>For one creature. It begins as far on as the room's own draws are.</summary>
        public static void SetPlimmoSeedAndCount(int seed, int count)
        {
            (_curPlimmoSeed, _curPlimmoSeedCount, _plimmoRandom) = (seed, count, new(seed));
            for (int i = 0; i < _curNetSeedCount; i++)
                _plimmoRandom.Next();
        }

        public static int PlimmoRange(int min, int max) => (int)(Plimmo() * ((long)max - min)) + min;
        public static float PlimmoRangeFloat(float min, float max) => (float)Plimmo() * (max - min) + min;

        static double Plimmo()
        {
            _curPlimmoSeedCount++;
            return (_plimmoRandom ??= new(_curPlimmoSeed)).NextDouble();
        }
    }
}
