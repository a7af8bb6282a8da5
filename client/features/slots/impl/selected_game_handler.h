#pragma once

#include <optional>

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::lobby {
class ILobbyModel;
}

namespace qs::slots {

class ISlotGameLoader;

// Exits the open game when another is requested, and blocks later popups until the lobby has shown the requested game.
class SelectedGameHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  ISlotGameLoader& _gameLoader = Inject<ISlotGameLoader>();
  lobby::ILobbyModel& _lobby = Inject<lobby::ILobbyModel>();
  std::optional<int> _lastRequestedGameId;
};

}  // namespace qs::slots
