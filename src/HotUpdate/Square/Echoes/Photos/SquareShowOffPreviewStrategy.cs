/*
 * Opens photos on the square in the shared preview and supplies what that preview needs to know
 * about their post. TryOpen goes from the touched object up to a photo and its owner, builds the
 * strategy from that owner and enters the preview. The constructor keeps the owner's square item,
 * from which the post id, the owner's user id and the position for a report are read.
 */
namespace HotUpdate.Application.Module._Common.Container.Module.Square;

public class ContainerParams
{
    /// <summary>Of whoever the thing belongs to.</summary>
    public SquareViewDataComponent SquareViewDataComponent;
}

/// <summary>A photo that somebody on a square holds or has beside them, seen from near.</summary>
public class SquareShowOffPreviewStrategy : PostPhotoPreviewStrategy
{
    public enum From { None, SquareFocus }

    readonly object _item;

    public SquareShowOffPreviewStrategy(ContainerParams containerParams)
    {
        _item = containerParams?.SquareViewDataComponent is { } owner && owner != null ? owner.SquareItem : null;
        // The order matters: an EchoListInfo with an answer id uses that id, and one with an empty
        // id goes on to the next case. Without an owner the item is null, and so is ShowOffId.
        ShowOffId = _item switch
        {
            EchoListInfo { echo_show_off_id: { Length: > 0 } echo } => echo,
            SquareShowOffInfo post => post.ShowOffId,
            _ => null,
        };
    }

    public override string ShowOffId { get; }

    protected override string Owner => Post?.UserId ?? "";

    SquareShowOffInfo Post => _item as SquareShowOffInfo;

    protected override void Entered() => GlobalNet.MuteChange(true);

    protected override void Deleted() => Messenger.Broadcast(MsgType.ContainerDeletePhoto, ShowOffId);

    /// <summary>
    /// Without a post the position is a lone comma, which keeps the form of two values with both
    /// empty.
    /// </summary>
    protected override void Report(string objectId, string content) => ReportExamineMdu.Instance.MReportCtrl.Report(
        ReportProcessKey.Report_Poi_Container_Brand, new Report_Poi_Container_Brand_ContainerModel
        {
            contentId = "", pushScene = PostScene.ToString(), poiSpaceId = "", showOffId = ShowOffId, businessId = objectId,
            pushPosition = Post is { } post ? EchoReports.Position(post.Lon, post.Lat) : ",",
        }, Post?.UserId);

    public override void Exit()
    {
        foreach (var panel in new[] { UIType.ContainerPhotoPreviewPanel, UIType.ContainerTextPreviewPanel, UIType.ContainerMusicPreviewPanel })
            UIManager.Instance.CloseUI(panel);
    }

    /// <summary>False when it isn't a photo that was touched.</summary>
    public static bool TryOpen(Transform touched)
    {
        // The touch may hit a child of the photo, so the parents are searched, first for the
        // furniture, then from there for the component that knows the owner. Other furniture, or a
        // photo without an owner, gives false, and the caller can treat the touch as one on a
        // person.
        if (touched == null || touched.GetInParents<Furniture>(true).Alive() is not { } thing || thing is not (PhotoFrame or PhotoBoard)
            || thing.Transform.GetInParents<SquareViewDataComponent>(true).Alive() is not { } owner)
            return false;
        ContainerMod.EnterPreview(new SquareShowOffPreviewStrategy(new() { SquareViewDataComponent = owner }).BuilderPhotoStrategy(thing, From.SquareFocus), false);
        return true;
    }
}
