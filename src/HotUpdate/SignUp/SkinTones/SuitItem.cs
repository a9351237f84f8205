/*
 * Fills one cell of a row with a suit's picture and reports taps on it; ChangeItem reuses the cell
 * as a button by showing moreRoot instead of normalRoot. The constructor finds parts by path, so
 * the cell's hierarchy has to keep these names. Whoever holds the item calls OnDispose to release
 * the pictures and destroy the cell.
 */
using System;

namespace KivoroFramework;

/// <summary>A suit with its cell.</summary>
public record DT_SelectedItem(SceneObject suitItemGo, DressUpUIItemInfo dressUpUIItemInfo, SuitItem suitItem);

/// <summary>One suit of a row, on a body in the chosen tone.</summary>
public class SuitItem
{
    readonly SceneObject loading, selectLoading, selected;
    readonly Image imgBody;
    readonly ImageLoader pictures = new();
    readonly Toggle toggle;

    public DT_SelectedItem SelectedItemData { get; }

    public SuitItem(SceneObject cell, DressUpUIItemInfo suit, Action<DT_SelectedItem> onSelectedSuit, ToggleGroup group)
    {
        SelectedItemData = new(cell, suit, this);
        SceneObject Part(string path) => cell.Transform.Find(path).SceneObject;
        (loading, selectLoading, selected) = (Part("normalRoot/Loading"), Part("normalRoot/selectLoading"), Part("normalRoot/Selected"));
        imgBody = Part("normalRoot/Body").Get<Image>();
        SetSuitLoading(false, false);
        // The runtime type is ChangeItem already while this base constructor runs, so the test
        // works here.
        Part("normalRoot").SetActive(this is not ChangeItem);
        Part("moreRoot").SetActive(this is ChangeItem);
        // The loading sign goes away whether the picture comes or fails.
        if (!string.IsNullOrEmpty(suit.thumbPath))
            pictures.SetImage(Part("normalRoot/Suit").Get<Image>(), SkinToneList.SuitDomainUrl + suit.thumbPath, _ => loading.SetActive(false), () => loading.SetActive(false));
        toggle = cell.GetInChildren<Toggle>(true);
        toggle.Group = group;
        toggle.OnValueChanged.Add(isOn =>
        {
            // A suit reports only when it turns on. The change cell reports when it turns off as
            // well, so a tap counts in either state.
            if (isOn || this is ChangeItem)
                onSelectedSuit(SelectedItemData);
        });
        cell.Name = "Suit_" + suit.cardId;
    }

    public void SetBodyImg(Color tone) => imgBody.Color = tone;

    public void SetSuitLoading(bool isShowLoading, bool isShowSelected)
    {
        selectLoading.SetActive(isShowLoading);
        selected.SetActive(isShowSelected);
    }

    public void OnDispose()
    {
        pictures.Dispose();
        EngineObject.Destroy(SelectedItemData.suitItemGo);
    }
}

/// <summary>The last cell, which asks for other suits at each tap.</summary>
public class ChangeItem(SceneObject cell, Action changeAction, ToggleGroup group) : SuitItem(cell, new() { cardId = "change_btn" }, _ => changeAction(), group);
