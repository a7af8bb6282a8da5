#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/slots/base_handler.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

class TopTierJackpotWinHandler final : public BaseHandler {
 public:
  TopTierJackpotWinHandler() {
    const auto game = Inject<slots::IGameModel>().GetGame(Inject<slots::ICurrentGameSession>().GameId());
    _hasJackpot = game && _jackpot.GetTopTierJackpotDecorator(game);
    if (_hasJackpot) _jackpot.LastJackpotWinData().AddListenerAndCallIt({this, &TopTierJackpotWinHandler::OnWin});
  }

  bool TryExecuteAction() override {
    if (!_hasJackpot || !_jackpot.LastJackpotWinData().Value()) return false;
    _viewManager.OpenView(views::ViewDefinitions::ClaimTopTierJackpotPopup);
    return true;
  }

  void Destroy() override { _jackpot.LastJackpotWinData().OnChange -= {this, &TopTierJackpotWinHandler::OnWin}; }

 private:
  void OnWin(std::shared_ptr<jackpots::IJackpotWin> win) {
    if (win) ActOrStopAutoSpin();
  }

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  jackpots::ITopTierJackpotModel& _jackpot = Inject<jackpots::ITopTierJackpotModel>();
  bool _hasJackpot = false;  // whether the open game has a top-tier jackpot
};

const HandlerSlot kTopTierJackpotWinHandlerSlot(
    "TopTierJackpotWinHandler", MakeHandler<TopTierJackpotWinHandler, slots::IUnifiedPlayer, slots::IGameModel,
                                            slots::ICurrentGameSession, jackpots::ITopTierJackpotModel>);

}  // namespace
}  // namespace qs::popups
