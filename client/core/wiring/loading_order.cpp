/*
 * Finds the table that has a loading step's slot and stores the work there.
 */
#include "client/core/wiring/loading_order.h"

#include <string>

namespace qs::preloader {

std::vector<LoadingSlots*> LoadingOrder::Tables() {
  // Fill searches just these tables, so a new table must be listed here too, or its slots cannot
  // be filled.
  return {&LoadingScreenSkin, &Analytics,           &Connections,   &DeviceInfo,
          &LocaleAssets,      &FixedJackpotTickers, &PlayerNotices, &GdprStatus,
          &IdfaStatus,        &CloudAuthentication, &Services,      &StartupModels,
          &Tutorials,         &AssetDownloads,      &Games,         &Jackpots,
          &LobbyDownloads,    &AfterLobbyDownloads, &FeatureSkins,  &GameTileGroups,
          &LobbyTiles};
}

void LoadingOrder::Fill(std::string_view slot, LoadingWork work) {
  for (LoadingSlots* each : Tables()) {
    if (each->Find(slot)) return each->Fill(slot, std::move(work));
  }
  throw ArgumentException("There is no loading step " + std::string(slot));
}

LoadingOrder& LoadingOrder::OfAllFeatures() {
  // Built on first use, since LoadingStep objects in other files fill it during program load.
  static LoadingOrder order;
  return order;
}

}  // namespace qs::preloader
