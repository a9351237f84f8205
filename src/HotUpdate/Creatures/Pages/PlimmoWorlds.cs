/// <summary>Room for the creature on a card, and for the figure on its back.</summary>
public class PlimmoWorld : HolderWorld
{
    public override void OpenWorld()
    {
        base.OpenWorld();
        PersonalHomePageSetSoundActive.OpenSoundVisible(true);
        NewLife().OnEnd(() => PersonalHomePageSetSoundActive.OpenSoundVisible(false));
    }

    public override void CloseWorld()
    {
        KillAllEntity(true);
        base.CloseWorld();
    }
}

public partial class Game
{
    public static PlimmoWorld PlimmoWorld => World<PlimmoWorld>();
}
