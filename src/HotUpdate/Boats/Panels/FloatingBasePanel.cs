using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A panel that gets the boats' module before its data.</summary>
public interface IFloatingBasePanel : IModulePanel
{
    FloatingMdu FloatingMdu { get; set; }

    void IModulePanel.SetModule(object module) => FloatingMdu = module as FloatingMdu ?? FloatingMdu;
}

/// <summary>A panel of one step of the boats' page, which does what the panel's buttons say.</summary>
public abstract class FloatingBasePanel<TRef, TNode> : UIPanelViewRef<TRef>, IFloatingBasePanel where TRef : IPrefabRef where TNode : FloatingBaseBusinessNode
{
    public virtual FloatingMdu FloatingMdu { get; set; }

    /// <summary>Null, and an error, once the page has gone on.</summary>
    protected TNode CurrentNode
    {
        get
        {
            var now = FloatingMdu?.BusinessNodeManager?.GetCurrentNode();
            if ((now as TNode ?? (now as FloatingBaseBusinessNode)?.SubBusinessNodeManager?.GetCurrentNode() as TNode) is { } node)
                return node;
            string name = now?.GetType().Name;
            YLog.Error($"You cant use CurrentBusinessNode when the current node is {name} not a {typeof(TNode).Name}.current node is {name}");
            return null;
        }
    }

    protected static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>One switch for all pages of the boats.</summary>
    /// <param name="told">Whether it plays, after a tap.</param>
    protected void Music(Button button, SceneObject on, SceneObject off, Action<bool> told = null)
    {
        Show();
        button.OnClick.Add(() =>
        {
            FloatingMdu.FloatingCtrlGroup.FloatingSoundCtrl.IsPlayMusic ^= true;
            Show();
            told?.Invoke(FloatingMdu.FloatingCtrlGroup.FloatingSoundCtrl.IsPlayMusic);
        });

        void Show()
        {
            bool plays = FloatingMdu.FloatingCtrlGroup.FloatingSoundCtrl.IsPlayMusic;
            on.SetActive(plays);
            off.SetActive(!plays);
        }
    }
}
