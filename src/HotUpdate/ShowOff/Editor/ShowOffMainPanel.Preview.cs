using App.Data.Models;

namespace KivoroFramework;

// The post as its avatar acts it out, and what is added to it.
public partial class ShowOffMainPanel
{
    public void ReplayShowOff(ET_Avatar avatar, string url) { }
    public void SetAddTheContentItem(AnimIdsInfo ids, string pictureUrl) { }
    public void SetRemoveTheContentItem(AnimIdsInfo ids) { }
}
