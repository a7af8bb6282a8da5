/*
 * Finds the season's decoration for this place by its AssetId and creates it in the container.
 */
#include "client/features/collectables/home/ui/collectables_seasonal_decorations_view.h"

#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"

namespace qs::collectables {

void CollectablesSeasonalDecorationsView::SetupView() {
  constexpr const char* kProvider = "CollectablesSeasonalDecorationsProvider";
  const auto provider = _assets.GetAssetObject<CollectablesSeasonalContentProvider>(kProvider);
  // Without a provider or a match, an earlier decoration stays.
  if (!provider) {
    return Log::Warn(this,
                     "Unable to locate {0} seasonal content provider asset. Skipping seasonal panel configuration.",
                     kProvider);
  }
  for (const auto& content : provider->SeasonalContents) {
    if (*content->AssetId != *AssetId) continue;
    // The home is set up repeatedly, so the old decoration has to go or they would pile up.
    if (_decoration) Destroy(*_decoration);
    _decoration = &content->Template.Create(ContentContainer.Get());
    return;
  }
  Log::Warn(this, "Unable to locate {0} seasonal content.", *AssetId);
}

}  // namespace qs::collectables
