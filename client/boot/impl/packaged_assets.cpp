/*
 * Looks an asset up among the packaged ones and falls back to a view grown from the catalogue.
 * Both loading methods share Find but treat exceptions differently: the synchronous one returns
 * null, the asynchronous one throws them on.
 */
#include "client/boot/impl/packaged_assets.h"

#include "base/log/log.h"
#include "client/gui/views/grown_views.h"
#include "engine/assets/assets.h"
#include "engine/waits.h"

namespace qs::assets {

std::shared_ptr<Object> PackagedAssets::LoadAsset(std::string_view location, const AssetType& type) {
  try {
    return Find(location, type);
  } catch (...) {
    Log::Warn(this, "Asset has been loading failed {0} {1}", location, std::current_exception());
    return nullptr;
  }
}

Task<std::shared_ptr<Object>> PackagedAssets::LoadAssetAsync(std::string location, AssetType type,
                                                             CancellationToken token, ProgressSink) {
  // Stands outside the try block, so an exception from this wait reaches the caller without a
  // warning.
  co_await NextFrame(std::move(token));
  try {
    co_return Find(location, type);
  } catch (...) {
    Log::Warn(this, "Asset loading failed {0} {1}", location, std::current_exception());
    throw;
  }
}

std::shared_ptr<Object> PackagedAssets::Find(std::string_view location, const AssetType& type) {
  if (auto packaged = Assets::Current().FindAsset(location, type)) return packaged;
  const std::shared_ptr<Object> skeleton = views::GrowFromCatalogue(location);
  // A skeleton of another type counts as not found.
  return skeleton && type.Fits(skeleton) ? skeleton : nullptr;
}

}  // namespace qs::assets
