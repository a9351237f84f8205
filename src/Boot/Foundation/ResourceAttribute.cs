/*
 * Attaches a folder name, a suffix and a localisation flag to any kind of declaration, for
 * reflection to read.
 */
using System;

namespace framework.common;

[AttributeUsage(AttributeTargets.All)]
public class ResourceAttribute(string resFolderName, string suffix, bool localised) : Attribute
{
    public string ResFolderName = resFolderName;
    public string Suffix = suffix;
    public bool Localised = localised;
}
