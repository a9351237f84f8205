/*
 * Keeps two avatars for a page, one for ordinary posts and one for statuses, and dresses the right
 * one for the current post. Load clears both and makes the ordinary one, hidden. Refresh then
 * chooses by the post, hands a view to the page's manager and starts a routine that puts the
 * avatar on the stage as soon as the stage exists. Only when the view has loaded are the two
 * switched, so isNewPlayer decides which of them is seen.
 */
using System;
using System.Collections;
using System.Numerics;
using App.Data.Models;

/// <summary>
/// Keeps the avatars of an opening: from post to post they change clothes instead of being made anew.
/// Statuses have one of their own, made with the first of them.
/// </summary>
public class PersonalHomePageResRetainPlayerMgr : Singleton<PersonalHomePageResRetainPlayerMgr>
{
    /// <summary>
    /// Found by names, so renaming an object on this path leaves PutOnStage waiting frame after
    /// frame.
    /// </summary>
    const string Place = "sc_homepage_HomePageStart(Clone)/Independent3D(Clone)/"
        + "PersonalHomePagePropAdapter(Clone)/content/RotateRoot/OffsetRoot";

    readonly EtPlayer _etPlayer = new(), _newEtPlayer = new();
    bool isNewPlayer;

    public PersonalHomePageDataModule PersonalHomePageDataModule => DataManager.Instance.PersonalHomePageDataModule;

    /// <summary>The one that shows.</summary>
    public EtPlayer EtPlayer => isNewPlayer ? _newEtPlayer : _etPlayer;

    public void Init() => Load();

    public void Load()
    {
        Clear();
        Make(_etPlayer);
    }

    static void Make(EtPlayer player)
    {
        player.CreatePlayer(Game.HomePageWorld, null, null, null);
        // Hidden until Refresh has dressed it; Show turns it on when loading is complete.
        if (player.m_GameObjet is { } model && model != null)
            model.SetActive(false);
    }

    public void Clear()
    {
        _etPlayer.OnDestroy();
        _newEtPlayer.OnDestroy();
        // Makes EtPlayer point to the ordinary avatar again, the only one that Load makes.
        isNewPlayer = false;
    }

    public string GetOwnerId() => EtPlayer.etAvatar?.data.uid;

    /// <summary>
    /// Asks about the ordinary avatar only. The one for statuses may not exist yet, and that
    /// doesn't count as unfinished.
    /// </summary>
    public bool IsPreLoadAllFinished() => _etPlayer.m_GameObjet is { } model && model != null;

    public void Refresh()
    {
        if (PersonalHomePageDataModule.PersonalHomePagePlayer is not { } player)
            return;
        var views = PersonalHomePageViewMgr.Instance;
        var param = new PersonalHomePageViewMgr.ViewParam { ShowOffItem = player.GetCurrentShowOff(), Msg = player.GetShowOffMsg(),
            OnLoadFailed = views.LoadFailed };
        // A missing post is allowed for an unknown status alone, which is shown without one. In
        // other cases nothing has been changed yet when this returns.
        if (param.ShowOffItem == null && !param.Msg.IsUnknownStatus())
        {
            YLog.Error("PersonalHomePageResRetainPlayerMgr item is null");
            return;
        }
        // With no post the comparison gives false, so an unknown status without one wears the
        // ordinary avatar.
        isNewPlayer = param.ShowOffItem?.IsStatus == true;
        if (isNewPlayer && _newEtPlayer.etAvatar == null)
            Make(_newEtPlayer);
        var view = new PlayerView(player.GetCurrentEquipments(), EtPlayer);
        views.Add(view);
        views.Loading.Run(PutOnStage(view));
        bool isUnknown = param.Msg.IsUnknownStatus();
        Messenger.Broadcast(MsgType.HomePageIsUnknownStatus, isUnknown);
        if (isUnknown)
            PersonalHomePageDataModule.RemoveRecordData();
        // Set before view.Refresh, so that it is in place even if loading ends at once. It reads
        // isNewPlayer when it runs, not when it is made, so a later Refresh has the last word on
        // who is shown.
        param.OnLoadComplete = () =>
        {
            Show(_etPlayer, !isNewPlayer);
            Show(_newEtPlayer, isNewPlayer);
            views.LoadFinish();
        };
        view.Refresh(param);
        views.SetCameraByViewParam(param);
    }

    static void Show(EtPlayer player, bool isShown)
    {
        if (player.m_GameObjet is not { } model || model == null)
            return;
        model.SetActive(isShown);
        player.etAvatar.HideClothingEffects();
    }

    static IEnumerator PutOnStage(PlayerView view)
    {
        Transform place;
        // The scene may still be loading, so this looks again in each frame. The path runs through
        // the prop adapter, which therefore exists before the camera's message below is sent.
        while ((place = Game.HomePageWorld.Root.Transform.Find(Place)) == null)
            yield return null;
        var data = DataManager.Instance.PersonalHomePageDataModule;
        if (data.EntryStyle == PersonalHomePageDataModule.EntryStyleEnum.RecommendDetail)
            Messenger.Broadcast(MsgType.HomePageCameraTargetChange, new PersonalHomePageCameraTargetTypeParam
            {
                CameraParam = PersonalHomePageConst.GetPersonalHomePageCameraParamRecommendDetail(),
                ScreenTypeParam = new() { ScreenType = PersonalHomePageCameraScreenType.FullScreen },
            });
        if (view.GetItem() is not { } avatar || avatar == null)
            yield break;
        // Takes on the parent's place instead of keeping its own in the world; the Reset that
        // follows works on the avatar in its new parent.
        avatar.Transform.SetParent(place, keepWorld: false);
        PersonalHomePageViewMgr.Reset(avatar.Transform);
    }
}
