using System;
using System.Collections.Generic;
using System.Numerics;

public partial class UIManager
{
    readonly List<AssetHandleWrapper> _ahead = [];

    public void ShowUI(UIType uiType, params object[] args) => Show(uiType, null, null, args);

    /// <summary>The options count for a new panel only.</summary>
    public void ShowUI(UIType uiType, OpenUIParams openArgs, params object[] args) => Show(uiType, openArgs, null, args);

    /// <summary>For the screens of a flow: the panel gets the flow's module.</summary>
    public void ShowBusinessNodeBindUI(UIType uiType, object mdu, params object[] args) => Show(uiType, null, mdu, args);

    void Show(UIType uiType, OpenUIParams openArgs, object mdu, object[] args)
    {
        // One that is on its way out hears nothing of what is meant for the next.
        if (GetUI(uiType) is { IsLeaving: true } leaving && !leaving.uiDetail.Multiple)
        {
            leaving.ReOpenAction = () => Show(uiType, null, mdu, args);
            return;
        }
        if (GetUI(uiType) == null && !IsTemplateThere(uiType))
        {
            ShowLater(uiType, () => Show(uiType, openArgs, mdu, args));
            return;
        }
        var panel = Create(uiType, openArgs, mdu, args);
        panel.internal_Resume();
        if (curUI != null && curUI.IsActive() && !panel.uiDetail.ModelDialog && curUI.uiType != uiType)
            curUI.internal_Pause(uiType);
        Fill(panel, LayerOf(panel.uiDetail.Layer));
        SetBgMask(panel);
        UIStack.Remove(panel);
        UIStack.Add(panel);
        curUI = panel;
        panel.EnterTween(panel.internal_EndOpening);
        OnUIShow.Invoke(curUI);
    }

    /// <summary>Reads a panel's template beside the frames and keeps it.</summary>
    public void ReadAhead(UIType uiType) => ReadAhead(TemplateOf(uiType));

    public void ReadAhead(string template) => _ahead.Add(ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(template));

    static string TemplateOf(UIType uiType) => UITypeConst.Folder + UITypeConst.UIUrl[uiType] + ".prefab";

    public void ActualOpenUI(UIBasePanel baseUI, Action callback = null) => baseUI.internal_EndOpening();

    UIBasePanel Create(UIType uiType, OpenUIParams openArgs, object mdu, object[] args)
    {
        var panel = GetUI(uiType);
        if (panel == null || panel.uiDetail.Multiple)
        {
            panel = Make(uiType, added: false) ?? throw new InvalidOperationException($"{uiType} is no panel");
            if (openArgs != null)
            {
                panel.curUIParams = openArgs;
                panel.isPlayAni = openArgs.isPlayAni;
            }
            UIList.Add(panel);
            panel.GetTween(panel);
        }
        (panel as IModulePanel)?.SetModule(mdu);
        panel.SetData(args);
        return panel;
    }

    /// <summary>A new panel from its template. Null and an error when its class is no panel.</summary>
    /// <param name="added">Its component is added even if the template has one.</param>
    static UIBasePanel Make(UIType uiType, bool added)
    {
        string path = TemplateOf(uiType);
        var type = TypeNames.Find("KivoroFramework." + uiType) ?? TypeNames.Find(uiType.ToString()) ?? throw new InvalidOperationException($"there is no panel class {uiType}");
        var made = ResourcesMgr.InstantiateSync(path);
        if (made == null)
            throw new InvalidOperationException("there is no template " + path);
        var component = added ? null : made.Get(type);
        if ((component == null ? made.Add(type) : component) is UIBasePanel panel)
        {
            panel.uiType = uiType;
            return panel;
        }
        YLog.Error($"{uiType} is null");
        Destroy(made);
        return null;
    }

    /// <summary>Hangs the panel into a layer, as large as it, above all others there.</summary>
    static void Fill(UIBasePanel panel, RectTransform layer)
    {
        var rect = (RectTransform)panel.Transform;
        rect.SetParent(layer, keepWorld: false);
        rect.Position = Vector3.Zero;
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
        rect.LocalScale = Vector3.One;
        rect.LocalRotation = Quaternion.Identity;
        rect.SetLast();
    }

    RectTransform LayerOf(UILayer layer) => layer switch
    {
        UILayer.Layer3 => Layer3,
        UILayer.Layer2 => Layer2,
        UILayer.Layer1 => Layer1,
        _ => CommonLayer,
    };
}
