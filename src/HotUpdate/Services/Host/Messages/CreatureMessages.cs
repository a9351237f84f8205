/// <summary>What the creature book opens with.</summary>
public partial class PlimmoBookPanelParams
{
    public string TitleKey;
}

public partial class PlimmoNet
{
    /// <summary>A kind of creature as its server describes it.</summary>
    public partial class PlimmoInfo
    {
        public string name_key, asset_id, image, rarity, color;

        /// <summary>2 once it was called.</summary>
        public int owned;
    }
}
