#include "client/features/seasons/impl/leaderboard_started_handler.h"
#include "client/features/seasons/impl/leaderboard_win_handler.h"
#include "client/features/seasons/impl/season_end_handler.h"
#include "client/features/seasons/impl/season_new_handler.h"
#include "client/features/seasons/impl/tier_upgrade_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::seasons {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"SeasonEndHandler", popups::MakeHandler<SeasonEndHandler>},
    {"SeasonNewHandler", popups::MakeHandler<SeasonNewHandler>},
    {"LeaderboardWinHandler", popups::MakeHandler<LeaderboardWinHandler>},
    {"TierUpgradeHandler", popups::MakeHandler<TierUpgradeHandler>},
    {"LeaderboardStartedHandler", popups::MakeHandler<LeaderboardStartedHandler>},
};

}  // namespace
}  // namespace qs::seasons
