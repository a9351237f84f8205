/*
 * Builds the settings page and passes each change on at once, so there is no save button. Rows for
 * quality, sounds and place flip a setting held by Screen, then ShowStates reads the switches back
 * from there. The two text fields are wired by Follow, which saves when focus leaves them. Build
 * only puts the views together; Shown fills in the face, the texts and the switch positions.
 */
using System;
using Host.Services;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What the person can change about themselves and this phone. Everything is kept as soon as it is chosen.</summary>
public sealed class SettingsPage : Page
{
    readonly Picture face = new(corner: 48) { Width = 96, Height = 96, Across = Align.Centre, Shadow = Theme.Soft };
    /// <summary>
    /// The hints are read from Say when the page is made, so a change of language needs a new page,
    /// which Anew gives.
    /// </summary>
    readonly TextField name = Line("phone_settings_name", "MyName", 32), saying = Line("phone_settings_saying", "MySaying", 60);

    readonly Switch tellsPlace = new(), tellsQuality = new(), tellsMusic = new(), tellsEffects = new();

    protected override View Build()
    {
        Follow(name, "nickname", () => Screen.Me.Name);
        Follow(saying, "brief_describe", () => Screen.Me.Saying);
        var languages = Buttons.Choices();
        foreach (var (tag, word) in Say.Languages) languages.Add(Buttons.Choice(word, tag == Say.Language, () => Screen.LanguageChosen?.Invoke(tag), "Language" + tag));
        return new Stack { Name = "Settings", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_settings"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Gap = 12, Padding = (18, 8, 18, 30) }.Add(
                Card(face, Titled("phone_settings_name", name), Titled("phone_settings_saying", saying)),
                Card(Titled("phone_settings_language", languages)),
                Row("PictureQuality", "photo", Theme.Sky, "phone_settings_quality", new Icon("next", 20, Theme.Quiet) { Down = Align.Centre }, () => Screen.Push(Places.Quality())),
                Row("AutomaticQuality", "sparkle", Theme.Sun, "phone_settings_automatic", tellsQuality, SwitchQuality),
                Row("Music", "note", Theme.Coral, "phone_settings_music", tellsMusic, () => SwitchSound(sounds => sounds.Music = !sounds.Music)),
                Row("Effects", "sound", Theme.Lilac, "phone_settings_effects", tellsEffects, () => SwitchSound(sounds => sounds.Effects = !sounds.Effects)),
                Row("TellPlace", "pin", Theme.Mint, "phone_settings_location", tellsPlace, SwitchPlace),
                Buttons.Plain(Say.Of("phone_sign_out"), SignOut, "SignOut"))));
    }

    /// <summary>
    /// The tap action sits on the row, and a Switch at its end gets its position from ShowStates.
    /// </summary>
    static View Row(string name, string icon, SKColor colour, string word, View end, Action tapped) => new Stack
    {
        Name = name, Sideways = true, Gap = 12, Height = 64, Corner = Theme.CardCorner, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (18, 0), Tapped = tapped,
    }.Add(new Icon(icon, 24, colour) { Down = Align.Centre }, new Label(Say.Of(word), Theme.Strong, lines: 1) { Grow = 1, Down = Align.Centre }, end);

    void SwitchQuality()
    {
        // Without Pictures there is nothing to flip, and the switch stays off.
        if (Screen.Pictures is not { } pictures) return;
        pictures.IsAutomatic = !pictures.IsAutomatic;
        ShowStates();
    }

    void SwitchSound(Action<SoundSwitches> change)
    {
        if (Screen.Sounds is not { } sounds) return;
        change(sounds);
        ShowStates();
    }

    void SwitchPlace()
    {
        if (Screen.Location is not { } location) return;
        // A place that is known becomes refused, one that is not becomes allowed.
        location.State = location.IsKnown ? PhoneLocation.Access.Refused : PhoneLocation.Access.Allowed;
        ShowStates();
    }

    /// <summary>
    /// A missing service counts differently: without Sounds or Location their switches show on,
    /// because only an explicit false turns them off, while without Pictures the quality switch
    /// shows off.
    /// </summary>
    void ShowStates()
    {
        tellsMusic.IsOn = Screen.Sounds is not { Music: false };
        tellsEffects.IsOn = Screen.Sounds is not { Effects: false };
        tellsPlace.IsOn = Screen.Location is not { IsKnown: false };
        tellsQuality.IsOn = Screen.Pictures is { IsAutomatic: true };
    }

    /// <summary>
    /// Only the answer "positive" signs out; another answer leaves things as they are. SignIn is
    /// posted to the display rather than called from this continuation.
    /// </summary>
    async void SignOut()
    {
        var chosen = await Screen.Dialog(new JObject
        {
            ["title"] = Say.Of("phone_sign_out_ask"), ["content"] = Say.Of("phone_sign_out_line"), ["positive"] = Say.Of("phone_sign_out"), ["negative"] = Say.Of("phone_stay"), ["showCancel"] = false,
        });
        if (chosen == "positive") Screen.Display.Post(() => Screen.SignIn?.Invoke(""));
    }

    static Stack Card(params ReadOnlySpan<View> rows) => (Stack)new Stack { Gap = 14, Fill = SKColors.White, Corner = Theme.CardCorner, Shadow = Theme.Soft, Padding = 18 }.Add(rows);

    static View Titled(string title, View content) => Stack.Column(6, new Label(Say.Of(title), Theme.Small, Theme.Quiet, lines: 1) { Margin = (4, 0) }, content);

    static TextField Line(string hint, string name, int most) => new(Say.Of(hint))
    {
        Name = name, MaxLength = most, Fill = Theme.Paper, Corner = 18, Padding = (16, 12.5f),
    };

    public override void Shown()
    {
        face.Source = Screen.Me.Picture;
        name.Text = Screen.Me.Name;
        saying.Text = Screen.Me.Saying;
        ShowStates();
    }

    internal override Page Anew() => new SettingsPage();

    /// <summary>Keeps what was written when the person goes on to something else.</summary>
    void Follow(TextField field, string key, Func<string> before)
    {
        // Giving up the focus is what starts the saving below.
        field.Entered = () => Screen.Display.SetFocus(null);
        // The flag is true when the field gains focus, so only leaving it saves. The stored value
        // is asked for at that moment, since it may have changed after the page was built: "Ann "
        // against a stored "Ann" is trimmed and sends nothing.
        field.FocusMoved = here =>
        {
            var text = field.Text.Trim();
            if (here || text == before()) return;
            // An empty name is put back, but an empty saying is sent.
            if (text.Length == 0 && field == name)
            {
                field.Text = before();
                Screen.Toast(Say.Of("phone_settings_unnamed"));
                return;
            }
            // A null answer means failure: the stored text returns to the field. Greet runs in
            // both cases.
            Screen.Ask("user/user/info/updateuserinfo", new JObject { [key] = text }, answer =>
            {
                Screen.Toast(Say.Of(answer == null ? "phone_failed" : "phone_settings_kept"));
                if (answer == null) field.Text = before();
                Screen.Greet();
            });
        };
    }
}
