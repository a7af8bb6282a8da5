#include "client/features/crm/variable/impl/variable_crm_model.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/feature_flags_model.h"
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

namespace qs::crm {
namespace {

using api::crm::ICrmProductTarget;
using api::crm::ICrmTarget;
using api::payments::ICatalog;
using errors::VariableCrmError;

std::vector<std::shared_ptr<ICrmProductTarget>> ProductTargetsOf(const std::shared_ptr<ICrmTarget>& target) {
  std::vector<std::shared_ptr<ICrmTarget>> all{target};
  if (const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target)) all = multiple->Targets;
  std::vector<std::shared_ptr<ICrmProductTarget>> found;
  for (const auto& each : all) {
    if (auto product = std::dynamic_pointer_cast<ICrmProductTarget>(each)) found.push_back(std::move(product));
  }
  return found;
}

void AddProducts(const std::shared_ptr<ICrmProductTarget>& target, const std::string& offerId,
                 VariableCrmStoreProducts& products) {
  const bool isSoldInWebStore = CrmExtensions::IsAppChargeCheckoutTarget(target);
  for (const auto& catalog : target->Catalogs) {
    if (catalog->Type == payments::CatalogType::Upsale || !catalog->Products) continue;
    for (const auto& each : *catalog->Products) {
      auto product = std::make_shared<VariableCrmStoreProduct>();
      product->Product = each;
      product->Catalog = catalog;
      product->UpsaleCatalog = catalog->UpsaleCatalog;
      product->OfferId = offerId;
      product->IsAppChargeCheckoutProduct = isSoldInWebStore;
      product->RewardPacks = target->ProductTargetRewardPacks;
      products.push_back(std::move(product));
    }
  }
}

// The store keeps one catalog of each type, so those of the same type are joined.
std::shared_ptr<api::payments::ICatalogData> JoinCatalogs(const VariableCrmStoreProducts& products) {
  std::vector<std::shared_ptr<ICatalog>> catalogs;
  for (const auto& each : products) {
    if (!std::ranges::count(catalogs, each->Catalog)) catalogs.push_back(each->Catalog);
  }
  OrderedMap<std::string, std::vector<std::shared_ptr<ICatalog>>> byType;
  for (const auto& each : catalogs) byType[each->Type].push_back(each);

  auto data = std::make_shared<api::payments::CatalogData>();
  for (const auto& [type, group] : byType) {
    store::CatalogExtensions::Products joined;
    for (const auto& each : group) joined.insert(joined.end(), each->Products->begin(), each->Products->end());
    data->Catalogs.push_back(store::CatalogExtensions::WithProducts(*group.front(), std::move(joined)));
  }
  return data;
}

}  // namespace

void VariableCrmModel::Reset() {
  TokenSourceUtils::Renew(_run);
  _isSpriteSheetLoaded = false;
  _loadingPrices.clear();
}

void VariableCrmModel::ShowCrm(std::shared_ptr<ICrmPayload> payload, Action onShow) {
  const auto item = payload->CrmItem();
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

  Opening opening{std::move(payload), std::move(*products), std::move(onShow)};
  if (_isSpriteSheetLoaded) return Open(std::move(opening));
  Spawn(OpenWithSpriteSheet(std::move(opening), _run->Token()));
}

bool VariableCrmModel::HasTemplate(const std::string& crmInternalName) {
  if (!_templates) _templates = _assets.LoadAsset<VariableCrmTemplateProvider>(TemplateProviderPath);
  return _templates && _templates->GetTemplate(crmInternalName);
}

void VariableCrmModel::Report(const errors::CataloguedError& error, std::string message) {
  _errorReporter.ReportNewRelicHandledException(
      error().CloneWithException(std::make_exception_ptr(ArgumentException(std::move(message)))),
      errors::ErrorSeverity::Silent);
}

void VariableCrmModel::GiveUp(const ICrmPayload& crm, const Action& onShow) {
  _closeOnFailure.Execute(crm.CrmItem());
  if (onShow) onShow();
}

std::optional<VariableCrmStoreProducts> VariableCrmModel::TryGetCrmStoreProducts(const api::crm::ICrm& crm) {
  const auto target = crm.DeliveryMethod ? crm.DeliveryMethod->Target : nullptr;
  const auto productTargets = ProductTargetsOf(target);
  if (productTargets.empty()) {
    Report(VariableCrmError::WrongTargetError,
           Format("Wrong crm target: '{0}'", target ? std::string(target->GetRecordType().Name) : ""));
    return std::nullopt;
  }
  VariableCrmStoreProducts products;
  for (const auto& each : productTargets) AddProducts(each, crm.OfferId, products);
  return products;
}

Task<> VariableCrmModel::OpenWithSpriteSheet(Opening opening, CancellationToken token) {
  const auto load = _assets.LoadAssetAsync<SpriteSheet>(SpriteSheetPath, token);
  load.Ignore();
  co_await load.Ended();
  if (token.IsCancelled()) co_return;
  // The service has logged the reason of a failure.
  if (load.IsFailed() || !load.Result()) co_return GiveUp(*opening.Crm, opening.OnShow);
  _isSpriteSheetLoaded = true;
  Open(std::move(opening));
}

void VariableCrmModel::Open(Opening opening) {
  if (!IsLocalPricingEnabled()) return OpenView(opening);
  const auto item = opening.Crm->CrmItem();
  const auto [loading, isFirst] = _loadingPrices.try_emplace(item->OfferId(), item);
  if (isFirst) return Spawn(OpenWithLocalPrices(std::move(opening), _run->Token()));
  // The popup opens only once. A second item of the same offer must end, because the queue waits for it.
  if (loading->second != item) return GiveUp(*opening.Crm, opening.OnShow);
  if (opening.OnShow) opening.OnShow();
}

Task<> VariableCrmModel::OpenWithLocalPrices(Opening opening, CancellationToken token) {
  const auto load = LoadLocalPrices(opening.Products, token);
  load.Ignore();
  co_await load.Ended();
  if (token.IsCancelled()) co_return;
  if (!load.IsFailed()) opening.Products = load.Result();
  OpenView(opening);
}

void VariableCrmModel::OpenView(const Opening& opening) {
  const auto item = opening.Crm->CrmItem();
  _loadingPrices.erase(item->OfferId());
  _viewManager.OpenView(
      views::ViewDefinitions::VariableCatalogCrm,
      {.Payload = views::Payload(VariableCrmPayload{opening.Crm, opening.Products}), .OnViewShown = opening.OnShow});
  item->Shown(CrmAction::Secondary);
}

bool VariableCrmModel::IsLocalPricingEnabled() const {
  return _featureFlags.IsFeatureEnabled(LocalPricingFeatureFlag) &&
         _abTests.IsExperimentEnabled(LocalPricingFeatureFlag, "disabled");
}

Task<VariableCrmStoreProducts> VariableCrmModel::LoadLocalPrices(VariableCrmStoreProducts products,
                                                                 CancellationToken token) {
  if (_payments.IsInitializing()) co_await _payments.InitializeAsync({}, {}, token);
  co_await _payments.LoadCatalogAsync(JoinCatalogs(products), std::nullopt, {}, token);

  for (auto& each : products) {
    const auto sold = _payments.StoreReader().GetProduct(each->Product->ProductId);
    if (!sold) continue;
    auto localised = std::make_shared<VariableCrmStoreProduct>(*each);
    localised->StoreProduct = sold;
    localised->Product = {sold, &sold->Server()};
    each = std::move(localised);
  }
  co_return products;
}

}  // namespace qs::crm
