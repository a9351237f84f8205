/*
 * Gives an avatar up to ten buttons, each for one animation from the catalogue. Play stops what is
 * running, shows the id and starts the new animation on the same avatar, so that two never
 * overlap.
 */
using System;
using System.ComponentModel;
using AssetCfg;

/// <summary>Plays animations of posts, one after the other, as a post plays them.</summary>
[Description("Ten animations of posts, on an avatar")]
public class sc_test_checkanim : Bench
{
    const int Tests = 10;

    ET_Avatar avatar;
    Label told;

    protected override void Build()
    {
        Stage.LookAt(new(0, 1.1f, 0), 2, 2.7f);
        avatar = AddAvatar();
        avatar.AddCom<CM_MouthVoice>();
        told = Panel.Text("");
        string[] animations = [.. AssetIds.Of(EquipmentConfType.Animation)];
        for (int i = 0; i < Math.Min(Tests, animations.Length); i++)
        {
            // Spreads the choice over the whole catalogue: with 25 animations the buttons take 0,
            // 2, 5, 7 and so on to 22. Declared inside the loop, so each button keeps its own id.
            string animation = animations[i * animations.Length / Tests];
            Panel.Button($"TestAnim{i + 1}", () => Play(animation));
        }
        Panel.Button("Clear", Clear);
    }

    public void Clear() => avatar.StopSequenceSkillTimeline();

    public void Play(string assetId)
    {
        Clear();
        told.Text = assetId;
        ShowOffUtility.AvatarPlay(avatar, assetId, GameUtility.GetAssetConfArtFirstNodeId(assetId), false, null, null, false);
    }
}
