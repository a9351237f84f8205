namespace KivoroGame;

/// <summary>The places of the board game's scene: one for each part of the game.</summary>
public class LudoSceneMgr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    /// <summary>Null when the scene isn't there.</summary>
    public SceneObject Root { get; private set; }

    public Camera Camera { get; private set; }
    public SceneObject GameRoot { get; private set; }
    public SceneObject PrepareRoot { get; private set; }
    public SceneObject SettlementRoot { get; private set; }
    public SceneObject LogoRoot { get; private set; }

    public override void Init()
    {
        var world = Game.LudoWorld;
        Camera = world.Place("Camera").Alive()?.Get<Camera>();
        (GameRoot, PrepareRoot, SettlementRoot, LogoRoot) = (world.Place("GameRoot"), world.Place("PrepareRoot"), world.Place("SettlementRoot"), world.Place("LogoRoot"));
        Root = GameRoot.Alive()?.Transform.Parent.SceneObject;
    }
}
