#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "api/shared/forward.h"
#include "client/features/crm/crm_store_product.h"

namespace qs::crm {
class ICrmPayload;
}
namespace qs::inbox {
class ICrmInboxPayload;
}
namespace qs::payments {
class StoreProduct;
}

namespace qs::shop {

// Where the popup was opened from.
enum class CatalogInformationRedirectionSource { Unknown, Shop, Crm, CrmInbox };

struct CatalogProduct {
  std::shared_ptr<api::payments::IProduct> Product;
  std::shared_ptr<payments::StoreProduct> StoreProduct;  // the same product in the shop; null for a CRM's product
};

// What the popup that compares the products of a catalog shows.
struct CatalogProductInformationData {
  virtual ~CatalogProductInformationData() = default;

  std::vector<CatalogProduct> CatalogProducts;
  CatalogInformationRedirectionSource RedirectionSource = CatalogInformationRedirectionSource::Unknown;
  std::optional<std::string> SelectedProductId;
  bool ShouldRedirectToOriginLocationAfterPurchaseSuccess = false;
  api::shared::RewardType RewardType = api::shared::RewardType::Coins;  // the kind of amount to show
};

struct CrmCatalogProductInformationData final : CatalogProductInformationData {
  std::vector<std::shared_ptr<const crm::CrmStoreProduct>> CrmStoreProducts;
  std::shared_ptr<crm::ICrmPayload> CrmPayload;
  std::function<void()> CloseViewCallback;  // may be null
};

struct CrmInboxCatalogProductInformationData final : CatalogProductInformationData {
  std::shared_ptr<inbox::ICrmInboxPayload> CrmPayload;
  std::vector<std::vector<int>> ProductsRewardPacksId;  // one list for each product; may be empty
};

}  // namespace qs::shop
