/*
 * Runs StoreTests.SaveUntilKilled on the given folder when started with save-until-killed; other
 * arguments do nothing.
 */
using Host.Tests.Inside;

if (args is ["save-until-killed", var folder]) StoreTests.SaveUntilKilled(folder);
