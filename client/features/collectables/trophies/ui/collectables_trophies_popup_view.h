/*
 * Declares the view that turns season data into panels and reports clicks on the info button or on
 * a trophy through its events.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/container.h"
#include "client/features/collectables/collectables_view_assets_manager.h"
#include "client/gui/views/closable_view.h"

namespace qs::collectables {

struct SeasonTrophiesData;
class TrophyData;

// The trophy room: a shelf for each season.
class CollectablesTrophiesPopupView final : public views::BaseClosableView {
 public:
  Event<> InfoButtonClicked;
  Event<std::shared_ptr<TrophyData>> TrophyButtonClicked;

  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> PanelsContainer{"_trophiesPanelsContainer"};

  void Initialize() override;

  // Adds panels without removing earlier ones, so a second call would show the seasons twice.
  void SetupView(const std::vector<std::shared_ptr<SeasonTrophiesData>>& seasons);

 private:
  void AddSeason(const SeasonTrophiesData& season);
  // Returns whether there is such a panel.
  bool AddPlaceholder(const ICollectablesViewAssetsManager::Template& panel);

  ICollectablesViewAssetsManager& _pictures = Inject<ICollectablesViewAssetsManager>();
};

}  // namespace qs::collectables
