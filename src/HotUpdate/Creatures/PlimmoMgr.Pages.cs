using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Common.Localization;

// What the pages of creatures have in common, and the ways between them.
public partial class PlimmoMgr
{
    const string Scene = "PlimmoWorld", TryAgain = "global_content_general_tryagain";

    public class OpenDetailParams
    {
        /// <summary>0 to look at it, 1 when it has just been called, 2 when it was paid for.</summary>
        public int effectType;

        /// <summary>Whether the card has a back.</summary>
        public bool NeedFlip;

        public string AssetID, ObjectID, UrlImage;
    }

    public class PlimmoSortCityInfo
    {
        public string nameKey, osmId;
    }

    /// <summary>By country.</summary>
    public readonly Dictionary<string, List<PlimmoSortCityInfo>> dictSortCityMenu = [];

    /// <summary>What the ways to live on a land are called there, by country.</summary>
    public readonly Dictionary<string, List<PlimmoNet.PlimmoMenuConfItem>> dictRegionSortMenu = [];

    /// <summary>What it costs not to wait, once it is known.</summary>
    public PlimmoNet.RequestGetPlimmoQuickGetSkuInfoMsg quickGetSkuInfoMsg;

    /// <summary>What of the book is shown.</summary>
    public PlimmoNet.RequestGetHandBookListMsg.RequestParam handBookSortParam = new();

    /// <summary>Where the user was when a page asked last.</summary>
    public PlimmoNet.PlimmoCurrent current;

    Lifetime opening, locating;

    /// <summary>While the page of one's own creatures is in front.</summary>
    Lifetime visit = new();

    static UIManager Panels => UIManager.Instance;

    public void InitHandBookSortParam()
    {
        handBookSortParam = new();
        dictRegionSortMenu.Clear();
    }

    public bool IsSortFilter => handBookSortParam is { } wish && (wish.owned != 0 || !string.IsNullOrEmpty(wish.rarity) || !string.IsNullOrEmpty(wish.color));

    /// <summary>The first two by name, the others as a number.</summary>
    public string GetSortCityName(string country, string osmIds)
    {
        var chosen = (osmIds ?? "").Split(',');
        var names = dictSortCityMenu.GetValueOrDefault(country ?? "", []).Where(city => chosen.Contains(city.osmId))
            .Select(city => LanguageManager.Instance.GetStringForKey(city.nameKey)).ToList();
        return string.Join(", ", names.Take(2)) + (names.Count > 2 ? $", +{names.Count - 2}" : "");
    }

    /// <param name="page">Nobody's card opens once it has ended.</param>
    public void Init(Lifetime page) => visit = page;

    /// <summary>Asks what there is to know of one of the user's creatures, and shows its card. The newest wish counts.</summary>
    /// <param name="done">Run once, whatever comes.</param>
    public void OpenDetail(OpenDetailParams wish, Action done)
    {
        opening?.End();
        // Called at the last moment, it has come all the same.
        if (visit.HasEnded)
        {
            done?.Invoke();
            return;
        }
        var life = opening = visit.Part();
        // Whoever shows that something is loading has to hear of it also when another wish comes first, or the page is left.
        life.OnEnd(Tell);
        Panels.CloseUI(UIType.PlimmoErrorPanel, null, true);
        PlimmoNet.Instance.OwnDetail.Post(life, new() { asset_id = wish.AssetID, object_id = string.IsNullOrEmpty(wish.ObjectID) ? null : wish.ObjectID }, answer =>
        {
            Tell();
            Panels.CloseUI(UIType.PlimmoErrorPanel, null, true);
            if (answer.IsGood)
            {
                Panels.CloseUI(UIType.PlimmoDetailPanel, null, true);
                Panels.ShowUI(UIType.PlimmoDetailPanel, new PlimmoDetailPanelParams
                {
                    effectType = wish.effectType, NeedFlip = wish.NeedFlip, AssetID = wish.AssetID, UrlImage = wish.UrlImage, OwnDetailURLMsg = answer.Value,
                });
                return;
            }
            Panels.ShowUI(UIType.PlimmoErrorPanel, new PlimmoErrorPanelParams
            {
                NetError = !NetUtility.IsNetworkReachability(), LoadFailed = true, OnReloadAction = () => OpenDetail(wish, null),
            });
        });

        void Tell()
        {
            var first = done;
            done = null;
            first?.Invoke();
        }
    }

    /// <summary>The card that couldn't be loaded isn't wanted any more: it doesn't open later by itself.</summary>
    public void StopOpening() => opening?.End();

    /// <summary>Nothing that was asked for opens any more.</summary>
    public void Clear()
    {
        opening?.End();
        locating?.End();
        foreach (var panel in (UIType[])[UIType.PlimmoDetailPanel, UIType.PlimmoUnlockPanel, UIType.PlimmoPayPanel, UIType.PlimmoBookPanel,
            UIType.PlimmoErrorPanel, UIType.PlimmoSortPanel, UIType.PlimmoIllustratedDetailPanel, UIType.PlimmoAllSortPanel, UIType.LocationRequestPanel])
            Panels.CloseUI(panel, null, true);
    }

    /// <summary>Finds out where the user is, once they let it be known.</summary>
    /// <param name="then">Told false when nobody knows.</param>
    public void Locate(Lifetime life, Action<bool> then) => MapHelper.GetLocationDetailInfoFromNative(0, 0, null, (isKnown, here) =>
    {
        if (life.HasEnded)
            return;
        if (isKnown)
            current = new()
            {
                lon = here.longitude.ToString(CultureInfo.InvariantCulture), lat = here.latitude.ToString(CultureInfo.InvariantCulture), country_code = here.CountryCode,
            };
        then(isKnown);
    });

    /// <summary>Who lives around here. Asks for leave to know where that is.</summary>
    public async void OpenNearPanel(string scene)
    {
        locating?.End();
        var life = locating = new();
        Panels.ShowLoading();
        life.OnEnd(Panels.HideLoading);
        var leave = await AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Location, Scene);
        if (!leave.IsValid || leave.Result is not (AuthorizationStatus.Granted or AuthorizationStatus.Limited))
            life.End();
        // Whoever has gone elsewhere meanwhile stays there.
        if (life.HasEnded)
            return;
        Locate(life, isKnown =>
        {
            life.End();
            if (isKnown)
                NativeUtil.OpenPlimmoNear(Json.Write(new EnterPlimmoNearMsg
                {
                    screen = new() { Lon = current.lon, Lat = current.lat, CountryCode = current.country_code },
                }), string.IsNullOrEmpty(scene) ? Scene : scene);
            else
                Panels.ShowMessageWithKey(TryAgain);
        });
    }

    /// <summary>To the user's room, where creatures are placed. The way back leads to where one was.</summary>
    /// <param name="asset">The one to invite; null when nobody was chosen.</param>
    public void InviteToKZone(string asset, string image = null) =>
        NativeUtil.OpenPersonalRoomSpace(DataManager.GetMyUid(), asset, image, openPlimmoEdit: true, previousPage: Scene);

    /// <summary>Lets the user choose one of four orders, counted from 1.</summary>
    public void Sort(Action<int> chosen, int current)
    {
        Panels.ShowUI(UIType.PlimmoSortPanel, Choose(1), Choose(2), Choose(3), Choose(4), current);

        Action Choose(int order) => () =>
        {
            Panels.CloseUI(UIType.PlimmoSortPanel);
            chosen(order);
        };
    }
}
