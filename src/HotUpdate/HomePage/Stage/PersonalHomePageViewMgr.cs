/*
 * Keeps the views that stand on the home page's stage, with the box, camera, shadow and bubble
 * they share, and carries a post from loading to shown. SetIndependent3DBox and SetBubble hand
 * over the stage, StartLoad opens a new Loading, and Add takes in the views. LoadFinish then
 * announces the camera's target. When the listener reports back, OnViewAllLoadFinish lays out the
 * views and the shadow and announces the end. Clear empties the stage for another post, and Leave
 * lets go of the stage itself.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;
using static PersonalHomePageStateMachine;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

public interface IPersonalHomePageView : IIndependent3DItemProvider
{
    IPersonalHomePageView Refresh(PersonalHomePageViewMgr.ViewParam viewParam);
    /// <summary>
    /// Clear calls this while it goes through Views, so an implementation must not add to or remove
    /// from that list.
    /// </summary>
    void Destroy();
}

/// <summary>Joins what stands on the page's stage, its camera and its bubble; goes from post to post.</summary>
public partial class PersonalHomePageViewMgr : Singleton<PersonalHomePageViewMgr>
{
    /// <summary>What a view of the page loads, and who hears of it.</summary>
    public class ViewParam
    {
        /// <summary>
        /// PlayerView sets both to null when it is destroyed, so a load that ends late has nobody
        /// left to tell.
        /// </summary>
        public Action OnLoadComplete, OnLoadFailed;

        /// <summary>Null on a page without posts.</summary>
        public ShowOffItem ShowOffItem;
        public ShowOffMsg Msg;
    }

    /// <summary>
    /// The shadow plane is searched for by this name under the box's scene root, so the object in
    /// the scene has to bear it.
    /// </summary>
    const string Floor = "HomePageShadowFloor(Clone)";

    /// <summary>The viewer is writing an answer.</summary>
    public bool IsEchoStatus;
    /// <summary>
    /// The order counts: ShowShadow puts the shadow under the last view's item, and
    /// CurrentIsVoiceSequence asks the first player.
    /// </summary>
    public readonly List<IPersonalHomePageView> Views = [];
    public bool ViewLoadFinish, ViewLoadFailed, HistoryCommentShow;
    public Independent3DBox Box;
    public Independent3DCameraComponent Independent3DCameraComponent;
    /// <summary>
    /// SetOffset moves these two by opposite amounts. Each use checks for null, as Leave drops them
    /// while the manager lives on.
    /// </summary>
    public SceneObject RotateRoot, OffsetRoot;
    public PersonalHomePagePropAdapter PersonalHomePagePropAdapter;
    public Transform HomePagePlaneShadow;
    public readonly int CullingMask = Layers.Mask("UI3D", "Default", "UI");
    public HomePageShowOffBubble HomePageShowOffBubble;

    /// <summary>
    /// Null until the first LoadFinish, and until then UpdateIndependent3DCameraTarget leaves the
    /// camera's settings alone. Clear doesn't reset it.
    /// </summary>
    PersonalHomePageCameraParam _cameraParam;
    /// <summary>
    /// The type last announced. Clear puts it back to -1, so that the next post announces full or
    /// half screen again even if its type is the same.
    /// </summary>
    int _cameraFovType = -1;

    /// <summary>What waits for the post that is being loaded; ends when another one is wanted.</summary>
    public Lifetime Loading { get; private set; } = new();

    public SceneObject ViewRoot => OffsetRoot;
    public PersonalHomePageDataModule PersonalHomePageDataModule => DataManager.Instance.PersonalHomePageDataModule;
    ShowOffMsg Posts => PersonalHomePageDataModule.PersonalHomePagePlayer?.GetShowOffMsg();
    public bool IsUnknownStatus => Posts?.IsUnknownStatus() ?? false;
    /// <summary>
    /// Null when the page was opened with no entry style, whatever EnterParams still holds;
    /// IsFullScreen is then false.
    /// </summary>
    IEnterMsg Opened => PersonalHomePageDataModule.EntryStyle == EntryStyle.None ? null : PersonalHomePageDataModule.EnterParams;
    public bool IsFullScreen => Opened?.IsFullScreen() ?? false;
    IEnumerable<PlayerView> Players => Views.OfType<PlayerView>();

    public void Init() => UIManager.Instance.ShowUI(UIType.PersonalHomePagePreviewPanel, this);

    /// <summary>
    /// A box without a scene root gives no shadow, so each method that touches the shadow checks
    /// for null first.
    /// </summary>
    public void SetIndependent3DBox(Independent3DBox box)
    {
        Box = box;
        Independent3DCameraComponent = box.TargetImage.SceneObject.Get<Independent3DCameraComponent>();
        box.Camera.Background = Color.White;
        box.Camera.CullingMask = CullingMask;
        HomePagePlaneShadow = box.SceneRoot == null ? null : box.SceneRoot.Transform.FindDeep(Floor);
    }

    public void SetBubble(HomePageShowOffBubble bubble) => HomePageShowOffBubble = bubble;

    public void Add(IPersonalHomePageView view)
    {
        if (view != null)
            Views.Add(view);
    }

    /// <summary>
    /// Loading ends first, so that nothing bound to it goes on while the stage is being emptied. It
    /// stays ended, and LoadFinish does nothing until StartLoad has made a new one.
    /// </summary>
    public void Clear()
    {
        Loading.End();
        _cameraFovType = -1;
        CanReadExcel = true;
        // Brings the shadow back under the box's root, since ShowShadow had hung it on the prop
        // adapter.
        ResetShadow();
        // The likes are those of the post before.
        PersonalHomePageNet.Instance.SetBarActive(false, false);
        ViewLoadFinish = ViewLoadFailed = HistoryCommentShow = false;
        foreach (var view in Views)
            view.Destroy();
        Views.Clear();
    }

    /// <summary>The stage has gone.</summary>
    public void Leave()
    {
        // Only references are dropped here; Views and Loading stay as they are. Clear has to come
        // before, because its ResetShadow still needs Box and HomePagePlaneShadow.
        Box = null;
        Independent3DCameraComponent = null;
        RotateRoot = OffsetRoot = null;
        PersonalHomePagePropAdapter = null;
        HomePagePlaneShadow = null;
        HomePageShowOffBubble = null;
    }

    /// <summary>
    /// An ended Lifetime makes LoadFinish return at once, so each load needs a new one. Ending the
    /// old one first cuts off the load before it.
    /// </summary>
    public void StartLoad()
    {
        Loading.End();
        Loading = new();
    }

    public void LoadFailed() => ViewLoadFailed = true;

    public void LoadFinish()
    {
        // The load was given up by Clear in the meantime, so its end must not move the camera or
        // mark a post as read.
        if (Loading.HasEnded)
            return;
        Messenger.Broadcast(MsgType.HomePageLoadingProgressChanged, PersonalHomePageConst.LoadFinishProgressValue);
        UpdatePersonalHomePageCameraTargetType();
        ModifiyShowOffReadState();
    }

    void UpdatePersonalHomePageCameraTargetType()
    {
        var opened = PersonalHomePageDataModule.EnterParams;
        _cameraParam = PersonalHomePageDataModule.EntryStyle == EntryStyle.RecommendDetail
            ? PersonalHomePageConst.GetPersonalHomePageCameraParamRecommendDetail()
            : PersonalHomePageConst.GetPersonalHomePageCameraParam(opened.IsMe(), IsUnknownStatus);
        // Showing the post goes on only when the listener calls OnComplete. The guard ties that
        // call to this load, so a camera move that ends after Clear doesn't finish the next post.
        Messenger.Broadcast(MsgType.HomePageCameraTargetChange, new PersonalHomePageCameraTargetTypeParam
        {
            CameraParam = _cameraParam,
            ScreenTypeParam = new()
            {
                ScreenType = IsFullScreen ? PersonalHomePageCameraScreenType.FullScreen : PersonalHomePageCameraScreenType.HalfScreen,
            },
            OnComplete = Loading.Guard(OnViewAllLoadFinish),
        });
        // The screen mode is announced only when the type differs from the last one. After Clear
        // that is -1, so a type of 2 is announced, and a second LoadFinish with 2 is not.
        if (_cameraFovType == opened.CameraFovType)
            return;
        _cameraFovType = opened.CameraFovType;
        Messenger.Broadcast(IsFullScreen ? MsgType.HomePageUIFullScreen : MsgType.HomePageUIHalfScreen);
    }

    void OnViewAllLoadFinish()
    {
        // Set before the camera is touched, because the waiting Place in SetCameraByViewParam
        // reads it and then leaves the camera alone.
        ViewLoadFinish = true;
        UpdateIndependent3DCameraTarget();
        SetOffset();
        SetActiveShadow(IsFullScreen);
        // Comes after the items have been laid out, as the shadow takes its place from the last
        // item.
        ShowShadow();
        Messenger.Broadcast(MsgType.HomePageLoadFinish);
    }

    /// <summary>Posts of the last day count as read once they stand.</summary>
    void ModifiyShowOffReadState()
    {
        // A null Opened fails this pattern too, so a page without an entry style reports nothing.
        if (Opened is not RecommendDetailEntryMsg { open_type: RecommendDetailEntryMsg.LastDay })
            return;
        if (PersonalHomePageDataModule.PersonalHomePagePlayer?.GetCurrentShowOff() is not { } post)
        {
            YLog.Error("CurrentShowOff is null");
            return;
        }
        var net = PersonalHomePageNet.Instance;
        // The mark is set here as well as sent, so showing the same post again sends nothing, and
        // the check of the whole list below already counts this post.
        if (!post.IsRead)
        {
            net.RecommendDetail.ReadShowOff(post.Userid, post.ShowOffID);
            post.IsRead = true;
        }
        var list = Posts.ShowOffListURLMsg;
        // Reading all is told once, when the last unread post has been shown. With three posts,
        // two of them read, showing the third makes TrueForAll true, and isSendReadAll2Native then
        // keeps it from being sent again.
        if (!list.isNeedSendReadAll || list.isSendReadAll2Native || !list.ShowOffList.TrueForAll(other => other.IsRead))
            return;
        net.SendReadAll24HoursShowOff(post.Userid, 1);
        list.isSendReadAll2Native = true;
    }

    public void ResetCameraTransform()
    {
        UpdateIndependent3DCameraTarget();
        SetOffset();
    }

    /// <summary>
    /// Hangs each view's item under OffsetRoot at its origin and sets the camera back to size 1
    /// without turning or scaling. With no views it changes nothing, not even the roots.
    /// </summary>
    void UpdateIndependent3DCameraTarget()
    {
        if (Views.Count == 0)
            return;
        ResetViewRoot();
        foreach (var view in Views)
            if (view.GetItem() is { } item && item != null && OffsetRoot != null)
            {
                item.Transform.SetParent(OffsetRoot.Transform, keepWorld: true);
                Reset(item.Transform);
            }
        if (_cameraParam == null || Independent3DCameraComponent == null)
            return;
        Independent3DCameraComponent.SetEnableRotate(false);
        Independent3DCameraComponent.SetEnableScale(false);
        Independent3DCameraComponent.SetNeedLimitRotate(false);
        Independent3DCameraComponent.SetSize(1);
    }

    internal static void Reset(Transform place) =>
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    void ResetViewRoot()
    {
        if (OffsetRoot != null)
            Reset(OffsetRoot.Transform);
        if (RotateRoot != null)
            Reset(RotateRoot.Transform);
    }

    /// <summary>The avatar stays where it is, and turns about its own middle.</summary>
    void SetOffset()
    {
        // With an offset of (1, h, 0), OffsetRoot ends at (-1, -h, 0) and RotateRoot at (1, h, 0).
        // If OffsetRoot hangs under RotateRoot the two cancel out, and only the point of turning
        // has moved.
        var offset = GetModelOffset();
        ResetViewRoot();
        if (OffsetRoot == null || RotateRoot == null)
            return;
        OffsetRoot.Transform.LocalPosition -= offset;
        RotateRoot.Transform.LocalPosition += offset;
    }

    /// <summary>
    /// More than a reading: the box's item is put at the world's origin and then hung under the
    /// adapter's target, where it stays. Its local position then tells where that origin lies as
    /// seen from the target; the height is replaced by a constant. Without an item or adapter the
    /// offset is zero, and both roots stay at their origin.
    /// </summary>
    Vector3 GetModelOffset()
    {
        if (Box?.Item is not { } item || item == null || PersonalHomePagePropAdapter == null)
            return Vector3.Zero;
        item.Transform.SetParent(null, keepWorld: true);
        Reset(item.Transform);
        item.Transform.SetParent(PersonalHomePagePropAdapter.target.Transform, keepWorld: true);
        return item.Transform.LocalPosition with { Y = PersonalHomePageConst.PlayerOffsetPositionY };
    }

    void ShowShadow()
    {
        if (HomePagePlaneShadow == null || Views.LastOrDefault()?.GetItem() is not { } item || item == null)
            return;
        // The item is the parent only for as long as the place is worked out: 0.1 above it, at
        // scale 20. Moving on to the adapter with the world place kept leaves the shadow there
        // without tying it to the item.
        HomePagePlaneShadow.SetParent(item.Transform, keepWorld: false);
        Reset(HomePagePlaneShadow);
        HomePagePlaneShadow.LocalScale = new(20);
        HomePagePlaneShadow.LocalPosition = new(0, 0.1f, 0);
        HomePagePlaneShadow.SetParent(PersonalHomePagePropAdapter.Transform, keepWorld: true);
    }

    void ResetShadow()
    {
        if (HomePagePlaneShadow != null && Box?.SceneRoot is { } root && root != null)
            HomePagePlaneShadow.SetParent(root.Transform, keepWorld: true);
    }

    void SetActiveShadow(bool isActive)
    {
        if (HomePagePlaneShadow != null)
            HomePagePlaneShadow.SceneObject.SetActive(isActive);
    }

    /// <summary>
    /// The data module's own message goes before the one in the list of posts. With neither of them
    /// the page counts as normal.
    /// </summary>
    public bool IsNormal() => (PersonalHomePageDataModule.PersonalHomePageNaMsg ?? Posts?.ShowOffListURLMsg?.GetNaMsg())?.IsNormal ?? true;

    /// <summary>
    /// On a page that isn't normal, shadow, sound and replay all stay as they are.
    /// </summary>
    public void OnFullScreen()
    {
        if (!IsNormal())
            return;
        SetActiveShadow(true);
        foreach (var player in Players)
            player.OnFullScreen();
    }

    public void OnHalfScreen()
    {
        if (!IsNormal())
            return;
        SetActiveShadow(false);
        foreach (var player in Players)
            player.OnHalfScreen();
    }

    /// <param name="needRolling">The words follow the voice.</param>
    public void ReplayShowOff(bool needRolling)
    {
        foreach (var player in Players)
            player.ReplayShowOff(needRolling);
    }

    public void PauseShowOff()
    {
        foreach (var player in Players)
            player.PauseShowOff();
    }

    public void EnsureVoiceStop()
    {
        if (CurrentIsVoiceSequence())
            PauseShowOff();
    }

    /// <summary>
    /// Only the first player is asked; without one the answer is false, and EnsureVoiceStop pauses
    /// nothing.
    /// </summary>
    public bool CurrentIsVoiceSequence() => Players.FirstOrDefault()?.CurrentIsVoiceSequence() ?? false;

    /// <summary>Statuses are seen from further above until they stand.</summary>
    public void SetCameraByViewParam(ViewParam viewParam)
    {
        if (viewParam.ShowOffItem?.IsStatus == true && !ViewLoadFinish)
            Loading.Run(Place());

        IEnumerator Place()
        {
            // The box may be handed over after the load has begun, so this looks again each frame.
            while (Box?.Camera == null)
                yield return null;
            // Asked a second time because loading may have finished during the wait, and the
            // camera then has its final place already.
            if (ViewLoadFinish)
                yield break;
            Box.Camera.Transform.LocalPosition = new(0, 6.29f, -16.66f);
            Box.Camera.Transform.LocalEuler = new(25, 0, 0);
        }
    }

    // The page shows nothing meanwhile.
    public void ShowLoading(PersonalHomePagePlayer player) { }
    public void HideLoading() { }
    public void ShowVersionUpdateTipsPanel() { }
}
