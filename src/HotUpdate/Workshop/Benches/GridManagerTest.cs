/*
 * Draws a capsule at each place that the grid manager finds for a number of people with random
 * radii. The sliders only write count and radiusRange; Update notices the change, fills the two
 * lists, asks the manager for places and passes them to Draw. Both lists are filled in step, so
 * that an actor and its radius have the same index.
 */
using System.Collections.Generic;
using System.ComponentModel;
using System.Numerics;
using App.Modules.DovSpace.Grid;

/// <summary>Where people of a square would stand: as many as one likes, with room around them.</summary>
[Description("Random people on a square's grid")]
public class GridManagerTest : Bench
{
    static readonly Color person = new(0.95f, 0.47f, 0.42f);

    public int count = 10;
    public Vector2 radiusRange = new(0.5f, 1.5f);

    readonly List<IGridActor> _gridActors = [];
    readonly List<float> _radius = [];
    GridManager _gridManager;
    /// <summary>
    /// These two hold the input of the last drawing. They start at zero, unlike the fields above,
    /// so the first Update draws without a slider being touched.
    /// </summary>
    Vector2 _tempRadiusRange;
    int _tempCount;
    SceneObject figures;

    protected override void Build()
    {
        Stage.LookAt(default, 16, 18, 20, 55);
        Panel.Slider("People", 1, 60, count, v => count = (int)v).WholeNumbers = true;
        Panel.Slider("Smallest radius", 0.5f, 3, radiusRange.X, v => radiusRange.X = v);
        Panel.Slider("Largest radius", 0.5f, 3, radiusRange.Y, v => radiusRange.Y = v);
    }

    void Update()
    {
        if (Vector2.DistanceSquared(radiusRange, _tempRadiusRange) < 1e-10f && count == _tempCount)
            return;
        (_tempRadiusRange, _tempCount) = (radiusRange, count);
        _gridManager ??= new(Vector2.One, null);
        _gridActors.Clear();
        _radius.Clear();
        for (int d = 0; d < count; d++)
        {
            _gridActors.Add(new SquareAgentActor($"{d}", Vector3.One));
            // With 0.5 and 1.5, a random 0.25 gives 0.75. A smallest above the largest still gives
            // values between the two.
            _radius.Add(radiusRange.X + (radiusRange.Y - radiusRange.X) * System.Random.Shared.NextSingle());
        }
        _gridManager.RefreshGrid();
        Draw(_gridManager.RegisterGridActors(_gridActors, _radius));
    }

    void Draw(List<Vector3> places)
    {
        // All capsules hang under one parent, so the last drawing goes in one step before the next
        // is made.
        if (figures != null)
            Destroy(figures);
        figures = new SceneObject("People", Transform);
        // Raised by half the height of 1.2, so that the feet are on the ground.
        for (int i = 0; i < places.Count; i++)
            Shapes.Add(figures.Transform, PlainShapeKind.Capsule, new(0.5f, 1.2f, 0.5f), person, places[i] + new Vector3(0, 0.6f, 0));
    }
}
