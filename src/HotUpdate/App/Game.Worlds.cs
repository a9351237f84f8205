using System;
using System.Collections.Generic;

/// <summary>
/// One world a kind, made on first use and kept. Each feature adds its own property beside its world:
/// <c>partial class Game { public static RoomWorld RoomWorld => World&lt;RoomWorld&gt;(); }</c>
/// </summary>
public partial class Game
{
    static readonly Dictionary<Type, LogicWorld> allWorld = [], addWorld = [], cachedWorlds = [];

    static T World<T>() where T : LogicWorld, new()
    {
        if (!cachedWorlds.TryGetValue(typeof(T), out var world))
            cachedWorlds.Add(typeof(T), world = CreatWorld<T>());
        return (T)world;
    }

    /// <summary>Its first update comes with the next frame.</summary>
    public static T CreatWorld<T>() where T : LogicWorld, new()
    {
        var root = new SceneObject($"[{typeof(T).Name}]");
        var world = new T { Root = root, snapshot = new WorldSnapshot() };
        addWorld.Add(typeof(T), world);
        return world;
    }

    /// <summary>Ends the world's entities; the world itself stays.</summary>
    public static void KillWorld<T>(float delayTime = 0) where T : LogicWorld
    {
        if (allWorld.TryGetValue(typeof(T), out var world))
            world.SetDead();
    }

    public static void DoUpdateWorld(float deltaTime)
    {
        if (addWorld.Count > 0)
        {
            foreach (var (type, world) in addWorld)
                allWorld.Add(type, world);
            addWorld.Clear();
        }
        foreach (var world in allWorld.Values)
        {
            if (world.isDead)
                continue;
            try
            {
                world.DoUpdate(deltaTime);
            }
            catch (Exception e)
            {
                YLog.Error(e, world.GetType().Name);
            }
        }
    }

    static void ReleaseWorlds()
    {
        foreach (var world in allWorld.Values)
            world.DoRelease();
    }

    static void ForgetWorlds()
    {
        allWorld.Clear();
        addWorld.Clear();
        cachedWorlds.Clear();
    }
}
