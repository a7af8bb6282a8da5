#pragma once

#include <memory>

#include "client/features/slots/services/ui/bolt_on_jackpot_ticker_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::jackpots {
class IJackpotTier;
class ITopTierJackpotModel;
}  // namespace qs::jackpots
namespace qs::utils {
class IVirtualEngine;
}

namespace qs::slots {

class ICurrentGameSession;
class IGameModel;
class IUnifiedPlayer;

// Shows the ticker if the open game has the top-tier jackpot, except while the game's rules are open.
class BoltOnJackpotTickerPresenter final : public views::BasePresenter<BoltOnJackpotTickerView> {
 public:
  void Initialize() override;

  bool HasBoltOnJackpot() const { return _ticker != nullptr; }

 private:
  void OnGameRulesToggled(bool areRulesShown);
  void OnUpdate(float seconds);

  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  ICurrentGameSession& _session = Inject<ICurrentGameSession>();
  jackpots::ITopTierJackpotModel& _topTierJackpot = Inject<jackpots::ITopTierJackpotModel>();
  IGameModel& _games = Inject<IGameModel>();
  utils::IVirtualEngine& _engine = Inject<utils::IVirtualEngine>();
  std::shared_ptr<jackpots::IJackpotTier> _ticker;
};

}  // namespace qs::slots
