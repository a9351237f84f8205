public partial class GetGlobalConfigTask
{
    /// <summary>
    /// Hands the configured count to ShowOffWorld, which holds it statically.
    /// </summary>
    static partial void SetDailyCountLimit(int count) => ShowOffWorld.DailyCountLimit = count;
}
