using System;
using System.Numerics;

/// <summary>Makes and holds one avatar that can act out posts.</summary>
public class EtPlayer
{
    public ET_Avatar etAvatar;

    /// <summary>Null until it is made, and when it has gone.</summary>
    public SceneObject m_GameObjet => etAvatar?.SceneObject;

    /// <summary>Told of every change of clothes; stands at its world's root at once.</summary>
    public bool CreatePlayer(LogicWorld world, Equipments equipments, Action beforeSetup, Action<ET_Avatar> onComplete)
    {
        if (!Make(world, equipments))
            return false;
        PutAtRoot(world);
        beforeSetup?.Invoke();
        Equip();
        if (etAvatar.GetCom<CM_DressUp>() is { } dress)
            dress.onDressUpComplete = () =>
            {
                if (etAvatar != null)
                    onComplete?.Invoke(etAvatar);
            };
        return true;
    }

    /// <summary>Told once, when it is dressed.</summary>
    public bool CreatePlayer(LogicWorld world, Equipments equipments, Action<ET_Avatar> onComplete, bool isForceLayer, bool needSetParent)
    {
        if (!Make(world, equipments))
            return false;
        Equip().isForceLayer = isForceLayer;
        var dress = etAvatar.RequireCom<CM_DressUp>();
        dress.onDressUpComplete = () =>
        {
            dress.onDressUpComplete = null;
            // Given up while it was still being dressed.
            if (etAvatar == null)
                return;
            if (needSetParent)
                PutAtRoot(world);
            onComplete?.Invoke(etAvatar);
        };
        return true;
    }

    bool Make(LogicWorld world, Equipments equipments) => world != null && (etAvatar = GameUtility.CreateAvatarWithDefault(equipments, world)) != null;

    void PutAtRoot(LogicWorld world)
    {
        if (m_GameObjet is not { } model || model == null)
            return;
        var place = model.Transform;
        place.SetParent(world.Root.Transform, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    CM_AvatarSkillPlayController Equip()
    {
        etAvatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
        etAvatar.RequireCom<CM_MouthVoice>();
        var skills = etAvatar.RequireCom<CM_AvatarSkillPlayController>();
        skills.isUseGraphConflict = false;
        return skills;
    }

    public void OnDestroy()
    {
        etAvatar?.SetDestroy(true);
        etAvatar = null;
    }
}
