/*
 * Picks the bar that suits the open game's mission and keeps one at a time. Initialize reports the
 * game to the model and reads its mission, the end of the opening transition builds the bar, and a
 * later mission of another DisplayType replaces it. Dispose reports the game as closed.
 */
#include "client/features/persistence_missions/bars/ui/persistence_bar_selector.h"

#include <utility>

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/gui/views/orientation_manager.h"

template class qs::KnownComponent<qs::persistence_missions::PersistenceBarSelectorView>;

namespace qs::persistence_missions {

void PersistenceBarSelectorView::Reset() {
  if (!_bar) return;
  // The bar leaves the list of subviews while it still exists, and is destroyed after that.
  RemoveSubView(*_bar);
  utils::SceneObjectExtensions::HideAndDestroy(_bar->Owner());
  _bar = nullptr;
}

void PersistenceBarSelectorPresenter::Initialize() {
  _persistence.SetCurrentGameId(_session.GameId());
  _mission = _persistence.CurrentPersistenceMission().Value();
  // Subscribed after the read, so a change raised by SetCurrentGameId itself does not arrive in
  // OnMissionChanged.
  _persistence.CurrentPersistenceMission().OnChange += {this, &PersistenceBarSelectorPresenter::OnMissionChanged};
}

void PersistenceBarSelectorPresenter::Dispose() { _persistence.SetCurrentGameClosed(); }

void PersistenceBarSelectorPresenter::OnTransitionInFinished() {
  if (_mission) CreateBar();
}

// A game that was opened without a mission gets no bar until it is opened again. A bar follows missions of its own kind
// by itself.
void PersistenceBarSelectorPresenter::OnMissionChanged(std::shared_ptr<missions::Mission> mission) {
  if (!mission || !_mission || mission->DisplayType == _mission->DisplayType) return;
  // Stored first, because CreateBar chooses by _mission.
  _mission = std::move(mission);
  CreateBar();
}

void PersistenceBarSelectorPresenter::CreateBar() {
  const bool isLabOverdrive = missions::LabOverdriveMissionExtensions::IsPersistentLabOverdrive(_mission);
  // The order of the tests matters: a mission of neither kind gets the V4 bar in both
  // orientations, the other two share the side bar in portrait, and only landscape tells them
  // apart.
  if (!isLabOverdrive && !missions::PersistenceExtensions::IsPersistenceV3Mission(_mission)) {
    View().CreatePersistenceV4Bar();
  } else if (_orientation.IsPortrait()) {
    View().CreateSideBar();
  } else if (isLabOverdrive) {
    View().CreateLabOverdriveBar();
  } else {
    View().CreatePersistenceV3Bar();
  }
}

}  // namespace qs::persistence_missions
