/// <summary>Something that stands on the square.</summary>
public interface ISquareItemBase;
