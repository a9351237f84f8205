using Host.Bridge;

namespace Host.Services;

/// <summary>Pictures of somebody who has put on other clothes without the wardrobe.</summary>
sealed class DressEditService : HostService
{
    public DressEditService(HostCore phone) : base("UnityDressEditNAService") => On("saveDress", async p =>
    {
        await phone.KeepPictures(p);
        return null;
    });
}
