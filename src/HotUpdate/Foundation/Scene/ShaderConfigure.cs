using System.Collections.Generic;

/// <summary>Which looks a version of the program brings along.</summary>
public class ShaderConfigure : EngineObject
{
    public ShaderBuildPaths shaderShow;
}

public class ShaderBuildPaths
{
    public List<ShaderBuildInfo> shaderPaths;
}

public class ShaderBuildInfo
{
    /// <summary>A shader with the keywords of each look.</summary>
    public List<Material> svc;

    public int version;
}
