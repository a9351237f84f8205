using System.Collections.Generic;
using System.Linq;

namespace KivoroGame;

/// <summary>One bar for all: it shows whoever is on turn, and the heads of the others stand on it.</summary>
public static class LudoPlayingAvatarSliderManager
{
    public static void UpdateUIToCommonSlider(LudoAvatarSliderItem common, IReadOnlyDictionary<FlyingColor, LudoAvatarSliderItem> heads)
    {
        if (heads.GetValueOrDefault((FlyingColor)LdCore.CurGameData.turnPlayerSeat) is { CurrentItemModel: { } turn } head)
        {
            common.UpdateCommonSliderValue(turn);
            head.Transform.SetLast();
        }
        // One's own head lies above all others.
        heads.Values.FirstOrDefault(one => one.IsMySlider)?.Transform.SetLast();
    }
}
