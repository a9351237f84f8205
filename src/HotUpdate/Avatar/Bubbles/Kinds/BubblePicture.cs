/*
 * Shows the picture of a post. UpdateContent picks one address according to the post's type, and
 * SetImageUrl loads it from the web or from a local file. A tap is passed to BubbleFactory and
 * then broadcast.
 */
using System.Linq;

namespace App.Modules.Common.Player.Bubble;

public class BubblePicture : BaseBubble
{
    string _currentImageUrl;
    BubblePictureMono view;

    public string CurrentImageUrl => _currentImageUrl;

    protected override void Init()
    {
        Make(BubbleConfig.PicturePath);
        view = m_GameObjet.GetOrAdd<BubblePictureMono>();
        view.Init(OnClick, Unfold);
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        // Dispose sets the view to null, so an update that comes later stops here.
        if (view == null)
            return;
        var provider = bubbleInfo.contentProvider;
        // A post with several photos shows the first. Other types give null, which SetImageUrl
        // ignores, so the earlier picture stays.
        SetImageUrl(provider?.GetContentType() switch
        {
            PostDataType.Photo or PostDataType.Live or PostDataType.Video => PostContent.Read<PostIdeaImageVideoModel>(provider)?.ImageUrl,
            PostDataType.MultiPhoto => PostContent.Read<PostIdeaModel>(provider)?.UrlList?.FirstOrDefault()?.ImageUrl,
            _ => null,
        });
        view.SetTheFoldedShow(IsCurFolded());
    }

    void SetImageUrl(string url)
    {
        // An unchanged address isn't loaded again.
        if (string.IsNullOrEmpty(url) || url == _currentImageUrl)
            return;
        _currentImageUrl = url;
        // A local path is tried only for the current user's own posts.
        if (LocalPictures.IsWeb(url))
            view.SetImage(url);
        else if (DataManager.IsMe(m_Data.contentProvider.GetUserId()))
            view.SetImageFromLocalPath(url);
    }

    void OnClick()
    {
        BubbleFactory.BubbleMediaClick(m_Data);
        Messenger.Broadcast(MsgType.BubblePictureClick);
    }

    public override void Dispose()
    {
        _currentImageUrl = null;
        if (view != null)
            view.Dispose();
        view = null;
        base.Dispose();
    }
}
