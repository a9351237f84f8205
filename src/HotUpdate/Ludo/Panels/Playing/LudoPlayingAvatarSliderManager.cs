using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroGame;

/// <summary>One bar for all: it shows whoever is on turn, and the heads of the others stand on it.</summary>
public static class LudoPlayingAvatarSliderManager
{
    /// <summary>So much of everybody is seen, also where they stand together.</summary>
    const float Apart = .085f;

    public static void UpdateUIToCommonSlider(LudoAvatarSliderItem common, IReadOnlyDictionary<FlyingColor, LudoAvatarSliderItem> heads)
    {
        var all = heads.Values.Where(head => head.CurrentItemModel != null).OrderBy(head => head.CurrentItemModel.Place).ToList();
        var places = Spread([.. all.Select(head => head.CurrentItemModel.Place)]);
        for (int i = 0; i < all.Count; i++)
            all[i].MoveTo(places[i]);
        if (heads.GetValueOrDefault((FlyingColor)LdCore.CurGameData.turnPlayerSeat) is { CurrentItemModel: { } turn } head)
        {
            common.UpdateCommonSliderValue(turn, places[all.IndexOf(head)]);
            head.Transform.SetLast();
        }
        // One's own head lies above all others.
        heads.Values.FirstOrDefault(one => one.IsMySlider)?.Transform.SetLast();
    }

    /// <param name="places">In order. They stay so, and none goes past the end.</param>
    public static float[] Spread(float[] places)
    {
        for (int i = 1; i < places.Length; i++)
            places[i] = MathF.Max(places[i], places[i - 1] + Apart);
        for (int i = places.Length - 1; i >= 0; i--)
            places[i] = MathF.Min(places[i], 1 - (places.Length - 1 - i) * Apart);
        return places;
    }
}
