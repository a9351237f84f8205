using System;
using Extension;
using KivoroGame;

/// <summary>A player's head on the way from the start to the middle of the board.</summary>
public class LudoAvatarSliderItem : Behaviour
{
    const float Seconds = .3f;

    public Image RoundAvatarImage, HandleImageNormal;

    float value = -1;

    public void SetData(LdRoomUserInfo user, FlyingColor color)
    {
        HandleImageNormal.Color = LudoGameSettlementCard.ColourOf((int)color);
        if (user is { Profile.Length: > 0 })
            _ = RoundAvatarImage.LoadImageFromUrlAsync(user.Profile);
    }

    /// <param name="less">Spaces that are left, of <paramref name="all"/>.</param>
    public void UpdateValue(int less, int all)
    {
        float to = all <= 0 ? 0 : Math.Clamp(1 - less / (float)all, 0, 1);
        Tween.KillAll(this);
        if (value < 0)
            Put(to);
        else
            Tween.Between(value, to, Seconds, Put).SetEase(Ease.InOutSine).SetTarget(this);
    }

    void Put(float to)
    {
        value = to;
        var rect = HandleImageNormal.Rect;
        rect.AnchorMin = rect.AnchorMax = new(to, .5f);
    }
}
