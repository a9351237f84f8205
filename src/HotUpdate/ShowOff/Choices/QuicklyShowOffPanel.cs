/// <summary>A row of ready-made posts.</summary>
public partial class QuicklyShowOffPanel : Behaviour;
