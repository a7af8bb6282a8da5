/*
 * Keeps loaded assets and running loads by key, for the keys that ShouldBeCached accepts. Lookup
 * by key treats an asset that the engine has destroyed as absent, though its entry stays until it
 * is replaced or removed.
 */
#include "client/core/assets/bundles/impl/asset_repository.h"

#include "engine/graphics/texture.h"
#include "engine/media/audio_clip.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
namespace {

// The engine can destroy an object while shared pointers to it remain, so a null check is not
// enough for these three types. A null pointer fails every cast and reaches the last line.
bool IsAssetGone(const Object* asset) {
  if (const auto* texture = dynamic_cast<const Texture*>(asset)) return texture->IsDestroyed();
  if (const auto* sound = dynamic_cast<const AudioClip*>(asset)) return sound->IsDestroyed();
  if (const auto* object = dynamic_cast<const GameObject*>(asset)) return object->IsDestroyed();
  return asset == nullptr;
}

}  // namespace

std::vector<std::pair<std::string, std::shared_ptr<Object>>> AssetRepository::GetBundleAssets(
    const std::string& bundleName) const {
  std::vector<std::pair<std::string, std::shared_ptr<Object>>> assets;
  for (const auto& [key, asset] : _assets) {
    // Destroyed assets are included, so that unloading a bundle clears their entries too.
    if (key.BundleName == bundleName) assets.emplace_back(key.AssetName, asset);
  }
  return assets;
}

std::shared_ptr<Object> AssetRepository::TryGetAsset(const AssetKey& key) const {
  const auto found = _assets.find(key);
  return found == _assets.end() || IsAssetGone(found->second.get()) ? nullptr : found->second;
}

std::optional<AssetKey> AssetRepository::TryGetAssetLocation(const Object* asset) const {
  for (const auto& [key, stored] : _assets) {
    // A null asset asks for the first entry whose asset is gone.
    if (asset ? stored.get() == asset : IsAssetGone(stored.get())) return key;
  }
  return std::nullopt;
}

void AssetRepository::AddAsset(const AssetKey& key, std::shared_ptr<Object> asset) {
  // Overwrites an old entry, such as one whose asset was destroyed. A refused key is dropped
  // silently.
  if (ShouldBeCached(key)) _assets[key] = std::move(asset);
}

std::optional<AssetRepository::Load> AssetRepository::TryGetTask(const AssetKey& key) const {
  const auto found = _tasks.find(key);
  // Returns a copy, which stays usable after the task is removed.
  return found == _tasks.end() ? std::nullopt : std::optional(found->second);
}

void AssetRepository::AddTask(const AssetKey& key, Load load) {
  if (ShouldBeCached(key)) _tasks.insert_or_assign(key, std::move(load));
}

}  // namespace qs::assets
