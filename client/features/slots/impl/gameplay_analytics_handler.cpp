/*
 * Logs each start and stop of auto spin, with the game and session ids read from the current
 * session at the moment of the toggle.
 */
#include "client/features/slots/impl/gameplay_analytics_handler.h"

#include "client/features/slots/current_game_session.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

GameplayAnalyticsHandler::GameplayAnalyticsHandler() {
  _slotPlayer.AutoPlayToggled += {this, &GameplayAnalyticsHandler::OnAutoPlayToggled};
}

void GameplayAnalyticsHandler::OnAutoPlayToggled(bool isAutoPlaying) {
  _analytics.LogAutoSpinEvent(isAutoPlaying, _session.GameId(), _session.GameSessionId());
}

}  // namespace qs::slots
