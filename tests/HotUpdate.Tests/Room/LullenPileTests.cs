/*
 * Drops six rounded rods into a pile one after another, steps the simulation by hand and checks
 * that they rest inside the box without sinking into each other. Then all but the highest are
 * removed, and that one has to fall.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace HotUpdate.Tests.Room;

public class LullenPileTests
{
    const float Length = 3, Radius = 0.5f;

    readonly LullenPile pile = new() { Force = 45, Width = 3.2f, Floor = 1.5f, Slope = 0.3f };

    /// <summary>
    /// Waits a second after adding, so the next body does not start inside this one.
    /// </summary>
    LullenPile.Body Drop(float x)
    {
        var body = new LullenPile.Body();
        body.SetSize(Length, Radius);
        pile.Add(body, new(x, 7), new(0, -0.1f));
        Wait(1);
        return body;
    }

    void Wait(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 0.02f)
            pile.Step(0.02f);
    }

    /// <summary>
    /// Farthest sideways extent from the middle. Lying flat at x = 0.7 it is 0.7 + 1 + 0.5 = 2.2;
    /// upright the middle term vanishes.
    /// </summary>
    static float Reach(LullenPile.Body body) => MathF.Abs(body.Position.X) + MathF.Cos(body.Angle * MathF.PI / 180) * (Length / 2 - Radius) + Radius;

    static IEnumerable<Vector2> Points(LullenPile.Body body)
    {
        var (sin, cos) = MathF.SinCos(body.Angle * MathF.PI / 180);
        for (float at = -1; at <= 1; at += 0.1f)
            yield return body.Position + new Vector2(cos, sin) * (at * (Length / 2 - Radius));
    }

    [Fact]
    public void They_pile_up_in_their_box_and_come_to_rest_and_fall_when_what_they_lie_on_goes()
    {
        List<LullenPile.Body> bodies = [Drop(0.7f), Drop(-0.9f), Drop(0.6f), Drop(-0.5f), Drop(0.9f), Drop(-0.8f)];
        Wait(6);
        Assert.All(bodies, body => Assert.True(body.Velocity.Length() < 0.3f, $"still moves: {body.Velocity}"));
        Assert.All(bodies, body => Assert.InRange(Reach(body), 0, 3.25f));
        for (int i = 0; i < bodies.Count; i++)
            for (int k = 0; k < i; k++)
            {
                // Smallest distance between the two centre lines, sampled at steps of 0.1.
                // Touching rods are 1 apart; 0.88 is tolerated.
                float apart = Points(bodies[i]).Min(p => Points(bodies[k]).Min(q => Vector2.Distance(p, q)));
                Assert.True(apart > 2 * Radius - 0.12f, $"{i} lies in {k}: {apart}");
            }

        var highest = bodies.MaxBy(body => body.Position.Y);
        float before = highest.Position.Y;
        foreach (var body in bodies.Where(body => body != highest))
            pile.Remove(body);
        Wait(3);
        Assert.True(highest.Position.Y < before - 0.5f);
    }
}
