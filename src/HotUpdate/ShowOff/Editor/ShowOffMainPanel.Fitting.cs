using System;
using System.Numerics;

namespace KivoroFramework;

// The post's avatar makes room: for its bubble below the page's title, and for itself between the page's sides.
public partial class ShowOffMainPanel
{
    // In canvas units. With an activity, its name stands on the bubble.
    const float RoomAbove = 265, ActivityLabel = 45, LongestStep = 80, FromFeetToBubble = 700, HalfHead = 150, ToolsAside = 150;

    /// <summary>What moves the avatar down by one canvas unit.</summary>
    const float StepLength = 0.0103f;

    /// <summary>How far the feet of somebody who lies are from the middle, against the head; and how far they may be, of half the page.</summary>
    const float FeetAside = 2.8f, MostAside = 0.68f;

    const float Quickness = 6;

    /// <summary>How much taller the bubble is than the room above the avatar.</summary>
    float crowded;

    /// <summary>How much of its size the avatar keeps between the sides.</summary>
    float narrowed = 1;

    void UpdateFitting()
    {
        if (_curWorkFlowState != ShowOffWorkFlowState.MatchDone || _curPanelState != PanelState.None || _etAvatar == null)
            return;
        float soon = Math.Min(Time.Delta * Quickness, 1);
        var stand = _showOffBubble.bubbleObject.Get<BubbleStand>();
        var bubble = stand.Bubble.Size;
        stand.StaysAbove = World.Config.camera.Aspect * ScreenScale.DesignHeight / 2 < bubble.X + HalfHead + ToolsAside;
        crowded = float.Lerp(crowded, stand.StaysAbove ? TooTall(bubble.Y) : 0, soon);
        narrowed = float.Lerp(narrowed, FittingWidth(), soon);
        StandOnStage();
    }

    float TooTall(float height) => Math.Max(height + (_curSelectActivityInfo == null ? 0 : ActivityLabel) - RoomAbove, 0);

    /// <summary>Only who lies down is too long: a dancer who leans aside keeps their size.</summary>
    float FittingWidth()
    {
        if (_etAvatar.GetHeadObj() is not { } head || head == null)
            return 1;
        var camera = World.Config.camera;
        var reach = (head.Transform.Position - _etPlayerParent.Position) / _etPlayerParent.LocalScale.X * _initScale.X;
        float aside = Math.Abs(reach.X);
        return aside < reach.Y ? 1 : Math.Min(camera.Aspect * camera.OrthographicSize * MostAside / (aside * FeetAside), 1);
    }

    /// <summary>Below a tall bubble the avatar steps forward, and gets smaller.</summary>
    void StandOnStage()
    {
        float step = Math.Min(crowded, LongestStep);
        _etPlayerParent.LocalScale = _initScale * narrowed * (1 - (crowded - step) / FromFeetToBubble);
        _etPlayerParent.Position = World.Config.theReferenceObj.Transform.Position + Vector3.UnitZ * step * StepLength;
    }
}
