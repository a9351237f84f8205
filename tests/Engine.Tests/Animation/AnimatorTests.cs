/*
 * Drives an Animator by parameters, triggers and direct calls, and reads the result from state
 * names and bone positions. Add builds the controller from JSON over three clips that put the
 * bones at 0, at 4, or on the way to 8, so a position tells which clips play and how they are
 * mixed. Time passes only through Loop.Frame, which makes each step exact.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;
using Xunit;
using static Engine.Tests.AnimationTestScene;

namespace Engine.Tests;

public class AnimatorTests
{
    class Listener : Behaviour
    {
        [Runtime] public List<string> Heard = [];

        /// <summary>
        /// Called by name through the clip's event, with the event's text as its argument.
        /// </summary>
        void Land(string how) => Heard.Add(how);
    }

    readonly AnimationTestScene scene = new();
    readonly Dictionary<string, AnimationClip> clips = new()
    {
        ["idle"] = At(0, loop: true),
        ["run"] = At(4, loop: true),
        ["jump"] = At(8, moving: true, length: 2),
    };

    Animator Add()
    {
        // The event lies one second into the two-second jump.
        clips["jump"].Events.Add(new(1, "Land", "soft"));
        // At names clips after their position, so here they take their dictionary key instead.
        foreach (var (name, clip) in clips)
            clip.Name = name;
        var file = JObject.Parse("""
            {
              "parameters": { "speed": 0, "jump": "trigger" },
              "states": {
                "idle": { "clip": "idle", "to": { "run": { "when": "speed > 0.5", "fade": 0.2 } } },
                "run": { "clip": "run", "to": { "idle": { "when": "speed < 0.5", "fade": 0 } } },
                "jump": { "clip": "jump", "to": { "idle": { "fade": 0 } } },
                "move": { "by": "speed", "blend": { "0": "idle", "1": "run" } }
              },
              "any": { "jump": { "when": "jump", "fade": 0 } }
            }
            """);
        var animator = scene.Root.Add<Animator>();
        animator.Controller = AnimatorController.Read(file, name => clips[name], _ => null);
        return animator;
    }

    [Fact]
    public void Parameters_lead_from_state_to_state()
    {
        var animator = Add();
        Loop.Frame(0.1);
        Assert.Equal(("idle", (0f, 0f)), (animator.GetState().Name, scene.Places));
        animator.SetFloat("speed", 1);
        Loop.Frame(0.1);
        Loop.Frame(0.1);
        Assert.Equal(("idle", "run"), (animator.GetState().Name, animator.GetNextState().Name));
        // The first frame only starts the fade and the second goes 0.1 into its 0.2 seconds, so
        // the bones are halfway between 0 and 4.
        Assert.Equal(2, scene.Places.Item1, 1e-3f);
        // 0.15 is more than the 0.1 left of the fade, so it is over after this frame.
        Loop.Frame(0.15);
        Assert.Equal(("run", false), (animator.GetState().Name, animator.IsFading()));
        animator.SetTrigger("jump");
        Loop.Frame(0.1);
        // The trigger is used up by the change it causes, so it reads false again right away.
        Assert.Equal(("jump", false), (animator.GetState().Name, animator.GetBool("jump")));
        var listener = scene.Root.Add<Listener>();
        // Seven frames make 2.1 seconds, just past the jump's end. The event is heard once, and
        // the state without a condition has just fallen back to idle. Speed is still 1, so further
        // frames would lead on to run.
        for (int i = 0; i < 7; i++)
            Loop.Frame(0.3);
        Assert.Equal(["soft"], listener.Heard);
        Assert.Equal("idle", animator.GetState().Name);
        Assert.Equal(2, animator.ClipLength("jump"));
    }

    [Fact]
    public void States_play_by_name_from_any_moment_and_restart_with_their_object()
    {
        var animator = Add();
        animator.Play("jump", 0, 0.5f);
        // Poses the bones without letting time pass: half of the jump to 8 is 4.
        Posing.Apply();
        Assert.Equal(4, scene.Places.Item1, 1e-3f);
        // Without a time, playing the state that already runs leaves it where it is; a given time
        // of 0, as below, starts it over.
        animator.Play("jump");
        Assert.Equal(0.5f, animator.GetState().NormalizedTime);
        animator.Play(Animator.Hash("jump"), 0, 0);
        Assert.Equal(0, animator.GetState().NormalizedTime);
        // Switching the object off and on forgets the current state and begins again with idle.
        scene.Root.SetActive(false);
        scene.Root.SetActive(true);
        Assert.Equal("idle", animator.GetState().Name);
        animator.SetFloat("speed", 0.25f);
        animator.Play("move");
        Loop.Frame(0.1);
        // Speed 0.25 lies a quarter of the way from idle at 0 to run at 4, which gives 1.
        Assert.Equal(1, scene.Places.Item1, 1e-3f);
    }
}
