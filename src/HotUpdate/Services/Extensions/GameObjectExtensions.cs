public static class GameObjectExtensions
{
    /// <summary>At the end of the frame. Assets stay, whatever is asked: only an authoring tool deletes them.</summary>
    public static void Destroy(EngineObject o, bool deleteAsset = false) => EngineObject.Destroy(o);
}
