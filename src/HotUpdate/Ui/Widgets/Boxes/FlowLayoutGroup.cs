/// <summary>Rows of cells, the last one in the middle.</summary>
public class FlowLayoutGroup : GridLayout;
