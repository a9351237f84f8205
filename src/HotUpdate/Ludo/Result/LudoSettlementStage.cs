/*
 * Builds the podium scene after a round and brings its players in. The constructor loads the stage
 * prefab and calls Add once per player, which puts a column and an undressed avatar at the place
 * of that rank, shifted aside. Each avatar reports through Dressed, and the last report calls
 * Enter; a timer calls it too, so one slow avatar can't hold up the rest. The stage and the
 * avatars are destroyed when the given Lifetime ends.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace KivoroGame;

/// <summary>Everybody who has played, each on a column as high as they came.</summary>
public class LudoSettlementStage
{
    const string LudoGameSettlementRootPath = "Assets/GameRes/Prefab/Scene/Ludo/LudoGameSettlementPrefab.prefab";
    const int FirstMask = 2008;
    /// <summary>
    /// Aside is added to a place in Add and taken off again in Enter, so both must use the same
    /// value.
    /// </summary>
    const float Size = .76f, Aside = 5, Coming = .67f, Between = .1f, Latest = 4, Growing = .25f;

    /// <summary>By rank: how high it is.</summary>
    static readonly float[] heights = [.1f, -.12f, -.33f, -.53f];

    readonly Lifetime life;
    readonly LudoGameSettlementNode result;
    readonly Transform stage;
    readonly List<(ET_Avatar Avatar, string Pose)> avatars = [];
    /// <summary>
    /// Avatars asked for whose Dressed hasn't come yet.
    /// </summary>
    int waited;
    bool isIn;

    /// <summary>Everybody is dressed and comes in.</summary>
    public Action Entering { get; set; }

    /// <summary>The pictures of the round have a stage of their own.</summary>
    public void ShowCardRoot(bool isShown)
    {
        for (int i = 1; i <= LdCore.Seats; i++)
            stage.Find("root" + i).TweenScale(isShown ? 1 : 0, Growing);
    }

    /// <summary>Where somebody of that rank stands, from the left: the winner isn't at the edge.</summary>
    public static int ColumnOf(int rank) => rank switch { 1 => 1, 2 => 0, _ => rank - 1 };

    public LudoSettlementStage(Lifetime life, Transform parent, LogicWorld world, LudoGameSettlementNode result)
    {
        (this.life, this.result) = (life, result);
        var made = ResourcesMgr.InstantiateSync(LudoGameSettlementRootPath);
        life.OnEnd(() => EngineObject.Destroy(made));
        stage = made.Transform;
        stage.SetParent(parent, false);
        for (int index = 1; index <= result.GetPlayerNum(); index++)
            Add(index, world);
        life.After(Latest, Enter);
    }

    void Add(int index, LogicWorld world)
    {
        // Rank must be 1 to 4, as heights has four entries. Rank 1 gives column 1, so root2 at .1;
        // rank 2 gives root1 at -.12.
        int rank = result.GetPlayerRank(index);
        var place = stage.Find($"root{ColumnOf(rank) + 1}");
        place.LocalPosition = place.LocalPosition with { Y = heights[rank - 1] };
        if (ResourcesMgr.InstantiateSync(result.LudoMdu.Model.LudoEnvironmentInfo.PathOf("mod_podium_" + result.GetPlayerSlot(index))) is { } column)
            column.Transform.SetParent(place, false);
        waited++;
        bool isDressed = false;
        ET_Avatar avatar = null;
        avatar = GameUtility.CreateAvatarImmediately(result.GetEquipments(result.GetUserUid(index)), world, Dressed, Dressed, null, FirstMask);
        life.OnEnd(() => avatar.SetDestroy(true));
        avatar.RequireCom<CM_AvatarSkillPlayController>();
        avatar.Transform.SetParent(place, false);
        avatar.SetLocalPosition(Vector3.Zero, true);
        avatar.Transform.LocalRotation = Quaternion.Identity;
        avatar.Transform.LocalScale = new(Size);
        avatars.Add((avatar, result.GetAnimAssetId(rank)));
        place.LocalPosition += new Vector3(Aside, 0, 0);

        void Dressed()
        {
            // The same callback is passed twice to the avatar's creation; counting it twice would
            // bring everybody in too early.
            if (isDressed || life.HasEnded)
                return;
            isDressed = true;
            avatar.SetLayer("Player", true);
            if (--waited == 0)
                Enter();
        }
    }

    /// <summary>Together, one a little after the other.</summary>
    void Enter()
    {
        // Both the last Dressed and the timer come here, and a second pass would shift the places
        // again.
        if (isIn)
            return;
        isIn = true;
        Entering?.Invoke();
        for (int i = 1; i <= LdCore.Seats; i++)
            if (stage.Find("root" + i) is { ChildCount: > 0 } place)
                place.TweenLocalPosition(place.LocalPosition - new Vector3(Aside, 0, 0), Coming).SetDelay(i * Between).SetEase(Ease.OutBack);
        foreach (var (avatar, pose) in avatars)
            ShowOffUtility.AvatarPlay(avatar, pose, "0", false, null, null, false, false, () => !life.HasEnded, null);
        // .67 + 3 * .1 = .97: the winner in root2 starts at .2 and has landed at .87.
        life.After(Coming + 3 * Between, () =>
        {
            if (ResourcesMgr.InstantiateSync(result.GetFirstRankVfxPath()) is not { } confetti)
                return;
            confetti.Transform.SetParent(stage.Find($"root{ColumnOf(1) + 1}"), false);
        });
    }
}
