/*
 * Declares the command that implements both ways to open a mission's popup. Both overloads go
 * through the one injected view manager, and nothing is kept between calls.
 */
#pragma once

#include "base/container.h"
#include "client/features/persistence_missions/open_persistence_game_popup_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::persistence_missions {

class OpenPersistenceGamePopupCommand final : public Object, public IOpenPersistenceGamePopupCommand {
 public:
  void Execute(std::shared_ptr<missions::Mission> mission) override;
  void Execute(PersistenceSlotViewModel mission) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::persistence_missions
