namespace KivoroFramework;

/// <summary>A flower that grows in a room, or how many more do.</summary>
public class SmallFlowerListItem : Component
{
    public Image FlowerImage;
    public Label FlowerCount;

    [Runtime] readonly ImageLoader pictures = new();

    public void SetData(string icon, int remain)
    {
        SceneObject.SetActive(true);
        FlowerImage.SceneObject.SetActive(remain < 1);
        FlowerCount.SceneObject.SetActive(remain >= 1);
        if (remain >= 1)
            FlowerCount.Text = remain.ToString();
        else
            pictures.SetImage(FlowerImage, icon, needHide: false);
    }

    /// <summary>Five pictures at most, then the number of all others.</summary>
    public static void Fill(FlowerItem flowers, SceneObject list, SmallFlowerListItem template)
    {
        const int most = 5;
        for (int i = 0; i < flowers.flower_icons.Count && i <= most; i++)
            EngineObject.Instantiate(template, list.Transform).SetData(flowers.flower_icons[i], i < most ? 0 : flowers.flower_icons.Count - most);
    }

    void OnDestroy() => pictures.Dispose();
}
