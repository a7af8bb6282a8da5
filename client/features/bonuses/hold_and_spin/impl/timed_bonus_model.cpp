/*
 * Passes timed bonus calls on to the bonus service. A collect also publishes the player from its
 * response, if there is one; a failed request throws out of the co_await, so nothing is published
 * here.
 */
#include "client/features/bonuses/hold_and_spin/impl/timed_bonus_model.h"

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"

namespace qs::bonuses {

Task<> TimedBonusModel::RefreshBonus(CancellationToken cancellation) { co_await _bonuses.RefreshBonuses(cancellation); }

Task<> TimedBonusModel::CollectBonus(CancellationToken cancellation) {
  const auto response = co_await _bonuses.CollectBonuses({BonusType::TimeBonus}, cancellation);
  if (response && response->User) _router.Publish<api::shared::IPlayer>(response->User);
}

}  // namespace qs::bonuses
