using System.Numerics;

namespace KivoroGame;

// Marks on the board: from where to where somebody leaps. They belong to the board's model, and go with it.
public partial class LdCharacterMgr
{
    SceneObject jumpFx_Current, jumpFx_Target;

    void InitJumpTipFx()
    {
        var effects = Core.Map.MapRes.Transform.Find("Vfx");
        jumpFx_Current = effects.Alive()?.Find("jumpFx_Current")?.SceneObject;
        jumpFx_Target = effects.Alive()?.Find("jumpFx_Target")?.SceneObject;
    }

    public void PlayJumpTipFx(Vector3 from, Vector3 to)
    {
        StopJumpTipFx();
        Mark(jumpFx_Current, from);
        Mark(jumpFx_Target, to);

        static void Mark(SceneObject mark, Vector3 place)
        {
            if (mark == null)
                return;
            mark.Transform.Position = place;
            mark.SetActive(true);
        }
    }

    public void StopJumpTipFx()
    {
        jumpFx_Current.Alive()?.SetActive(false);
        jumpFx_Target.Alive()?.SetActive(false);
    }
}
