using System;
using System.Numerics;

namespace KivoroFramework.View;

/// <summary>The plate over somebody in a boat: a name, what they are in a play, and whether there is something to see.</summary>
public class FloatingAvatarPlayerName : UIItemViewRef<APP.FloatingAvatarPlayerNameRef>
{
    public const string Path = UITypeConst.Folder + "commonItem/Bubble/FloatingAvatarPlayerName.prefab";

    const int SortingOrder = 100;
    const float _upOffset = 0.3f, _forwardOffset = -1.8f, Size = 0.005f, UsualView = 8.4f, FlipSeconds = 1, RoomForMark = 32;

    static readonly Color usualTag = new(144 / 255f, 223 / 255f, 249 / 255f);

    Camera _mainCamera;
    Transform _parentTransform;
    Material font, inFront;

    public static FloatingAvatarPlayerName CreateFloatingAvatarPlayerName()
    {
        var made = ResourcesMgr.InstantiateSync(Path);
        made.Get<Canvas>().SortingOrder = SortingOrder;
        return made.GetOrAdd<FloatingAvatarPlayerName>();
    }

    public void Init(Camera camera, Transform parent)
    {
        (_mainCamera, _parentTransform) = (camera, parent);
        Get<Canvas>().Camera = camera;
        Transform.SetParent(parent, keepWorld: false);
        Place();
    }

    void LateUpdate() => Place();

    void OnDestroy()
    {
        if (inFront != null)
            EngineObject.Destroy(inFront);
    }

    /// <summary>Towards the camera, which it faces; as large as the camera's view.</summary>
    void Place()
    {
        if (_mainCamera == null || _parentTransform == null)
            return;
        var view = _mainCamera.Transform;
        Transform.Rotation = view.Rotation;
        Transform.Position = _parentTransform.Position + view.Up * _upOffset + view.Forward * _forwardOffset;
        Transform.LocalScale = new(_mainCamera.OrthographicSize / UsualView * Size);
    }

    /// <param name="isBot">Nobody's but a program's.</param>
    /// <param name="isOperationFlag">Of those who run the app.</param>
    /// <param name="showAnim">The plate turns over, and has the name on its other side.</param>
    public void SetPlayerName(string name, bool isBot, bool isOperationFlag, bool showAnim)
    {
        var plate = viewRef.PlayerNameButton.Transform;
        if (!showAnim)
        {
            Write();
            viewRef.AutoFixWidth.UpdateText();
            return;
        }
        Tween.Between(0f, -360f, FlipSeconds, angle => plate.LocalEuler = new(angle, 0, 0)).SetEase(viewRef.AnimCurve.eulerAngleCurve.curve).SetTarget(this).OnComplete(() =>
        {
            plate.LocalEuler = default;
            Write();
        });

        void Write()
        {
            viewRef.PlayerNameText.Markup = false;
            viewRef.PlayerNameText.Text = name;
            viewRef.PlayerNameText.Margin = viewRef.PlayerNameText.Margin with { Z = isOperationFlag ? RoomForMark : 0 };
            viewRef.ImgBotIcon.SceneObject.SetActive(isBot);
            viewRef.ImgOperationIcon.SceneObject.SetActive(isOperationFlag);
        }
    }

    /// <param name="color">Nothing at all for the usual one.</param>
    public void SetPlayerTag(string tag, bool isShow, Color color = default)
    {
        viewRef.PlayerTagText.Text = tag;
        viewRef.PlayerTagText.Color = color == default ? usualTag : color;
        viewRef.PlayerTag.SetActive(isShow);
    }

    public bool IsShowCheckIdentity => viewRef.TxtCheckIdentity.SceneObject.ActiveSelf;

    /// <summary>It can be read through mast and hair.</summary>
    public void SetIsShowCheckIdentity(bool isShow)
    {
        var mark = viewRef.TxtCheckIdentity;
        mark.SceneObject.SetActive(isShow);
        if (isShow == (inFront != null))
            return;
        if (isShow)
        {
            font = mark.Material;
            inFront = new(font) { Name = "tempMat" };
            inFront.SetInt("_ZTest", (int)CompareFunction.Disabled);
            mark.Material = inFront;
            return;
        }
        mark.Material = font;
        EngineObject.Destroy(inFront);
        inFront = null;
    }

    /// <summary>Around the plate of who speaks.</summary>
    public void SetIsSpeaking(bool isSpeaking) => viewRef.ImgSpeaking.SetActive(isSpeaking);

    /// <param name="action">Null for a plate that does nothing.</param>
    public void SetClickAction<T>(Action<T> action, T obj)
    {
        viewRef.PlayerNameButton.OnClick.RemoveAll();
        if (action != null)
            viewRef.PlayerNameButton.OnClick.Add(() =>
            {
                action(obj);
                SetIsShowCheckIdentity(false);
                FloatingProcessLogHelper.ClickAvatarName(obj, action.Method.Name);
            });
    }
}
