/*
 * Registers the coin zappy feature with the client. One step binds the command and pairs both
 * popup views with their presenters, and a handler slot adds the lobby handler that offers the
 * win.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/zappy/impl/show_zappy_win_in_lobby_handler.h"
#include "client/features/zarnel/zappy/ui/coin_zappy_live_ops_info_popup.h"
#include "client/features/zarnel/zappy/ui/coin_zappy_win_popup.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::zarnel {
namespace {

class ZappyInstaller final : public Installer {
  void BindCommands() override { Single<OpenZappyWinConfirmationCommand, OpenZappyWinConfirmationCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CoinZappyWinPopupView, CoinZappyWinPopupPresenter>();
    binder.Bind<CoinZappyLiveOpsInfoPopupView, CoinZappyLiveOpsInfoPopupPresenter>();
  }
};

// The fixture in zappy_test.cpp binds this step by the same string, so the two have to change
// together.
const CompositionStep kZappyStep{"OpenZappyWinConfirmationCommand", Install<ZappyInstaller>};

const popups::HandlerSlot kZappyHandler{"ShowZappyWinInLobbyHandler", popups::MakeHandler<ShowZappyWinInLobbyHandler>};

}  // namespace
}  // namespace qs::zarnel
