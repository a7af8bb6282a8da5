/*
 * Declares the class that turns a clicked CRM's target into a purchase, a redirect, a currency
 * flight, a reward reveal or another action. One public method picks the reaction, and the private
 * ones do the work that needs more than a single call. The class declares no data besides
 * references to injected services, so what belongs to one reaction lives in its parameters and its
 * coroutine.
 */
#pragma once

#include "base/container.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/inbox/crm_reaction_provider.h"

namespace qs::account {
class ILoginToSocialAccountsCommand;
}
namespace qs::app {
class IRestartManager;
}
namespace qs::crm {
class IGameUiCrmCommand;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::marketing {
class IShowAdsWithRewardsCommand;
}
namespace qs::rewards {
class IAllocatedItemsModel;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::shop {
class IAppChargeWebCheckoutCommand;
}
namespace qs::store {
class IProcessPaymentCommand;
class IStoreModel;
}  // namespace qs::store
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::inbox {

class CrmReactionProvider final : public Object, public ICrmReactionProvider {
 public:
  // Both parameters are taken by value, because the coroutine still needs them after a suspension,
  // when the caller's own objects may be gone.
  Task<> ReactToClickResponse(std::shared_ptr<api::crm::ICrmTarget> target, CrmReactionPayload payload) override;

 private:
  // An ordinary function that finishes before it returns, so references suffice here, unlike in
  // the tasks below.
  void BuyProduct(const std::shared_ptr<api::crm::ICrmProductTarget>& target, const CrmReactionPayload& payload);
  void Buy(std::shared_ptr<const crm::CrmStoreProduct> product);
  Task<> Fly(effects::CollectionItemType type, CrmReactionPayload payload);
  Task<> RevealRewardPacks();

  // Passed as the owner of the action with which Fly removes its target from _flights.
  Container& _container = Inject<Container>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  store::IProcessPaymentCommand& _payment = Inject<store::IProcessPaymentCommand>();
  shop::IAppChargeWebCheckoutCommand& _webCheckout = Inject<shop::IAppChargeWebCheckoutCommand>();
  crm::IGameUiCrmCommand& _places = Inject<crm::IGameUiCrmCommand>();
  marketing::IShowAdsWithRewardsCommand& _ads = Inject<marketing::IShowAdsWithRewardsCommand>();
  account::ILoginToSocialAccountsCommand& _login = Inject<account::ILoginToSocialAccountsCommand>();
  // Its count of attempts tells RevealRewardPacks whether a restart came between two steps, and
  // its action goes into the error report.
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::inbox
