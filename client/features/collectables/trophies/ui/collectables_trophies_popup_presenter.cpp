/*
 * Connects the trophy room's view to the trophies model and the view manager. Clicks come up from
 * the view as events and open other views, while the season data goes down once, in Initialize. A
 * stored user flag decides whether the tutorial opens by itself.
 */
#include "client/features/collectables/trophies/ui/collectables_trophies_popup_presenter.h"

#include <utility>

#include "client/features/account/user_flags_model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void CollectablesTrophiesPopupPresenter::Initialize() {
  IgnoreBackButton = false;
  View().CloseClicked += {this, &CollectablesTrophiesPopupPresenter::CloseView};
  View().InfoButtonClicked += {this, &CollectablesTrophiesPopupPresenter::OpenTutorial};
  View().TrophyButtonClicked += {this, &CollectablesTrophiesPopupPresenter::OpenShowcase};
  View().SetupView(_trophies.TrophiesData());

  // A player without the flag gets the default false, so the flag is set and the tutorial opens.
  // Once true is stored, the method ends here.
  if (_flags.GetFlag(CollectablesTrophiesEnabledUserFlag, false)) return;
  _flags.SetFlag(CollectablesTrophiesEnabledUserFlag, true);
  OpenTutorial();
}

void CollectablesTrophiesPopupPresenter::OpenTutorial() {
  _viewManager.OpenView(views::ViewDefinitions::CollectablesTrophyTutorialPopupView);
}

void CollectablesTrophiesPopupPresenter::OpenShowcase(std::shared_ptr<TrophyData> trophy) {
  ViewManagerCollectablesHomeExtensions::ShowTrophiesShowcaseView(_viewManager, std::move(trophy));
}

}  // namespace qs::collectables
