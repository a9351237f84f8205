/*
 * Creates and updates the name plates of oneself and the other one, kept in two fields. The
 * methods that show a name reuse the plate or create one at the seat; those for tags, marks,
 * speaking and visibility reach it through NameOf and do nothing while there is none.
 * DestroyAvatarName drops both plates, so that the next name shown builds a new one.
 */
using System;
using App.Common.Localization;
using KivoroFramework.View;
using Boot.Module.Floating.MVC.Model;

// The plates over those in the boats.
public partial class FloatingAvatarComponentCtrl
{
    /// <summary>Above the seat, from where the plate keeps its distance.</summary>
    const float PlateHeight = 1.62f;

    FloatingAvatarPlayerName _selfAvatarPlayerName, _otherAvatarPlayerName;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// Callers use ?? and ?. on the result, and these see a plain null only, so a plate that is
    /// gone has to come out as null.
    /// </summary>
    FloatingAvatarPlayerName NameOf(bool isSelf) => (isSelf ? _selfAvatarPlayerName : _otherAvatarPlayerName).Alive();

    /// <summary>Null while nobody sits there.</summary>
    FloatingAvatarPlayerName Create(bool isSelf)
    {
        if (FloatingMdu.FloatingBoatMgr.GetAvatarParentGo(isSelf) is not { } seat || seat == null)
            return null;
        // The place is a child of the seat, so it moves along and stays 1.62 above it.
        var place = new SceneObject("NamePlace").Transform;
        place.SetParent(seat.Transform, keepWorld: false);
        place.LocalPosition = new(0, PlateHeight, 0);
        var made = FloatingAvatarPlayerName.CreateFloatingAvatarPlayerName();
        made.Init(FloatingMdu.Camera, place);
        return made;
    }

    public void ShowSelfAvatarName()
    {
        // Without a seat the field becomes null and nothing is shown; the next call tries again.
        if ((_selfAvatarPlayerName = NameOf(true) ?? Create(true)) is { } plate)
            plate.SetPlayerName(Text("world_floating_matching_nickname_me"), false, Model.CurrentFloatingStateInfo?.MySelfInfo.OperationFlag == true, false);
    }

    /// <param name="clickNameAction">Null for a plate that does nothing.</param>
    public void ShowOtherAvatarName(string name, bool isBot, Action<FloatingAvatarPlayerName> clickNameAction) => ShowOther(name, isBot, clickNameAction, false);

    /// <summary>The plate turns over.</summary>
    public void ShowOtherAvatarNameWithAnim(string name, bool isBot, Action<FloatingAvatarPlayerName> clickNameAction) => ShowOther(name, isBot, clickNameAction, true);

    void ShowOther(string name, bool isBot, Action<FloatingAvatarPlayerName> tapped, bool isTurning)
    {
        if ((_otherAvatarPlayerName = NameOf(false) ?? Create(false)) is not { } plate)
            return;
        plate.SetClickAction(tapped, plate);
        plate.SetPlayerName(name, isBot, Model.CurrentFloatingStateInfo?.OtherInfo.OperationFlag == true, isTurning);
    }

    public void SetIsShowAvatarName(bool isSelf, bool isShow) => NameOf(isSelf)?.SceneObject.SetActive(isShow);

    public void DestroyAvatarName()
    {
        // The plate's parent is destroyed, and the plate goes with it as its child.
        foreach (var plate in new[] { _selfAvatarPlayerName, _otherAvatarPlayerName })
            if (plate != null)
                EngineObject.Destroy(plate.Transform.Parent.SceneObject);
        _selfAvatarPlayerName = _otherAvatarPlayerName = null;
    }

    public void ShowSelfTag(string tagTxt) => NameOf(true)?.SetPlayerTag(tagTxt, true);

    /// <summary>Not while there is a name to be looked at.</summary>
    public void ShowOtherTag(string tagTxt, Color txtColor) => Life.Play(async () =>
    {
        // A missing plate gives null != true, so the wait ends then too. The plate is looked up
        // again afterwards, as it may have been replaced or removed meanwhile.
        await Life.Until(() => NameOf(false)?.IsShowCheckIdentity != true, int.MaxValue);
        NameOf(false)?.SetPlayerTag(tagTxt, true, txtColor);
    });

    public void HideSelfTag() => NameOf(true)?.SetPlayerTag("", false);

    public void HideOtherTag() => NameOf(false)?.SetPlayerTag("", false);

    /// <summary>The mark takes the place of what the other one is in a play.</summary>
    public void SetIsShowCheckIdentity(bool isSelf, bool isShow)
    {
        if (NameOf(isSelf) is not { } plate)
            return;
        if (!isSelf)
        {
            // With the mark on, or without a known role, part is "" and the tag is hidden; with
            // the mark off the role's name comes back.
            string part = isShow || Model.CampaignScriptData?.OppositeInfo?.RoleInfo is not { } role ? "" : Text(role.RoleNameAbbr);
            plate.SetPlayerTag(part, part != "");
        }
        plate.SetIsShowCheckIdentity(isShow);
    }

    public void SetIsSpeaking(bool isSelf, bool isSpeaking) => NameOf(isSelf)?.SetIsSpeaking(isSpeaking);
}
