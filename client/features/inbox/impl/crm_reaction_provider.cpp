/*
 * Carries out what a clicked CRM promises, chosen by the kind of its target. Purchases, redirects,
 * ads and the login are handed to commands and the task ends without waiting for their outcome,
 * while currency flights and reward reveals are awaited. Product and catalog targets both end in a
 * store product, either the one the player chose or the first of the offer. The reveal spans
 * several waits, so it compares the restart count after them to avoid touching the screen of a
 * later run.
 */
#include "client/features/inbox/impl/crm_reaction_provider.h"

#include <utility>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "base/completion_source.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/crm/crm_targets_extension.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/currency_collection_animation_utility.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/uncollected_rewards_collection_helper.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/rect_transform.h"

namespace qs::inbox {

using effects::CollectionItemType;

namespace {

// The last catalog of each kind counts.
std::shared_ptr<const crm::CrmStoreProduct> FirstProductOf(const api::crm::ICrmCatalogTarget& target,
                                                           const std::string& offerId) {
  auto product = std::make_shared<crm::CrmStoreProduct>();
  for (const auto& each : target.Catalogs) {
    // For catalogs A, B of type upsale, and C, the product gets C as its Catalog and B as its
    // UpsaleCatalog. A null entry changes neither.
    if (each) (each->Type == "upsale" ? product->UpsaleCatalog : product->Catalog) = each;
  }
  const auto products = product->Catalog ? product->Catalog->Products : std::nullopt;
  // An offer with nothing but an upsale catalog ends here too, because only the main catalog
  // supplies the product.
  if (!products || products->empty()) throw InvalidOperationException("The offer has no product.");
  product->Product = products->front();
  product->OfferId = offerId;
  return product;
}

}  // namespace

Task<> CrmReactionProvider::ReactToClickResponse(std::shared_ptr<api::crm::ICrmTarget> target,
                                                 CrmReactionPayload payload) {
  using enum crm::CrmTargetKind;
  // The kind decides the casts below, so each branch may only cast to the record type that belongs
  // to its kind.
  switch (crm::KindOf(target)) {
    case AllocatedItem:
      _allocatedItems.UpdateAllocatedItems();
      co_return;
    case Product:
      co_return BuyProduct(std::static_pointer_cast<api::crm::ICrmProductTarget>(target), payload);
    case Catalog:
      // Among other gifts, a catalog has only one button, so the player has chosen no product.
      co_return Buy(payload.StoreProduct
                        ? payload.StoreProduct
                        : FirstProductOf(static_cast<const api::crm::ICrmCatalogTarget&>(*target), payload.CrmOfferId));
    case RewardPack:
      co_return co_await RevealRewardPacks();
    case Coins:
    case ZarnelPoints:
    case Gems:
    case Currency:
      co_return co_await Fly(crm::CrmTargetsExtension::GetCollectionType(target), std::move(payload));
    case Game:
    case GameUi:
    case Url:
    case Shop:
      _places.Execute(target, payload.CrmOfferId);
      // Raised after the command has been executed, and only for the four kinds that lead to
      // another place.
      RedirectPerformed();
      co_return;
    case FacebookConnect:
      _login.Execute(account::AccountType::Facebook);
      co_return;
    case DisplayAd:
      _ads.Execute(payload.PlacementName);
      co_return;
    default:
      break;
  }
  // A null target is passed over in silence, as there is no type to report.
  if (target) Log::Warn(this, "No CRM reaction was created for target type: {0}", target->Type);
}

void CrmReactionProvider::BuyProduct(const std::shared_ptr<api::crm::ICrmProductTarget>& target,
                                     const CrmReactionPayload& payload) {
  auto product = payload.StoreProduct;
  // The chosen product counts only if this target sells it. If the payload names one that the
  // target lacks, the first product of the target is bought instead. A catalog target skips this
  // test and takes the payload's product as it is.
  const bool isChosen = product && product->Product && crm::CrmExtensions::Sells(*target, product->Product->ProductId);
  if (!isChosen) product = FirstProductOf(*target, payload.CrmOfferId);
  if (crm::CrmExtensions::IsAppChargeCheckoutTarget(target)) {
    _webCheckout.Execute(*product);
  } else {
    Buy(std::move(product));
  }
}

void CrmReactionProvider::Buy(std::shared_ptr<const crm::CrmStoreProduct> product) {
  // While a purchase has to be resumed, no new one is started: the click only clears the mark of
  // an attempted resumption.
  if (_store.IsResumptionRequired()) return _store.SetResumptionAttempted(false);
  _payment.Execute(_store.GetPurchaseProcessor(std::move(product), true), true);
}

// Diamonds have a destination of their own. A currency that does not fly reaches its counter too.
Task<> CrmReactionProvider::Fly(CollectionItemType type, CrmReactionPayload payload) {
  const Handle<RectTransform> destination =
      type == CollectionItemType::Diamonds ? payload.DestinationTransform : nullptr;
  if (destination) _flights.RegisterTarget(type, *destination);
  // The guard removes the target however the coroutine ends, also by an exception or if it is
  // destroyed while suspended. It captures type and destination by value and does nothing if no
  // target was registered.
  const ScopeGuard unregister(Action(&_container, [this, type, destination] {
    if (destination) _flights.RemoveTarget(type, *destination);
  }));
  // Keeps neither the flight nor its promise: a change of screen drops both, and then this wait has to end.
  const Task<> flight =
      ToTask(Make<effects::CurrencyCollectionAnimationUtility>(_flights, payload.ButtonPosition, type, true)
                 ->CreateCollectionAnimation());
  co_await flight;
  // Waits for the end of the flight, so that the counters do not show the new balance before the
  // animation is over. If the flight fails, this step is skipped.
  _flights.SynchronizeAllWalletsDisplayBalances();
}

// A soft restart removes the popups, and then offers what is still uncollected.
Task<> CrmReactionProvider::RevealRewardPacks() {
  // Read before the first wait. If it is 3 here and 4 after a wait, a restart has happened in
  // between, and this run leaves without closing a view or reporting a failure.
  const int run = _restarts.RestartAttempts();
  std::exception_ptr failure;
  try {
    const auto& waiting = views::ViewDefinitions::WaitForCrm;
    // The waiting popup covers the collection and is opened first, so it is on the screen before
    // the request starts.
    co_await _views.OpenViewAsync(waiting, nullptr);
    const auto collected = co_await ToTask(
        _collection.GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(rewards::RewardSourceType::Crm, false));
    if (_restarts.RestartAttempts() != run) co_return;
    if (!_views.IsViewOpen(*waiting)) co_return;  // another popup has taken its place
    // This closes whatever is current on the layer, hence the check above that the waiting popup
    // is still open.
    _views.CloseCurrentViewOnLayer(waiting->LayerId);
    if (!collected.IsRewardPackPayloadAvailable()) co_return;

    CompletionSource<> completion;
    // The task has to be taken before the source moves into the callback, after which completion
    // can no longer be used.
    const Task<> revealed = completion.GetTask();
    // The reveal alone keeps the source, so that this wait also ends if the popup is dropped.
    const bool isOpening = _reveal.Execute(
        collected.Payload,
        {.OnRewardPackRevealCompleted = [completion = std::move(completion)] { completion.TrySetResult(); }});
    // If the reveal does not open, its callback cannot be expected, and waiting for it could last
    // for ever.
    if (isOpening) co_await revealed;
  } catch (...) {
    failure = std::current_exception();
  }
  // A failure from before a restart is dropped, because the new run offers the uncollected rewards
  // again.
  if (!failure || _restarts.RestartAttempts() != run) co_return;
  _errors.Report(errors::QsError::UnableToCollectReward().CloneWithException(failure), _restarts.RestartAction());
  // The report offers the restart action, and the exception still reaches the caller, who must not
  // take the click for finished.
  std::rethrow_exception(failure);
}

}  // namespace qs::inbox
