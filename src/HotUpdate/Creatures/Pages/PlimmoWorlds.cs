/// <summary>Room for the creature on a card, and for the figure on its back.</summary>
public class PlimmoWorld : HolderWorld
{
    public override void OpenWorld()
    {
        base.OpenWorld();
        var life = NewLife();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.personal_page);
        life.OnEnd(static () => Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.personal_page));
        PersonalHomePageSetSoundActive.OpenSoundVisible(true);
        life.OnEnd(static () => PersonalHomePageSetSoundActive.OpenSoundVisible(false));
    }

    public override void CloseWorld()
    {
        KillAllEntity(true);
        base.CloseWorld();
    }
}

/// <summary>Around a place. Nobody stands in it: there are only their cards.</summary>
public class PlimmoNearWorld : HolderWorld;

public partial class Game
{
    public static PlimmoWorld PlimmoWorld => World<PlimmoWorld>();
    public static PlimmoNearWorld PlimmoNearWorld => World<PlimmoNearWorld>();
}
