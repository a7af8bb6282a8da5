/*
 * Declares the presenter that connects the bet, its tiers and the tooltip view; its state is
 * filled in through the view's events, the orb count first and the ladder and brackets after it.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/slots/game_screen/ui/bet_up_tooltip_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class ITimeManager;
}
namespace qs::monitoring {
class INewRelicEvents;
}
namespace qs::zarnel {
class ISpinToWinNextGenModel;
}

namespace qs::slots {

class IBetConfiguration;
class IBetUpModel;
class IUnifiedPlayer;

// Shows the tooltip briefly after each bet change. Does nothing if next-gen spin-to-win, with its own tooltip, is on.
class BetUpTooltipPresenter final : public views::BasePresenter<BetUpTooltipView> {
 public:
  void Initialize() override;

 private:
  void OnDefineTierAmount(int amount) { _tiersAmount = amount; }
  void OnConfigure();
  void OnTotalBetChanged();
  void ShowTooltip();
  void ApplyTotalBet();

  IUnifiedPlayer& _player = Inject<IUnifiedPlayer>();
  IBetUpModel& _betUpModel = Inject<IBetUpModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  monitoring::INewRelicEvents& _monitoring = Inject<monitoring::INewRelicEvents>();
  zarnel::ISpinToWinNextGenModel& _spinToWinNextGen = Inject<zarnel::ISpinToWinNextGenModel>();
  // Kept as one member so that removing the alarm names the same action that was added.
  const Action _hideTooltip{&View(), &BetUpTooltipView::HideBeetUpTooltip};
  int _tiersAmount = 0;
  std::vector<std::int64_t> _betBrackets;  // ascending
  // Null until OnConfigure finds a ladder; ApplyTotalBet needs it set.
  std::shared_ptr<IBetConfiguration> _bets;
};

}  // namespace qs::slots
