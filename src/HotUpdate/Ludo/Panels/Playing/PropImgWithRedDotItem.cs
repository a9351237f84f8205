using Extension;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

/// <summary>What a prop looks like, and how many one has.</summary>
public class PropImgWithRedDotItem : Behaviour
{
    public Image PropImg;

    /// <summary>In the dot; null where nothing is counted.</summary>
    public Label RedDotText;

    public void SetData(PropItem row, int count)
    {
        PropImg.ShowFromUrl(row.IconUrl);
        if (RedDotText == null)
            return;
        RedDotText.Text = count.ToString();
        RedDotText.Transform.Parent.SceneObject.SetActive(count > 0);
    }
}
