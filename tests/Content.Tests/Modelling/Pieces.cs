using System;
using System.Collections.Concurrent;
using System.IO;
using Content.Avatar;
using Content.Build;
using Content.Modelling;

namespace Content.Tests.Modelling;

/// <summary>The wardrobe as the content build has made it of the present sources. What isn't there yet is made here.</summary>
static class Pieces
{
    static readonly string repository = ContentBuild.FindRepository();
    static readonly Func<string, Model> make = AvatarFiles.Maker(new(repository, Path.Combine(repository, "build", "content", "stage", "avatar")));
    static readonly ConcurrentDictionary<string, Model> made = [];

    public static Model Get(string name) => made.GetOrAdd(name, make);
}
