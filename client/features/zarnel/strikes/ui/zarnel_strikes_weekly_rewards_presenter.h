#pragma once

#include "client/features/zarnel/strikes/ui/zarnel_strikes_weekly_rewards_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::zarnel {

class ZarnelStrikesModel;

// Keeps showing the week with which it opened.
class ZarnelStrikesWeeklyRewardsPresenter final : public views::BaseClosablePresenter<ZarnelStrikesWeeklyRewardsView> {
 public:
  void Initialize() override;

 private:
  void OnTimeChanged(float);

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  ZarnelStrikesModel& _strikes = Inject<ZarnelStrikesModel>();
  std::shared_ptr<const ZarnelStrikesData> _data;  // null if the week has just ended
};

}  // namespace qs::zarnel
