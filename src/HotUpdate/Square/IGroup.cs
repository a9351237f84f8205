/// <summary>The views that one kind of square shows.</summary>
public class IGroup;
