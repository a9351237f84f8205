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

    /// <summary>On the bar, from 0 to 1.</summary>
    public float Place
    {
        get
        {
            const int minValueOffset = 4, MaxValueDefult = 41;
            int most = (AllCount <= 0 ? MaxValueDefult : AllCount) + minValueOffset;
            return Math.Clamp(AllCount + minValueOffset - TheLessCount, minValueOffset, most) / (float)most;
        }
    }
}

/// <summary>A player's head on the way from the start to the middle of the board; or the bar below the heads, in the colour of who is on turn.</summary>
public class LudoAvatarSliderItem : Behaviour
{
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
    }

    public void UpdateValue(int less, int all)
    {
        if (CurrentItemModel != null)
            (CurrentItemModel.TheLessCount, CurrentItemModel.AllCount) = (less, all);
    }

    /// <summary>The bar takes over who is on turn.</summary>
    /// <param name="to">Where their head stands.</param>
    public void UpdateCommonSliderValue(LudoAvatarSliderItemModel turn, float to)
    {
        FillImg.Color = LudoGameSettlementCard.ColourOf((int)turn.MyPlayerSeatColor);
        MoveTo(to);
    }

    public void MoveTo(float to)
    {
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
