/*
 * Lets a caller choose the package whose tagged files ResourcesMgr downloads or measures.
 */
namespace framework.resourcemgr;

public enum E_YooAssetPackage { ProPackage, ResPackage, HybridCLRPackage }
