/*
 * Shows the place title, weather, offers and filter of the model that Update watches. The place
 * title and the weather sign exist twice: the plain set holds the current one and the set ending
 * in 2 the former, so the old can leave while the new comes in. ShowPlace fills the titles, then
 * slides them along _currentDirection, or just swaps the text when it is None. Pictures loaded
 * from the bundle have handle fields that keep them until Load replaces them or DropPictures lets
 * them go.
 */
using System.Globalization;
using System.Numerics;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

// Where the square is, what the weather is like there, and whom it shows only.
public partial class SquareMainPanel
{
    const string Sprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_square_mainPanel_sprites/";
    const float WidestPlace = 480, WidestFilter = 168;
    const int Night = 2;
    const float OldWeatherFade = 0.267f, NewWeatherFade = 0.5f, PlaceWay = 1;

    static readonly Vector2 place = new(88, -113), aside = new(-600, -120);

    /// <summary>
    /// While the first is true and the second false, the titles are still moving and OnClickRefresh
    /// asks for no new page.
    /// </summary>
    [Runtime] bool _havePlaceEffect, _placeEffectFinish;
    [Runtime] AssetHandleWrapper _handle, _handle2, _handle3;

    SquareAnim Curves => viewRef.Bg.GetOrAdd<SquareAnim>();

    static string Words(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>Names of the program's own places are keys.</summary>
    static string TitleOf(string name) => name?.Split('_').Length >= 3 ? Words(name) : name;

    internal static string TitleOf(PlaceInfo info) => info == null ? "" : info.PresentPlace ? Words("map_square_title_nearby_kivories") : TitleOf(info.PlaceName);

    void ShowPlace()
    {
        ShowOffers();
        // The old title must be read before _lastPlaceInfo is overwritten, or both labels would
        // show the new place.
        if (_lastPlaceInfo is { PlaceName: { Length: > 0 } } before)
            viewRef.TxtPlaceName2.Text = TitleOf(before);
        // Storing it even when the name is empty keeps Update from calling ShowPlace again on each
        // frame.
        _lastPlaceInfo = SquareModel.PlaceInfo;
        StopWaiting();
        if (_lastPlaceInfo is not { PlaceName: { Length: > 0 } })
            return;
        viewRef.TxtPlaceName.Text = TitleOf(_lastPlaceInfo);
        viewRef.TxtPlaceNameLayOut.Enabled = viewRef.TxtPlaceName.PreferredWidth > WidestPlace;
        viewRef.TxtPlaceName2LayOut.Enabled = viewRef.TxtPlaceName2.PreferredWidth > WidestPlace;
        // Without a direction, as on the first load or after a button, there is no side to slide
        // from, so the icon shows at once.
        if (_currentDirection == RefreshDirection.None)
        {
            viewRef.PlaceIcon.SceneObject.SetActive(true);
            return;
        }
        viewRef.PlaceIcon.SceneObject.SetActive(false);
        (_havePlaceEffect, _placeEffectFinish) = (true, false);
        LetOldPlaceGo();
        LetNewPlaceCome();
    }

    /// <summary>What else one may want here.</summary>
    void ShowOffers()
    {
        if (SquareModel.EnterMapSquareParameters?.SquarePlimmoActivityMsg?.ItemInfo != null)
            viewRef.BtnPlimmoActivity.SceneObject.SetActive(true);
        // Without a module or model the pattern fails, so the hint stays hidden unless permission
        // is known to be missing.
        bool isLost = SquareClusterMgr.Instance.GetAmusementParkMdu()?.Model is { IsPermissions: false };
        viewRef.LocationArea.SetActive(isLost);
        // Somebody without a post has a bubble of their own that asks for one.
        viewRef.BoopBubbleArea.SetActive(!isLost && SquareModel.CheckOwnSquareUser() == "");
    }

    static float WidthOf(Label text) => System.Math.Min(text.PreferredWidth, WidestPlace);

    void LetOldPlaceGo()
    {
        float height = System.Math.Max(viewRef.TxtPlaceName.PreferredHeight, viewRef.TxtPlaceName2.PreferredHeight);
        float width = System.Math.Max(WidthOf(viewRef.TxtPlaceName), WidthOf(viewRef.TxtPlaceName2));
        // Keeps the new title off at the side until LetNewPlaceCome gives it its start, so this
        // method must run first.
        viewRef.UpperLeft.Get<RectTransform>().AnchoredPosition = aside;
        viewRef.UpperLeft2.SetActive(true);
        if (viewRef.WeatherRoot2.Get<CanvasGroup>() is { } weather)
        {
            weather.Alpha = 1;
            weather.TweenAlpha(0, OldWeatherFade).SetEase(Curves.weatherCurve);
        }
        if (viewRef.TxtPlaceName2.Get<CanvasGroup>() is not { } text || viewRef.UpperLeft2.Get<RectTransform>() is not { } group)
            return;
        text.Alpha = 1;
        text.TweenAlpha(0, PlaceWay);
        group.AnchoredPosition = place;
        // The switch binds tighter than the plus. Up with a height of 40 moves the old title from
        // y -113 to -153.
        group.TweenAnchoredPosition(place + _currentDirection switch
        {
            RefreshDirection.Up => new Vector2(0, -height),
            RefreshDirection.Down => new(0, height),
            RefreshDirection.Left => new(width, 0),
            _ => new(-width, 0),
        }, PlaceWay).SetEase(Curves.customCurve).OnComplete(() => viewRef.UpperLeft2.SetActive(false));
    }

    void LetNewPlaceCome()
    {
        const float Near = 20;
        if (viewRef.WeatherRoot.Get<CanvasGroup>() is { } weather)
        {
            weather.Alpha = 0;
            // Delay and fade of 0.5 each end together with the titles at 1, and the fade starts
            // after the old sign's 0.267 is over.
            weather.TweenAlpha(1, NewWeatherFade).SetDelay(NewWeatherFade).SetEase(Curves.weatherCurve);
        }
        if (viewRef.TxtPlaceName.Get<CanvasGroup>() is not { } text || viewRef.UpperLeft.Get<RectTransform>() is not { } group)
            return;
        text.Alpha = 0;
        text.TweenAlpha(1, PlaceWay);
        // Starts on the side the old title moves away from, with a gap of 20: Up with a height of
        // 40 starts at y -53 and sinks to -113.
        group.AnchoredPosition = place + _currentDirection switch
        {
            RefreshDirection.Up => new Vector2(0, viewRef.TxtPlaceName.PreferredHeight + Near),
            RefreshDirection.Down => new(0, -viewRef.TxtPlaceName2.PreferredHeight - Near),
            RefreshDirection.Left => new(-WidthOf(viewRef.TxtPlaceName) - Near, 0),
            _ => new(WidthOf(viewRef.TxtPlaceName2) + Near, 0),
        };
        group.TweenAnchoredPosition(place, PlaceWay).SetEase(Curves.customCurve).OnComplete(() =>
        {
            viewRef.UpperLeft.SetActive(true);
            _placeEffectFinish = true;
            viewRef.PlaceIcon.SceneObject.SetActive(true);
        });
    }

    void ShowWeather()
    {
        // The former weather goes to the second set with its own handle, so loading the new
        // picture does not release the one still fading.
        if (_lastWeatherInfo is { } before)
            Fill(before, viewRef.TxtWeather2, viewRef.ImgWeather2, viewRef.WeatherRoot2, ref _handle2);
        _lastWeatherInfo = SquareModel.SquareWeatherInfo;
        if (_lastWeatherInfo is { } now)
            Fill(now, viewRef.TxtWeather, viewRef.ImgWeather, viewRef.WeatherRoot, ref _handle);
        else
            viewRef.WeatherRoot.SetActive(false);
    }

    static void Fill(SquareWeatherInfo weather, Label text, Image sign, SceneObject root, ref AssetHandleWrapper kept)
    {
        text.Text = weather.Temperature.ToString(CultureInfo.InvariantCulture) + "°C";
        // Order matters: rain and snow keep their picture at night, while sunny at night becomes
        // cloudy_night, and an unknown word by day becomes cloudy.
        sign.Sprite = Load(weather.Weather switch
        {
            "rain" or "rainstorm" or "snow" => weather.Weather,
            _ when SquareTimePeriodHelper.GetCurrentTimePeriod() == Night => "cloudy_night",
            "sunny" => "sunny",
            _ => "cloudy",
        }, ref kept);
        root.SetActive(true);
    }

    /// <summary>
    /// The caller passes the handle field that belongs to its image. The new handle is taken before
    /// the old one is released, so asking for the same picture again does not leave it without a
    /// holder in between.
    /// </summary>
    static Sprite Load(string name, ref AssetHandleWrapper kept)
    {
        var before = kept;
        kept = ResourcesMgr.LoadAssetSyncByHandle<Sprite>(Sprites + name + ".png");
        before?.Release();
        return kept.GetAssetObject<Sprite>();
    }

    void DropPictures()
    {
        foreach (var handle in new[] { _handle, _handle2, _handle3 })
            handle?.Release();
        (_handle, _handle2, _handle3) = (null, null, null);
    }

    void ShowFilter(FilterInfo filter)
    {
        const int Keyword = 2, MostKinds = 3;
        if (filter == null)
        {
            viewRef.FilterRoot.SceneObject.SetActive(false);
            return;
        }
        if (filter.screen_type is < 1 or > MostKinds)
            return;
        if (filter.screen_type == Keyword)
        {
            // Another filter's picture may still be on its way.
            viewRef.FilterIcon.ShowFromUrl(null);
            (viewRef.FilterIcon.Enabled, viewRef.FilterIcon.Sprite) = (true, Load("keyword_icon", ref _handle3));
        }
        else if (!string.IsNullOrEmpty(filter.icon_url))
            viewRef.FilterIcon.ShowFromUrl(filter.icon_url);
        var title = viewRef.FilterTitle;
        title.Text = TitleOf(filter.dip_key);
        // Measured after the text is set. A title 200 wide is held to 168; for one 120 wide the
        // limit is switched off.
        if (title.Get<LayoutElement>() is { } size)
            (size.Enabled, size.PreferredWidth) = (title.PreferredWidth > WidestFilter, WidestFilter);
        viewRef.FilterRoot.SceneObject.SetActive(true);
    }
}
