/*
 * Finds the one part of a model that can be switched and flips it. SwitchProp tries line light,
 * fan, tank and lamp in that order, and falls back to the open and close animations. IsLit looks
 * in the same order, so both speak of the same part, but it answers null for what only has
 * animations. Since SwitchProp flips, a caller who wants a certain state has to compare IsLit
 * first.
 */
using System.Linq;
using AssetCfg;

/// <summary>Switches lamps, and opens and closes what can be opened.</summary>
public static class PropSwitchHelper
{
    /// <param name="onlyOff">Somebody sits down there, say: an open lid closes, and a lamp stays as it is.</param>
    public static void SwitchProp(
        CM_FurnitureSkillPlayController anim, SkillGraphGroup graphs, SceneObject model, AssetConfArtItem conf, bool onlyOff)
    {
        if (model == null)
            return;
        if (model.GetInChildren<SetLineLight>() is { } line)
        {
            if (!onlyOff)
                switchLineLight(line);
        }
        else if (model.GetInChildren<FanRot>() is { } fan)
        {
            if (!onlyOff)
                fan.onOff = !fan.onOff;
        }
        else if (model.GetInChildren<TankRest>() is { } tank)
        {
            if (!onlyOff)
                tank.Switch(!tank.IsAwake);
        }
        else if (LampOf(model) is { } lamp)
        {
            if (!onlyOff)
                switchPropLight(lamp);
        }
        else
        {
            // Only this branch uses anim, graphs and conf, so they may be null for the other
            // kinds.
            switchPropAnim(anim, graphs, model, conf, onlyOff);
        }
    }

    /// <returns>Null for what can't be switched.</returns>
    public static bool? IsLit(SceneObject model) =>
        model.GetInChildren<SetLineLight>() is { } line ? line.Enabled : model.GetInChildren<FanRot>() is { } fan ? fan.onOff
            : model.GetInChildren<TankRest>() is { } tank ? tank.IsAwake : LampOf(model)?.IsLit;

    /// <summary>
    /// Of several lamps the last one with an enabled renderer counts. If the third of three has its
    /// renderer off, the second is taken; if none is left, the result is null.
    /// </summary>
    static SpacePropLightSwitch LampOf(SceneObject model) => model.GetAllInChildren<SpacePropLightSwitch>(true).LastOrDefault(IsShown);

    static bool IsShown(SpacePropLightSwitch lamp) => lamp.Get<MeshRenderer>() is { Enabled: true };

    public static void switchLineLight(SetLineLight light) => light.Enabled = !light.Enabled;

    public static void switchPropLight(SpacePropLightSwitch light) => light.ClickSwitch();

    static void switchPropAnim(
        CM_FurnitureSkillPlayController anim, SkillGraphGroup graphs, SceneObject model, AssetConfArtItem conf, bool onlyOff)
    {
        var (graphId, nodeId) = RoomAnimHelper.GetOpenAnimNodeId(conf);
        // If the controller, an id or the opening graph is missing, the tap has no effect.
        if (anim == null || string.IsNullOrEmpty(graphId) || string.IsNullOrEmpty(nodeId) || graphs?.GetSkillGraph(graphId) is not { } open)
            return;
        // A playing opening graph is the sign for open, so no flag is kept. Open things close even
        // with onlyOff; closed ones open only without it.
        if (anim.HasPlayingAnimGraph(open))
            switchOffPropAnim(anim, graphs, model, open, conf);
        else if (!onlyOff)
            anim.PlaySkillTimeline(nodeId);
    }

    static void switchOffPropAnim(
        CM_FurnitureSkillPlayController anim, SkillGraphGroup graphs, SceneObject model, SkillGraph openGraph, AssetConfArtItem conf)
    {
        if (model.Transform.FindDeep("Handles") is { } handles)
            for (int i = 0; i < handles.ChildCount; i++)
                handles.GetChild(i).SceneObject.SetActive(false);
        // The opening graph is stopped even if there is no closing animation to follow.
        openGraph.Stop(true);
        var (graphId, nodeId) = RoomAnimHelper.GetCloseAnimNodeId(conf);
        if (!string.IsNullOrEmpty(graphId) && !string.IsNullOrEmpty(nodeId) && graphs.GetSkillGraph(graphId) != null)
            anim.PlaySkillTimeline(nodeId);
    }
}
