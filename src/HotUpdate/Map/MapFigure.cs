/*
 * Builds an avatar for one post and keeps it hidden until it is dressed and its first act reports
 * back, then shows it with its word bubble. The constructor starts the dressing and Dressed
 * carries on from there. Speak and FallSilent may come before that, since the wish to speak is
 * kept in a flag; Leave ends the figure for good.
 */
using System;
using System.Numerics;

namespace NativeMap;

/// <summary>Somebody on the map: acts out their post, and says it aloud when asked to.</summary>
sealed class MapFigure
{
    const string Head = "Head_M_point";

    readonly SquareShowOffInfo post;
    readonly Lifetime life = new();
    readonly EtPlayer player = new();
    readonly ShowOffAnim anim;
    KeyworldBubbleItem word;
    bool isReady, speaks;

    public MapFigure(SquareShowOffInfo post, Transform parent, MapWorld world = null, AudioSession session = AudioSession.Map)
    {
        (this.post, anim) = (post, new(session));
        if (!player.CreatePlayer(world ?? Game.NativeMapWorld, post.DressData, null, life.Guard<ET_Avatar>(Dressed)))
            return;
        var body = player.m_GameObjet.Transform;
        body.SetParent(parent, keepWorld: false);
        (body.LocalPosition, body.LocalRotation, body.LocalScale) = (Vector3.Zero, Angles.ToRotation(0, 180, 0), Vector3.One);
        player.etAvatar.RequireCom<CM_AvatarSkillPlayController>().isForceLayer = false;
        body.SceneObject.SetActive(false);
    }

    async void Dressed(ET_Avatar avatar)
    {
        if (isReady)
            return;
        // Set before the wait, so that a second call during it turns back at once.
        isReady = true;
        await DressingPace.Turn();
        // Leave may have come during the wait, and the player is destroyed then.
        if (life.HasEnded)
            return;
        // The first act is silent and starts while the body is still hidden; its callback shows
        // the body and makes good a Speak that came too early.
        Act(false, life.Guard(() =>
        {
            if (player.m_GameObjet == null)
                return;
            player.m_GameObjet.SetActive(true);
            if (post.ShowData is { } show && player.m_GameObjet.Transform.FindDeep(Head) is { } head)
                word = KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(post.ShowOffId, show, player.m_GameObjet.Transform.Parent, head);
            if (speaks)
                Act(true);
        }));
    }

    void Act(bool aloud, Action shown = null)
    {
        if (player.etAvatar is not { } avatar)
            return;
        var show = post.ShowData;
        // With nothing to act out the callback still has to run, or the body would stay hidden.
        if (post.ActionData == null || show == null)
        {
            shown?.Invoke();
            return;
        }
        anim.PreLoadAndPlay(avatar, post.ActionData, aloud ? ShowOffHelper.GetVoiceUrl(show) : "", aloud, new()
        {
            AssetId = show.assest_id, ObjectId = show.props_id, UserContentImage = show.props_data?.image_url ?? "", Parent = avatar.Transform, showoffId = post.ShowOffId,
        }, shown, shown);
    }

    public void Speak()
    {
        speaks = true;
        // Being ready isn't enough: until the first act reports back the body is inactive, and
        // only the flag is kept.
        if (isReady && player.m_GameObjet is { } body && body != null && body.ActiveSelf)
            Act(true);
    }

    public void FallSilent()
    {
        speaks = false;
        // Until somebody stands there, only what they do without a word is on its way: without it they would stand stiff.
        if (player.m_GameObjet is { } body && body != null && body.ActiveSelf)
            anim.Forget();
    }

    public void Leave()
    {
        // Comes first, so that a Dressed still waiting finds the life ended and leaves the player
        // alone.
        life.End();
        anim.Forget();
        if (word != null)
            KeyworldBubbleMgr.Instance.DestroyKeyworldBubbleItem(word);
        word = null;
        player.OnDestroy();
    }
}
