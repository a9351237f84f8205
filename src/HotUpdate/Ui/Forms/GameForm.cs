using framework.ui;

/// <summary>A form of the old bottom bar. Its elements are found by their path, its buttons listened to while it is open.</summary>
public abstract class GameForm<T> : UIForm where T : GameForm<T>
{
    protected GameForm() => Instance = (T)this;

    public static T Instance { get; private set; }

    protected E Find<E>(string path) where E : Component => Transform.Find(path).Get<E>();

    protected static void ChangeState(E_GameState state) => Game.gameFsm.ChangeState((int)state);

    /// <summary>The bar with the form's name and the way back.</summary>
    protected async void AddTopBar()
    {
        var bar = await UIMgr.Instance.CreateWindowUni<UITopLayout>(Transform, usePool: true);
        if (bar != null)
            bar.ETitleTxtTextMeshProUGUI.Text = GetType().Name;
    }
}
