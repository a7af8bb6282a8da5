/*
 * Builds a panel for each season under a common container and passes clicks on as events. A season
 * whose own panel asset is missing gets the loading placeholder, and a room with at most one
 * season also gets the new-season panel. A missing asset is logged and does not stop the remaining
 * seasons.
 */
#include "client/features/collectables/trophies/ui/collectables_trophies_popup_view.h"

#include <utility>

#include "base/log/log.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/trophies/ui/seasonal_trophies_panel_view.h"

namespace qs::collectables {

void CollectablesTrophiesPopupView::Initialize() {
  BaseClosableView::Initialize();
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
}

void CollectablesTrophiesPopupView::SetupView(const std::vector<std::shared_ptr<SeasonTrophiesData>>& seasons) {
  for (const auto& season : seasons) AddSeason(*season);
  // The size is tested first: with two or more seasons AddPlaceholder is not called at all, so
  // nothing is added and no warning is logged.
  if (seasons.size() <= 1 && !AddPlaceholder(_pictures.GetNewSeasonTrophiesPanelAsset())) {
    Log::Warn(this, "Unable to find New Season trophies panel");
  }
}

void CollectablesTrophiesPopupView::AddSeason(const SeasonTrophiesData& season) {
  const auto shelf = _pictures.GetSeasonTrophiesPanelAsset(season.SeasonName);
  if (!shelf) {
    Log::Warn(this, "Unable to find trophies asset for season {0}", season.SeasonName);
    if (!AddPlaceholder(_pictures.GetLoadingSeasonTrophiesPanel())) {
      Log::Warn(this, "Unable to find trophies loading season asset");
    }
    return;
  }
  auto* const panel = Instantiate(*shelf, PanelsContainer.Get()).Get<SeasonalTrophiesPanelView>();
  // A shelf without the panel component stays in the container but is neither filled nor
  // connected.
  if (!panel) return;
  panel->SetupView(season);
  panel->TrophyButtonClicked +=
      {this, [this](std::shared_ptr<TrophyData> trophy) { TrophyButtonClicked(std::move(trophy)); }};
}

bool CollectablesTrophiesPopupView::AddPlaceholder(const ICollectablesViewAssetsManager::Template& panel) {
  if (panel) Instantiate(*panel, PanelsContainer.Get());
  return panel != nullptr;
}

}  // namespace qs::collectables
