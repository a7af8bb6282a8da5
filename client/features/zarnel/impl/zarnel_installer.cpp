#include "client/features/account/user_flags_model.h"
#include "client/features/rewards/uncollected_rewards_model.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/zarnel/impl/zarnel_strikes_daily_rewards_collection_handler.h"
#include "client/features/zarnel/impl/zarnel_strikes_final_orb_handler.h"
#include "client/features/zarnel/impl/zarnel_strikes_intro_handler.h"
#include "client/features/zarnel/impl/zarnel_wheel_handler.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::zarnel {
namespace {

const popups::HandlerSlot kHandlers[] = {
    {"ZarnelStrikesDailyRewardsCollectionHandler",
     popups::MakeHandler<ZarnelStrikesDailyRewardsCollectionHandler, rewards::IUncollectedRewardsModel,
                         IZarnelStrikesModel>},
    {"ZarnelStrikesFinalOrbHandler",
     popups::MakeHandler<ZarnelStrikesFinalOrbHandler, rewards::IUncollectedRewardsModel, IZarnelStrikesModel,
                         IZarnelStrikesAsyncRewardsModel>},
    {"ZarnelStrikesIntroHandler", popups::MakeHandler<ZarnelStrikesIntroHandler, account::IUserFlagsModel,
                                                      IZarnelStrikesModel, tutorials::IFtueNextGenModel>},
    {"ZarnelWheelHandler", popups::MakeHandler<ZarnelWheelHandler, IZarnelWheelModel>},
};

}  // namespace
}  // namespace qs::zarnel
