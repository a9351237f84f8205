/*
 * Keeps the list of players in step with the seats of the room. Init makes their common parent and
 * has to run before anybody is created. UpdatePlayers then removes, creates and moves them to
 * match the server. Hiding the others is remembered here, so that it also holds for those who come
 * later.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.Liveroom.Protobuf;

namespace VoiceRooms;

/// <summary>Who sits on the stage.</summary>
public partial class MedCharacterMgr(MedCore core) : MedBaseMgr(core)
{
    Transform m_goPlayerRoot;

    /// <summary>While one answers one is alone with the question.</summary>
    bool areOthersHidden;

    /// <summary>
    /// Both begin at 0, 1 or 2, so not each game starts with the same idle.
    /// </summary>
    public int randomIdleIndex = Random.Shared.Next(3), randomStartIndex = Random.Shared.Next(3);

    public List<MedCharacter> ListPlayer { get; } = new(MedMap.Seats);

    /// <summary>The quiz's own, or another for a stage without a room.</summary>
    public LogicWorld World { get => field ?? Game.MedWorld; set; }

    public bool MyIsPlayers => GetMe() != null;

    public void Init() => m_goPlayerRoot = new SceneObject("PlayerRoot", MedCore.CurMap.RootLayer).Transform;

    public MedCharacter GetPlayerFromUid(string uid) => ListPlayer.Find(p => p.Uid == uid);

    public MedCharacter GetPlayerFromSeat(int seat) => ListPlayer.Find(p => p.SeatIndex == seat);

    /// <summary>Whose part that is, if it is somebody's.</summary>
    public MedCharacter GetPlayerFromObj(Transform part) => ListPlayer.Find(p => part.IsBelow(p.Root));

    public MedCharacter GetMe() => ListPlayer.Find(p => p.IsMe);

    public void CreatePlayerWithSeatIndex(RoomUser user, int seat)
    {
        // One person has one avatar, and a seat needs its tile on the map; otherwise nothing is
        // created.
        if (GetPlayerFromUid(user.Uid) != null || MedCore.CurMap?.GetTile(seat) == null)
            return;
        var player = new MedCharacter(Core, user, seat);
        ListPlayer.Add(player);
        player.Init(World, m_goPlayerRoot);
        if (areOthersHidden && !player.IsMe)
            player.Show(false);
    }

    /// <summary>The room has another owner when the former one leaves. False when nothing has changed.</summary>
    public bool SetHost(string uid)
    {
        // Wrong are those whose role and uid disagree. When the owner changes from A to B both
        // are, so the result is true; the same call again finds none and gives false.
        var wrong = ListPlayer.FindAll(player => player.streamRole == StreamRole.Anchor != (player.Uid == uid));
        wrong.ForEach(player => player.SetHost(player.Uid == uid));
        return wrong.Count > 0;
    }

    public void UpdatePlayers(Dictionary<int, RoomUser> seats)
    {
        // Copied by ToList, since RemoveSeat changes the list that is being searched.
        foreach (var gone in ListPlayer.Where(p => !seats.Values.Any(user => user.Uid == p.Uid)).ToList())
            RemoveSeat(gone.Uid);
        // Whoever is already there keeps the avatar and only moves, which spares dressing it
        // again.
        foreach (var (seat, user) in seats)
            if (GetPlayerFromUid(user.Uid) == null)
                CreatePlayerWithSeatIndex(user, seat);
            else
                ChangeSeat(user.Uid, seat);
    }

    public void RemoveSeat(string uid)
    {
        if (GetPlayerFromUid(uid) is not { } player)
            return;
        ListPlayer.Remove(player);
        player.Destroy();
    }

    public void ChangeSeat(string uid, int seat)
    {
        // The same seat is left alone, or the sound and the growing would start anew with each
        // update.
        if (GetPlayerFromUid(uid) is { } player && player.SeatIndex != seat)
            player.ChangeSeat(seat);
    }

    /// <summary>
    /// Not forced, so those already in the state go on without a jump.
    /// </summary>
    public void AllPlay(AnimState state) => ListPlayer.ForEach(player => player.Play(state, false, null, null));

    public void HideOtherPlayer() => SetOthers(false);

    public void ShowOtherPlayer() => SetOthers(true);

    void SetOthers(bool areShown)
    {
        areOthersHidden = !areShown;
        // A viewer who does not play sees all of them vanish.
        foreach (var player in ListPlayer.Where(static p => !p.IsMe))
            player.Show(areShown);
        MedEffectPanel.Current?.SetNameVisible(areShown, false);
        Messenger.Broadcast(MsgType.MedShowPlayer, areShown);
    }

    public void Destory()
    {
        foreach (var player in ListPlayer)
            player.Destroy();
        ListPlayer.Clear();
    }
}
