/*
 * Switches the children of the rules' parents so that only those named by the given keys are
 * active. SwitchChildrenByKeys first hides everything, then looks up a rule for each key; a key
 * without a usable rule only logs a warning.
 */
using System;
using System.Collections.Generic;

/// <summary>Shows those children of a prop that its rules name for some keys.</summary>
public class ChildSwitchController : Behaviour
{
    [Serializable]
    public class SwitchRule
    {
        public string key;
        public SceneObject parent;
        public int childIndex;
    }

    public List<SwitchRule> switchRules = [];

    /// <summary>Hides all others.</summary>
    /// <param name="keys">With commas between them.</param>
    public void SwitchChildrenByKeys(string keys)
    {
        // All hiding comes before any showing; otherwise a later rule with the same parent would
        // hide the child of an earlier key.
        foreach (var rule in switchRules)
            for (int i = 0; rule.parent != null && i < rule.parent.Transform.ChildCount; i++)
                rule.parent.Transform.GetChild(i).SceneObject.SetActive(false);
        // "a, ,b" gives "a" and "b"; null or an empty text leaves all hidden.
        foreach (var key in (keys ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            Show(key);
    }

    public void SwitchChildByKey(string key) => SwitchChildrenByKeys(key);

    void Show(string key)
    {
        // The first rule with this key and a parent wins; later ones with the same key have no
        // effect.
        var rule = switchRules.Find(r => r.key == key && r.parent != null);
        if (rule == null)
            Log.Warning($"未找到匹配key '{key}' 的规则");
        else if (rule.childIndex < 0 || rule.childIndex >= rule.parent.Transform.ChildCount)
            Log.Warning($"在父节点 {rule.parent.Name} 下，子节点索引 {rule.childIndex} 超出范围 (0-{rule.parent.Transform.ChildCount - 1})");
        else
            rule.parent.Transform.GetChild(rule.childIndex).SceneObject.SetActive(true);
    }
}
