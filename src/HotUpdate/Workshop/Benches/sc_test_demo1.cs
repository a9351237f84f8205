/*
 * Shows one avatar and changes its outfit in place: each button hands it a new set of clothes,
 * either the default or one of the samples, made when clicked.
 */
using System;
using System.ComponentModel;

/// <summary>The first thing to look at when avatars look wrong.</summary>
[Description("An avatar: bare, and in the sample outfits")]
public class sc_test_demo1 : Bench
{
    ET_Avatar _avatar;

    protected override void Build()
    {
        _ = Stage;
        _avatar = AddAvatar();
        Panel.Button("Default", () => _avatar.RefreshDressUpData(GameUtility.CreateDefaultDressUp(GameUtility.Normal)));
        foreach (var who in Enum.GetValues<DemoAvatarType>())
            Panel.Button($"Outfit {(int)who + 1}", () => _avatar.RefreshDressUpData(Outfit(who)));
    }
}
