/*
 * Binds the tile strip's view to its presenter in the binder it receives.
 */
#include "client/features/lobby/strip/strip_presenters.h"

#include "client/features/lobby/strip/ui/game_tiles_presenter.h"

namespace qs::lobby {

void BindStripPresenters(views::PresenterBinder& binder) { binder.Bind<GameTilesView, GameTilesPresenter>(); }

}  // namespace qs::lobby
