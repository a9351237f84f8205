/*
 * Gives scene objects and components chainable calls for visibility, layer, scale and destruction;
 * the component versions pass the work to the scene object and return the component. Something can
 * be hidden in four ways: switched off, scaled to zero, made transparent through a CanvasGroup, or
 * moved far away. These ways don't know of each other, so an object has to be shown again by the
 * counterpart of the call that hid it.
 */
using System;
using System.Numerics;

/// <summary>Which placement a position is meant in.</summary>
public enum Space { World, Self }

/// <summary>Showing, hiding and destroying, to be chained.</summary>
public static class GameObjectExtension
{
    public static SceneObject Show(this SceneObject o)
    {
        if (o == null)
            return null;
        if (!o.ActiveSelf)
            o.SetActive(true);
        return o;
    }

    public static SceneObject Hide(this SceneObject o)
    {
        // Unlike Show, this needs an object that isn't null.
        if (o.ActiveSelf)
            o.SetActive(false);
        return o;
    }

    public static SceneObject Layer(this SceneObject o, int layer)
    {
        o.Layer = layer;
        return o;
    }

    public static SceneObject Layer(this SceneObject o, string layerName) => o.Layer(Layers.Index(layerName));

    public static SceneObject ScaleShow(this SceneObject o)
    {
        // Sets the scale to 1 whatever it was before ScaleHide; a different scale isn't
        // remembered.
        o.Transform.LocalScale = Vector3.One;
        return o;
    }

    public static SceneObject ScaleHide(this SceneObject o)
    {
        o.Transform.LocalScale = Vector3.Zero;
        return o;
    }

    public static Component GetOrAddComponent(this SceneObject o, Type type) => o.Get(type) ?? o.Add(type);

    public static T GetOrAddComponent<T>(this SceneObject o) where T : Component => o.GetOrAdd<T>();

    /// <summary>
    /// Added to the present position, so two calls with 20 move the content by 40.
    /// </summary>
    public static void UIAnchoredAdapter(this RectTransform content, int AdapterOffest) => content.AnchoredPosition += new Vector2(AdapterOffest, 0);

    public static T Show<T>(this T component) where T : Component
    {
        component.SceneObject.Show();
        return component;
    }

    public static T Hide<T>(this T component) where T : Component
    {
        // A null component is passed through, so the chain gets null back.
        if (component is not null)
            component.SceneObject.Hide();
        return component;
    }

    public static T Layer<T>(this T component, int layer) where T : Component
    {
        component.SceneObject.Layer(layer);
        return component;
    }

    public static T Layer<T>(this T component, string layerName) where T : Component
    {
        component.SceneObject.Layer(layerName);
        return component;
    }

    public static T ScaleShow<T>(this T component) where T : Component
    {
        component.SceneObject.ScaleShow();
        return component;
    }

    public static T ScaleHide<T>(this T component) where T : Component
    {
        component.SceneObject.ScaleHide();
        return component;
    }

    public static void DestroyGameObj<T>(this T component) where T : Component => component.SceneObject.DestroySelf();

    /// <summary>
    /// A delay of 0 takes the route that checks for null, which DestroyGameObj doesn't.
    /// </summary>
    public static void DestroyGameObjGracefully<T>(this T component) where T : Component => component.DestroyGameObjAfterDelayGracefully(0);

    public static void DestroyGameObjAfterDelay<T>(this T component, float delay) where T : Component =>
        component.SceneObject.DestroySelfAfterDelay(delay);

    public static void DestroyGameObjAfterDelayGracefully<T>(this T component, float delay) where T : Component
    {
        if (component != null)
            component.SceneObject.DestroySelfAfterDelay(delay);
    }

    public static T GetOrAddComponent<T>(this Component component) where T : Component => component.SceneObject.GetOrAdd<T>();

    public static bool GetIsShowByCanvasGroup<T>(this T component) where T : Component
    {
        // Even asking adds a CanvasGroup if there is none.
        var group = component.GetOrAddComponent<CanvasGroup>();
        // Both must hold: a visible group that lets raycasts through counts as not shown.
        return group.BlocksRaycasts && group.Alpha > 0;
    }

    public static T SetIsShowByCanvasGroup<T>(this T component, bool isShow, float showAlpha = 1) where T : Component
    {
        var group = component.GetOrAddComponent<CanvasGroup>();
        group.BlocksRaycasts = isShow;
        // showAlpha matters only when showing. With 0 the group would block raycasts, yet
        // GetIsShowByCanvasGroup would say false.
        group.Alpha = isShow ? showAlpha : 0;
        return component;
    }

    /// <summary>Hidden means as far away as a float reaches.</summary>
    public static T SetIsShowByPosition<T>(this T component, bool isShow, Vector3 showPosition, Space space = Space.Self) where T : Component
    {
        // The one value fills all three coordinates. The former place isn't kept, so the caller
        // has to supply it in showPosition when showing again.
        var position = isShow ? showPosition : new Vector3(float.MaxValue);
        if (space == Space.Self)
            component.Transform.LocalPosition = position;
        else if (space == Space.World)
            component.Transform.Position = position;
        return component;
    }
}
