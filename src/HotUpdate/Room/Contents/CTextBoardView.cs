/*
 * Puts a board's words on the model's WorldLabel and tints its paper. InitParam subscribes to the
 * two board messages and waits for the furniture view to load; InnerSetup then finds label and
 * paper, shows the cached content and asks the server for the current one. Answers and messages
 * alike end in BoardContentUpdateMsg or Forget, which keep the cache up to date but leave the
 * shown words alone while HasDraft is set. PublishContent sends the draft and ends that state;
 * Destroy unsubscribes and blanks the board.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>A board with words of its owner's, on paper of a colour that goes with them.</summary>
public class CTextBoardView(string uid) : RoomBaseComponent(uid)
{
    const string Paper = "text", PlainText = "1";

    readonly List<Material> _boardMaterial = [];
    CFurnitureView view;
    WorldLabel label;
    Lifetime asking;
    /// <summary>
    /// A load or a publish may still finish after Destroy: InnerSetup then does nothing, and
    /// PublishContent asks for no new text.
    /// </summary>
    bool isGone;

    public RoomPropContentMsg ContentMsg { get; private set; }

    /// <summary>Somebody writes on it: what they wrote isn't saved yet.</summary>
    public bool HasDraft { get; private set; }

    /// <summary>
    /// They outlive the draft, since publishing clears only HasDraft; go by that flag to know
    /// whether they count.
    /// </summary>
    string _draftContent = "", _draftBackgroundColor = "";

    public FurnitureInfo Info => view?.Info;
    public FurnitureConf Conf => view?.Conf;

    string CacheKey => RoomNet.GetCacheKey(SpaceId, BussinessId);

    public override bool IsComplete() => label != null && Info != null && Conf != null;

    public override void InitParam()
    {
        // Once a view is held, a further call must not add the listeners and the load handler
        // again.
        if (view != null)
            return;
        view = World.GetCFurnitureView(BussinessId, SpaceId);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentUpdateMessage, BoardContentUpdateMsg);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentDeleteMessage, BoardContentDeleteMsg);
        if (view != null)
            view.OnLoadComplete += InnerSetup;
    }

    void InnerSetup()
    {
        if (isGone || view.Go is not { } model)
            return;
        label = model.GetInChildren<WorldLabel>(true);
        if (label == null)
        {
            YLog.Error("no place for words on " + Conf?.asset_id);
            return;
        }
        // SharedMaterials is tested first, so Materials is read only from renderers that have
        // paper.
        foreach (var renderer in model.GetAllInChildren<MeshRenderer>(true))
            if (renderer.SharedMaterials.Any(IsPaper))
                _boardMaterial.AddRange(renderer.Materials.Where(IsPaper));
        SetContent(ContainerDataCacheHelper.GetContainerCache(CacheKey));
        GetTextFromServer();

        static bool IsPaper(Material material) => material?.Name.Contains(Paper) == true;
    }

    /// <param name="content">Null for an empty board.</param>
    public void SetContent(RoomPropContentMsg content)
    {
        ContentMsg = content;
        Show(content?.Content, content == null ? "" : ColorOf(content));
    }

    /// <returns>Null when it says nothing of a colour.</returns>
    public static string ColorOf(RoomPropContentMsg content) =>
        content?.ClientContent is { Count: > 0 } looks ? looks.GetValueOrDefault(ContainerConstants.TextBoardColorKey)?.ToString() ?? "" : null;

    /// <summary>
    /// A null color leaves the paper as it is, and ColorOf gives null for content without any
    /// ClientContent entries: such a message changes the words and keeps the earlier tint. A string
    /// that parses tints the paper, and one that doesn't turns it white.
    /// </summary>
    void Show(string text, string color)
    {
        // A message that comes before the label is found isn't lost: BoardContentUpdateMsg has
        // cached it, and InnerSetup shows it from there.
        if (label == null)
            return;
        label.Text = text ?? "";
        if (color == null)
            return;
        var paper = Color.TryParse(color, out var parsed) ? parsed : Color.White;
        foreach (var material in _boardMaterial)
            material.SetColor("_BaseColor", paper);
    }

    public void GetTextFromServer()
    {
        var net = NetManager.Instance.RoomNet;
        net.GetPropContent(net.Visit.Instead(ref asking), SpaceId, BussinessId, answer =>
        {
            // A value goes the same way as an update message, a good answer without one empties
            // cache and board, and a failed one changes nothing, so cached words stay up.
            if (answer.Value is { } found)
                BoardContentUpdateMsg(found);
            else if (answer.IsGood)
                Forget();
        });
    }

    void Forget()
    {
        ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
        if (!HasDraft)
            SetContent(null);
    }

    /// <summary>
    /// Messages name no listener, so the ids decide. One without a SpaceId counts by its object id
    /// alone; one with a SpaceId must match both.
    /// </summary>
    bool IsMine(RoomPropContentMsg content) => content?.ObjectId == BussinessId && (string.IsNullOrEmpty(content.SpaceId) || content.SpaceId == SpaceId);

    public void BoardContentUpdateMsg(RoomPropContentMsg content)
    {
        if (!IsMine(content))
            return;
        ContainerDataCacheHelper.SaveContainerCache(CacheKey, content);
        // With a draft open only ContentMsg moves on; it is what PublishContent puts back if
        // saving fails.
        if (HasDraft)
            ContentMsg = content;
        else
            SetContent(content);
    }

    public void BoardContentDeleteMsg(RoomPropContentMsg content)
    {
        if (IsMine(content))
            Forget();
    }

    /// <summary>Here only, until it is published.</summary>
    public void UpdateTextBoardContent(string text, string boardColor)
    {
        if (string.IsNullOrEmpty(text))
            return;
        (HasDraft, _draftContent, _draftBackgroundColor) = (true, text, boardColor);
        // Show skips the paper for null, so a draft without a colour passes an empty string to
        // have it painted anew.
        Show(text, boardColor ?? "");
    }

    /// <summary>
    /// Works on this device only: nothing is sent, and HasDraft and the draft's strings stay as
    /// they are.
    /// </summary>
    public void UpdateTextBoardToDefault()
    {
        ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
        SetContent(null);
    }

    public void GetDraftAndBackgroundColor(out string text, out string color) => (text, color) = (_draftContent, _draftBackgroundColor);

    /// <param name="onFinish">Whether everybody sees it now, and by which id it is reviewed.</param>
    public void PublishContent(Action<bool, string> onFinish)
    {
        if (!HasDraft)
        {
            onFinish?.Invoke(true, null);
            return;
        }
        UIManager.Instance.showWaiting();
        NetManager.Instance.RoomNet.UpdatePropContent(new()
        {
            objectId = BussinessId, objectType = FunctionType.TextBoard, content = _draftContent, spaceId = SpaceId,
            scene_type = (int)DataManager.Instance.RoomDataModule.RoomType, type = PlainText, space_name = "",
            clientContent = new() { [ContainerConstants.TextBoardColorKey] = _draftBackgroundColor },
        }).completedResult += saved =>
        {
            UIManager.Instance.hideWaiting();
            // The draft ends on success and failure alike. It must end before GetTextFromServer,
            // whose answer would otherwise reach ContentMsg but not the board.
            HasDraft = false;
            if (saved.Error == null)
            {
                // The cached words are older than this publish. The server's answer fills cache
                // and board again.
                ContainerDataCacheHelper.RemoveContainerCache(CacheKey);
                if (!isGone)
                    GetTextFromServer();
            }
            else
            {
                UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
                SetContent(ContentMsg);
            }
            onFinish?.Invoke(saved.Error == null, saved.Result?.AuditBusinessId);
        };
    }

    public override void Destroy()
    {
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentUpdateMessage, BoardContentUpdateMsg);
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentDeleteMessage, BoardContentDeleteMsg);
        isGone = true;
        asking?.End();
        // The next one to use the model must not say this.
        Show("", "");
    }
}
