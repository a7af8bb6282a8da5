/*
 * Connects the bar view to the open game: it hands over the game's name, runs the shared set-up of
 * the base class, and sets the bar up again whenever its hide animation has ended.
 */
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_presenter.h"

#include "client/features/persistence_missions/open_persistence_game_popup_command.h"
#include "client/features/slots/current_game_session.h"

namespace qs::persistence_missions {

void PersistenceV4BarPresenter::Initialize() {
  // NotificationOf copies the name into each notification, so it is set before the base class gets
  // to work on the bar.
  View().SetGameName(_session.GameName());
  MissionBarPresenter::Initialize();
  View().HideAnimationFinished += {this, &PersistenceV4BarPresenter::SetUpBar};
}

void PersistenceV4BarPresenter::OpenPopup(const MissionPtr& mission) { OpenPopupCommand.Execute(mission); }

}  // namespace qs::persistence_missions
