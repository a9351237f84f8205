using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Whether the pointer is over the UI, so that a tap there isn't one on the scene. The murmur bubbles count as scene.</summary>
public static class RaycastUtility
{
    static readonly List<PointerHit> _raycastResultsUI = [];

    /// <summary>Without an event system everything counts as UI. Only the listed objects themselves are ignored, not what lies in them.</summary>
    public static bool IsPointerOverUIObject(Vector2 pos, bool needIgnore = true, List<EngineObject> ignoreObject = null)
    {
        if (EventSystem.Current == null)
            return true;
        EventSystem.RaycastAll(pos, _raycastResultsUI);
        int count = needIgnore || ignoreObject is { Count: > 0 } ? RemoveIgnoreUI(_raycastResultsUI, ignoreObject) : _raycastResultsUI.Count;
        _raycastResultsUI.Clear();
        return count > 0;
    }

    public static bool IsPointerOverUIObject(List<EngineObject> ignoreObject = null) => IsPointerOverUIObject(Input.PointerPosition, true, ignoreObject);

    /// <summary>Everything counts.</summary>
    public static bool IsPointerOverUIObjectAll() => IsPointerOverUIObject(Input.PointerPosition, false);

    /// <summary>An element of that name, or only the topmost one.</summary>
    public static bool IsPointerOverUIObject(string uiName, bool checkFirst = false)
    {
        if (EventSystem.Current == null)
            return false;
        EventSystem.RaycastAll(Input.PointerPosition, _raycastResultsUI);
        bool found = false;
        if (RemoveIgnoreUI(_raycastResultsUI, null) > 0)
            for (int i = 0; i < _raycastResultsUI.Count && !found && !(checkFirst && i > 0); i++)
                found = _raycastResultsUI[i].SceneObject.Name == uiName;
        _raycastResultsUI.Clear();
        return found;
    }

    /// <summary>Calls back whenever a press begins over the UI, as long as the target is shown.</summary>
    public static void IsPointerOverUIObject(EngineObject bindTarget, Action clickCallback, List<EngineObject> ignoreObject = null)
    {
        if (RaycastClickListener.Get(bindTarget) is { } listener)
            listener.Bind(clickCallback, ignoreObject);
    }

    internal static int RemoveIgnoreUI(List<PointerHit> raycastResultsUI, List<EngineObject> ignoreObject)
    {
        for (int i = 0; i < (ignoreObject?.Count ?? 0); i++)
        {
            if (ObjectOf(ignoreObject[i]) is not { } ignored)
                continue;
            for (int k = raycastResultsUI.Count - 1; k >= 0; k--)
                if (ReferenceEquals(raycastResultsUI[k].SceneObject, ignored))
                    raycastResultsUI.RemoveAt(k);
        }
        int bubbles = Layers.Index("LullenBubbles"), lullen = Layers.Index("Lullen"), count = 0;
        foreach (var hit in raycastResultsUI)
            if (hit.SceneObject.Layer != bubbles && hit.SceneObject.Layer != lullen)
                count++;
        return count;
    }

    static SceneObject ObjectOf(EngineObject o) => o == null ? null : o as SceneObject ?? (o as Component)?.SceneObject;

    public class RaycastClickListener : Behaviour
    {
        [Runtime] Action _clickCallback;
        [Runtime] List<EngineObject> _ignoreObject;

        /// <summary>One a scene object; null for what is none.</summary>
        public static RaycastClickListener Get(EngineObject target) => ObjectOf(target)?.GetOrAdd<RaycastClickListener>();

        internal void Bind(Action clickCallback, List<EngineObject> ignoreObject)
        {
            _clickCallback = clickCallback;
            _ignoreObject = ignoreObject;
        }

        void Update()
        {
            if (Input.IsPointerPressed && IsPointerOverUIObject(_ignoreObject))
                _clickCallback?.Invoke();
        }
    }
}
