/// <summary>Switches for development, on an object of a scene.</summary>
public partial class GameSetting : Behaviour
{
    public static GameSetting instance;

    static GameSetting() => TestReset.Register(static () => instance = null);

    /// <summary>Clothes that are taken off are kept for the next avatar.</summary>
    public bool IsUseDressUpCach
    {
        get => SkinDressPartModelMgr.Instance.usePool;
        set => SkinDressPartModelMgr.Instance.usePool = value;
    }

    /// <summary>The window of commands; false while there is none.</summary>
    public static bool IsShowGMCmd
    {
        get
        {
            bool isShown = false;
            AskCommandWindow(ref isShown);
            return isShown;
        }
        set => ShowCommandWindow(value);
    }

    // Written where the window of commands is.
    static partial void AskCommandWindow(ref bool isShown);
    static partial void ShowCommandWindow(bool isShown);

    void Awake() => instance = this;
}
