/*
 * Names how a user stands to the signed-in one; Unknown is the default.
 */
namespace App.Data.Models;

public enum UserRelationship { Unknown, Friend, Stranger, Self }
