/// <summary>Somebody with a place on a grid; known by the object itself.</summary>
public interface IGridActor
{
    bool CheckPosition((int x, int y) pos);
}
