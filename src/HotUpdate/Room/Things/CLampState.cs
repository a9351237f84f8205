/// <summary>Whether a lamp is on. What its room's owner leaves stays, for everybody; a guest's tap is for the guest alone.</summary>
public class CLampState(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Only the exact text "off" means dark. A lamp with no saved record, or with other content,
    /// counts as lit.
    /// </summary>
    const string On = "on", Off = "off", PlainText = "1";

    CFurnitureView view;
    Lifetime asking;
    bool isGone, isOn = true;

    string CacheKey => RoomNet.GetCacheKey(SpaceId, BussinessId);

    static bool IsMine => DataManager.Instance.RoomDataModule.IsMeRoom;

    public override void InitParam()
    {
        // Once the view is known a further call does nothing, or the listener and the load handler
        // would be added twice.
        if (view != null)
            return;
        view = World.GetCFurnitureView(BussinessId, SpaceId);
        Messenger.AddListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentUpdateMessage, OnContent);
        if (view != null)
            view.OnLoadComplete += OnModel;
    }

    // A model that was used before comes as it was left.
    void OnModel()
    {
        // Destroy leaves this handler on the view, so a model may still load afterwards and must
        // change nothing.
        if (isGone)
            return;
        isOn = ContainerDataCacheHelper.GetContainerCache(CacheKey)?.Content != Off;
        Apply();
        // Ids with "sku" go by the cache alone: they are not asked for here, nor sent in
        // OnSwitched.
        if (BussinessId.Contains("sku"))
            return;
        var net = NetManager.Instance.RoomNet;
        net.GetPropContent(net.Visit.Instead(ref asking), SpaceId, BussinessId, answer => OnContent(answer.Value));
    }

    void OnContent(RoomPropContentMsg content)
    {
        // An answer that names no space is taken if its object id fits; one that names another
        // space is dropped.
        if (content?.ObjectId != BussinessId || !string.IsNullOrEmpty(content.SpaceId) && content.SpaceId != SpaceId)
            return;
        ContainerDataCacheHelper.SaveContainerCache(CacheKey, content);
        isOn = content.Content != Off;
        Apply();
    }

    /// <summary>As its owner left it.</summary>
    public void Apply()
    {
        // SwitchProp flips and can't set, so it is called only when the model differs. A non-null
        // IsLit also means the animation branch isn't reached, which is why the nulls do.
        if (view?.Go is { } model && PropSwitchHelper.IsLit(model) is { } isLit && isLit != isOn)
            PropSwitchHelper.SwitchProp(null, null, model, null, false);
    }

    /// <summary>Somebody here has tapped it.</summary>
    public void OnSwitched()
    {
        // Expects the model to be switched already and reads the new state from it. With isOn true
        // and the model now dark, isOn becomes false and an owner saves "off"; a guest stops
        // before saving.
        if (view?.Go is not { } model || PropSwitchHelper.IsLit(model) is not { } isLit || isLit == isOn)
            return;
        isOn = isLit;
        // What it was before counts no more.
        asking?.End();
        if (!IsMine || BussinessId.Contains("sku"))
            return;
        string state = isOn ? On : Off;
        ContainerDataCacheHelper.SaveContainerCache(CacheKey, new() { ObjectId = BussinessId, SpaceId = SpaceId, Content = state });
        NetManager.Instance.RoomNet.UpdatePropContent(new()
        {
            objectId = BussinessId, objectType = FunctionType.Switch, content = state, spaceId = SpaceId, type = PlainText, space_name = "",
            scene_type = (int)DataManager.Instance.RoomDataModule.RoomType,
        });
    }

    public override void Destroy()
    {
        isGone = true;
        asking?.End();
        Messenger.RemoveListener<RoomPropContentMsg>(MsgType.RoomTextBoardContentUpdateMessage, OnContent);
    }
}
