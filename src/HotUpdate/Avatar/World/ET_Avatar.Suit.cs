/*
 * Answers questions about the avatar's special suit and switches its tailing and footprint
 * effects. The handle keeps no outfit of its own: each call goes through the avatar's CM_DressUp
 * to its present data, so a change of outfit counts at once. The avatar must have that component
 * when a call is made.
 */
using System.Collections.Generic;

public partial class ET_Avatar
{
    T0SuitHandle _t0SuitHandle;

    /// <summary>
    /// Made at the first use and then kept, one for each avatar.
    /// </summary>
    public T0SuitHandle t0SuitHandle => _t0SuitHandle ??= new() { Avatar = this };

    public bool GetIsWearT0Suit() => t0SuitHandle.GetIsWearT0Suit();

    public T0SuitHandle GetT0SuitHandle() => t0SuitHandle;

    /// <summary>The special suit that the avatar wears, if it does.</summary>
    public class T0SuitHandle
    {
        public ET_Avatar Avatar { get; init; }
        public CM_DressUp CmDressUp => Avatar.DressUp;
        public DT_DressUp DTDressUp => CmDressUp.data;

        /// <summary>
        /// Wearing is not stored here; it means that the outfit has an effect list id.
        /// </summary>
        public bool GetIsWearT0Suit() => DTDressUp.TryGetEffectListId(out _);

        public bool TryGetSpawnAnimaAssetId(out (string assetId, List<string> nodeIds) animation) => DTDressUp.TryGetSpawnEffectAssetId(out animation);
        public bool TryGetIdleAnimaAssetId(out (string assetId, List<string> nodeIds) animation) => DTDressUp.TryGetIdleAnimAssetId(out animation);
        public bool TryGetSkillEffectAssetId(out string assetId) => DTDressUp.TryGetSkillEffectAssetId(out assetId);

        public void SetIsShowTailingEffect(bool isShow, bool isPreview) => DTDressUp.SetIsShowTailingEffect(isShow, isPreview);
        public bool TryGetIsShowTailingEffect(out (bool isShow, bool isPreview) state) => DTDressUp.TryGetIsShowTailingEffect(out state);
        public void SetIsShowFootprintsEffect(bool isShow, bool isPreview) => DTDressUp.SetIsShowFootprintsEffect(isShow, isPreview);
        public bool TryGetIsShowFootprintsEffect(out (bool isShow, bool isPreview) state) => DTDressUp.TryGetIsShowFootprintsEffect(out state);

        public void SetIsShowAllEffect(bool isShow, bool isPreview)
        {
            SetIsShowTailingEffect(isShow, isPreview);
            SetIsShowFootprintsEffect(isShow, isPreview);
        }
    }
}
