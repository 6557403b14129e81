/*
 * Errors for catalog calls made before initialization and for loading version -1.
 */
namespace Foundation.Config;

public sealed class AssetCatalogNotInitializedException() : Exception("Please Initialize ZoAssetCatalog Before Any API Calls");

public sealed class InvalidVersionException() : Exception("The requested content version to load is invalid!");
