/*
 * Lets creatures walk and rest around a block that stands for a house, with BeanRVOManager keeping
 * the crowd. Build gives the manager the outline and the open ground before anything is added,
 * then Begin waits for the motions and adds the first creature. Buttons and taps make creatures
 * through Make and hand them to the manager, which Update steps each frame. The manager's list of
 * agents is shared: taps send it to a new place, and IsSettled looks whether it has anyone.
 */
using System;
using System.Collections.Generic;
using System.ComponentModel;
using System.Numerics;

/// <summary>The creatures around a house, as a crowd that keeps out of each other's way.</summary>
[Description("A crowd of creatures: more of them, and all to where one taps")]
public class sc_test_bean_ani : Bench
{
    const float Inset = 0.8f, Block = 4;
    const int AtOnce = 10, AGroup = 4;

    /// <summary>
    /// The corners of the house's block in X and Z, in order around it. They match the box of side
    /// Block that Build draws.
    /// </summary>
    static readonly Vector2[] outline = [new(4, 4), new(0, 4), new(0, 0), new(4, 0)];

    static readonly Color open = new(0.72f, 0.68f, 0.78f), onWay = new(1, 0.79f, 0.3f);

    readonly BeanRVOManager rvoManager = new();
    bool isBtnCreate = true;
    int group;
    SceneObject ways;

    public override bool IsSettled => rvoManager.listSingleAgent.Count > 0;

    protected override void Build()
    {
        Stage.LookAt(new(2, 0, 2), 12, 9, 0, 40);
        Stage.Floor.Transform.LocalPosition = new(0, BeanSingle.floorOffset, 0);
        Shapes.Add(Transform, PlainShapeKind.Box, new(Block, 1, Block), new(0.8f, 0.72f, 0.88f), new(Block / 2, 0, Block / 2));
        rvoManager.Init(outline);
        // Each entry is the low corner of an open square of side Block. These three and the
        // house's own square fill an area of 8 by 8.
        rvoManager.UpdateSpaceInfo([new(-4, 0, -4), new(0, 0, 0), new(-4, 0, 0)]);
        this.Life.OnEnd(rvoManager.Destroy);
        Panel.Choice("A tap", ["adds one", "calls all"], 0, i => isBtnCreate = i == 0);
        Panel.Button("One that strolls", AddSingleRandomMove);
        Panel.Button("A group", AddGroup);
        Panel.Button("Ten that rest", () =>
        {
            for (int i = 0; i < AtOnce; i++)
                Add(BeanSingleType.idle, [Flat(rvoManager.GetRandomPosInSpaceRange(Inset))]);
        });
        Panel.Button("Where they walk", ShowWays);
        this.Life.Run(Begin());
    }

    // One that is made before their motions are there would never move.
    System.Collections.IEnumerator Begin()
    {
        // Begin looks again each frame, so the first creature may come well after Build is done.
        while (!BeanManager.Instance.IsReady)
            yield return null;
        AddSingleRandomMove();
    }

    void AddSingleRandomMove() => Add(BeanSingleType.move, rvoManager.GetRandomPath().Points);

    void Add(BeanSingleType kind, List<Vector2> points) => rvoManager.AddSingleAgent(Make(), kind, points);

    /// <summary>All squares of ground that are open to them, and a way over some of them.</summary>
    void ShowWays()
    {
        if (ways != null)
            Destroy(ways);
        ways = new SceneObject("Ways", Transform);
        var way = rvoManager.GetRandomPath().Blocks ?? [];
        foreach (var corner in rvoManager.listSpaceRangePos)
        {
            // Turns a corner into the numbers of its square: X -4 and Z 0 give -1 and 0. Corners
            // are compared as whole blocks, so they should be multiples of 4.
            bool isOnWay = way.Exists(b => b.X == (int)corner.X / (int)Block && b.Y == (int)corner.Z / (int)Block);
            // The corner plus half a block is the middle, and the 0.1 less in size leaves a thin
            // line between squares.
            Shapes.Add(ways.Transform, PlainShapeKind.Box, new(Block - 0.1f, 0.02f, Block - 0.1f), isOnWay ? onWay : open, corner + new Vector3(Block / 2, BeanSingle.floorOffset, Block / 2));
        }
    }

    void AddGroup()
    {
        // Four creatures share one group number. It goes up only afterwards, so the next click
        // starts a group of its own.
        for (int i = 0; i < AGroup; i++)
            rvoManager.AddGroupAgentMove(Make(), group);
        group++;
    }

    SceneObject Make()
    {
        var creature = BeanManager.Instance.CreateBean();
        if (creature != null)
            creature.Transform.SetParent(Transform);
        return creature;
    }

    static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    void Update()
    {
        // Comes before the test for taps, since the crowd must move on in frames without one.
        rvoManager.Update();
        // Only a release that did not turn the view, is not over the interface and meets the
        // ground counts as a tap.
        if (!Input.IsPointerReleased || Stage.HasTurned || RaycastUtility.IsPointerOverUIObject() || !Stage.OnGround(out var place))
            return;
        if (isBtnCreate)
            Add(BeanSingleType.idle, [Flat(place)]);
        else
            foreach (var creature in rvoManager.listSingleAgent)
                creature.ReTarget([Flat(place)], null);
    }
}
