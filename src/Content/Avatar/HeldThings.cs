using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Content.Skills.Props;

namespace Content.Avatar;

/// <summary>What is carried about in the right hand; it has to look well while the arm hangs.</summary>
static class HeldThings
{
    static readonly Dictionary<string, Prop> things = new Prop[] { new Bag(), new Bouquet(), new Teddy() }.ToDictionary(p => "held_" + p.Name);

    /// <summary>As a hanging arm has it, seen from the front.</summary>
    public static readonly Matrix4x4 Hanging = new(0, 1, 0, 0, 0, 0, 1, 0, 1, 0, 0, 0, 0, 0, 0, 1);

    public static IEnumerable<string> Names => things.Keys;

    public static Model Build(string name)
    {
        var prop = things[name];
        var model = new Model { Name = name, Slot = "held", Root = { Name = name }, Facts = { ["BoneJointName"] = "Wrist_R_point", ["HandHoldParams"] = "hand_grip" } };
        model.Root.Add(new() { Name = name + "_mesh", Position = prop.Place, Mesh = prop.Model.Root.Mesh, Materials = { new() { Name = "cloth", Shading = Shading.Cloth } } });
        return model;
    }
}
