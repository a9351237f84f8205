/*
 * Builds preview boxes and keeps the finished ones by id. Create returns a result at once and does
 * the real work in a callback when the provider's scene is there: it places the prefab, connects
 * camera and picture, takes the subject and attaches the touch component. Only then is the box
 * entered in _boxes and the result set. Independent3DBox.Release takes it out again through
 * RemoveBox.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Makes preview boxes: one subject before a camera of its own, shown on a picture of a panel.</summary>
public class Independent3DManager : Singleton<Independent3DManager>
{
    const string independent3DPath = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/commonPanel/Independent3D.prefab";

    readonly Dictionary<int, Independent3DBox> _boxes = [];
    /// <summary>
    /// Counts up only, so the id of a released box is not given to the next one. A creation that is
    /// given up uses one too.
    /// </summary>
    int _boxID = 1;

    public CallbackWaitResult<Independent3DBox> Create(
        IIndependent3DSceneProvider sceneProvider, SceneObject item, RawImage targetRawImage, int width, int height, Vector3 initialPosition,
        Action<SceneObject> onClickCallback = null, Action<Independent3DBox> onBoxUpdate = null, bool useRenderTexture = true, bool useHDR = false) =>
        Create(sceneProvider, new FixedItemProvider(item), targetRawImage, width, height, initialPosition, onClickCallback, onBoxUpdate, useRenderTexture, useHDR);

    /// <param name="width">0 for the picture's own.</param>
    public CallbackWaitResult<Independent3DBox> Create(
        IIndependent3DSceneProvider sceneProvider, IIndependent3DItemProvider itemProvider, RawImage targetRawImage, int width, int height, Vector3 initialPosition,
        Action<SceneObject> onClickCallback = null, Action<Independent3DBox> onBoxUpdate = null, bool useRenderTexture = true, bool useHDR = false)
    {
        var result = new CallbackWaitResult<Independent3DBox>();
        var box = new Independent3DBox(_boxID++);
        var scene = sceneProvider.GetScene();
        scene.completed += () =>
        {
            if (targetRawImage == null)
            {
                // Its panel was closed meanwhile; nobody would release the scene.
                sceneProvider.BoxDestory();
                // The result gets no value on this path, so whoever waits for the box is not
                // called.
                return;
            }
            box.Scene = scene.Result;
            box.SceneProvider = sceneProvider;
            // Asked only now, because a loading provider has no root before its scene has arrived.
            box.SceneRoot = sceneProvider.GetSceneRoot();
            box.Root = ResourcesMgr.InstantiateSync(independent3DPath);
            if (box.SceneRoot != null)
                box.Root.Transform.SetParent(box.SceneRoot.Transform);
            // Set after the parent, so the position counts from the scene root, or from the
            // world's origin when there is none.
            box.Root.Transform.LocalPosition = initialPosition;
            box.Camera = box.Root.GetInChildren<Camera>();
            // Needed without a render texture too, since UpdateItem looks for the touch component
            // through it.
            box.TargetImage = targetRawImage;
            if (useRenderTexture)
            {
                // Any other colour would tint the preview.
                targetRawImage.Color = Color.White;
                box.Draw(targetRawImage, width, height, useHDR ? RenderFormat.Half : RenderFormat.Color);
            }
            // With two boxes in place the third gets depth 3. Depths can repeat: if the first of
            // three goes, the next one gets 3 again.
            box.Camera.Depth = _boxes.Count + 1;
            box.Take(itemProvider.GetItem());
            box.OnUpdate = onBoxUpdate;
            // Comes after Take, because the controller is built on the transform of Item.
            box.Touch(targetRawImage.SceneObject.Add<Independent3DCameraComponent>(), onClickCallback);
            // Entered and marked as finished before anyone is told, so that callbacks can already
            // find the box by its id or release it.
            _boxes.Add(box.ID, box);
            box.IsCreateFinish = true;
            result.SetResult(box);
            box.OnUpdate?.Invoke(box);
        };
        return result;
    }

    /// <summary>
    /// Throws for an id that is unknown, released or still being created.
    /// </summary>
    public Independent3DBox GetBox(int id) => _boxes[id];

    public void RemoveBox(int id) => _boxes.Remove(id);
}
