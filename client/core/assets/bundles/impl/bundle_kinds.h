#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/assets/bundles/bundle.h"

namespace qs::assets {

// Loads assets from an engine bundle until it is disposed.
class LoadedBundle : public Object, public IDisposableBundle {
 public:
  using IBundle::LoadAsset;
  using IBundle::LoadAssetAsync;

  const std::string& Name() const final { return _name; }
  std::shared_ptr<Object> LoadAsset(const std::string& assetName, const AssetType& type) final;
  Task<std::shared_ptr<Object>> LoadAssetAsync(std::string assetName, AssetType type, ProgressSink progress,
                                               CancellationToken token) final;
  void Dispose(bool unloadAllAssets) final;

 protected:
  explicit LoadedBundle(std::string name) : _name(std::move(name)) {}

 private:
  virtual Bundle& Content() const = 0;
  virtual void ReleaseContent(bool unloadAllAssets) {}
  // Called for an asset that the engine delivered after Dispose.
  virtual void ReleaseLateAsset(Object& asset) {}

  bool IsDisposed() const { return _disposeTokenSource.IsCancelled(); }

  const std::string _name;
  CancellationSource _disposeTokenSource;
};

// A bundle from a file in the package or in the web cache.
class RegularBundle final : public LoadedBundle, public IRawBundleReader {
 public:
  RegularBundle(std::string name, std::shared_ptr<Bundle> rawBundle)
      : LoadedBundle(std::move(name)), _rawBundle(std::move(rawBundle)) {}

  const std::shared_ptr<Bundle>& RawBundle() const override { return _rawBundle; }
  bool HasAsset(const std::string& assetName) const override;
  std::vector<std::string> GetAllAssetNames() const override;

 private:
  Bundle& Content() const override { return *_rawBundle; }
  void ReleaseContent(bool unloadAllAssets) override;
  void ReleaseLateAsset(Object& asset) override;

  const std::shared_ptr<Bundle> _rawBundle;
};

// The engine's built-in resources folder. Its assets stay loaded when the bundle is disposed.
class ResourcesBundle final : public LoadedBundle {
 public:
  explicit ResourcesBundle(std::string name) : LoadedBundle(std::move(name)) {}

  // Both throw InvalidOperationException.
  bool HasAsset(const std::string& assetName) const override;
  std::vector<std::string> GetAllAssetNames() const override;

 private:
  Bundle& Content() const override;
};

}  // namespace qs::assets
