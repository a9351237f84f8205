using System;
using System.Threading.Tasks;

namespace KivoroGame;

// What the pawn does where it stands.
public partial class LdCharacter
{
    const int maxIdleNum = 5, maxStandbyNum = 3, LoadLimit = 4000;

    int plays, curAnimIndex = 1, changeDuration = Random.Shared.Next(8, 13);
    float aniIdleDuration;

    public AnimState CurAnimState { get; private set; }

    /// <param name="loaded">When it begins to show. It comes once, and not at all when something else plays by then.</param>
    /// <param name="finished">Only when nothing else plays by then.</param>
    public void Play(AnimState state, bool isForce = false, Action loaded = null, bool isClear = false, Action finished = null)
    {
        if (!isForce)
        {
            if (state == CurAnimState)
                return;
            curAnimIndex = 1;
        }
        if (state is not (AnimState.anim_dice_roll or AnimState.anim_dice_longpress or AnimState.anim_dice_default) && CurAnimState is AnimState.anim_dice_default or AnimState.anim_dice_longpress)
            core.diceController?.ldDice.SetVisible(false);
        CurAnimState = state;
        aniIdleDuration = 0;
        // What comes before the clothes is played with them.
        if (!IsLoadFinish)
            return;
        int mine = ++plays;
        var (asset, node) = PawnAnimations.Of(state, core.LudoGameData.GetAssetId(KeyOf(state)));
        ShowOffUtility.AvatarPlay(Avatar, asset, node, isClear, () => Once(ref loaded), finished == null ? null : Finish, false, false, IsMine, () =>
        {
            Once(ref loaded);
            Finish();
        });
        bool moves = state is AnimState.anim_move or AnimState.anim_jump or AnimState.anim_fly;
        Avatar.t0SuitHandle.SetIsShowTailingEffect(moves, false);
        Avatar.t0SuitHandle.SetIsShowFootprintsEffect(moves, false);

        bool IsMine() => mine == plays && !core.Life.HasEnded;

        void Finish()
        {
            if (IsMine())
                finished?.Invoke();
        }
    }

    /// <summary>What it does goes on at that speed, until it does something else.</summary>
    public void PlaySpeed(float speed)
    {
        var (asset, node) = PawnAnimations.Of(CurAnimState, core.LudoGameData.GetAssetId(KeyOf(CurAnimState)));
        Avatar.RequireCom<CM_AvatarSkillPlayController>().ChangeSpeed(ShowOffUtility.NodeOf(asset, node), speed);
    }

    /// <summary>Something in between, then on as before.</summary>
    public void Act(string asset, string node)
    {
        int mine = ++plays;
        ShowOffUtility.AvatarPlay(Avatar, asset, node, false, null, () =>
        {
            if (mine == plays && !core.Life.HasEnded)
                Play(CurAnimState, true);
        }, false, false, () => mine == plays && !core.Life.HasEnded, null);
    }

    static void Once(ref Action action)
    {
        var call = action;
        action = null;
        call?.Invoke();
    }

    string KeyOf(AnimState state) => state switch
    {
        AnimState.anim_start when curAnimIndex > maxIdleNum => "anim_standby" + (curAnimIndex - maxIdleNum),
        AnimState.anim_start or AnimState.anim_idle => "anim_idle" + curAnimIndex,
        _ => state.ToString(),
    };

    /// <summary>Until it shows, but never for long.</summary>
    public async Task PlayLoaded(AnimState state)
    {
        bool isThere = false;
        Play(state, true, () => isThere = true);
        await core.Show.Until(() => isThere, LoadLimit);
    }

    /// <summary>Whoever waits does something else now and then.</summary>
    void UpdateIdle()
    {
        if (CurAnimState is not (AnimState.anim_start or AnimState.anim_idle) || (aniIdleDuration += Time.Delta) < changeDuration)
            return;
        int count = CurAnimState == AnimState.anim_start ? maxIdleNum + maxStandbyNum : maxIdleNum;
        curAnimIndex = (curAnimIndex + Random.Shared.Next(1, count) - 1) % count + 1;
        changeDuration = Random.Shared.Next(8, 13);
        Play(CurAnimState, true);
    }

    /// <summary>With the dice in the hand.</summary>
    public void PlayDiceDefault()
    {
        LookAtBase();
        if (!core.IsChoosingProps)
            Play(AnimState.anim_dice_default, true, () => core.diceController?.ldDice.Rest(this), isClear: true);
    }

    /// <summary>With something in the hand, as soon as the hand is there.</summary>
    public void PlayWithProp(AnimState state, int prop) => Play(state, true, () =>
    {
        // What it did before has such a place, too.
        if (Avatar.Transform.FindDeep(state == AnimState.anim_useItem ? "going_007_item" : "Kiv_game_flight_going_015_LP")?.FindDeep(PropPlace) is { } hand)
            core.CharacterMgr.DisplayPropGo(prop, hand);
    });

    /// <summary>From behind the back, where what was there before goes.</summary>
    /// <param name="before">0 for nothing.</param>
    /// <param name="taken">It is in the hand.</param>
    public void TakeProp(int prop, int before, Action taken) => Play(AnimState.anim_changeitem, true, () =>
    {
        var hand = Avatar.Transform.FindDeep("going_006_item");
        if (before != 0)
        {
            core.CharacterMgr.DisplayPropGo(before, hand?.FindDeep("trans01")?.FindDeep(PropPlace));
            core.CharacterMgr.HidePropGo(before);
        }
        core.CharacterMgr.DisplayPropGo(prop, hand?.FindDeep("trans02")?.FindDeep(PropPlace));
    }, finished: () =>
    {
        PlayWithProp(AnimState.anim_itemidle, prop);
        taken();
    });
}
