#pragma once

#include <utility>

#include "base/container.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/expirable_timer_view.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::starscapes {

class StarscapesSeasonalConstellationsModel;

// Tells the player that a past constellation has returned for a while.
class PastConstellationIntroPopupView final : public views::BaseClosableView {
 public:
  Ref<widgets::ExpirableTimerView> Timer{"_expirableTimerView"};
};

class PastConstellationIntroPopupPresenter final : public views::BaseClosablePresenter<PastConstellationIntroPopupView>,
                                                   public views::IPayloadReceiver<Action> {
 public:
  // Runs when the player closes the popup, but not when the constellation's time ends.
  void SetPayload(Action onClosed) override { _onClosed = std::move(onClosed); }
  void Initialize() override;

 private:
  void OnCloseClicked();

  StarscapesSeasonalConstellationsModel& _constellations = Inject<StarscapesSeasonalConstellationsModel>();
  account::IUserFlagsModel& _userFlags = Inject<account::IUserFlagsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();

  Action _onClosed;
};

}  // namespace qs::starscapes
