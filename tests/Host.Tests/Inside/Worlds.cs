using System;
using System.IO;

namespace Host.Tests.Inside;

/// <summary>The first phone of a test process fills its server, and the others with the same catalogue begin with a copy.</summary>
static class Worlds
{
    public static readonly string Folder = Directory.CreateTempSubdirectory("worlds").FullName;

    static Worlds() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Directory.Delete(Folder, true);
}
