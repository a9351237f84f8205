/*
 * Ranks how far an entry has come; CatchUp compares by rank, so the order counts.
 */
namespace HotUpdate.Application.NAModuleManage;

public enum ModuleEntryState { None, Initialized, Resume, Visiable }
