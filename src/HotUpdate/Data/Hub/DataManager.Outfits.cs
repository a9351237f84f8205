public partial class DataManager
{
    /// <summary>
    /// Made together with the hub and never replaced afterwards.
    /// </summary>
    public LocalConfigModule LocalConfigModule { get; } = new();
}
