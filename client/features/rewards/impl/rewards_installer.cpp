#include "api/recurrent_rewards/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/payments/payment_receipt_model.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/impl/action_trigger_service.h"
#include "client/features/rewards/impl/collect_uncollected_rewards_command.h"
#include "client/features/rewards/impl/lobby_uncollected_rewards_handler.h"
#include "client/features/rewards/impl/recurring_rewards_service.h"
#include "client/features/rewards/impl/refresh_uncollected_rewards_and_orb_balance_command.h"
#include "client/features/rewards/impl/uncollected_ads_rewards_handler.h"
#include "client/features/rewards/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected_rewards_collection_helper.h"
#include "client/features/rewards/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::rewards {
namespace {

using IRefresh = IRefreshUncollectedRewardsAndOrbBalanceCommand;

const CompositionStep kSteps[] = {
    {"ActionTriggerService", BindAllInterfaces<ActionTriggerService>},
    {"RecurrentRewardsApi",
     BindSingle<api::recurrent_rewards::IRecurrentRewardsApi, api::recurrent_rewards::RecurrentRewardsApi>},
    {"RecurringRewardsService", BindSingle<IRecurringRewardsService, RecurringRewardsService>},
    {"RefreshUncollectedRewardsAndOrbBalanceCommand",
     BindWhereBound<BindTransient<IRefresh, RefreshUncollectedRewardsAndOrbBalanceCommand>, IUncollectedRewardsModel,
                    wallet::IUncollectedOrbWalletModel>},
    {"CollectUncollectedRewardsCommand",
     BindWhereBound<BindTransient<ICollectUncollectedRewardsCommand, CollectUncollectedRewardsCommand>,
                    IUncollectedRewardsCollectionHelper, IShowRewardPackRevealCommand>},
};

const preloader::LoadingStep kLoadingSteps[] = {
    {"RefreshUncollectedRewardsAndOrbBalanceCommand",
     preloader::WithIfBound<IRefresh>([](IRefresh& command) { command.Execute(); })},
};

const popups::HandlerSlot kHandlers[] = {
    {"LobbyUncollectedRewardsHandler", popups::MakeHandler<LobbyUncollectedRewardsHandler, IUncollectedRewardsModel,
                                                           persistence_missions::IPersistenceModel,
                                                           liveops::ILiveOpsModel, payments::IPaymentReceiptModel>},
    {"UncollectedAdsRewardsHandler",
     popups::MakeHandler<UncollectedAdsRewardsHandler, IUncollectedRewardsModel, liveops::ILiveOpsModel>},
};

}  // namespace
}  // namespace qs::rewards
