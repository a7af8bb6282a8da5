/*
 * Keeps the timer widget in step with the socket, the boost, the active charm and the popup for a
 * completed charge. Events that can change the kind of timer lead to Reconfigure, which reads the
 * present state and picks boost, cooldown or none. The two time events lead to OnTimeChanged,
 * which passes on the time left, or hides the widget if the status has no timer.
 */
#include "client/features/charms/in_game/ui/charm_timer_widget_presenter.h"

#include "client/core/localisation/localization_manager.h"
#include "client/features/charms/in_game/impl/charm_charging_complete_view_model.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_boost_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/slots/current_game_session.h"

namespace qs::charms {

void CharmTimerWidgetPresenter::Initialize() {
  _socket.CharmStatusChanged += {this, &CharmTimerWidgetPresenter::OnCharmStatusChanged};
  _socket.OnCooldownTimeChanged += {this, &CharmTimerWidgetPresenter::OnTimeChanged};
  _boosts.OnBoostActivated += {this, &CharmTimerWidgetPresenter::OnBoostActivated};
  _boosts.OnBoostExpired += {this, &CharmTimerWidgetPresenter::Reconfigure};
  _boosts.OnBoostTimeChanged += {this, &CharmTimerWidgetPresenter::OnTimeChanged};
  _charms.ActiveCharmUpdated += {this, &CharmTimerWidgetPresenter::Reconfigure};
  _popup.OnCharmChargingCompleteViewClosed += {this, &CharmTimerWidgetPresenter::Reconfigure};
  // The events report only later changes, so the state at the start is read here.
  Reconfigure();
}

void CharmTimerWidgetPresenter::Reconfigure() {
  // A charm in the socket isn't enough; one must also be active for the open game.
  if (!_socket.ActiveCharm() || !_charms.GetActiveCharmForGame(_session.GameId())) {
    View().SetupTimer(CharmTimerType::DISABLED);
  } else if (!_popup.IsViewOpen()) {
    // While the popup is open, the widget keeps its look. The popup's closing event calls
    // Reconfigure again, which catches up.
    ShowTimer();
  }
}

void CharmTimerWidgetPresenter::ShowTimer() {
  const auto status = _socket.CharmStatus();
  const auto& boost = _boosts.CurrentBoost();  // null if the charm has paid at once, and no time runs
  if (status == CharmStatusType::InBoostActive && boost) {
    const bool hasFreeSpins = boost->Type == WrappedCharmBoostType::FREE_SPINS;
    View().SetupTimer(CharmTimerType::BOOST);
    // The empty text also removes a free spin label left by an earlier boost.
    View().ShowInfo(hasFreeSpins ? _texts.Translate("CHARMS:GAME_FREE_SPIN_LABEL") : "");
  } else if (status == CharmStatusType::InCooldown && _socket.ActiveCharm()->CurrentUses() >= 1) {
    // A charm in cooldown with less than one use gets no timer.
    View().SetupTimer(CharmTimerType::COOLDOWN);
    View().ShowInfo(_texts.Translate("CHARMS:VIEW_HUB_CHARM_COOLDOWN"));
  } else {
    View().SetupTimer(CharmTimerType::DISABLED);
  }
}

void CharmTimerWidgetPresenter::OnTimeChanged(TimeSpan timeLeft) {
  const auto status = _socket.CharmStatus();
  const bool hasTimer = status == CharmStatusType::InBoostActive || status == CharmStatusType::InCooldown;
  if (!hasTimer) return View().SetupTimer(CharmTimerType::DISABLED);
  // Uses and boost aren't checked again here: if ShowTimer has chosen DISABLED, the view ignores
  // the time.
  View().UpdateTimer(timeLeft);
}

}  // namespace qs::charms
