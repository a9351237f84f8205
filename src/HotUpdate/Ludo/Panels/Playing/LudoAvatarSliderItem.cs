using System;
using Extension;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

/// <summary>How far somebody has come.</summary>
public class LudoAvatarSliderItemModel
{
    public AvatarProfileMemberModel Member;

    /// <summary>Spaces that are left, and of how many.</summary>
    public int TheLessCount, AllCount;

    public FlyingColor MyPlayerSeatColor => Member.PlayerInfo.playerSeat;
}

/// <summary>A player's head on the way from the start to the middle of the board; or the bar below the heads, in the colour of who is on turn.</summary>
public class LudoAvatarSliderItem : Behaviour
{
    const int minValueOffset = 4, MaxValueDefult = 41;
    const float Seconds = .3f;

    /// <summary>Only the bar is filled, only heads have a handle.</summary>
    public Image FillImg, HandleImageNormal, HightLightMySelf, RoundAvatarImage;

    float value = -1;

    RectTransform Rect => (RectTransform)Transform;

    /// <summary>Null for the bar.</summary>
    public LudoAvatarSliderItemModel CurrentItemModel { get; private set; }

    public bool IsMySlider => CurrentItemModel?.Member.IsMe == true;

    public void SetData(LudoAvatarSliderItemModel model)
    {
        CurrentItemModel = model;
        HandleImageNormal.Color = LudoGameSettlementCard.ColourOf((int)model.MyPlayerSeatColor);
        HightLightMySelf.Enabled = IsMySlider;
        if (model.Member.UserInfo.Profile is { Length: > 0 } face)
            _ = RoundAvatarImage.LoadImageFromUrlAsync(face);
        UpdateValue(model.TheLessCount, model.AllCount);
    }

    public void UpdateValue(int less, int all)
    {
        if (CurrentItemModel == null)
            return;
        (CurrentItemModel.TheLessCount, CurrentItemModel.AllCount) = (less, all);
        _UpdateValue(less, all);
    }

    /// <summary>The bar takes over who is on turn.</summary>
    public void UpdateCommonSliderValue(LudoAvatarSliderItemModel turn)
    {
        FillImg.Color = LudoGameSettlementCard.ColourOf((int)turn.MyPlayerSeatColor);
        _UpdateValue(turn.TheLessCount, turn.AllCount);
    }

    void _UpdateValue(int less, int all)
    {
        int most = (all <= 0 ? MaxValueDefult : all) + minValueOffset;
        float to = Math.Clamp(all + minValueOffset - less, minValueOffset, most) / (float)most;
        Tween.KillAll(this);
        if (value < 0)
            Put(to);
        else
            Tween.Between(value, to, Seconds, Put).SetEase(Ease.InOutSine).SetTarget(this);
    }

    void Put(float to)
    {
        value = to;
        if (CurrentItemModel == null)
            FillImg.Rect.AnchorMax = new(to, 1);
        else
            Rect.AnchorMin = Rect.AnchorMax = new(to, .5f);
    }
}
