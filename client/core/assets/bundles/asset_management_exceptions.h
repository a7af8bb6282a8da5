/*
 * Declares the failure types of the bundle library. Each class passes itself and
 * AssetManagementException to ExceptionOf, so a caller can catch one kind of failure or the whole
 * family. The constructors take just what the message needs, and the classes add no fields of
 * their own.
 */
#pragma once

#include <string>

#include "base/exception.h"
#include "base/type_key.h"

namespace qs::assets {

// The base of every failure of the bundle library. Download failures come from the web cache and pass through it.
class AssetManagementException : public ExceptionOf<AssetManagementException> {
 public:
  using ExceptionOf::ExceptionOf;
};

// Raised when the manager needs an asset key and the location parser returns none. AreAssetsLoaded
// and the unloading by location handle that case without it.
class AssetLocationInvalidException : public ExceptionOf<AssetLocationInvalidException, AssetManagementException> {
 public:
  explicit AssetLocationInvalidException(const std::string& location);
};

class AssetNotCachedException : public ExceptionOf<AssetNotCachedException, AssetManagementException> {
 public:
  AssetNotCachedException(const std::string& asset, const std::string& bundle);
};

// The type is the one that was asked for. Bundles throw this instead of returning null for a
// missing asset.
class AssetNotFoundException : public ExceptionOf<AssetNotFoundException, AssetManagementException> {
 public:
  AssetNotFoundException(const std::string& asset, const std::string& bundle, TypeKey type);
};

class AssetSourceNotFoundException : public ExceptionOf<AssetSourceNotFoundException, AssetManagementException> {
 public:
  explicit AssetSourceNotFoundException(const std::string& id);
};

class AssetSourceNotSupportedException
    : public ExceptionOf<AssetSourceNotSupportedException, AssetManagementException> {
 public:
  explicit AssetSourceNotSupportedException(const std::string& id);
};

// For an asset that exists but has another type than expected, unlike AssetNotFoundException,
// which reports that the load itself gave nothing.
class AssetTypeMismatchException : public ExceptionOf<AssetTypeMismatchException, AssetManagementException> {
 public:
  AssetTypeMismatchException(const std::string& asset, const std::string& bundle, TypeKey actual, TypeKey expected);
};

class SpriteSheetNotFoundException : public ExceptionOf<SpriteSheetNotFoundException, AssetManagementException> {
 public:
  explicit SpriteSheetNotFoundException(const std::string& name);
};

class BundleDisposedException : public ExceptionOf<BundleDisposedException, AssetManagementException> {
 public:
  explicit BundleDisposedException(const std::string& bundle);
};

// Tells that a bundle is not in memory, so the remedy is to fetch it before asking for its assets.
class BundleNotCachedException : public ExceptionOf<BundleNotCachedException, AssetManagementException> {
 public:
  explicit BundleNotCachedException(const std::string& bundle);
};

class ComponentNotFoundException : public ExceptionOf<ComponentNotFoundException, AssetManagementException> {
 public:
  ComponentNotFoundException(const std::string& asset, const std::string& bundle, TypeKey component);
};

class EmbeddedBundleLoadException : public ExceptionOf<EmbeddedBundleLoadException, AssetManagementException> {
 public:
  explicit EmbeddedBundleLoadException(const std::string& bundle);
};

// Depends on the kind of the source and not on the state of the bundle, so fetching the bundle
// first does not avoid it.
class NonEmbeddedBundleException : public ExceptionOf<NonEmbeddedBundleException, AssetManagementException> {
 public:
  explicit NonEmbeddedBundleException(const std::string& bundle);
};

class BundleManifestNotFoundException : public ExceptionOf<BundleManifestNotFoundException, AssetManagementException> {
 public:
  explicit BundleManifestNotFoundException(const std::string& uri);
};

}  // namespace qs::assets
