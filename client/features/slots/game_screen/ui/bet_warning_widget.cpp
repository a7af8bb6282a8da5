/*
 * Keeps the last total bet and compares each new one with it when the bet configuration reports a
 * change. A rise opens a generic popup if the model is enabled at that moment. Without a bet
 * configuration nothing is subscribed, and the widget stays idle.
 */
#include "client/features/slots/game_screen/ui/bet_warning_widget.h"

#include <utility>

#include "client/features/slots/game_screen/impl/bet_warning_model.h"
#include "client/features/slots/game_screen/ui/bet_init_status.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"

template class qs::KnownComponent<qs::slots::BetWarningWidget>;

namespace qs::slots {

void BetWarningWidget::Initialize() {
  _bets = _player->BetConfiguration();
  RecordBetInitStatus(*_monitoring, _bets != nullptr);
  if (!_bets) return;
  _bet = _bets->TotalBet();
  _bets->TotalBetChanged += {this, &BetWarningWidget::OnTotalBetChanged};
}

void BetWarningWidget::OnTotalBetChanged() {
  // The new bet is stored before any test, so a drop also moves the baseline: after 100, 50 and
  // 80, the last step counts as a rise.
  const std::int64_t before = std::exchange(_bet, _bets->TotalBet());
  if (_bet <= before || !_betWarning->IsEnabled()) return;
  _betWarning->OnPopupShown();
  views::QuellstarViewManagerExtensions::OpenGenericInfoPopup(*_viewManager,
                                                              popups::BetWarningConfiguration::PopupConfiguration);
}

}  // namespace qs::slots
