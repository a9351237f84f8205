/*
 * Empties the new user's stored name and sets SquarePlayNewUserTag when ForgetNewUser is called.
 */
using HotUpdate.Application.NAModuleManage;

public partial class GlobalNet
{
    partial void ForgetNewUser() => (NewUserModuleEntry.UserName, CacheUtility.SquarePlayNewUserTag) = ("", true);
}
