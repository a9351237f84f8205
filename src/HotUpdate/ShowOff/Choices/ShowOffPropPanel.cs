using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>Movements and emotions to add to a post.</summary>
public class ShowOffPropPanel(APP.ShowOffMainPanelRef viewRef, ShowOffMainPanel editor, Action<AnimIdsInfo> setRemoveTheContentItem)
{
    readonly APP.ShowOffMainPanelRef _viewRef = viewRef;
    readonly ShowOffMainPanel _basePanel = editor;
    readonly Action<AnimIdsInfo> _setRemoveTheContentItem = setRemoveTheContentItem;

    /// <summary>Each time it is opened.</summary>
    public void Init() { }

    public void OnUpdate() { }
    public void OnLateUpdate() { }
    public void OnDispose() { }

    public void CategoryListCallBackMethod(DecorationMenuMsg list) { }
    public void CategoryAssetListCallBackMethod(bool success, int menuId, int count) { }

    /// <summary>What the avatar plays now.</summary>
    public void OnPropSelectedItemIdsChanged(List<ShowOffSkillData> playing) { }

    /// <summary>The server's own proposal doesn't count as chosen.</summary>
    public void ResetBanSelectPropAssetid(ShowOffInfos info) { }
}
