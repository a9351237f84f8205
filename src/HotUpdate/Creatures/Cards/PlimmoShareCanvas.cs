/*
 * Fills a card for sharing, either with a group of creatures or with a single one, and says when
 * it can be used. What to show is handed over in static fields, so SetData has to come before
 * Fill. Fill lets InitShareInfo choose the layout and waits for the pictures, then for a few more
 * frames, and only then calls ready.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using App.Common.Localization;
using Extension;

/// <summary>All creatures from somewhere, as one shares them.</summary>
public class PlimmoGroupData
{
    public string GroupName;
    public int PlimmoCount;
    public List<string> PlimmoIcons;
}

/// <summary>One creature, as one shares it.</summary>
public class SinglePlimmoData
{
    public string PlimmoIcon, PlimmoName, CountryName, UserName, LocationName;
}

/// <summary>The picture of one creature, or of several, that goes to others.</summary>
public class PlimmoShareCanvas : Behaviour, IShareCard
{
    const int LayoutTicks = 3;

    /// <summary>
    /// At most one of the two is set, since either SetData clears the other; data left from an
    /// earlier card can't win over newer data.
    /// </summary>
    static PlimmoGroupData plimmoGroupData;
    static SinglePlimmoData singlePlimmoData;

    static PlimmoShareCanvas() => TestReset.Register(static () => (plimmoGroupData, singlePlimmoData) = (null, null));

    public SceneObject GroupRoot, PlimmoRoot;
    public RawImage PlimmoRawImage;
    public Label PlimmoName, CountryName, UserName, LocationName, GroupName, TotalCount;
    public List<CircleCell> CircleCells;

    /// <summary>For the next card.</summary>
    public static void SetData(PlimmoGroupData group) => (plimmoGroupData, singlePlimmoData) = (group, null);

    /// <inheritdoc cref="SetData(PlimmoGroupData)"/>
    public static void SetData(SinglePlimmoData single) => (plimmoGroupData, singlePlimmoData) = (null, single);

    public async void Fill(Action ready)
    {
        await InitShareInfo();
        // The frames are counted from when the pictures are there, so that the layout can settle
        // with them in place.
        CoroutineUtility.YieldFrameAction(LayoutTicks, () =>
        {
            // The card may be destroyed while the frames pass; then ready isn't called.
            if (this != null)
                ready();
        });
    }

    /// <summary>Done when its pictures are there.</summary>
    public Task InitShareInfo() =>
        plimmoGroupData is { } group ? SetPlimmoGroup(group.GroupName, group.PlimmoCount, group.PlimmoIcons)
        : singlePlimmoData is { } one ? SetSinglePlimmo(one.PlimmoIcon, one.PlimmoName, one.CountryName, one.UserName, one.LocationName)
        : Task.CompletedTask;

    public Task SetPlimmoGroup(string name, int count, List<string> icons)
    {
        GroupRoot.SetActive(true);
        PlimmoRoot.SetActive(false);
        GroupName.Text = name;
        TotalCount.Text = $"{LanguageManager.Instance.GetStringForKey("plimmo_myplimmo_details_top_haveset")}: {count}";
        // The loads start together, and the task is done with the last of them. With 3 icons and 5
        // circles the last two get null and hide themselves; icons beyond the number of circles
        // aren't shown. Without a list the circles stay as they are.
        return icons == null ? Task.CompletedTask : Task.WhenAll(CircleCells.Select((cell, i) => cell.SetData(icons.ElementAtOrDefault(i))));
    }

    public Task SetSinglePlimmo(string icon, string name, string country, string user, string location)
    {
        GroupRoot.SetActive(false);
        PlimmoRoot.SetActive(true);
        (PlimmoName.Text, CountryName.Text, UserName.Text, LocationName.Text) = (name, country, user, location);
        return PlimmoRawImage.LoadImageFromUrlAsync(icon, isShowDefaultImage: false);
    }
}
