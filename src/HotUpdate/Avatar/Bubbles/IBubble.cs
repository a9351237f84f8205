/*
 * Sets the contracts between a bubble, the holder that places it and the provider of its event
 * content.
 */
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

public interface IBubble
{
    BubbleType BubbleType { get; set; }
    void Show(bool immediately);
    void Hide(bool immediately);
    void UpdateContent(BubbleInfo bubbleInfo);
    void OnUpdate();
    void Remove();
    void Dispose();
    Vector2 GetSize();
    bool IsCurFolded();
    /// <summary>
    /// Has an empty body, so a bubble that doesn't care about the page needn't implement it.
    /// </summary>
    void SetFromPage(string fromPage) { }
}

/// <summary>Who keeps bubbles: where they stand and who looks at them.</summary>
public interface IBubbleProvider
{
    SceneObject GetRoot();
    SceneObject GetBubbleCanvas();
    Vector3 GetBubblePivot();
    Camera GetCurrCamera();
}

public interface IEventBubbleContextProvider : IBubbleContextProvider
{
    EventPostModel GetEventInfo();
}
