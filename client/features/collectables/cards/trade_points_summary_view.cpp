/*
 * Writes the formatted trade points into the summary and fades them in on request.
 */
#include "client/features/collectables/cards/trade_points_summary_view.h"

#include "client/core/utils/point_format_utils.h"
#include "engine/waits.h"

namespace qs::collectables {

void TradePointsSummaryView::SetTradePoints(std::int64_t points) {
  Show();
  _hasTradingPoints = true;
  TradePointsText->SetText(utils::TradePointFormatUtil::Format(points));
}

Task<> TradePointsSummaryView::PlayFadeInAnimation() {
  FadeIn->Play();
  // The wait follows the configured time, not the clip, so a changed clip needs a matching
  // AnimationTime. The token ties the wait to the view's life.
  co_await Delay(TimeSpan::FromSeconds(*AnimationTime), DestroyToken());
}

}  // namespace qs::collectables
