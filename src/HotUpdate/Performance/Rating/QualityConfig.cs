namespace Script.Benchmark;

public enum QualityType { APlus, A, B, C, D }

/// <summary>What devices of one kind get.</summary>
public class QualityConfig : EngineObject
{
    public QualityType QualityType;
    public int FPS = 10;

    /// <summary>A template.</summary>
    public SceneObject effectObj;
}
