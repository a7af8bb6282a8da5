/*
 * Offers leftover strike rewards in one of two popups, first those that are ready to collect and
 * then objective rewards of earlier missions.
 */
#include "client/features/zarnel/impl/zarnel_strikes_daily_rewards_collection_handler.h"

#include "client/core/app/server_time_provider.h"
#include "client/features/zarnel/zarnel_strikes_extensions.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::zarnel {

bool ZarnelStrikesDailyRewardsCollectionHandler::TryExecuteAction() {
  if (!IsEnabled() || !HasRewardsToSort()) return false;
  const auto leftOver = ZarnelStrikesExtensions::FilterZarnelStrikesObjectiveCountRewards(_strikes, All());
  // The second offer is made only if the first returns false, so one call leads to one successful
  // offer at most.
  return TryOffer(views::ViewDefinitions::ZarnelStrikesDailyRewardsCollectionPopup,
                  ZarnelStrikesExtensions::FilterRewardsReadyToCollect(leftOver, _serverTime).ToVector()) ||
         TryOffer(views::ViewDefinitions::UncollectedPersistenceRewards,
                  ZarnelStrikesExtensions::FilterObjectiveRewardsOfEarlierMissions(_strikes, All()).ToVector());
}

}  // namespace qs::zarnel
