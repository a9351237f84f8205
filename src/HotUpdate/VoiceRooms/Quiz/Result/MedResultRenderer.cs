using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf;

namespace VoiceRooms;

/// <summary>Puts everybody who has played onto the cards of the result: the stage's slots go where the cards are.</summary>
public class MedResultRenderer : Behaviour
{
    const int FirstMask = 201, Queue = 2700, Patience = 1;
    const float Ahead = 20;

    readonly List<(MedCharacter Character, int Card)> characterList = [];
    readonly HashSet<MedCharacter> dressed = [], shown = [];

    MedCore core;
    Transform[] slots = [], cards = [];
    Camera view;
    float waited;

    /// <param name="cards">In their order; slots have the numbers of their cards.</param>
    /// <param name="users">Who is on which card, and their seat. Nobody where there is no user card.</param>
    public void Init(MedCore core, Transform stage, IReadOnlyList<Transform> cards, IReadOnlyList<(int Seat, UserInfo User)> users)
    {
        (this.core, this.cards) = (core, [.. cards]);
        slots = [.. Enumerable.Range(1, cards.Count).Select(i => stage.Find($"root{i}"))];
        view = stage.Find("Camera").Get<Camera>();
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].SceneObject.SetActive(i < users.Count);
            if (i >= users.Count || users[i].User is not { } user)
                continue;
            MedCharacter one = null;
            // Their own: it goes with them, and the stage is needed again in the next round.
            var place = new SceneObject("", slots[i].Find("player")).Transform;
            one = new(core, new RoomUser { Uid = user.Uid, NickName = user.NickName, DressDataGzip = user.DressDataGzip }, users[i].Seat, core.CharacterMgr.World, place, () => dressed.Add(one));
            one.Play(AnimState.anim_med_end_idle, true, null, null);
            one.Avatar.Transform.LocalScale = Vector3.Zero;
            characterList.Add((one, i));
        }
        Place();
    }

    public MedCharacter GetCharacter(int seatIndex) => characterList.Find(one => one.Character.SeatIndex == seatIndex).Character;

    public void PlayAvatarAnim(int characterId, AnimState animState) => GetCharacter(characterId)?.Play(animState, false, null, null);

    /// <summary>All at once when they are dressed soon, else whoever is.</summary>
    void Update()
    {
        if (shown.Count == characterList.Count || (waited += Time.Delta) < Patience && dressed.Count < characterList.Count)
            return;
        foreach (var (character, card) in characterList.Where(one => dressed.Contains(one.Character) && shown.Add(one.Character)))
        {
            character.Avatar.SetLayer("FloatingPhoto", true);
            SetStencilCompOnAllChildren(character.Avatar.SceneObject, card);
            character.Appear();
        }
    }

    /// <summary>Nobody reaches out of their card.</summary>
    public static void SetStencilCompOnAllChildren(SceneObject root, int i) => SceneStencil.Set(root, FirstMask + i, CompareFunction.Equal, Queue, i);

    void LateUpdate() => Place();

    void Place()
    {
        for (int i = 0; i < slots.Length; i++)
            if (slots[i] != null && view != null)
                slots[i].Position = view.ScreenToWorld(cards[i].Position with { Z = Ahead });
    }

    public void Dispose()
    {
        foreach (var (character, _) in characterList)
            character.Destroy();
        characterList.Clear();
        slots = [];
    }
}
