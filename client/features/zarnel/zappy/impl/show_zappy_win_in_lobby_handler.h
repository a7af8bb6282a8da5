#pragma once

#include <utility>

#include "base/container.h"
#include "client/features/zarnel/zappy/impl/open_zappy_win_confirmation_command.h"
#include "client/features/zarnel/zappy_win_metadata_store.h"
#include "client/gui/popups/handler.h"

namespace qs::zarnel {

// Congratulates the player on a coin zappy that an orb held. The win waits until the popup collects its coins, but each
// lobby offers it only once: while the backend fails, the popup would otherwise return at once.
class ShowZappyWinInLobbyHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override {
    const bool wasOffered = std::exchange(_isOffered, _wins.HasCoinZappyWinEntry());
    if (wasOffered || !_isOffered) return false;
    _openConfirmation.Execute();
    return true;
  }

 private:
  bool _isOffered = false;
  IZappyWinMetadataStore& _wins = Inject<IZappyWinMetadataStore>();
  OpenZappyWinConfirmationCommand& _openConfirmation = Inject<OpenZappyWinConfirmationCommand>();
};

}  // namespace qs::zarnel
