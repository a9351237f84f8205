/*
 * Changes how a pawn looks while a target for a prop is sought, and answers a nudge. SetPropChoose
 * sets pose, size and name height; the two dark methods only pass on to a component on the avatar.
 * PlayRootPoke plays on pawn and dice and shows one effect that the pawns share through
 * CharacterMgr.clickEffect: it is loaded when there is none, and otherwise moved. ShowMsgFirst
 * stands apart and counts in local storage how often a tip was shown.
 */
using System.Threading.Tasks;
using KivoroFramework;

namespace KivoroGame;

// How the pawn looks while somebody thinks of whom to use something on, and when it is nudged.
public partial class LdCharacter
{
    const string PlayerLayerName = "Player", PropPlace = "weizhi";
    const float Usual = 1, Open = 1.5f, Chosen = 2.2f, Growing = .2f, PokeSize = .5f, PokeHeight = 2.5f;

    SetFlyingBoxObjectsLayer Light => Avatar.SceneObject.Get<SetFlyingBoxObjectsLayer>();

    /// <param name="mustOne">Nobody chooses any more.</param>
    public void SetPropChoose(bool isChoose, bool mustOne)
    {
        Messenger.Broadcast(MsgType.LudoUpdatePlayerNameHeight, this, isChoose);
        // The playing user keeps its pose and only changes size. The others go back to idle only
        // from anim_hurt2, so that whatever has begun since isn't broken off.
        if (this != core.CharacterMgr.playingUser)
        {
            if (isChoose)
                Play(AnimState.anim_hurt2);
            else if (CurAnimState == AnimState.anim_hurt2)
                Play(AnimState.anim_idle);
        }
        // isChoose wins over mustOne: chosen is 2.2 either way, the rest 1.5 while the choice is
        // open and 1 once it is over.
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
        if (core.CharacterMgr.clickEffect != null)
            ResetPokeEffectPos();
        else
            core.Life.Play(LoadPokeEffect);
    }

    async Task LoadPokeEffect()
    {
        var made = core.LudoGameData.GetAssetPath("vfx_itemget_01") is { Length: > 0 } path ? await ResourcesMgr.InstantiateUni(path) : null;
        var panel = UIManager.Instance.GetUI<LudoGamePlayingEffectPanel>(UIType.LudoGamePlayingEffectPanel);
        // Checked after the wait, since by then the panel may be gone, the game may have ended, or
        // a second nudge during the load may have put its effect there first; then this one is
        // dropped.
        if (made == null || panel == null || core.Life.HasEnded || core.CharacterMgr.clickEffect != null)
        {
            Utility.SafeDestroy(made);
            return;
        }
        made.Name = "Effect_Chuoyichuo";
        made.Transform.SetParent(panel.Transform, false);
        made.Transform.LocalScale = new(PokeSize);
        // Has to be there before ResetPokeEffectPos, which sets the target on it.
        made.Add<UIFollowGameObject>();
        core.CharacterMgr.clickEffect = made;
        ResetPokeEffectPos();
    }

    /// <summary>One for all: it begins anew, above this pawn.</summary>
    public void ResetPokeEffectPos()
    {
        var effect = core.CharacterMgr.clickEffect;
        if (effect == null)
            return;
        if (effect.Get<UIFollowGameObject>() is { } follow)
            (follow.target, follow.offset, follow.change) = (Body, new(0, PokeHeight, 0), true);
        effect.SetActive(false);
        effect.SetActive(true);
    }

    /// <summary>What one sees for the first time is explained, three times in all.</summary>
    void ShowMsgFirst(string key)
    {
        const int times = 3, readFor = 3;
        string mine = DataManager.MyKey(key);
        // Stored 0, 1 and 2 show the tip and become 1, 2 and 3; from 3 on it stays silent. Other
        // players' pawns neither show nor count.
        if (!IsMe || LocalStorage.GetInt(mine, 0) is var told && told >= times)
            return;
        LocalStorage.SetInt(mine, told + 1);
        var tips = core.LudoMdu.CtrlGroup.LudoTipsCtrl;
        tips.ShowTipP2(App.Common.Localization.LanguageManager.Instance.GetStringForKey(key));
        core.Life.After(readFor, tips.HideTips);
    }
}
