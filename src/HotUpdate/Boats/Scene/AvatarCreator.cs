/*
 * Builds one avatar in the background and lets a routine wait for it through IEnumerator. The
 * constructor starts Work, which first makes sure of an outfit, asking GetDtDressUpByUid
 * repeatedly if none was handed in, then creates the avatar and waits until it reports itself
 * there. IsDone turns true after Destroy as well, so a waiter tells success by IsSuccess.
 */
using System;
using System.Collections;
using System.Threading.Tasks;

/// <summary>An avatar out of an outfit, which it fetches when it gets none. A routine can wait for it.</summary>
public class AvatarCreator : IEnumerator
{
    /// <summary>Pauses between questions for an outfit; after the last one the default has to do.</summary>
    static readonly int[] pauses = [500, 1000, 2000, 4000];

    readonly Lifetime life = new();
    readonly string _uid;
    readonly LogicWorld _world;
    readonly int _initialMaskId;
    readonly Action loaded;
    DT_DressUp _dtDressUp;

    public AvatarCreator(string uid, DT_DressUp dressUp, LogicWorld world, int initialMaskId, Action onAvatarLoaded)
    {
        (_uid, _dtDressUp, _world, _initialMaskId, loaded) = (uid, dressUp, world, initialMaskId, onAvatarLoaded);
        life.Play(Work);
    }

    public bool IsDone { get; private set; }

    /// <summary>It stands there, perhaps still in plain clothes.</summary>
    public bool IsSuccess { get; private set; }
    public ET_Avatar Avatar { get; private set; }

    object IEnumerator.Current => null;

    bool IEnumerator.MoveNext() => !IsDone;

    void IEnumerator.Reset() { }

    async Task Work()
    {
        // An outfit handed in skips the loop. Otherwise up to four questions are asked, and a
        // pause follows each failure, the last one too: 500 + 1000 + 2000 + 4000 = 7500 in all
        // before the default is used.
        for (int i = 0; _dtDressUp == null && i < pauses.Length; i++)
        {
            _dtDressUp = await GetDtDressUpByUid();
            if (_dtDressUp == null)
                await life.Wait(pauses[i]);
        }
        bool isThere = false;
        Avatar = GameUtility.CreateAvatarImmediately(
            _dtDressUp ?? GameUtility.CreateDefaultDressUp(GameUtility.Normal), _world, life.Guard(() => loaded?.Invoke()), null, () => isThere = true, _initialMaskId);
        Avatar.RequireCom<CM_AvatarSkillPlayController>();
        await life.Until(() => isThere, int.MaxValue);
        IsDone = IsSuccess = true;
    }

    /// <summary>
    /// Null makes Work ask again. A user whose info is known but who wears no dress gets the
    /// default outfit at once, without another try.
    /// </summary>
    async Task<DT_DressUp> GetDtDressUpByUid()
    {
        if (string.IsNullOrEmpty(_uid))
            return null;
        if (!DataManager.TryGetAssetUserInfo(_uid, out var info))
        {
            bool isAnswered = false;
            GroupChatNet.Instance.GetAvatarInfo(_uid, (asset_user_info found) => (info, isAnswered) = (found, true));
            await life.Until(() => isAnswered, int.MaxValue);
        }
        if (info == null)
            return null;
        var worn = info.GetEquipments();
        return worn?.dress is { Count: > 0 } ? GameUtility.CreateDressUp(GameUtility.Normal, worn, false) : GameUtility.CreateDefaultDressUp(GameUtility.Normal);
    }

    public void Destroy()
    {
        life.End();
        (IsDone, IsSuccess) = (true, false);
        Avatar?.SetDestroy(true);
        Avatar = null;
    }
}
