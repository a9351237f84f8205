using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>What the map is to look at.</summary>
public class FocusInfo
{
    public bool IsSpaceFocus, DontRevertState, DontRevertStateButHide;
    public string FocusId, FocusSecondId;
}

/// <summary>Serves the host's map with what stands on its streets.</summary>
public class NativeMapModuleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    /// <summary>Panels that lie over the map for a moment, and those that stay there.</summary>
    public static readonly UIType[] SpecialType = [UIType.POISpaceImagePanel, UIType.POISpaceTextPanel, UIType.ShowOffMainPanel, UIType.RoomPlayerPanel],
        ResidentType = [UIType.POIWeatherPanel];

    static NativeMapModuleEntry() => TestReset.Register(static () => FocusInfo = null);

    public static FocusInfo FocusInfo { get; set; }

    protected virtual MapWorld World => Game.NativeMapWorld;

    protected override string[] Templates => [World.Template];

    /// <summary>Those that are open.</summary>
    public static List<UIBasePanel> GetSpecialPanel() =>
        [.. SpecialType.Select(UIManager.Instance.GetUI).Where(static panel => panel != null && panel.IsActive())];

    public override void OnEnter()
    {
        // Another map may still stand there.
        if (World.IsScenePrefabExist())
            World.CloseWorld();
        World.OpenWorld();
    }

    public override void OnResume()
    {
        if (World.IsScenePrefabExist())
            World.Show();
        else
            World.OpenWorld();
    }

    public override void OnPause() => World.Hide();

    public override void OnExit() => World.CloseWorld();
}

/// <summary>The same with one person's footprints.</summary>
public class ShowOffHistoryMapModuleEntry(string sceneName, string jsonParams, string containerId) : NativeMapModuleEntry(sceneName, jsonParams, containerId)
{
    protected override MapWorld World => Game.ShowOffHistoryMapWorld;
}
