/*
 * Asks over the network whether to show a floating hint bubble, dresses it in the colours of the
 * current skin and handles its two buttons. The skin check calls AskForHint, and the answer comes
 * back in a callback that shows the bubble. Both buttons run through EndHint, which stores the
 * closed mark that AskForHint reads first, so following the hint silences it just as closing it
 * does.
 */
using System;

namespace KivoroFramework;

// The way to people whom nobody knows yet, for whoever hasn't met them.
public partial class IntimateSquareFocusPanel
{
    const int FloatingByHint = 3, FloatingRoute = 2;
    const float HintWidth = 502, GoPadding = 80, HintGap = 24;

    static bool CameFromStatus => SquareDiskCacheHelper.CheckCanShowFloatingHintBubbleFromStatusPost();

    void AskForHint()
    {
        // The closed mark alone ends it; otherwise one of the two flags, from the status entry or
        // from dressing up, is enough to go on.
        if (SquareDiskCacheHelper.CheckIsFloatingHintBubbleClosed() || !CameFromStatus && !SquareDiskCacheHelper.CheckCanShowFloatingHintBubbleFromDress())
            return;
        SquareMdu.SquareNetGroup.IntimateSquareNet.GetFloatingNewUserInfo((isSuccess, isNew) =>
        {
            // The panel may be gone by the time the answer arrives, so this is checked before
            // viewRef is touched.
            if (this == null || !isSuccess || !isNew)
                return;
            IntimateSquareTrackHelper.ShowFloatingHintBubble(CameFromStatus);
            viewRef.FloatingHintBubble.SetActive(true);
            DressHint();
        });
    }

    void DressHint()
    {
        bool isNight = skinType == SkinType.Night;
        (viewRef.ImgBg.Color, viewRef.ImgGo.Color) = isNight ? (black, Color.White) : (Color.White, black);
        (viewRef.TxtDes.Color, viewRef.TxtGo.Color) = isNight ? (Color.White, black) : (black, Color.White);
        viewRef.BtnFloatingBubbleClose.Get<Image>().Color = isNight ? Color.White : nearBlack.WithAlpha(.6f);
        bool isFirst = Random.Shared.NextSingle() < .5f;
        // With another gender, or without a record, the sprites are read and written back, so the
        // bubble keeps the pictures it has.
        var (sex, head) = UserRecord?.Gender switch
        {
            1 => (viewRef.SexWomanIcon, isFirst ? viewRef.ProfileFemale1 : viewRef.ProfileFemale2),
            2 => (viewRef.SexManIcon, isFirst ? viewRef.ProfileMale1 : viewRef.ProfileMale2),
            3 => (viewRef.SexWomanIcon, isFirst ? viewRef.ProfileOther1 : viewRef.ProfileOther2),
            _ => (viewRef.ImgSex.Sprite, viewRef.ImgHead.Sprite),
        };
        (viewRef.ImgSex.Sprite, viewRef.ImgHead.Sprite) = (sex, head);
        var words = viewRef.TxtDes.Rect;
        // The text takes what the button leaves: with a preferred button text width of 60 it gets
        // 502 - (60 + 80) - 24 = 338.
        words.SizeDelta = words.SizeDelta with { X = HintWidth - (viewRef.TxtGo.PreferredWidth + GoPadding) - HintGap };
    }

    void CloseHint()
    {
        IntimateSquareTrackHelper.ClickFloatingHintBubbleCloseBtn(CameFromStatus);
        EndHint();
    }

    void FollowHint()
    {
        IntimateSquareTrackHelper.ClickFloatingHintBubbleGoBtn(CameFromStatus);
        EndHint();
        NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, new PageRouterObjParams
        {
            routePath = "unityContainerPage",
            @params = new() { ["sceneName"] = "FloatingScene", ["sceneData"] = new { enterType = FloatingByHint, routeType = FloatingRoute } },
        });
    }

    void EndHint()
    {
        viewRef.FloatingHintBubble.SetActive(false);
        SquareDiskCacheHelper.SetIsFloatingHintBubbleClosed();
    }
}
