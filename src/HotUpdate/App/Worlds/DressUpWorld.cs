/// <summary>
/// A holder world without behaviour of its own, reached through Game.
/// </summary>
public class DressUpWorld : HolderWorld;

public partial class Game
{
    public static DressUpWorld DressUpWorld => World<DressUpWorld>();
}
