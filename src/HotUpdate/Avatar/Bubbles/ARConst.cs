public static partial class ARConst
{
    /// <summary>Development: all posts begin folded.</summary>
    public static bool IsGMModelFolded;
}
