/*
 * Picks the header template for a group of tiles and fills a created header with its feature
 * skins. For a refillable group the first entry of the configuration is used; otherwise the
 * organizer's map supplies the number of tiles, which selects the entry. A group without a map
 * entry or a fitting header is reported as a silent error and gets null, and a failed decoration
 * is reported likewise without reaching the caller.
 */
#include "client/features/lobby/data/impl/content_grouping_asset_provider.h"

#include "api/init/records.h"
#include "base/format.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/data/game_tiles_group_organizer.h"
#include "client/gui/views/feature_skin_placeholder_helper.h"

namespace qs::lobby {

const GameObject* ContentGroupingAssetProvider::GetGameTileGroupAsset(const IGameTilesGroupOrganizer& organizer,
                                                                      const GameTileGroupConfiguration& configuration,
                                                                      const SubcategoryPtr& subcategory) {
  if (*configuration.IsRefillableGroup) return configuration.GetGameTileGroupItem();
  const auto& groups = organizer.GameTilesGroupMap();
  const auto group = groups.find(subcategory);
  if (group == groups.end()) {
    ReportMissingHeader(*subcategory, "");
    return nullptr;
  }
  const int count = static_cast<int>(group->second.size());
  const GameObject* header = configuration.GetGameTileGroupItem(count);
  // A group of 3 tiles without an entry for 3 is reported with " and games count = 3" at the end.
  if (!header) ReportMissingHeader(*subcategory, Format(" and games count = {0}", count));
  return header;
}

Task<> ContentGroupingAssetProvider::DecorateGameTileGroup(std::shared_ptr<views::FeatureSkinPlaceholderHelper> skins,
                                                           GameObject& header, CancellationToken token) {
  // Keeps the object's memory alive over the await below; the engine may still destroy it
  // meanwhile, which the check of IsDestroyed finds out.
  const std::shared_ptr<GameObject> held = Self(&header);
  try {
    co_await skins->LoadPlaceholderTemplates(held, token);
    if (!held->IsDestroyed()) skins->PopulatePlaceholdersWithSkins(*held);
  } catch (const OperationCancelledException&) {
    // The lobby was closed.
  } catch (const std::exception&) {
    ReportSilently(DecorateGameTileGroupError(), std::current_exception());
  }
}

void ContentGroupingAssetProvider::ReportMissingHeader(api::init::ISubcategory& subcategory,
                                                       const std::string& detail) {
  const std::string message = Format("Could not find dynamic group for subcategory id {0} and asset {1}{2}",
                                     subcategory.SubcategoryId, subcategory.AssetId, detail);
  // Nothing was thrown here, so the exception is made only to carry the message into the report.
  ReportSilently(DynamicGameTileGroupError(), std::make_exception_ptr(Exception(message)));
}

void ContentGroupingAssetProvider::ReportSilently(const errors::Error& error, std::exception_ptr failure) {
  _errorReporter.ReportNewRelicHandledException(error.CloneWithException(std::move(failure)),
                                                errors::ErrorSeverity::Silent);
}

}  // namespace qs::lobby
