using System.Collections.Generic;
using System.Numerics;

namespace VoiceRooms;

/// <summary>The number that each has answered, above their heads.</summary>
public class MedAnswerTextManager(MedCore core)
{
    const float Above = 2.55f, Size = 5.4f, Growing = 0.4f;

    static readonly Color ink = Color.Parse("#3B2A3A"), hit = Color.Parse("#12A98B");

    readonly Dictionary<int, WorldLabel> idToDisplay = [];

    /// <summary>Everybody gets a place for a number. It goes with them.</summary>
    public void RegisterAll()
    {
        foreach (var player in core.CharacterMgr.ListPlayer)
        {
            if (idToDisplay.TryGetValue(player.SeatIndex, out var there) && there != null && there.Transform.Parent == player.Root)
                continue;
            var text = new SceneObject(player.Name + "_AnwserText", player.Root, ui: true).Add<WorldLabel>();
            text.Transform.LocalPosition = new(0, Above, 0);
            text.Transform.LocalEuler = new(20, 180, 0);
            (text.Markup, text.Weight, text.FontSize, text.Align, text.Anchor, text.Wrap) = (false, 800, Size, TextAlign.Center, TextAnchor.Middle, false);
            (text.OutlineColor, text.OutlineWidth, text.Text) = (Color.White, 0.35f, "");
            idToDisplay[player.SeatIndex] = text;
        }
    }

    /// <summary>Without idle zeros: "12.50" is 12.5.</summary>
    public static string FormatNumberString(string text) => text?.Contains('.') == true ? text.TrimEnd('0').TrimEnd('.') : text;

    public void SetNumberById(int seat, string text, bool isMedian)
    {
        if (!idToDisplay.TryGetValue(seat, out var display) || display == null)
            return;
        (display.Text, display.Color) = (text, isMedian ? hit : ink);
        display.Transform.LocalScale = Vector3.Zero;
        display.Transform.TweenScale(isMedian ? 1.25f : 1, Growing).SetEase(Ease.OutBack);
    }

    public void HideAll()
    {
        foreach (var display in idToDisplay.Values)
            if (display != null)
                display.Text = "";
    }

    public void ResetAllNumbers() => HideAll();

    public void Reset() => idToDisplay.Clear();
}
