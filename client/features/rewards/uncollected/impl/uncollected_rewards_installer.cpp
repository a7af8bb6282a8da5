/*
 * Declares how the feature is wired: the bindings for its API, model, commands and helpers, the
 * refresh that runs as a loading step and again as a catch-up step, the handler for ad rewards and
 * the push event for unlocked rewards. Models are shared, while commands and helpers are
 * transient, so state that must outlive a single command or screen belongs in a model.
 */
#include "api/uncollected_rewards/client.h"
#include "client/core/network/push/push_event.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/rewards/uncollected/impl/collect_uncollected_rewards_command.h"
#include "client/features/rewards/uncollected/impl/currency_collection_helper.h"
#include "client/features/rewards/uncollected/impl/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/uncollected/impl/running_collects.h"
#include "client/features/rewards/uncollected/impl/uncollected_ads_rewards_handler.h"
#include "client/features/rewards/uncollected/impl/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected/impl/uncollected_rewards_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::rewards {
namespace {

// Nothing waits for the refresh.
void Refresh(IRefreshUncollectedRewardsAndOrbBalanceCommand& command) { command.Execute(); }

// The names serve as keys: a test binds one slot by its name alone, so a renamed step has to be
// renamed there too.
const CompositionStep kSteps[] = {
    {"RewardsApi", BindSingle<api::uncollected_rewards::IRewardsApi, api::uncollected_rewards::RewardsApi>},
    {"UncollectedRewardsModel", BindModel<IUncollectedRewardsModel, UncollectedRewardsModel>},
    {"RefreshUncollectedRewardsAndOrbBalanceCommand",
     BindTransient<IRefreshUncollectedRewardsAndOrbBalanceCommand, RefreshUncollectedRewardsAndOrbBalanceCommand>},
    {"UncollectedRewardsCollectionHelper",
     [](Container& container) {
       // Bound in the same step because the helper injects it. As a model it is shared, so two
       // helpers see the same running collects, although each has its own filter.
       BindModel<RunningCollects, RunningCollects>(container);
       BindTransient<IUncollectedRewardsCollectionHelper, UncollectedRewardsCollectionHelper>(container);
     }},
    {"CurrencyCollectionHelper", BindTransient<ICurrencyCollectionHelper, CurrencyCollectionHelper>},
    {"CollectUncollectedRewardsCommand",
     BindTransient<ICollectUncollectedRewardsCommand, CollectUncollectedRewardsCommand>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"RefreshUncollectedRewardsAndOrbBalanceCommand",
     preloader::With<IRefreshUncollectedRewardsAndOrbBalanceCommand>(Refresh)},
};

const app::CatchUpStep kCatchUp{"/rewards/uncollected",
                                preloader::With<IRefreshUncollectedRewardsAndOrbBalanceCommand>(Refresh)};

const popups::HandlerSlot kHandler{"UncollectedAdsRewardsHandler", popups::MakeHandler<UncollectedAdsRewardsHandler>};

// The type argument fixes how the payload of this event is read, so it has to match the event
// named below.
const network::push::PushEvent<api::uncollected_rewards::ICollectRewardPush> kRewardsUnlocked(
    network::push::SupportedWebSocketEvents::RewardsUnlocked);

}  // namespace
}  // namespace qs::rewards
