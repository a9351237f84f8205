using System;
using System.Collections.Generic;

// A template that can't be read just now is asked for again, and its panel opens when it has come.
public partial class UIManager
{
    /// <summary>What was asked for last, by its type. Closing it calls that off.</summary>
    readonly Dictionary<UIType, Action> late = [];

    /// <summary>Reading it here costs nothing: the panel is made of it next.</summary>
    static bool IsTemplateThere(UIType uiType)
    {
        var handle = ResourcesMgr.LoadAssetSyncByHandle<SceneObject>(TemplateOf(uiType));
        bool isThere = handle.GetAssetObject<SceneObject>() != null;
        handle.Release();
        return isThere;
    }

    void ShowLater(UIType uiType, Action show)
    {
        bool isAsked = late.ContainsKey(uiType);
        late[uiType] = show;
        if (isAsked)
            return;
        ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(TemplateOf(uiType)).Completed += handle =>
        {
            bool isThere = handle.GetAssetObject<SceneObject>() != null;
            bool isWished = late.Remove(uiType, out var wish) && this != null;
            if (!isThere)
                YLog.Error("there is no template " + TemplateOf(uiType));
            else if (isWished)
                wish();
            handle.Release();
        };
    }
}
