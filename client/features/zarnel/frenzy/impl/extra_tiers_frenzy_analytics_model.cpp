/*
 * Logs a click on the frenzy's dtc button, with the current game's id as the location and the
 * given URL as additional data.
 */
#include "client/features/zarnel/frenzy/impl/extra_tiers_frenzy_analytics_model.h"

#include "client/features/slots/current_game_session.h"

namespace qs::zarnel {

void ExtraTiersFrenzyAnalyticsModel::SendTierFrenzyDtcButtonClicked(const std::string& url) {
  LogEventWithLocation("tier_frenzy_dtc_clicked", std::to_string(_currentGameSession.GameId()),
                       {.AdditionalData = url});
}

}  // namespace qs::zarnel
