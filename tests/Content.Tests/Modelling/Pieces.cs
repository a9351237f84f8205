using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Content.Avatar;
using Content.Modelling;

namespace Content.Tests.Modelling;

/// <summary>The whole library, built once.</summary>
static class Pieces
{
    public static readonly IReadOnlyDictionary<string, Model> All = Build();

    static ConcurrentDictionary<string, Model> Build()
    {
        var all = new ConcurrentDictionary<string, Model>();
        Parallel.ForEach(AvatarLibrary.Names.ToArray(), name => all[name] = AvatarLibrary.Build(name));
        return all;
    }
}
