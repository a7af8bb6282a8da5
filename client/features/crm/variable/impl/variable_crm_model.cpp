/*
 * Shows CRMs whose popup is laid out by a template chosen by internal name. ShowCrm first checks
 * what can be checked at once: template, texture and products. Open then loads the sprite sheet,
 * tries to fetch local prices, waits for its turn and opens the view. Failures before that end in
 * GiveUp, except a failure to get prices, which just leaves the products as they were. _opening
 * holds the items on their way, and Reset clears it and renews the token source that running
 * openings depend on.
 */
#include "client/features/crm/variable/impl/variable_crm_model.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/crm/crm_extensions.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/crm/variable/impl/variable_crm_payload.h"
#include "client/features/crm/variable/variable_crm_template.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/product_types.h"
#include "client/features/payments/store/store.h"
#include "client/features/store/catalog_extensions.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/sprite_sheet.h"
#include "engine/engine.h"
#include "engine/waits.h"

namespace qs::crm {
namespace {

using api::crm::ICrmProductTarget;
using api::crm::ICrmTarget;
using api::payments::ICatalog;
using errors::VariableCrmError;

// Bounds the whole of LoadCatalogs, including the wait for the store to initialise.
constexpr double kLongestWaitForPrices = 10;  // seconds

// A target that is not multiple becomes a list of one. A null target gives a list with one null,
// which TryGetCrmStoreProducts skips because the cast fails.
std::vector<std::shared_ptr<ICrmTarget>> TargetsOf(const std::shared_ptr<ICrmTarget>& target) {
  const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target);
  return multiple ? multiple->Targets : std::vector{target};
}

void AddProducts(const std::shared_ptr<ICrmProductTarget>& target, int targetIndex, const std::string& offerId,
                 VariableCrmStoreProducts& products) {
  const bool isSoldInWebStore = CrmExtensions::IsAppChargeCheckoutTarget(target);
  for (const auto& catalog : target->Catalogs) {
    // Upsale catalogs are not listed by themselves; products carry the one linked to their catalog
    // in UpsaleCatalog. Skipping catalogs without products also lets JoinCatalogs dereference
    // Products unchecked.
    if (catalog->Type == payments::CatalogType::Upsale || !catalog->Products) continue;
    for (const auto& each : *catalog->Products) {
      auto product = std::make_shared<VariableCrmStoreProduct>();
      product->Product = each;
      product->Catalog = catalog;
      product->UpsaleCatalog = catalog->UpsaleCatalog;
      product->OfferId = offerId;
      product->IsAppChargeCheckoutProduct = isSoldInWebStore;
      product->TargetIndex = targetIndex;
      product->RewardPacks = target->ProductTargetRewardPacks;
      products.push_back(std::move(product));
    }
  }
}

// Falls back to the product's own id when it has no separate store id. The result refers into
// `product`, which must outlive it.
const std::string& StoreProductIdOf(const api::payments::IProduct& product) {
  return product.StoreProductId.empty() ? product.ProductId : product.StoreProductId;
}

// The store keeps one catalog of each type, so those of the same type are joined.
std::shared_ptr<api::payments::ICatalogData> JoinCatalogs(const VariableCrmStoreProducts& products) {
  std::vector<std::shared_ptr<ICatalog>> catalogs;
  for (const auto& each : products) {
    // Products of one catalog share the same pointer, so it is added once, at the place where it
    // first appears.
    if (!std::ranges::count(catalogs, each->Catalog)) catalogs.push_back(each->Catalog);
  }
  OrderedMap<std::string, std::vector<std::shared_ptr<ICatalog>>> byType;
  for (const auto& each : catalogs) byType[each->Type].push_back(each);

  auto data = std::make_shared<api::payments::CatalogData>();
  for (const auto& [type, group] : byType) {
    store::CatalogExtensions::Products joined;
    // Two catalogs of one type with 2 and 3 products become one with 5, in their original order,
    // built on the first of the two.
    for (const auto& each : group) joined.insert(joined.end(), each->Products->begin(), each->Products->end());
    data->Catalogs.push_back(store::CatalogExtensions::WithProducts(*group.front(), std::move(joined)));
  }
  return data;
}

}  // namespace

// Templates are kept, but the sprite sheet has to be loaded again by the next opening. Clearing
// _opening matters because a cancelled Open returns without removing its entry.
void VariableCrmModel::Reset() {
  TokenSourceUtils::Renew(_run);
  _isSpriteSheetLoaded = false;
  _opening.clear();
}

void VariableCrmModel::ShowCrm(std::shared_ptr<ICrmPayload> payload, Action onShow) {
  const auto item = payload->CrmItem();
  // Asking again for the item that is already opening just calls onShow, so a loading panel can
  // close while the first request goes on.
  if (const auto opening = _opening.find(item->OfferId()); opening != _opening.end()) {
    // The popup opens only once. A second item of the same offer must end, because the queue waits for it.
    if (opening->second != item) return GiveUp(*payload, onShow);
    if (onShow) onShow();
    return;
  }
  const std::string& internalName = item->DeliveryMethod()->InternalName;
  if (!HasTemplate(internalName)) {
    Report(VariableCrmError::NoTemplateError, Format("There is no template for internal name: '{0}'", internalName));
    return GiveUp(*payload, onShow);
  }
  if (!payload->Texture()) {
    Report(VariableCrmError::NoTextureError, "No texture");
    return GiveUp(*payload, onShow);
  }
  auto products = TryGetCrmStoreProducts(*item->Crm());
  if (!products) return GiveUp(*payload, onShow);

  Spawn(Open(std::move(payload), std::move(*products), std::move(onShow), _run->Token()));
}

// Loads the templates on first use. If that fails, the pointer stays null, the answer is false and
// the next call tries again.
bool VariableCrmModel::HasTemplate(const std::string& crmInternalName) {
  if (!_templates) _templates = _assets.LoadAsset<VariableCrmTemplateProvider>(TemplateProviderPath);
  return _templates && _templates->GetTemplate(crmInternalName);
}

void VariableCrmModel::Report(const errors::CataloguedError& error, std::string message) {
  _errorReporter.ReportNewRelicHandledException(
      error().CloneWithException(std::make_exception_ptr(ArgumentException(std::move(message)))),
      errors::ErrorSeverity::Silent);
}

// Closes the item so that the queue can move on, then calls onShow so that a waiting caller is
// released as well.
void VariableCrmModel::GiveUp(const ICrmPayload& crm, const Action& onShow) {
  _closeOnFailure.Execute(crm.CrmItem());
  if (onShow) onShow();
}

std::optional<VariableCrmStoreProducts> VariableCrmModel::TryGetCrmStoreProducts(const api::crm::ICrm& crm) {
  const auto target = crm.DeliveryMethod ? crm.DeliveryMethod->Target : nullptr;
  VariableCrmStoreProducts products;
  // Counts all targets and not just those that sell something: for coins followed by a product,
  // the product's index is 1.
  int index = 0;
  for (const auto& each : TargetsOf(target)) {
    const auto seller = std::dynamic_pointer_cast<ICrmProductTarget>(each);
    if (seller) AddProducts(seller, index, crm.OfferId, products);
    ++index;
  }
  if (!products.empty()) return products;
  // Reached when no target sells products, and also for a null target, whose name is then left
  // blank.
  Report(VariableCrmError::WrongTargetError,
         Format("Wrong crm target: '{0}'", target ? std::string(target->GetRecordType().Name) : ""));
  return std::nullopt;
}

bool VariableCrmModel::CanPopupsBeShown() const {
  const auto state = _uiState.State().Value();
  return state && state->CanPopupsBeShown;
}

// The arguments are taken by value because they must survive the suspensions.
Task<> VariableCrmModel::Open(std::shared_ptr<ICrmPayload> crm, VariableCrmStoreProducts products, Action onShow,
                              CancellationToken token) {
  const auto item = crm->CrmItem();
  // Has to be read before the first co_await, since the state can change during the loading. If
  // popups were not allowed at the start, the wait further down is skipped.
  const bool mustWaitForItsTurn = CanPopupsBeShown();  // not after a tap on a tile, which shows a loading panel
  _opening[item->OfferId()] = item;
  if (!_isSpriteSheetLoaded) co_await LoadSpriteSheet(token);
  if (_isSpriteSheetLoaded && IsLocalPricingEnabled()) {
    const auto load = LoadLocalPrices(products, token);
    load.Ignore();
    // Waits for the end without rethrowing, so a failure or timeout leaves `products` unchanged
    // and the popup still opens.
    co_await load.Ended();
    if (!load.IsFailed() && !token.IsCancelled()) products = load.Result();
  }
  // Meanwhile the player may have started a round or opened a screen.
  if (mustWaitForItsTurn && !CanPopupsBeShown()) co_await WaitUntil([this] { return CanPopupsBeShown(); }, token);
  if (token.IsCancelled()) co_return;

  // Removed before either outcome, so that the offer can be shown again later, even after a
  // failure.
  _opening.erase(item->OfferId());
  if (!_isSpriteSheetLoaded) co_return GiveUp(*crm, onShow);
  _viewManager.OpenView(views::ViewDefinitions::VariableCatalogCrm,
                        {.Payload = views::Payload(VariableCrmPayload{crm, products}), .OnViewShown = onShow});
  item->Shown(CrmAction::Secondary);
}

// Sets the flag only on success. After a failure or a null result it stays false: Open gives the
// CRM up, and the next opening loads again.
Task<> VariableCrmModel::LoadSpriteSheet(CancellationToken token) {
  const auto load = _assets.LoadAssetAsync<SpriteSheet>(SpriteSheetPath, token);
  load.Ignore();  // the service logs the reason of a failure
  co_await load.Ended();
  if (!load.IsFailed() && load.Result() && !token.IsCancelled()) _isSpriteSheetLoaded = true;
}

bool VariableCrmModel::IsLocalPricingEnabled() const {
  return _featureFlags.IsFeatureEnabled(LocalPricingFeatureFlag) &&
         _abTests.IsExperimentEnabled(LocalPricingFeatureFlag, "disabled");
}

// Returns new product records with the store's data filled in. It throws on a timeout or a failed
// load, which Open treats as having no local prices.
Task<VariableCrmStoreProducts> VariableCrmModel::LoadLocalPrices(VariableCrmStoreProducts products,
                                                                 CancellationToken token) {
  const auto load = LoadCatalogs(products, token);
  load.Ignore();
  // Real time since start, so the limit does not depend on game time being slowed or paused.
  const double latest = Engine::Current().Time().RealSinceStart + kLongestWaitForPrices;
  co_await WaitUntil([=] { return load.IsDone() || Engine::Current().Time().RealSinceStart >= latest; }, token);
  if (!load.IsDone()) throw TimeoutException("The platform's store does not answer.");
  // The load is done by now; awaiting it rethrows its failure, if there was one.
  co_await load;

  for (auto& each : products) {
    // The records are shared with the caller's list, so a copy is changed and the originals stay
    // as they were.
    auto localised = std::make_shared<VariableCrmStoreProduct>(*each);
    // The shop may sell a product of the same id with other amounts, so the offer's own record stays.
    localised->StoreProduct = _payments.StoreReader().GetStoreProduct(StoreProductIdOf(*each->Product));
    each = std::move(localised);
  }
  co_return products;
}

Task<> VariableCrmModel::LoadCatalogs(VariableCrmStoreProducts products, CancellationToken token) {
  // Waits if the store is still initialising; otherwise the catalogs are requested straight away.
  if (_payments.IsInitializing()) co_await _payments.InitializeAsync({}, {}, token);
  co_await _payments.LoadCatalogAsync(JoinCatalogs(products), std::nullopt, {}, token);
}

}  // namespace qs::crm
