/*
 * Shows the boost timer, the cooldown timer or nothing, and remembers the choice so that a new
 * time reaches only the timer on display.
 */
#include "client/features/charms/in_game/ui/charm_timer_widget_view.h"

#include <utility>

#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmTimerWidgetView::SetupTimer(CharmTimerType type) {
  _timerType = type;
  Container->SetActive(type != CharmTimerType::DISABLED);
  BoostTimer->Owner().SetActive(type == CharmTimerType::BOOST);
  CooldownTimer->Owner().SetActive(type == CharmTimerType::COOLDOWN);
}

void CharmTimerWidgetView::UpdateTimer(TimeSpan timeLeft) {
  if (_timerType == CharmTimerType::BOOST) BoostTimer->SetTime(timeLeft);
  if (_timerType == CharmTimerType::COOLDOWN) CooldownTimer->SetTime(timeLeft);
}

void CharmTimerWidgetView::ShowInfo(std::string text) {
  // Has to come before the move below, after which the content of the text can't be relied on.
  TimerText->Owner().SetActive(!text.empty());
  TimerText->SetText(std::move(text));
}

}  // namespace qs::charms
