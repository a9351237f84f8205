using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;
using Content.Skills.Props;

namespace Content.Avatar;

/// <summary>What is carried about in the right hand: the bag hangs from the forearm, a teddy is hugged, a balloon flies beside the head, all else is held up before the chest.</summary>
static class HeldThings
{
    static readonly Dictionary<string, Prop> things = new Prop[] { new Bag(), new Balloon(), new Bouquet(), new IceCream(), new Teddy(), new Umbrella() }.ToDictionary(p => "held_" + p.Name);

    /// <summary>As whoever stands before the hand sees it.</summary>
    public static readonly Matrix4x4 FromAhead = new(0, 0, -1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1);

    public static IEnumerable<string> Names => things.Keys;

    public static Model Build(string name)
    {
        var prop = things[name];
        var model = new Model { Name = name, Slot = "held", Root = { Name = name }, Facts = { ["BoneJointName"] = "Wrist_R_point", ["HandHoldParams"] = prop switch { Bag => "hand_arm", Teddy => "hand_hug", Balloon => "hand_aside", _ => "hand_carry" } } };
        model.Root.Add(new() { Name = name + "_mesh", Position = prop.Place, Mesh = prop.Model.Root.Mesh, Materials = { new() { Name = "cloth", Shading = Shading.Cloth } } });
        return model;
    }
}
