#pragma once

#include "client/features/charms/in_game/ui/charm_game_rewards_view.h"
#include "client/features/slots/player/slot_player.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::charms {

class CharmBoostRewardsService;
class CharmChargingCompleteViewModel;
class CharmsBoostRewardsMultiplierModel;
class CharmsModel;

// Shows the rewards of a full charge at once, and those of a boost at the end of the round. While the popup about the
// full charge is open, everything waits.
class CharmGameRewardsPresenter final : public views::BasePresenter<CharmGameRewardsView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnBoostRewardsReceived(const CharmBoostRewardList& rewards);
  void OnSpinEnded(slots::SpinEndedPayload) { ShowDue(true); }
  void OnChargeCompletePopupClosed();
  void ShowDue(bool isRoundOver);
  void ShowRewards(CharmBoostRewardList& rewards);

  CharmsModel& _charms = Inject<CharmsModel>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  CharmBoostRewardsService& _rewards = Inject<CharmBoostRewardsService>();
  CharmsBoostRewardsMultiplierModel& _multipliers = Inject<CharmsBoostRewardsMultiplierModel>();
  CharmChargingCompleteViewModel& _popup = Inject<CharmChargingCompleteViewModel>();
  CharmBoostRewardList _rewardsAfterSpin;
  CharmBoostRewardList _instantRewards;
  std::vector<std::shared_ptr<void>> _withheld;  // of both, because the next round would count them
};

}  // namespace qs::charms
