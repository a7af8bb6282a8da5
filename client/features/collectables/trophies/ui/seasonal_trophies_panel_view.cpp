/*
 * Fills the shelf of a season by pairing each container with the rarity at the same index, and
 * passes clicks on its trophies upward.
 */
#include "client/features/collectables/trophies/ui/seasonal_trophies_panel_view.h"

#include <algorithm>
#include <utility>

#include "client/features/collectables/collectables_trophies_extension.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/trophies/ui/trophy_item_view.h"

// Stands outside qs::collectables because an explicit instantiation must appear in a namespace
// that encloses its template.
template class qs::KnownComponent<qs::collectables::SeasonalTrophiesPanelView>;

namespace qs::collectables {

void SeasonalTrophiesPanelView::SetupView(const SeasonTrophiesData& season) {
  ActiveSeasonIndicator->SetActive(season.IsActiveSeason);
  const auto& rarities = CollectablesTrophiesExtension::TrophyRarities;
  // The shorter list sets the limit: with four rarities and three containers, only the first three
  // rarities would be filled.
  for (std::size_t i = 0; i < std::min(TrophyContainers.size(), std::size(rarities)); ++i) {
    const auto trophy = season.GetTrophy(rarities[i]);
    auto* const view = TrophyContainers[i]->GetInChildren<TrophyItemView>(Search::All);
    // A container is left as it is if the season has no trophy of its rarity or if it holds no
    // view.
    if (!trophy || !view) continue;
    view->SetupView(trophy, /*isButtonEnabled=*/true, /*forceShowAchieved=*/false);
    view->TrophyButtonClicked +=
        {this, [this](std::shared_ptr<TrophyData> clicked) { TrophyButtonClicked(std::move(clicked)); }};
  }
}

}  // namespace qs::collectables
