/*
 * Declares the presenter that chooses what the charm timer shows. Its event handlers keep no state
 * of their own, but read the injected models anew each time.
 */
#pragma once

#include <memory>

#include "client/features/charms/in_game/ui/charm_timer_widget_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::localisation {
class ILocalizationManager;
}
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::charms {

class CharmChargingCompleteViewModel;
class CharmSocketModel;
class CharmsBoostModel;
class CharmsModel;
enum class CharmStatusType;
struct WrappedCharmBoost;

class CharmTimerWidgetPresenter final : public views::BasePresenter<CharmTimerWidgetView> {
 public:
  void Initialize() override;

 private:
  // The status passed in is ignored, as Reconfigure reads it from the socket together with the
  // rest.
  void OnCharmStatusChanged(CharmStatusType) { Reconfigure(); }
  void OnBoostActivated(const std::shared_ptr<const WrappedCharmBoost>&) { Reconfigure(); }
  void Reconfigure();
  // Needs a charm in the socket, because it reads its uses; Reconfigure checks that first.
  void ShowTimer();
  void OnTimeChanged(TimeSpan timeLeft);

  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  CharmsBoostModel& _boosts = Inject<CharmsBoostModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
  CharmChargingCompleteViewModel& _popup = Inject<CharmChargingCompleteViewModel>();
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
};

}  // namespace qs::charms
