using System;

// What the panels of creatures are opened with.

/// <summary>A page of creatures needs nothing to begin with.</summary>
public class EnterPlimmoSceneMsg;

public class EnterPlimmoNearMsg
{
    /// <summary>Where one looks around, and where one is.</summary>
    public PosInfo screen = new(), current = new();
}

public class PosInfo
{
    public string Lon = "0", Lat = "0", CountryCode, GeoCountry, GeoAdministrativeArea, GeoLocality, GeoSubAdministrativeArea, GeoSubLocality, GeoThoroughfare;
}

public class PlimmoNearRequest
{
    public PosInfo pos;
}

/// <summary>Where one is on the page of one's own creatures. The page keeps it while another one covers it.</summary>
public class PlimmoMainPanelParams
{
    public PlimmoMainPanel.TabEnum TabEnum = PlimmoMainPanel.TabEnum.LeftTab;

    /// <summary>The open book; null when there is none.</summary>
    public PlimmoBookPanelParams bookPanelParams;

    /// <summary>The card from which one went to the room; it is there again when one comes back.</summary>
    public PlimmoMgr.OpenDetailParams OpenDetailCellParams;
}

/// <summary>The same for the book of all creatures.</summary>
public class PlimmoIllustratedParams
{
    public PlimmoIllustratedPanel.TabEnum tabEnum = PlimmoIllustratedPanel.TabEnum.RightTab;
    public PlimmoNet.PlimmoInfo plimmoInfo;
}

public partial class PlimmoBookPanelParams
{
    public PlimmoCollectListCellParams PlimmoCollectListCellParams;
}

/// <summary>Which of one's creatures are listed.</summary>
public class PlimmoCollectListCellParams
{
    public string region, poi_key;

    /// <summary>1 for those of a place, 2 for those of a land.</summary>
    public int plimmo_type;
}

public class PlimmoUnlockPanelParams
{
    public UnlockDetail UnlockDetail;
    public Action AddSpeedButtonAction, CollectButtonAction;
}

public class PlimmoDetailPanelParams
{
    public int effectType;
    public bool NeedFlip;
    public string AssetID, UrlImage;
    public OwnDetailURLMsg OwnDetailURLMsg;
}

public class PlimmoErrorPanelParams
{
    /// <summary>Without a network, which counts first, or refused.</summary>
    public bool NetError, LoadFailed;

    public Action OnReloadAction;
}

public class PlimmoIllustratedDetailPanelParams
{
    /// <summary>From where one looks at it.</summary>
    public enum DetailType { None, PlimmoNear }

    public PlimmoNet.PlimmoInfo plimmoInfo;
    public DetailType enType;
}
