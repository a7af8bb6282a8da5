/*
 * Lists what this feature contributes to the application: two models and four popup handlers. Each
 * entry pairs a name with a function that binds or makes the class.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/zarnel/impl/tier_rewards_service.h"
#include "client/features/zarnel/impl/zappy_win_metadata_store.h"
#include "client/features/zarnel/impl/zarnel_strikes_daily_rewards_collection_handler.h"
#include "client/features/zarnel/impl/zarnel_strikes_final_orb_handler.h"
#include "client/features/zarnel/impl/zarnel_strikes_intro_handler.h"
#include "client/features/zarnel/impl/zarnel_wheel_handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::zarnel {
namespace {

// Each step binds an interface to its implementation, so users of the interface need not include
// the class.
const CompositionStep kSteps[] = {
    {"TierRewardsService", BindModel<ITierRewardsService, TierRewardsService>},
    {"ZappyWinMetadataStore", BindModel<IZappyWinMetadataStore, ZappyWinMetadataStore>},
};

// These handlers share the TryExecuteAction pattern: true means that one has opened something.
const popups::HandlerSlot kHandlers[] = {
    {"ZarnelStrikesDailyRewardsCollectionHandler", popups::MakeHandler<ZarnelStrikesDailyRewardsCollectionHandler>},
    {"ZarnelStrikesFinalOrbHandler", popups::MakeHandler<ZarnelStrikesFinalOrbHandler>},
    {"ZarnelStrikesIntroHandler", popups::MakeHandler<ZarnelStrikesIntroHandler>},
    {"ZarnelWheelHandler", popups::MakeHandler<ZarnelWheelHandler>},
};

}  // namespace
}  // namespace qs::zarnel
