/// <summary>The six grades of creatures.</summary>
public static class PlimmoConst
{
    public const int Levels = 6;

    /// <summary>The higher, the rarer; "D" for one that nobody knows.</summary>
    public static int GetLevel(string rarity) => rarity switch { "A" => 1, "B" => 2, "C" => 3, "S" => 5, "SS" => 6, _ => 4 };

    /// <summary>How narrow a home is, as it is counted.</summary>
    public static string LevelName(int regionLevel) => regionLevel switch { 1 => "place", 2 => "city", 3 => "activity", _ => "all" };

    /// <summary>The ground of a creature's card.</summary>
    public static Color GetColor(string rarity) => Color.Parse(rarity switch
    {
        "A" => "#D5FEEE", "B" => "#F8F5D0", "C" => "#EEF1F5", "S" => "#FFEFFD", "SS" => "#EBE1FE", _ => "#E8F4F9",
    });

    /// <summary>The mark on it.</summary>
    public static Color GetMarkColor(string rarity) => Color.Parse(rarity switch
    {
        "A" => "#3FB58F", "B" => "#E0A92E", "C" => "#8FA0B3", "S" => "#E26BB4", "SS" => "#8A63E0", _ => "#6FAAC8",
    });

    /// <summary>As long as not even its grade is known.</summary>
    public static readonly Color Unknown = Color.Parse("#EFEAEC");

    /// <summary>In the middle of a card's back.</summary>
    public static void SetBubbleRectTransform(RectTransform bubble)
    {
        bubble.AnchorMin = bubble.AnchorMax = bubble.Pivot = new(0.5f);
        bubble.AnchoredPosition = default;
        bubble.LocalScale = System.Numerics.Vector3.One;
    }

    /// <param name="mark">With the grade's letters in it.</param>
    public static void Dress(string rarity, Image ground, Image mark)
    {
        ground.Color = GetColor(rarity);
        mark.Color = GetMarkColor(rarity);
        mark.SceneObject.GetInChildren<Label>(true).Text = rarity ?? "";
        mark.SceneObject.SetActive(true);
    }
}
