using System.Collections.Generic;

namespace Engine;

/// <summary>What an element does with the stencil: how many masks it lies in, and whether it opens or closes one itself.</summary>
readonly record struct StencilRole(byte Depth, StencilAct Act);

enum StencilAct : byte { Test, Open, OpenHidden, Close }

/// <summary>
/// Copies of materials that carry stencil states, one for each material and role. Mask number n owns bit n:
/// what lies in it is drawn where bits 0 to n are set.
/// </summary>
static class StencilMaterials
{
    const int Equal = 3, Zero = 1, Replace = 2;
    const int MostMasks = 8;

    static readonly Dictionary<(Material, StencilRole), (Material Copy, int Revision)> copies = [];
    static int sweepAt = 64;

    public static Material Get(Material source, StencilRole role)
    {
        if (role == default)
            return source;
        if (copies.TryGetValue((source, role), out var known) && known.Copy != null)
        {
            if (known.Revision != source.Revision)
            {
                known.Copy.CopyFrom(source);
                SetStates(known.Copy, role);
                copies[(source, role)] = (known.Copy, source.Revision);
            }
            return known.Copy;
        }
        if (copies.Count >= sweepAt)
            Sweep();
        var copy = new Material(source);
        SetStates(copy, role);
        copies[(source, role)] = (copy, source.Revision);
        return copy;
    }

    static void SetStates(Material m, StencilRole role)
    {
        int outer = (1 << role.Depth) - 1;
        int own = role.Depth < MostMasks ? 1 << role.Depth : 0;
        m.SetInt("_StencilComp", Equal);
        switch (role.Act)
        {
            case StencilAct.Test:
                m.SetInt("_Stencil", outer);
                m.SetInt("_StencilReadMask", outer);
                m.SetInt("_StencilWriteMask", 0);
                m.SetInt("_StencilOp", 0);
                break;
            case StencilAct.Open or StencilAct.OpenHidden:
                m.SetInt("_Stencil", outer | own);
                m.SetInt("_StencilReadMask", outer);
                m.SetInt("_StencilWriteMask", own);
                m.SetInt("_StencilOp", Replace);
                m.SetInt("_ColorMask", role.Act == StencilAct.Open ? 15 : 0);
                m.SetKeyword("ALPHA_CLIP", true);
                break;
            default:
                m.SetInt("_Stencil", outer | own);
                m.SetInt("_StencilReadMask", outer | own);
                m.SetInt("_StencilWriteMask", own);
                m.SetInt("_StencilOp", Zero);
                m.SetInt("_ColorMask", 0);
                break;
        }
    }

    /// <summary>Copies go after the materials that they were made from.</summary>
    static void Sweep()
    {
        foreach (var ((source, role), (copy, _)) in copies)
        {
            if (source != null)
                continue;
            EngineObject.DestroyNow(copy);
            copies.Remove((source, role));
        }
        sweepAt = System.Math.Max(64, copies.Count * 2);
    }
}
