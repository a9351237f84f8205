namespace KivoroGame;

// How the pawn looks while somebody thinks of whom to use something on, and when it is nudged.
public partial class LdCharacter
{
    const string PlayerLayerName = "Player", PropPlace = "weizhi";
    const float Usual = 1, Open = 1.5f, Chosen = 2.2f, Growing = .2f;

    SetFlyingBoxObjectsLayer Light => Avatar.SceneObject.Get<SetFlyingBoxObjectsLayer>();

    /// <param name="mustOne">Nobody chooses any more.</param>
    public void SetPropChoose(bool isChoose, bool mustOne)
    {
        Messenger.Broadcast(MsgType.LudoUpdatePlayerNameHeight, this, isChoose);
        if (this != core.CharacterMgr.playingUser)
        {
            if (isChoose)
                Play(AnimState.anim_hurt2);
            else if (CurAnimState == AnimState.anim_hurt2)
                Play(AnimState.anim_idle);
        }
        SetScale(isChoose ? Chosen : mustOne ? Usual : Open, Growing);
    }

    /// <summary>Bright on the dark stage, or back among the others.</summary>
    public void SetDarkLayer(bool isShow)
    {
        Light.setTargetLayer = isShow;
        Light.setDefaultLayer = !isShow;
    }

    public void ShowDarkBg(bool isShow)
    {
        if (isShow)
            Light.EnableBlackBG();
        else
            Light.DisableBlackBG();
    }

    public void PlayRootPoke()
    {
        Avatar.RequireCom<CM_AvatarSequenceSkillPlayController>().PlayRootPoke();
        core.diceController.ldDice.PlayRootPoke();
    }

    /// <summary>What one sees for the first time is explained, three times in all.</summary>
    void ShowMsgFirst(string key)
    {
        const int times = 3, readFor = 3;
        if (!IsMe || LocalStorage.GetInt(key, 0) is var told && told >= times)
            return;
        LocalStorage.SetInt(key, told + 1);
        var tips = core.LudoMdu.CtrlGroup.LudoTipsCtrl;
        tips.ShowTipP2(App.Common.Localization.LanguageManager.Instance.GetStringForKey(key));
        core.Life.After(readFor, tips.HideTips);
    }
}
