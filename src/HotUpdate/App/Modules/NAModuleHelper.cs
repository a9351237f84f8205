using System.Collections.Generic;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>Whether further entries can open within a page.</summary>
public enum ModuleContainerType { Generic, Specific }

public static class NAModuleHelper
{
    /// <summary>What opens from these gets a host page of its own.</summary>
    public static readonly List<string> SpecificSceneList =
        ["AppBootScene", "DovSpace", "UserAvatarSettings", "PrivateChatScene", "GroupChatScene", "FloatingScene"];

    static int _lastSceneNumber;

    public static ModuleContainerType ContainerTypeForScene(string sceneName) =>
        SpecificSceneList.Contains(sceneName) ? ModuleContainerType.Specific : ModuleContainerType.Generic;

    public static string CreateSceneID(string sceneName) => $"{sceneName}_{++_lastSceneNumber}";
}
