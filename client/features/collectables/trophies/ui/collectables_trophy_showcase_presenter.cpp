/*
 * Opens the showcase on the trophy received as payload, together with the other trophies of its
 * season.
 */
#include "client/features/collectables/trophies/ui/collectables_trophy_showcase_presenter.h"

#include "base/log/log.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {

// Needs SetPayload to have run first, since the trophy is dereferenced here.
void CollectablesTrophyShowcasePresenter::Initialize() {
  IgnoreBackButton = false;
  View().CloseClicked += {this, &CollectablesTrophyShowcasePresenter::CloseView};
  _trophies.MarkAllTrophiesSeen();
  // Without season data the view is not set up, and its arrows stay disabled.
  if (const auto season = _trophies.GetSeasonTrophiesData(_trophy->SeasonId)) {
    View().SetupView(*season, *_trophy);
  } else {
    Log::Warn(this, "There are no trophies of the season {0}", _trophy->SeasonId);
  }
}

}  // namespace qs::collectables
