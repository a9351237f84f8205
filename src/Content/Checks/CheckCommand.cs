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
        int missing = ProgramCheck.Tell(ProgramCheck.Run(repository, Path.Combine(repository, "build", "content")));
        if (missing == 0)
            Console.WriteLine("the program finds all that it asks for");
        return missing == 0 ? 0 : 1;
    }
}
