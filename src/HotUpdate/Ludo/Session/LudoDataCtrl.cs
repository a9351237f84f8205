namespace KivoroGame;

/// <summary>Finds by its key what the game is made of.</summary>
public class LudoDataCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    /// <summary>Null for what isn't listed.</summary>
    public string GetAssetId(string key) => LudoMdu.Model.LudoEnvironmentInfo?.GameAssetInfos.Find(a => a.AssetKey == key)?.AssetId;
}
