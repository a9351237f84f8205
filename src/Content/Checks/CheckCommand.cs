/*
 * Two console commands that return an exit code: Run compares the program with the content in
 * build/content, and Contract lists the names that 3D part and phone app exchange.
 */
using System;
using System.IO;
using Content.Build;

namespace Content.Checks;

/// <summary>Whether the built content has all that the built program asks for.</summary>
static class CheckCommand
{
    public static int Run(string[] args)
    {
        string repository = ContentBuild.FindRepository();
        // Tell prints the problems and returns their number.
        int missing = ProgramCheck.Tell(ProgramCheck.Run(repository, Path.Combine(repository, "build", "content")));
        if (missing == 0)
            Console.WriteLine("the program finds all that it asks for");
        return missing == 0 ? 0 : 1;
    }

    public static int Contract(string[] args)
    {
        string repository = ContentBuild.FindRepository();
        if (ProgramFiles.Find(repository) is not { } program)
            return 1;
        foreach (string line in new Contract(program, ProgramFiles.FindPhone(repository)).Lines(f => Path.GetRelativePath(repository, f)))
            Console.WriteLine(line);
        // Unanswered names are marked in the list but don't change the exit code.
        return 0;
    }
}
