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
        static int _curNetSeed, _curNetSeedCount, _curPlimmoSeed, _curPlimmoSeedCount, cellCount;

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

        /// <summary>What is drawn meanwhile depends on the room and this creature alone, however much was drawn before.</summary>
        public static void DrawFor(PlimmoInfo creature, Action place)
        {
            var (usual, count) = (_netRandom, _curNetSeedCount);
            (_netRandom, _curNetSeedCount) = (new(SeedOf(creature.extra?.seed ?? 0, creature.extra?.count ?? 0)), 0);
            place();
            (_netRandom, _curNetSeedCount) = (usual, count);
        }

        static int SeedOf(int seed, int count) => unchecked((_curNetSeed * 31 + seed) * 31 + count);

        /// <summary>For the cell of the creature that was chosen last, at one more try.</summary>
        public static int CellSeed(int attempt) => unchecked(SeedOf(_curPlimmoSeed, cellCount) * 31 + attempt);

        static double Net()
        {
            _curNetSeedCount++;
            return (_netRandom ??= new(_curNetSeed)).NextDouble();
        }

        /// <summary>For one creature. It begins as far on as the room's own draws are.</summary>
        public static void SetPlimmoSeedAndCount(int seed, int count)
        {
            (_curPlimmoSeed, _curPlimmoSeedCount, cellCount, _plimmoRandom) = (seed, count, count, new(seed));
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
