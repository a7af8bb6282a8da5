/*
 * Handles two kinds of pending navigation, a deep link and a game requested from the lobby, as
 * handlers in the popup sequence. Each returns false when nothing is pending and true when it has
 * claimed the turn.
 */
#include <optional>
#include <utility>

#include "client/features/lobby/lobby_model.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::popups {
namespace {

class DeepLinkRedirectHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_deepLinks.CanRedirect()) return false;
    _deepLinks.TriggerRedirect();
    return true;
  }

 private:
  marketing::IDeepLinkRedirectModel& _deepLinks = Inject<marketing::IDeepLinkRedirectModel>();
};

// Exits the open game when another is requested, and blocks later popups until the lobby has shown the requested game.
class SelectedGameHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    const std::optional<int> gameId = _lobby.RequestedGameId().Value();
    if (!gameId) return false;
    // The exchange stores the new id and returns the old one, so each request exits the game once.
    // For a first request of 7 the old value is empty, which differs from 7, and ExitGame() runs.
    // On the next call the old value is 7, so only true is returned.
    if (std::exchange(_lastRequestedGameId, gameId) != gameId) _gameLoader.ExitGame();
    return true;
  }

 private:
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  lobby::ILobbyModel& _lobby = Inject<lobby::ILobbyModel>();
  std::optional<int> _lastRequestedGameId;
};

const HandlerSlot kNavigationHandlersSlots[] = {
    {"DeepLinkRedirectHandler", MakeHandler<DeepLinkRedirectHandler, marketing::IDeepLinkRedirectModel>},
    {"SelectedGameHandler", MakeHandler<SelectedGameHandler, slots::ISlotGameLoader, lobby::ILobbyModel>},
};

}  // namespace
}  // namespace qs::popups
