/*
 * Binds the shared logic of MissionBarPresenter to one view type. The base class reaches the bar
 * through Bar(), and OpenPopup passes the mission to the popup command, while the session supplies
 * the game's name.
 */
#pragma once

#include "client/features/persistence_missions/bars/ui/mission_bar_presenter.h"
#include "client/features/persistence_missions/bars/ui/persistence_v4_bar_view.h"

namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::persistence_missions {

class PersistenceV4BarPresenter final : public views::Presenter<PersistenceV4BarView, MissionBarPresenter> {
 public:
  void Initialize() override;

 private:
  IMissionBar& Bar() const override { return View(); }
  void OpenPopup(const MissionPtr& mission) override;

  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::persistence_missions
