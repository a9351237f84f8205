public partial class DataManager
{
    /// <summary>Null until the program has started.</summary>
    public InteractTableModel InteractTableModel { get; private set; }

    partial void InitInteractTable() => InteractTableModel = new();
}
