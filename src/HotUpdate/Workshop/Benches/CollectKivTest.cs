/*
 * Puts six small balls around a big one and gives each its own component for circling. The array
 * made in Build is the shared state: the slider and the toggle go through Each, which applies one
 * change to all balls, so they keep the same speed and spread together.
 */
using System.ComponentModel;
using System.Numerics;
using TA.KivCollect;

[Description("Balls that circle around something, and spread from it")]
public class CollectKivTest : Bench
{
    const int Balls = 6;

    protected override void Build()
    {
        Stage.LookAt(new(0, 0.6f, 0), 3, 2.4f, 20, 25);
        var middle = Shapes.Add(Transform, PlainShapeKind.Ball, new(0.5f), new(1, 0.79f, 0.3f), new(0, 0.6f, 0)).Transform;
        var balls = new CollectKivSphereRotate[Balls];
        for (int i = 0; i < Balls; i++)
        {
            // The offsets share a full turn evenly: 0, 60, 120 and so on to 300. The 60 for speed
            // matches the slider's start below.
            var ball = balls[i] = Shapes.Add(Transform, PlainShapeKind.Ball, new(0.2f), new(0.49f, 0.71f, 0.92f), default).Add<CollectKivSphereRotate>();
            (ball.aroundPoint, ball.aroundRadius, ball.angularSpeed, ball.offset, ball.isRotate) = (middle, 0.9f, 60, i * 360f / Balls, true);
        }
        Panel.Slider("Speed", 0, 360, 60, v => Each(ball => ball.angularSpeed = v));
        Panel.Toggle("Spreads", false, on => Each(ball => ball.isSpread = on));

        void Each(System.Action<CollectKivSphereRotate> change) => System.Array.ForEach(balls, change);
    }
}
