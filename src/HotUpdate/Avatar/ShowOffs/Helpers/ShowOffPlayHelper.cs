/*
 * Starts posts on an avatar and computes the angles their animations face. The play methods build
 * a sequence, either from the action list (SequenceOf) or from the single preceding and resident
 * ids of older posts (OlderSequence), and give it to the avatar's player; callbacks are put on the
 * player before it starts. The direction methods look up a node's row, choose an angle from it and
 * let Turned combine it with the asset's own Y rotation. StatePostConfigHelper shares NodeOf and
 * Turned.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App.Data.Models;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>Plays posts on the avatars of squares, and tells where their animations want to face.</summary>
public static class ShowOffPlayHelper
{
    const string Default = "Default", First = "0";
    /// <summary>
    /// Degrees; used when a node has no row or its row lists no angles.
    /// </summary>
    const float UsualDirection = 197;

    /// <summary>How a row's angles are to be taken: any between them, else the nearer end; pokes may leave the avatar as it stands.</summary>
    const int AnyBetween = 2, AsItStands = 3;

    static CM_AvatarSequenceSkillPlayController Player(ET_Avatar avatar) => avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();

    public static void PlaySingleAnim(ET_Avatar avatar, string animAssetId, Action onComplete)
    {
        var player = Player(avatar);
        player.ARPlay(animAssetId, First, () =>
        {
            // Clears before reporting, so that an animation started by onComplete is not cleared
            // with this one.
            player.Clear(true, true, false, false);
            onComplete?.Invoke();
        }, true, false);
    }

    public static void PlayEnterAnim(ET_Avatar avatar, string animAssetId, Action onComplete)
    {
        var player = Player(avatar);
        // Set before playing starts, so that the end of the enter animation finds it.
        player.OnEnterFinishCallback = Once(() => player.OnEnterFinishCallback = null, onComplete);
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new(animAssetId, First, SequenceSkillType.Enter, 0, Default));
        player.PlayWithUrl(sequence, "", false, AudioSession.Map);
    }

    /// <summary>
    /// Empties the player's slot first and reports second. In the other order, a callback that
    /// starts the next post and registers there would have its new registration wiped. Running only
    /// once rests on forget, as the delegate itself keeps no flag.
    /// </summary>
    static Action Once(Action forget, Action then) => () =>
    {
        forget();
        then?.Invoke();
    };

    public static void PlayShowOffMoveOrStayAnim(
        ET_Avatar avatar, string animAssetId, string animNodeId, AudioSession audioSession, string audioUrl, bool isPlayAudio, string propAssetId,
        PhotoParams propPhotoParams, bool clearFlag, string layer = Default)
    {
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new(animAssetId, animNodeId, SequenceSkillType.Resident, 0, layer));
        // A pose that is itself a photo prop also counts as the prop, in place of the propAssetId
        // passed in. Its entry is still built from propPhotoParams, so those must describe the
        // same asset.
        if (!string.IsNullOrEmpty(animAssetId) && ShowOffAnimHelper.IsPhotoProp(animAssetId))
            propAssetId = animAssetId;
        if (!string.IsNullOrEmpty(propAssetId))
            ShowOffAnimHelper.AddPropSkillData(sequence, propPhotoParams, layer);
        var player = Player(avatar);
        // Asking again for what already plays does not restart it. The voice is stopped below in
        // both cases, so a running post can be silenced without breaking its pose.
        if (!player.CheckIsSameSequence(sequence.GetSkillDataList()))
            player.PlayWithUrl(sequence, audioUrl, isPlayAudio, audioSession, clearFlag, true, false);
        if (!isPlayAudio)
            player.StopVoice();
    }

    static ShowOffSequence SequenceOf(AIMatchResult_Action action, PhotoParams photo, AudioSession session, string audioUrl, bool isPlayAudio)
    {
        // The action's intensity pair becomes minDb and maxDb, which end up in the voice entry.
        // The photo goes to GetActionList, which supplies the residents.
        var (min, max) = action.RecordingIntensity;
        return ShowOffAnimHelper.GetPlayShowOffSequence(action.recording_index, action.GetPreAction(), action.GetActionList(photo), new()
        {
            audioUrl = audioUrl, isPlayAudio = isPlayAudio, audioSession = session, minDb = min, maxDb = max,
        });
    }

    /// <summary>Silently, for a post that walks or stays. One that plays already goes on.</summary>
    public static void PlayShowoffMoveOrStayAnim(
        ET_Avatar avatar, AIMatchResult_Action actionData, ShowData showData, PhotoParams propPhotoParams, AudioSession audioSession)
    {
        string url = ShowOffHelper.GetVoiceUrl(showData);
        // Built with audio off, so the voice entry is present but has enablePlay false. The URL is
        // still handed to the player below.
        var sequence = SequenceOf(actionData, propPhotoParams, audioSession, url, false);
        if (!Player(avatar).CheckIsSameSequence(sequence.GetSkillDataList()))
            Player(avatar).PlayWithUrl(sequence, url, false, audioSession, true, true, false);
    }

    public static void PlayShowOffOnceNew(
        ET_Avatar avatar, AIMatchResult_Action actionData, AudioSession audioSession, string audioUrl, bool isPlayAudio, PhotoParams propPhotoParams,
        Action onComplete, Action<float> onVoiceIntensity, Action onVoiceFinish, bool zeroScale) =>
        PlayOnce(avatar, SequenceOf(actionData, propPhotoParams, audioSession, audioUrl, isPlayAudio), audioSession, audioUrl, isPlayAudio, false,
            onComplete, onVoiceIntensity, onVoiceFinish, zeroScale);

    /// <summary>For older posts, which name one animation before and one after.</summary>
    public static void PlayShowOffOnce(
        ET_Avatar avatar, AIMatchResult_Action actionData, AudioSession audioSession, string audioUrl, bool isPlayAudio, string propAssetId,
        PhotoParams propPhotoParams, bool clearFlag, Action onComplete, Action<float> onVoiceIntensity, Action onVoiceFinish, bool hasRecord,
        string layer = Default, bool zeroScale = true) =>
        PlayOnce(avatar, OlderSequence(actionData, propAssetId, propPhotoParams, hasRecord, isPlayAudio, layer), audioSession, audioUrl, isPlayAudio, clearFlag,
            onComplete, onVoiceIntensity, onVoiceFinish, zeroScale);

    /// <summary>
    /// Plays like PlayShowOffOnce with a voice entry but without callbacks, so the caller is not
    /// told when voice or pose ends.
    /// </summary>
    public static void PlayShowOffAndStay(
        ET_Avatar avatar, AIMatchResult_Action actionData, AudioSession audioSession, string audioUrl, bool isPlayAudio, string propAssetId,
        PhotoParams propPhotoParams, bool clearFlag) =>
        PlayShowOffOnce(avatar, actionData, audioSession, audioUrl, isPlayAudio, propAssetId, propPhotoParams, clearFlag, null, null, null, true);

    /// <summary>
    /// Goes to the player directly instead of through PlayOnce, so it sets no callbacks. The voice
    /// entry is built but silent, and the URL is empty.
    /// </summary>
    public static void PlayShowOffResidentAnim(
        ET_Avatar avatar, AIMatchResult_Action actionData, AudioSession audioSession, string propAssetId, PhotoParams propPhotoParams, bool clearFlag,
        string layer = Default) =>
        Player(avatar).Play(OlderSequence(actionData, propAssetId, propPhotoParams, true, false, layer), "", audioSession, false, clearFlag, true,
            ShowOffLoopType.VoiceOneAndLoopPR, true, false, false, true);

    static ShowOffSequence OlderSequence(
        AIMatchResult_Action action, string propAssetId, PhotoParams photo, bool hasRecord, bool isPlayAudio, string layer)
    {
        var sequence = new ShowOffSequence { isUseNewVoiceData = hasRecord };
        // Without a recording there is no voice entry, and isUseNewVoiceData is false to match.
        if (hasRecord)
        {
            var (min, max) = action.RecordingIntensity;
            var voice = ShowOffHelper.GetRecordingAnimSkillData(action.recording_index, min, max, layer);
            voice.enablePlay = isPlayAudio;
            sequence.AddSkillData(voice);
        }
        sequence.AddSkillData(new(action.preceding_id, action.PrecedingNodeId, SequenceSkillType.Preceding, 0, layer));
        sequence.AddSkillData(new(action.resident_id, action.ResidentNodeId, SequenceSkillType.Resident, 0, layer));
        // Comes last because a prop that is no photo overwrites the resident added just above.
        if (!string.IsNullOrEmpty(propAssetId))
            ShowOffAnimHelper.AddPropSkillData(sequence, photo, layer);
        return sequence;
    }

    static void PlayOnce(
        ET_Avatar avatar, ShowOffSequence sequence, AudioSession audioSession, string audioUrl, bool isPlayAudio, bool clear,
        Action onComplete, Action<float> onVoiceIntensity, Action onVoiceFinish, bool zeroScale)
    {
        var player = Player(avatar);
        // The callbacks are assigned before Play so that a voice or pose that ends early still
        // reports. They replace those of the post before, whose onComplete is then not called
        // through this slot.
        player.OnVoiceIntensityCallback = onVoiceIntensity;
        // The end of the voice also drops the intensity callback, so a finished voice leaves no
        // listener behind.
        player.OnVoiceFinishCallback = Once(() => (player.OnVoiceFinishCallback, player.OnVoiceIntensityCallback) = (null, null), onVoiceFinish);
        player.OnResidentFinishCallback = Once(() => player.OnResidentFinishCallback = null, onComplete);
        player.Play(sequence, audioUrl, audioSession, isPlayAudio, clear, true, ShowOffLoopType.VoiceOneAndLoopPR, zeroScale, false, false, true);
        if (!isPlayAudio)
            player.StopVoice();
    }

    public static void StopShowOffAudio(ET_Avatar avatar) => ShowOffAnimHelper.SkipVoiceSequence(avatar);

    /// <summary>The asset whose pose decides where a post faces and how much room it takes.</summary>
    public static string GetShowOffEffectiveAnimAssetId(string precedingAssetId, string residentAssetId, string propAssetId)
    {
        // This sequence is only filled and read, not played. Building it applies the same prop
        // rule as playing: with resident R and a prop P that is no photo, the resident entry
        // becomes P.
        var sequence = new ShowOffSequence();
        if (!string.IsNullOrEmpty(precedingAssetId))
            sequence.AddSkillData(new(precedingAssetId, First, SequenceSkillType.Preceding, 0, Default));
        if (!string.IsNullOrEmpty(residentAssetId))
            sequence.AddSkillData(new(residentAssetId, First, SequenceSkillType.Resident, 2, Default));
        if (!string.IsNullOrEmpty(propAssetId))
            ShowOffAnimHelper.AddPropSkillData(sequence, new() { AssetId = propAssetId }, Default);
        // Without a resident, the first entry decides. A lone photo prop gives its own id, and an
        // empty sequence gives an empty string.
        if (sequence.GetSequenceSkillData(SequenceSkillType.Resident) == null)
            return sequence.GetSkillDataList().FirstOrDefault()?.assetId ?? "";
        return CM_AvatarSequenceSkillPlayController.GetResidentMaskSkillData(sequence).assetId;
    }

    /// <param name="isIdea">On the great square: false.</param>
    /// <param name="currentDirection">Degrees.</param>
    public static Vector3 GetAnimDefaultDirection(string assetId, string nodeId, bool isIdea, Vector3 currentDirection)
    {
        if (string.IsNullOrEmpty(assetId))
            return currentDirection;
        // The tables are keyed by real node ids, so an empty id or "0" is first turned into the
        // asset's first node.
        nodeId = NodeOf(assetId, nodeId);
        float angle = UsualDirection;
        var tables = SkillGraphUtility.AnimDressupSlots;
        if (tables.TryGetStateNodeData(nodeId, out var state))
        {
            var (type, angles) = isIdea ? (state.IdeaType, state.DirectionIdea) : (state.SquareType, state.Direction);
            // With angles 170 and 200, AnyBetween gives a random value between them, so repeated
            // calls differ. Other types take the end nearer to the current Y: from 190 the
            // distances are 20 and 10, so 200 is chosen.
            if (angles.Count > 0)
                angle = type == AnyBetween ? float.Lerp(angles.Min(), angles.Max(), Random.Shared.NextSingle()) : Nearer(angles, currentDirection.Y);
        }
        else if (tables.TryGetBuiltinStateNodeData(nodeId, out var builtin) && builtin.Direction.Count > 0)
            angle = builtin.Direction.Min();
        return Turned(assetId, angle, 1);
    }

    public static Vector3 GetPokeAnimDefaultDirection(string assetId, string nodeId, Vector3 currentDirection)
    {
        if (string.IsNullOrEmpty(assetId))
            return currentDirection;
        if (string.IsNullOrEmpty(nodeId))
            nodeId = GameUtility.GetAssetConfArtFirstNodeId(assetId);
        // Starts from the current direction, which is kept when the row says AsItStands or no poke
        // angles are found.
        float angle = currentDirection.Y;
        var tables = SkillGraphUtility.AnimDressupSlots;
        if (tables.TryGetStateNodeData(nodeId, out var state))
        {
            if (state.PokeType != AsItStands && state.DirectionPoke.Count > 0)
                angle = Nearer(state.DirectionPoke, angle);
        }
        else if (tables.TryGetBuiltinStateNodeData(nodeId, out var builtin) && builtin.DirectionPoke.Count > 0)
            angle = builtin.DirectionPoke.Min();
        // The asset's own rotation is subtracted here, while GetAnimDefaultDirection adds it: a Y
        // of 180 with a RotationY of 30 gives 150.
        return Turned(assetId, angle, -1);
    }

    /// <summary>
    /// Only the smallest and largest angle can win; on a tie the largest does, so 100 and 200 seen
    /// from 150 give 200. The list must not be empty, as Min throws then; callers check Count
    /// first. Differences are plain degrees, so both sides need the same 0 to 360 scale.
    /// </summary>
    static float Nearer(IList<float> angles, float to)
    {
        float min = angles.Min(), max = angles.Max();
        return Math.Abs(min - to) < Math.Abs(max - to) ? min : max;
    }

    internal static string NodeOf(string assetId, string nodeId) =>
        string.IsNullOrEmpty(nodeId) || nodeId == First ? GameUtility.GetAssetConfArtFirstNodeId(assetId) : nodeId;

    /// <summary>
    /// Only Y is filled. The sum is not wrapped, so 350 with a rotation of 20 gives 370. An asset
    /// without a State gives zero, whatever the angle.
    /// </summary>
    internal static Vector3 Turned(string assetId, float angle, int sign) =>
        AssetConfig<AssetConfArtItem>.Get(assetId)?.State is { } state ? new(0, angle + sign * state.RotationY, 0) : Vector3.Zero;
}
