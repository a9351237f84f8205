using System;

/// <summary>Dresses the character of the matchmaking page and gives it to the timelines below.</summary>
public class SoulmateCharacter : Behaviour
{
    /// <summary>What it wears, as an avatar's record says it.</summary>
    public string Outfit = "";

    ET_Avatar _avatar;

    void Awake()
    {
        var avatar = _avatar = Game.SoulMateWorld.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, Json.Read<Equipments>(Outfit), false));
        avatar.GetCom<CM_DressUp>().onDressUpComplete += Dressed;

        void Dressed()
        {
            avatar.GetCom<CM_DressUp>().onDressUpComplete -= Dressed;
            if (this == null)
            {
                avatar.SetDestroy(true);
                return;
            }
            avatar.SceneObject.Transform.SetParent(Transform, false);
            avatar.SceneObject.Transform.LocalIdentity();
            foreach (var timeline in SceneObject.GetAllInChildren<TimelinePlayer>(true))
                foreach (var track in timeline.Timeline.Tracks)
                    timeline.Bind(track, avatar.GetBodyObj());
        }
    }

    void OnDestroy() => _avatar?.SetDestroy(true);
}
