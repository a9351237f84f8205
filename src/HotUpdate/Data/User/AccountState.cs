/*
 * Fixes the numbers of the account states and VIP kinds that AvatarInfo carries.
 */
namespace App.Data.Models;

public enum AccountState
{
    Normal = 100,
    Muzzled = 200,
    Suspended = 300,
    SuspendedPermanently = 400,
    Cancelled = 500,
}

public enum AvatarVipType
{
    NonVip = -1,
    BaseVip = 1,
}
