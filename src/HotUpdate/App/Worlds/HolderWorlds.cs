/// <summary>Holds what a feature puts into it; has no scene of its own.</summary>
public abstract class HolderWorld : LogicWorld
{
    public override void OpenWorld() { }

    public void HideStart() { }

    public void HideEnd() { }
}

public class BasicWorld : HolderWorld;

public class BlindBoxWorld : HolderWorld;

public class GeneralVoiceRoomWorld : HolderWorld;

public class MapSquareWorld : HolderWorld;

public class ItemShopWorld : HolderWorld
{
    public override void OpenWorld() => EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.ShopScene);
}

public class NewUserOnBoardingWorld : HolderWorld
{
    bool _isAvtive;

    public bool IsAvtive() => _isAvtive;

    public override void OpenWorld()
    {
        _isAvtive = true;
        EnvSettingsLoader.instance.ChangeEnvSettings(CurrentScene.SkinToneScene);
    }

    public override void CloseWorld()
    {
        if (!_isAvtive)
            return;
        _isAvtive = false;
        SetDead();
        base.CloseWorld();
    }
}

public partial class Game
{
    public static BasicWorld BasicWorld => World<BasicWorld>();
    public static BlindBoxWorld BlindBoxWorld => World<BlindBoxWorld>();
    public static GeneralVoiceRoomWorld GeneralVoiceRoomWorld => World<GeneralVoiceRoomWorld>();
    public static MapSquareWorld MapSquareWorld => World<MapSquareWorld>();
    public static ItemShopWorld ItemShopWorld => World<ItemShopWorld>();
    public static NewUserOnBoardingWorld NewUserOnBoardingWorld => World<NewUserOnBoardingWorld>();
}
