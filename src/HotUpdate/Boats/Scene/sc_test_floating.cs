/*
 * Asks FloatingPhotoService for pictures of two people and shows them as they arrive. Take sends a
 * request with Show as its callback; Show counts each answer, failed ones too, and goes by the
 * file on disk to tell whether there is a picture.
 */
using System.ComponentModel;
using System.IO;

/// <summary>Pictures as people take them home from a meeting at sea.</summary>
[Description("The picture of two who have met on boats: one, or ten in a row")]
public class sc_test_floating : Bench
{
    const int InARow = 10;
    const string Scene = "boat_photo";

    RawImage picture;
    Label told;
    int wanted, taken;

    protected override void Build()
    {
        var canvas = new SceneObject("Picture", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        picture = new SceneObject("Photo", canvas.Transform, ui: true).Add<RawImage>();
        (picture.Rect.AnchorMin, picture.Rect.AnchorMax, picture.Rect.SizeDelta) = (new(0.5f, 0.65f), new(0.5f, 0.65f), new(420, 560));
        Panel.Button("Take a picture", Take);
        Panel.Button("Ten in a row", () =>
        {
            for (int i = 0; i < InARow; i++)
                Take();
        });
        told = Panel.Text("");
        picture.SceneObject.SetActive(false);
    }

    void Take()
    {
        // The first picture has outfits 0 and 1, the second 1 and 2.
        int first = wanted++;
        // Ticks may be equal for requests made in one loop, so the counter keeps the ids apart.
        FloatingPhotoService.Instance.HandleMessage(new()
        {
            photo = new()
            {
                photo_id = $"bench{Time.Local.Ticks}x{wanted}", art_res = new() { asset_id = Scene },
                seats = [Seat(0, first), Seat(1, first + 1)],
            },
        }, Show);
    }

    static FloatingPhotoSeatData Seat(int index, int who) => new() { seat_index = index, user_dress = PackedOutfit(who) };

    void Show(string id)
    {
        taken++;
        string path = FloatingPhotoService.GetFloatingPhotoPath(id);
        // An answer can come when the label is already gone.
        if (told == null)
            return;
        bool isThere = File.Exists(path);
        told.Text = $"{taken} of {wanted}: {(isThere ? path : "it could not be taken")}";
        picture.SceneObject.SetActive(isThere);
        if (isThere)
            picture.Texture = MonoUtility.LoadTextureFromFile(path);
    }
}
