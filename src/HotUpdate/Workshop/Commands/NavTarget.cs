using System.Collections.Generic;

/// <summary>Where a way through pages leads. Two are equal with the same name and the very same parameters.</summary>
public sealed record NavTarget(string Name, Params Params = null)
{
    public static implicit operator NavTarget(string name) => new(name);
}

public class Params : Dictionary<string, string>;
