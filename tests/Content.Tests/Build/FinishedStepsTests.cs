/*
 * Checks that a finished build step kept by one working copy can be taken by another, matched by
 * step name and key. Two folders under a temporary root play the copies, and the root is deleted
 * after the test.
 */
using System;
using System.IO;
using Content.Build;
using Xunit;

namespace Content.Tests.Build;

public sealed class FinishedStepsTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("steps").FullName;

    public void Dispose() => Directory.Delete(root, true);

    [Fact]
    public void WorkingCopiesShareWhatOneHasMade()
    {
        string main = Path.Combine(root, "main"), other = Path.Combine(root, "other"), made = Path.Combine(main, "stage"), taken = Path.Combine(other, "stage");
        Directory.CreateDirectory(Path.Combine(made, "Assets"));
        Directory.CreateDirectory(other);
        File.WriteAllText(Path.Combine(made, "Assets", "a.prefab"), "a");
        File.WriteAllText(made + ".rows", "rows");
        // Written as git does for a linked worktree; this is what leads from the other copy to
        // main.
        File.WriteAllText(Path.Combine(other, ".git"), $"gitdir: {main}/.git/worktrees/other\n");

        new FinishedSteps(main).Keep("rooms", "1", made);
        // The steps folder doesn't exist yet, so the Keep before it stored nothing. Creating that
        // folder switches the sharing on.
        Assert.False(new FinishedSteps(other).Take("rooms", "1", taken)); // Nobody has asked for it.
        Directory.CreateDirectory(Path.Combine(main, "build", "steps"));
        new FinishedSteps(main).Keep("rooms", "1", made);
        new FinishedSteps(main).Keep("rooms", "1", made);

        Assert.False(new FinishedSteps(other).Take("rooms", "2", taken));
        Assert.True(new FinishedSteps(other).Take("rooms", "1", taken));
        Assert.Equal("a", File.ReadAllText(Path.Combine(taken, "Assets", "a.prefab")));
        Assert.Equal("rows", File.ReadAllText(taken + ".rows"));
        // Keeping the same key twice leaves one folder.
        Assert.Single(Directory.GetDirectories(Path.Combine(main, "build", "steps", "rooms")));
    }
}
