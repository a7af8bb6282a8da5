#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/seasons/impl/leaderboard_started_handler.h"
#include "client/features/seasons/impl/leaderboard_win_handler.h"
#include "client/features/seasons/impl/season_end_handler.h"
#include "client/features/seasons/impl/season_new_handler.h"
#include "client/features/seasons/impl/tier_upgrade_handler.h"
#include "client/features/seasons/leaderboard_prize_collection_handler_model.h"
#include "client/features/seasons/season_end_uncollected_rewards_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::seasons {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"SeasonEndHandler", popups::MakeHandler<SeasonEndHandler>},
    {"SeasonNewHandler", popups::MakeHandler<SeasonNewHandler, ISeasonEndUncollectedRewardsModel>},
    {"LeaderboardWinHandler", popups::MakeHandler<LeaderboardWinHandler, ILeaderboardPrizeCollectionHandlerModel>},
    {"TierUpgradeHandler", popups::MakeHandler<TierUpgradeHandler, notifications::IMilestoneNotificationModel>},
    {"LeaderboardStartedHandler", popups::MakeHandler<LeaderboardStartedHandler>},
};

}  // namespace
}  // namespace qs::seasons
