/*
 * Holds the state of the background page and drives its controllers. Init reads the JSON
 * parameters into the model, starts the controllers and registers the update for each frame; Pause
 * and Resume switch that work off and on through MduRunning. Dispose ends the lifetime and drops
 * group and model, so neither may be used afterwards.
 */
using Newtonsoft.Json;

/// <summary>The page on which a chat gets its background, without its scene.</summary>
public class ImBackgroundMdu(string jsonParams)
{
    public ImBackgroundCtrlGroup ImBackgroundCtrlGroup { get; private set; }
    public ImBackgroundNet ImBackgroundNet { get; private set; }
    public ImBackgroundModel Model { get; private set; }
    public bool MduRunning { get; private set; }

    readonly Lifetime life = new();

    public void Init()
    {
        (Model, ImBackgroundCtrlGroup, ImBackgroundNet) = (new(), new(this), new());
        // The model has to be filled before the controllers start, because their Init opens the
        // panel with the model's background.
        Model.Init(jsonParams);
        ImBackgroundCtrlGroup.Init();
        life.EachFrame(Update);
        MduRunning = true;
    }

    public void Resume()
    {
        // A resume without a pause before it does nothing; otherwise the panel would be asked for
        // twice.
        if (MduRunning)
            return;
        ImBackgroundCtrlGroup.OnResume();
        MduRunning = true;
    }

    public void Pause()
    {
        if (!MduRunning)
            return;
        MduRunning = false;
        ImBackgroundCtrlGroup.OnPause();
    }

    public void Dispose()
    {
        // Ends the frame updates first, since Update uses the group that is set to null below.
        life.End();
        ImBackgroundCtrlGroup?.OnDispose();
        (ImBackgroundCtrlGroup, Model) = (null, null);
    }

    void Update()
    {
        if (MduRunning)
            ImBackgroundCtrlGroup.OnUpdate();
    }
}

public class ImBackgroundModel
{
    /// <summary>
    /// The field names are the keys of the JSON and can't be renamed alone.
    /// </summary>
    class Parameters
    {
        public string select_background_id, other_uid, vip_url;
    }

    /// <summary>
    /// The one id that counts as dark when the page opens. For cards chosen later the colour
    /// decides.
    /// </summary>
    const string Dark = "v230418200333010100000122";

    /// <summary>What the page was opened for. Without an owner, all chats.</summary>
    public ChatBackGroundMsg CurrentSelectChatBackGround { get; private set; }

    public string JsonParams { get; private set; }

    /// <summary>What the scene shows now; empty for the usual room.</summary>
    public string ShownBackground;

    /// <summary>The card that was tapped last; null before the first tap.</summary>
    public string TappedCard;

    public void Init(string jsonParams)
    {
        JsonParams = jsonParams;
        Parameters read = null;
        try
        {
            read = Json.Read<Parameters>(jsonParams);
        }
        catch (JsonException e)
        {
            YLog.Error($"[ImBackgroundModel] {e.Message}");
        }
        // Unreadable or empty parameters give an object with null fields. The page then opens for
        // all chats with the usual room.
        read ??= new();
        CurrentSelectChatBackGround = new() { bgId = read.select_background_id, isDark = read.select_background_id == Dark, bgOwnerId = read.other_uid, VipURL = read.vip_url };
        ShownBackground = read.select_background_id;
    }
}
