#pragma once

#include "base/container.h"
#include "client/features/zarnel/zappy/impl/open_zappy_win_confirmation_command.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/popups/handler.h"

namespace qs::zarnel {

// Congratulates the player once on a coin zappy that an orb held, even after a restart.
class ShowZappyWinInLobbyHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_wins.HasCoinZappyWinEntry()) return false;
    _openConfirmation.Execute();
    _wins.RemoveCoinZappyWinEntry();
    return true;
  }

 private:
  IZappyWinMetadataStore& _wins = Inject<IZappyWinMetadataStore>();
  OpenZappyWinConfirmationCommand& _openConfirmation = Inject<OpenZappyWinConfirmationCommand>();
};

}  // namespace qs::zarnel
