/*
 * Plays a controller's states layer by layer and describes the resulting mix of clips to a pose
 * buffer. Switching on registers with the frame loop and the pose buffer and then builds the
 * layers; before that, requests for a state are ignored. Each advance first shifts fade weights,
 * then moves every play on and calls clip events, and last lets one way per layer lead to another
 * state. Requests by name or hash and ways out of a state end in the same Enter. Parameters are
 * shared by all layers: they decide which ways open and where blends stand.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What one layer of an animator plays.</summary>
public readonly record struct AnimatorState(string Name, int Hash, float NormalizedTime, float Length, float Speed, bool Loop)
{
    public bool Is(string name) => Name == name;
}

/// <summary>
/// Plays the states of a controller. Switching its object off and on starts it again. Without a controller it does nothing;
/// then it only marks what other players animate.
/// </summary>
public sealed class Animator : AnimationPlayer, IPoseSource
{
    /// <summary>
    /// Reused through the spare stack, so nobody may rely on one after Drop.
    /// </summary>
    sealed class Playing
    {
        public AnimatorController.State State;

        /// <summary>Whole turns and a part.</summary>
        public double Turns;
        /// <summary>
        /// Before holds the weight at the moment the newest fade began; an older play's Weight is
        /// worked out from it.
        /// </summary>
        public float Weight, Before;
    }

    sealed class Layer
    {
        public AnimatorController.Layer Source;
        public float Weight;
        /// <summary>
        /// In seconds. Advance divides by it only while the newest play is below full weight, and
        /// Enter starts one there only when a fade was asked for.
        /// </summary>
        public float Fade;
        /// <summary>
        /// Oldest first; the last one is playing or being faded to.
        /// </summary>
        public readonly List<Playing> Plays = [];

        public Playing Newest => Plays.Count > 0 ? Plays[^1] : null;
    }

    [Authored] AnimatorController controller;

    public float Speed = 1;

    readonly List<Layer> layers = [];
    readonly Dictionary<string, float> parameters = [];
    readonly Stack<Playing> spare = [];
    PoseBuffer pose;

    /// <summary>A number that stands for a state's or parameter's name; the same in every run.</summary>
    public static int Hash(string name)
    {
        // FNV-1a over UTF-16 units instead of bytes; the multiplication counts on wrapping around.
        // string.GetHashCode would not do, as it differs from run to run.
        uint hash = 2166136261;
        foreach (char c in name ?? "")
            hash = (hash ^ c) * 16777619;
        return (int)hash;
    }

    /// <summary>Another one starts with its own first states; parameters of the same name keep their values.</summary>
    public AnimatorController Controller
    {
        get => controller;
        set
        {
            // Setting the same controller again must not interrupt what plays.
            if (ReferenceEquals(controller, value))
                return;
            controller = value;
            if (IsLive)
                Restart();
        }
    }

    void OnEnable()
    {
        Join();
        // Must be set before Restart, which touches it.
        pose = PoseBuffer.Of(SceneObject);
        pose.Add(this);
        Restart();
    }

    void OnDisable()
    {
        Leave();
        pose.Remove(this);
    }

    void Restart()
    {
        // Cleared before the check, so that taking the controller away leaves no layer playing.
        layers.Clear();
        if (controller == null)
            return;
        foreach (var (name, value) in controller.Parameters)
            parameters.TryAdd(name, value);
        foreach (var source in controller.Layers)
        {
            var layer = new Layer { Source = source, Weight = source.Weight };
            layers.Add(layer);
            // If no state has the default name, the layer stays empty until something is played on
            // it.
            if (source.States.Find(s => s.Name == source.Default) is { } first)
                Enter(layer, first, 0, 0);
        }
        pose.Touch();
    }

    /// <summary>Begins anew, and looks again for the objects that its clips move.</summary>
    public void Rebind()
    {
        if (!IsLive)
            return;
        pose.Rebind();
        Restart();
    }

    public bool HasState(string name, int layer = 0) => Find(name, Hash(name), layer).State != null;

    /// <summary>Without a time a state that plays already goes on.</summary>
    public void Play(string state, int layer = -1, float normalizedTime = float.NaN) => Go(state, Hash(state), 0, layer, normalizedTime);
    public void Play(int hash, int layer = -1, float normalizedTime = float.NaN) => Go(null, hash, 0, layer, normalizedTime);

    /// <summary>
    /// The time defaults to 0 here, not NaN, so fading to the state that already plays starts it
    /// afresh.
    /// </summary>
    public void CrossFade(string state, float seconds, int layer = -1, float normalizedTime = 0) => Go(state, Hash(state), seconds, layer, normalizedTime);
    public void CrossFade(int hash, float seconds, int layer = -1, float normalizedTime = 0) => Go(null, hash, seconds, layer, normalizedTime);

    void Go(string name, int hash, float fade, int layer, float normalizedTime)
    {
        if (!IsLive || controller == null)
            return;
        var (found, state) = Find(name, hash, layer);
        if (state == null)
        {
            Log.Warning($"{Name} has no state \"{name ?? hash.ToString()}\"");
            return;
        }
        if (float.IsNaN(normalizedTime))
        {
            // Only the newest play counts; a state that is just being faded out starts again from
            // its beginning.
            if (found.Newest?.State == state)
                return;
            normalizedTime = 0;
        }
        Enter(found, state, fade, normalizedTime);
        pose.Touch();
    }

    (Layer Layer, AnimatorController.State State) Find(string name, int hash, int layer)
    {
        // A negative layer searches all of them, and the first match wins. With three layers, 1
        // looks only at index 1, and 5 finds nothing.
        for (int i = Math.Max(layer, 0); i < (layer < 0 ? layers.Count : Math.Min(layer + 1, layers.Count)); i++)
            foreach (var state in layers[i].Source.States)
                if (state.Hash == hash && (name == null || state.Name == name))
                    return (layers[i], state);
        return default;
    }

    void Enter(Layer layer, AnimatorController.State state, float fade, double turns)
    {
        // Without a fade nothing older may linger, and the new play gets full weight at once.
        if (fade <= 0)
            while (layer.Plays.Count > 0)
                Drop(layer, 0);
        // A fade may begin inside another one. With plays at 0.4 and 0.6, these become their
        // Before; when the new one reaches 0.5 they are at 0.2 and 0.3, so the sum stays 1.
        foreach (var old in layer.Plays)
            old.Before = old.Weight;
        // Sets every field, since a spare one still carries its last use.
        var play = spare.Count > 0 ? spare.Pop() : new();
        (play.State, play.Turns, play.Weight, play.Before) = (state, turns, fade <= 0 ? 1 : 0, 0);
        layer.Fade = fade;
        layer.Plays.Add(play);
    }

    void Drop(Layer layer, int index)
    {
        spare.Push(layer.Plays[index]);
        layer.Plays.RemoveAt(index);
    }

    /// <summary>What is playing; during a fade what is being left.</summary>
    public AnimatorState GetState(int layer = 0) => Describe(layer < layers.Count && layers[layer].Plays is { Count: > 0 } plays ? plays[Math.Max(plays.Count - 2, 0)] : null);

    /// <summary>What a fade leads to; empty outside one.</summary>
    public AnimatorState GetNextState(int layer = 0) => Describe(IsFading(layer) ? layers[layer].Newest : null);

    /// <summary>
    /// Older plays are dropped when the newest reaches full weight, so a second play means a fade
    /// is running.
    /// </summary>
    public bool IsFading(int layer = 0) => layer < layers.Count && layers[layer].Plays.Count > 1;

    AnimatorState Describe(Playing play) => play == null
        ? default
        : new(play.State.Name, play.State.Hash, (float)play.Turns, LengthOf(play.State), play.State.Speed, play.State.Loop);

    public void SetFloat(string name, float value) => parameters[name] = value;
    /// <summary>
    /// Kept as a float, so whole numbers beyond 16,777,216 may be rounded.
    /// </summary>
    public void SetInt(string name, int value) => parameters[name] = value;
    public void SetBool(string name, bool value) => parameters[name] = value ? 1 : 0;
    /// <summary>
    /// Stays set until a way that tests it is taken.
    /// </summary>
    public void SetTrigger(string name) => parameters[name] = 1;
    public float GetFloat(string name) => parameters.GetValueOrDefault(name);
    public int GetInt(string name) => (int)GetFloat(name);
    public bool GetBool(string name) => GetFloat(name) != 0;

    public float ClipLength(string name) => controller == null ? 0 : controller.ClipLength(name);

    internal override void Frame(float delta)
    {
        if (layers.Count > 0)
            Advance(delta);
    }

    /// <summary>Moves on by hand, beside what each frame does.</summary>
    public void Advance(float seconds)
    {
        // Speed scales fades too: at 2, a fade of one second takes half a second. A state's own
        // speed doesn't.
        seconds *= Speed;
        // Counted by index because an event can restart the animator and clear the list during the
        // loop.
        for (int i = 0; i < layers.Count; i++)
            Advance(layers[i], seconds);
        // There is no pose before the first switching on.
        pose?.Touch();
    }

    void Advance(Layer layer, float seconds)
    {
        var newest = layer.Newest;
        if (newest == null)
            return;
        if (newest.Weight < 1)
        {
            newest.Weight = MathF.Min(newest.Weight + seconds / layer.Fade, 1);
            // Backwards, because Drop removes from the list.
            for (int i = layer.Plays.Count - 2; i >= 0; i--)
            {
                var old = layer.Plays[i];
                old.Weight = (1 - newest.Weight) * old.Before;
                if (old.Weight <= 0)
                    Drop(layer, i);
            }
        }
        for (int i = 0; i < layer.Plays.Count; i++)
        {
            var play = layer.Plays[i];
            float length = LengthOf(play.State);
            double before = play.Turns;
            // Half a second of a two-second state adds 0.25. A state without length passes a whole
            // turn per update, so ways that wait for its end still open.
            play.Turns += length > 0 ? seconds * play.State.Speed / length : 1;
            // Only the state's own clip calls events, not those of its blend; plays that are
            // fading out still call theirs.
            if (play.State.Clip is { Events.Count: > 0 } clip)
                CallEvents(SceneObject, clip, before * clip.Length, play.Turns * clip.Length);
        }
        // An event may have changed everything.
        if (layer.Newest == newest && layers.Contains(layer))
            Follow(layer, newest);
    }

    void Follow(Layer layer, Playing play)
    {
        // Ways from any state go before the state's own.
        if (Take(layer, play, layer.Source.FromAny, fromAny: true))
            return;
        Take(layer, play, play.State.Ways, fromAny: false);
    }

    bool Take(Layer layer, Playing play, AnimatorController.Way[] ways, bool fromAny)
    {
        foreach (var way in ways)
        {
            // A negative After doesn't wait; 2.5 waits for two and a half turns. A way from any
            // state skips the state already playing, or it would restart it on every update while
            // its conditions hold.
            if (way.After >= 0 && play.Turns < way.After || fromAny && play.State.Name == way.To || !Holds(way.When))
                continue;
            if (layer.Source.States.Find(s => s.Name == way.To) is not { } next)
                continue;
            // Triggers are used up only by a way that is really taken. Layers advance in order, so
            // a later layer no longer sees them.
            foreach (var condition in way.When)
                if (controller.Triggers.Contains(condition.Parameter))
                    parameters[condition.Parameter] = 0;
            Enter(layer, next, way.Fade, 0);
            return true;
        }
        return false;
    }

    /// <summary>
    /// True for no conditions at all; a parameter that was never set counts as 0.
    /// </summary>
    bool Holds(AnimatorController.Condition[] all)
    {
        foreach (var condition in all)
        {
            float value = parameters.GetValueOrDefault(condition.Parameter);
            bool holds = condition.Test switch
            {
                '<' => value < condition.Value,
                '>' => value > condition.Value,
                '=' => value == condition.Value,
                _ => value != condition.Value,
            };
            if (!holds)
                return false;
        }
        return true;
    }

    float LengthOf(AnimatorController.State state)
    {
        if (state.Blend.Length == 0)
            return state.Clip == null ? 0 : state.Clip.Length;
        // Clips of 1 and 2 seconds at a part of 0.25 give 1.25 seconds, so the pace changes
        // smoothly with the blend.
        var (low, high, part) = Between(state);
        return float.Lerp(state.Blend[low].Clip.Length, state.Blend[high].Clip.Length, part);
    }

    (int Low, int High, float Part) Between(AnimatorController.State state)
    {
        // Needs the blend sorted by At. With 0, 2 and 6, a value of 3 gives indexes 1 and 2 and a
        // part of 0.25. Values outside use the end clip alone.
        float value = parameters.GetValueOrDefault(state.BlendBy);
        int high = 0;
        while (high < state.Blend.Length && state.Blend[high].At < value)
            high++;
        if (high == 0 || high == state.Blend.Length)
            return (Math.Max(high - 1, 0), Math.Max(high - 1, 0), 0);
        float from = state.Blend[high - 1].At;
        return (high - 1, high, (value - from) / (state.Blend[high].At - from));
    }

    void IPoseSource.Describe(PoseBuffer pose)
    {
        foreach (var layer in layers)
        {
            pose.AddLayer(layer.Weight, layer.Source.Mask);
            foreach (var play in layer.Plays)
            {
                var state = play.State;
                if (state.Clip != null)
                    pose.AddClip(state.Clip, state.Clip.Wrap(play.Turns * state.Clip.Length), play.Weight);
                if (state.Blend.Length == 0)
                    continue;
                var (low, high, part) = Between(state);
                // The two weights add up to the play's own, so blending doesn't disturb a fade.
                Add(state.Blend[low].Clip, play.Turns, play.Weight * (1 - part));
                Add(state.Blend[high].Clip, play.Turns, play.Weight * part);
            }
        }

        // Both clips get the same turns on their own lengths, which keeps them in step: 1.25 turns
        // is a quarter into the second round of each.
        void Add(AnimationClip clip, double turns, float weight) => pose.AddClip(clip, clip.Wrap(turns * clip.Length), weight);
    }
}
