/*
 * Checks how the module stack pauses, drops and resumes modules as others are pushed and popped.
 * Noted modules write their callbacks into the test's shared steps list, and the tests compare
 * that list, including its order. Each OnPause also tries to pop everything, which the stack must
 * refuse because a change is under way.
 */
using System.Collections.Generic;
using Kind = ModulesMgr.ModuleType;

namespace HotUpdate.Tests;

public class ModuleStackTests : FeatureTest
{
    readonly ModulesMgr stack = new();
    readonly List<string> steps = [];

    class Noted(ModuleStackTests test, Kind type, string name) : ModuleBase(type, null)
    {
        void Note(string step) => test.steps.Add($"{name} {step}");

        public override void OnEnter() => Note("enters");
        public override void OnExit() => Note("leaves");
        public override void OnResume(object param) => Note($"resumes {param}".TrimEnd());

        public override void OnPause()
        {
            Note("rests");
            // Refused: something is changing already.
            test.stack.PopAll();
        }
    }

    void Push(Kind type, string name) => stack.Push(type, null, new Noted(this, type, name));

    [Fact]
    public void What_is_covered_rests_or_leaves_and_comes_back()
    {
        // Two complaints are expected: one for ShowOffScene as the first module, one for the
        // PopAll made inside OnPause.
        Expect("as first module", "Can't pop all when");
        Push(Kind.ShowOffScene, "post");
        Assert.Null(stack.topModule);
        Push(Kind.CreateRole, "look");
        Push(Kind.MapSquare, "square");
        Push(Kind.ShowOffScene, "post");
        Push(Kind.EchoSquare, "echoes");
        stack.Pop("said");
        // Look and post leave once covered, while square rests and stays below. Popping echoes
        // therefore returns straight to square with the parameter "said". No "enters" step is
        // expected, though Noted would record one.
        Assert.Equal(["look rests", "look leaves", "square rests", "post rests", "post leaves", "echoes rests", "echoes leaves", "square resumes said"], steps);
        Assert.Equal(Kind.MapSquare, stack.GetCurrentModuleType());
        Assert.Null(stack.GetPreviousModuleType());
        // Four accepted pushes and one pop make 5; the refused first push doesn't count.
        Assert.Equal(5, stack.Version);
    }

    [Fact]
    public void Back_to_the_square_without_a_word_to_those_between()
    {
        Expect("Can't pop all when");
        Push(Kind.MapSquare, "square");
        Push(Kind.EchoSquare, "echoes");
        Push(Kind.EchoSquare, "more");
        // Drops the notes from the pushes, so that what follows shows the modules between leaving
        // from the top down, with square not resumed.
        steps.Clear();
        stack.PopToSquare(false, Kind.MapSquare, null);
        Assert.Equal(["more leaves", "echoes leaves"], steps);
        stack.PopToSquare(false, Kind.MapSquare, "again");
        Assert.Equal("square resumes again", steps[^1]);
    }
}
