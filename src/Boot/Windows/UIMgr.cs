/*
 * Opens, updates and closes UI elements made from prefabs that bear the class name. Awake makes
 * the root and asks for the container nodes that CreateWindow uses as parents. allForms holds one
 * form per type, allWindows a list per type. Closing only marks an element; the next Update pools
 * it or calls OnDispose, and destroys the collected ones after its loops. OpenForm and
 * CreateWindow wrap the awaitable methods for callers that prefer a callback.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using framework.common;
using framework.resourcemgr;

namespace framework.ui;

public enum EWINDOW_NODE { UICommon, UITest }

/// <summary>Forms and windows of the framework's own small flow. The features' panels have a manager of their own.</summary>
public class UIMgr : SingletonBehaviour<UIMgr>
{
    const string Templates = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/";

    readonly Dictionary<EWINDOW_NODE, Transform> m_windowNodeTypes = [];
    readonly Dictionary<Type, UIForm> allForms = [];
    readonly Dictionary<Type, List<UIWindow>> allWindows = [];
    readonly List<UIBase> m_destroyForms = [];
    readonly Dictionary<Type, List<UIBase>> m_destroyWindows = [];
    readonly List<AssetHandleWrapper> _handles = [];
    /// <summary>
    /// Scratch list that Kept refills, so its result holds only until the next call.
    /// </summary>
    readonly List<Type> types = [];
    Transform uiRoot;

    new void Awake()
    {
        var root = new SceneObject("[UIMgr]", ui: true);
        uiRoot = root.Transform;
        foreach (var node in Enum.GetValues<EWINDOW_NODE>())
            LoadNode(node);
        root.Add<EventSystem>();
    }

    /// <summary>
    /// A class named ShopForm loads ShopForm.prefab under Templates, so renaming a class means
    /// renaming its prefab.
    /// </summary>
    static string PathOf(string template) => $"{Templates}{template}.prefab";

    void LoadNode(EWINDOW_NODE node)
    {
        var handle = ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(PathOf("UICommon"));
        // Kept before the check, so OnDestroy releases the handle even when it is not valid.
        _handles.Add(handle);
        if (!handle.IsValid)
            return;
        handle.Completed += loaded =>
        {
            if (loaded.GetAssetObject<SceneObject>() is not { } template)
                return;
            var made = Instantiate(template, Transform);
            made.Name = node.ToString();
            made.Transform.SetParent(uiRoot, false);
            m_windowNodeTypes[node] = made.Transform;
        };
    }

    public async void OpenForm<T>(Transform parent = null, Action<T> callback = null, E_ResLoadType loadType = E_ResLoadType.Async) where T : UIForm
    {
        var form = await OpenFormUni<T>(parent, loadType);
        // form is null when the template is missing, so callback must expect that.
        callback?.Invoke(form);
    }

    /// <summary>Null when there is no template of that name.</summary>
    public async Task<T> OpenFormUni<T>(Transform parent = null, E_ResLoadType loadType = E_ResLoadType.Async) where T : UIForm
    {
        parent = parent != null ? parent : uiRoot;
        if (ShowOpen<T>(parent) is { } open)
            return open;
        var made = await ResourcesMgr.InstantiateUni(PathOf(typeof(T).Name), loadType);
        if (made == null)
            return null;
        // Somebody else may have opened it meanwhile.
        if (ShowOpen<T>(parent) is { } other)
        {
            Destroy(made);
            return other;
        }
        var form = Attach<T>(made, parent, true);
        allForms[typeof(T)] = form;
        form.Show();
        return form;
    }

    T ShowOpen<T>(Transform parent) where T : UIForm
    {
        if (!allForms.TryGetValue(typeof(T), out var open) || open == null)
            return null;
        // A form closed since the last Update is still listed; Show takes it from DEAD to SHOW, so
        // it is not destroyed.
        open.Transform.SetParent(parent, false);
        open.Show();
        return (T)open;
    }

    public void CloseForm<T>(bool hide = false) where T : UIForm
    {
        // With hide the form stays listed and the next open shows it again; without it Update
        // removes it. A type that is not open is ignored.
        if (allForms.TryGetValue(typeof(T), out var form))
            form.Close(hide);
    }

    public async void CreateWindow<T>(
        Action<T> callback = null,
        E_ResLoadType loadType = E_ResLoadType.Async,
        EWINDOW_NODE node = EWINDOW_NODE.UICommon,
        bool usePool = false,
        bool keepWorldPosition = false) where T : UIWindow
    {
        // The indexer throws KeyNotFoundException while the node's container is absent, so its
        // template must have loaded before this call.
        var window = await CreateWindowUni<T>(m_windowNodeTypes[node], loadType, usePool, keepWorldPosition);
        callback?.Invoke(window);
    }

    public async Task<T> CreateWindowUni<T>(
        Transform parent = null,
        E_ResLoadType loadType = E_ResLoadType.Async,
        bool usePool = false,
        bool keepWorldPosition = false) where T : UIWindow
    {
        parent = parent != null ? parent : uiRoot;
        if (!allWindows.TryGetValue(typeof(T), out var windows))
        {
            // Both dictionaries get the type together, because Update looks up m_destroyWindows by
            // the keys of allWindows.
            allWindows.Add(typeof(T), windows = []);
            m_destroyWindows.Add(typeof(T), []);
        }
        // The key must match the one UpdateElement pushes with.
        var window = usePool ? UObjectPools.Instance.Pop(PoolType.CommonPrefab, typeof(T).GetHashCode()) as T : null;
        if (window != null)
        {
            window.OnInit();
            window.Transform.SetParent(parent, false);
        }
        else
        {
            var made = await ResourcesMgr.InstantiateUni(PathOf(typeof(T).Name), loadType);
            // Unlike in OpenFormUni, a missing template throws, so CreateWindow does not reach its
            // callback.
            if (made == null)
                throw new InvalidOperationException("no template " + typeof(T).Name);
            window = Attach<T>(made, parent, keepWorldPosition);
            // Only a new window is added; a pooled one kept its entry in windows while it was
            // cached.
            windows.Add(window);
        }
        window.Show();
        // Read at closing: true sends the window to the pool, false has it destroyed.
        window.isUsePool = usePool;
        return window;
    }

    static T Attach<T>(SceneObject made, Transform parent, bool keepWorld) where T : UIBase
    {
        // Scale and position are reset before parenting: without keepWorld they then hold relative
        // to the new parent, with it the element keeps its place in the world.
        made.Transform.LocalScale = Vector3.One;
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.SetParent(parent, keepWorld);
        var element = made.Add<T>();
        element.OnInit();
        made.Name = typeof(T).Name;
        return element;
    }

    public void CloseAllForm(bool hide = false)
    {
        foreach (var form in allForms.Values)
            form.Close(hide);
    }

    /// <summary>
    /// Without hide, windows lying in the pool turn DEAD as well, as they are still listed;
    /// UpdateElement puts them back to CACH without a second push.
    /// </summary>
    public void CloseAllWindow(bool hide = false)
    {
        foreach (var windows in allWindows.Values)
            foreach (var window in windows)
                window.Close(hide);
    }

    /// <summary>
    /// Hidden and pooled windows count too, as they stay listed.
    /// </summary>
    public int GetAllWindowCount()
    {
        int count = 0;
        foreach (var windows in allWindows.Values)
            count += windows.Count;
        return count;
    }

    void Update()
    {
        // Elements open others from their updates.
        foreach (var type in Kept(allForms.Keys))
            UpdateElement(allForms[type], m_destroyForms);
        foreach (var type in Kept(allWindows.Keys))
        {
            var windows = allWindows[type];
            // Runs backwards, so RemoveAt skips no entry, and windows of this type created by an
            // OnUpdate wait for the next frame.
            for (int i = windows.Count - 1; i >= 0; i--)
            {
                if (windows[i] == null)
                    windows.RemoveAt(i);
                else
                    UpdateElement(windows[i], m_destroyWindows[type]);
            }
        }
        foreach (var form in m_destroyForms)
        {
            allForms.Remove(form.GetType());
            DestroyObject(form);
        }
        m_destroyForms.Clear();
        foreach (var (type, gone) in m_destroyWindows)
        {
            foreach (var window in gone)
            {
                allWindows[type].Remove((UIWindow)window);
                DestroyObject(window);
            }
            gone.Clear();
        }
    }

    List<Type> Kept(ICollection<Type> keys)
    {
        types.Clear();
        types.AddRange(keys);
        return types;
    }

    static void UpdateElement(UIBase element, List<UIBase> destroyed)
    {
        // NONE has not been shown yet and CACH lies in the pool. HIDE is not skipped: hidden
        // elements still get OnUpdate.
        if (element.state is EUISTATE.NONE or EUISTATE.CACH)
            return;
        if (element.state == EUISTATE.DEAD)
        {
            if (element.isUsePool && element != null)
            {
                element.state = EUISTATE.CACH;
                element.SceneObject.SetActive(false);
                // Closed a second time it lies there already.
                if (!element.isPooled)
                    UObjectPools.Instance.Push(element, element.GetType().GetHashCode());
                return;
            }
            // DESTROY keeps UIBase.OnDestroy from setting DEAD again, and leads into the check
            // below, which collects the element.
            element.state = EUISTATE.DESTROY;
            element.OnDispose();
        }
        if (element.state == EUISTATE.DESTROY)
            destroyed.Add(element);
        else
            element.OnUpdate();
    }

    static void DestroyObject(UIBase element)
    {
        if (element != null)
            Utility.SafeDestroy(element.SceneObject);
    }

    protected override void OnDestroy()
    {
        foreach (var handle in _handles)
            ResourcesMgr.ReleaseAssetHandle(handle, "");
        base.OnDestroy();
    }
}
