/*
 * Makes one bubble under a transform the caller names, without a BubbleHolder, and opens a post's
 * media on a native page. The creating methods only choose the class and kind; Make then does the
 * same steps for each. As these bubbles get no provider, they stay where the transform puts them
 * and don't follow an avatar.
 */
using System;

namespace App.Modules.Common.Player.Bubble;

/// <summary>Makes single bubbles for panels. The caller disposes them.</summary>
public static class BubbleFactory
{
    /// <summary>
    /// The test comes first because the content type is read from data in the same expression.
    /// </summary>
    public static IBubble CreateNearBubble(IBubbleContextProvider data, Transform root, BubbleCreationOptions creationOptions) =>
        data == null ? null : CreateNearBubble(data, root, creationOptions, data.GetContentType());

    /// <summary>Posts themselves have panels of their own: what is left for a bubble is to cover them, or to ask for a newer app.</summary>
    public static IBubble CreateNearBubble(IBubbleContextProvider data, Transform root, BubbleCreationOptions creationOptions, PostDataType type)
    {
        if (data == null)
            return null;
        // Asked before the type, so sensitive content is covered even when it is NoText, which
        // otherwise gets no bubble and returns null.
        if (creationOptions.isContentSensitive)
            return Make(new BubbleContentSensitive(), BubbleType.ContentSensitive, data, root, creationOptions, type);
        return type == PostDataType.NoText ? null : Make(new BubbleUnsupported(), BubbleType.Unsupported, data, root, creationOptions, type);
    }

    /// <summary>
    /// The type is set to Event whatever the data itself reports, and parame reaches the bubble as
    /// a plain object in BubbleInfo.Parame.
    /// </summary>
    public static IBubble CreateEventBubble(
        IEventBubbleContextProvider data, Transform root, BubbleCreationOptions creationOptions, BubbleEvent.BubbleEventParame parame) =>
        data == null ? null : Make(new BubbleEvent(), BubbleType.Event, data, root, creationOptions, PostDataType.Event, parame);

    static BaseBubble Make(
        BaseBubble bubble, BubbleType kind, IBubbleContextProvider data, Transform root, BubbleCreationOptions options, PostDataType type, object parame = null)
    {
        // Has to be first, as it makes the scene object that the content goes into. Kind and page
        // follow before UpdateContent, so that a subclass can already read them there.
        bubble.Create(root);
        bubble.BubbleType = kind;
        bubble.SetFromPage(options.FromPage);
        bubble.UpdateContent(new()
        {
            BubbleType = kind, Type = type, contentProvider = data, Interactable = options.bubbleModule != BubbleModuleEnum.Map,
            OriginModule = options.bubbleModule, Parame = parame,
        });
        return bubble;
    }

    /// <summary>Shows the post's picture or video on a page of the phone app.</summary>
    public static void BubbleMediaClick(BubbleInfo bubbleInfo)
    {
        var provider = bubbleInfo.contentProvider;
        // Content that can't be read as an image or video model ends the click without opening a
        // page.
        if (provider == null || PostContent.Read<PostIdeaImageVideoModel>(provider) is not { } media)
            return;
        // Both models are filled whatever the post is, and mediaType tells them apart; a live post
        // counts as video. For a video the image address also serves as its preview.
        NativePageRouter.OpenPreviewMediaPage(new()
        {
            mediaType = provider.GetContentType() is PostDataType.Live or PostDataType.Video ? "video" : "photo",
            imageModel = [new() { imageUrl = media.ImageUrl, imageWidth = media.ImageWidth, imageHeight = media.ImageHeight }],
            videoModel = new()
            {
                videoUrl = media.VideoUrl, videoWidth = media.VideoWidth, videoHeight = media.VideoHeight, videoPreviewUrl = media.ImageUrl,
            },
            content = media.ContentText,
        });
    }
}
