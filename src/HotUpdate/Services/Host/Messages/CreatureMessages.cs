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
        /// <summary>What <see cref="owned"/> says.</summary>
        public const int Missing = 1, Called = 2;

        public string name_key, asset_id, image, rarity, color;
        public int owned;
    }
}
