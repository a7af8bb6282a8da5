/*
 * Declares the presenter of the button that leads from a game to the web page. It owns one
 * repeating alarm, which UpdateButton replaces and Dispose cancels.
 */
#pragma once

#include <memory>

#include "client/features/zarnel/frenzy/frenzy_slot_button_widget.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IAlarm;
class IAlarmScheduler;
}  // namespace qs::app
namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::utils {
class IUrlNavigationService;
}

namespace qs::zarnel {

class ExtraTiersFrenzyAnalyticsModel;
class IExtraTiersFrenzyModel;

class FrenzySlotButtonWidgetPresenter final : public views::BasePresenter<FrenzySlotButtonWidget> {
 public:
  void Initialize() override;
  // The alarm calls back into this presenter, so it has to be cancelled before the presenter goes.
  void Dispose() override { StopCountdown(); }

 private:
  void UpdateButton();
  void UpdateTime();
  void StopCountdown();
  void OnRedirectClicked();

  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  app::IAlarmScheduler& _alarms = Inject<app::IAlarmScheduler>();
  utils::IUrlNavigationService& _urlNavigation = Inject<utils::IUrlNavigationService>();
  ExtraTiersFrenzyAnalyticsModel& _analytics = Inject<ExtraTiersFrenzyAnalyticsModel>();
  // Null while the button is not due. It stays set when only the time has run out.
  std::shared_ptr<app::IAlarm> _countdown;
};

}  // namespace qs::zarnel
