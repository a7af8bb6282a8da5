/*
 * Creates the header objects that stand behind the strip's tiles and keeps each at the place the
 * latest layout gave it. Place records a group and its x, then moves the existing header or spawns
 * CreateHeader, which waits for the configuration, picks the template or its skin, and puts the
 * copy at the x recorded by then. _headers is the shared state: the viewport check and
 * SharedJackpotBarOf read the instances that CreateHeader stores there. Loaded configurations are
 * cached by asset id.
 */
#include "client/features/lobby/strip/ui/strip_groups.h"

#include <utility>

#include "api/init/records.h"
#include "base/log/log.h"
#include "client/features/lobby/data/content_grouping_asset_provider.h"
#include "client/features/lobby/data/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/strip/ui/game_tile_group_item.h"
#include "client/features/lobby/strip/ui/game_tiles_container.h"
#include "client/features/skins/feature_skin_asset_provider.h"

template class qs::KnownComponent<qs::lobby::GameTileGroupItem>;

namespace qs::lobby {

StripGroups::StripGroups(GameTilesContainer& container, StripServices services, const StripMetrics& metrics,
                         ConfigurationPtr fallback, CancellationToken token)
    : _container(&container),
      _services(std::move(services)),
      _metrics(metrics),
      _fallback(std::move(fallback)),
      _token(std::move(token)) {}

void StripGroups::Place(const SubcategoryPtr& group, int x) {
  Header& header = _headers[group->SubcategoryId];
  header.Group = group;
  header.X = x;
  // While the header is still loading, the x stored above is enough, because CreateHeader reads it
  // after the load. The set's insert succeeds once per asset id, so repeated layouts do not start
  // a second load.
  if (header.Instance) {
    PlaceInStrip(header.Instance->Rect(), x, _metrics.Scale);
  } else if (_requestedAssetIds.insert(group->AssetId).second) {
    Spawn(CreateHeader(group));
  }
}

void StripGroups::UpdateVisibleTileGroupsInViewport() {
  const auto margin = static_cast<float>(_metrics.GroupMargin);
  const float contentX = _container->Content().AnchoredPosition().X;
  const float rightLimit = _container->Viewport().Size().X + margin;
  for (const auto& [id, header] : _headers) {
    GameObject* instance = header.Instance.Get();
    if (!instance) continue;
    const float left = contentX + static_cast<float>(header.X);
    // The anchors of a header coincide, so its size delta is its size.
    const float width = instance->Rect().SizeDelta().X * _metrics.Scale;
    // Both bounds are exclusive. With a width of 300, a margin of 20 and a viewport of 1000, a
    // header is active while its left edge lies between -320 and 1020.
    const bool isNear = left > -(width + margin) && left < rightLimit;
    if (isNear != instance->IsActive()) instance->SetActive(isNear);
  }
}

Task<StripGroups::ConfigurationPtr> StripGroups::LoadConfiguration(std::string assetId) {
  if (const auto known = _configurations.find(assetId); known != _configurations.end()) co_return known->second;
  try {
    if (auto own = co_await _services.GroupAssets.GetGameTileGroupConfiguration(assetId, {}, _token)) {
      // Only a configuration that was really loaded is cached. The fallback is not, so the next
      // call for this asset id tries again.
      co_return _configurations[assetId] = std::move(own);
    }
  } catch (const OperationCancelledException&) {
    // Not worth a warning.
  } catch (const std::exception& failure) {
    Log::Warn(this, "Failed to load game tile group configuration for group {0} : {1}", assetId, failure.what());
  }
  co_return _fallback;
}

JackpotBarView* StripGroups::SharedJackpotBarOf(const SubcategoryPtr& group) const {
  const auto found = _headers.find(group->SubcategoryId);
  if (found == _headers.end() || !found->second.Instance) return nullptr;
  const auto* item = found->second.Instance->Get<GameTileGroupItem>();
  return item ? item->SharedJackpotBar.Get() : nullptr;
}

Task<> StripGroups::CreateHeader(SubcategoryPtr group) {
  const ConfigurationPtr configuration = co_await LoadConfiguration(group->AssetId);
  // A cancelled load also yields the fallback, so the token has to be checked here as well.
  if (_token.IsCancelled() || !configuration || configuration->GameTileGroupEntries.empty()) co_return;
  // Read only now, because the strip may have been laid out again during the load.
  Header& header = _headers[group->SubcategoryId];
  const GameObject* original =
      _services.GroupHeaders.GetGameTileGroupAsset(_services.Organizer, *configuration, header.Group);
  if (!original) co_return;
  const auto skinned = FindSkin(group->AssetId, *original);

  GameObject& instance = Instantiate(skinned ? *skinned : *original, &_container->Content().Owner());
  instance.SetSiblingIndex(0);  // drawn behind the tiles
  header.Instance = &instance;
  PlaceInStrip(instance.Rect(), header.X, _metrics.Scale);
  // The new copy may lie far outside the viewport, so its visibility is settled at once and not at
  // the next scroll.
  UpdateVisibleTileGroupsInViewport();
  Spawn(_services.GroupHeaders.DecorateGameTileGroup(_services.SkinPlaceholders, instance, _token));
}

std::shared_ptr<GameObject> StripGroups::FindSkin(const std::string& assetId, const GameObject& original) const {
  std::shared_ptr<GameObject> skinned;
  if (!_services.Skins.TryGetSkinForAsset(assetId, original.Name(), skinned) || !skinned) return nullptr;
  // SharedJackpotBarOf reads this component from the header, so a skin without it is rejected and
  // the caller uses the plain template.
  if (skinned->Get<GameTileGroupItem>()) return skinned;
  Log::Debug(this, "The skin of feature {0} has no GameTileGroupItem", assetId);
  return nullptr;
}

}  // namespace qs::lobby
