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

namespace qs::shop {

// Where the popup was opened from.
enum class CatalogInformationRedirectionSource { Unknown, Shop, Crm, CrmInbox };

// What the popup that compares the products of a catalog shows. A product of the shop is looked up again by its id when
// it is bought.
struct CatalogProductInformationData {
  virtual ~CatalogProductInformationData() = default;

  std::vector<std::shared_ptr<api::payments::IProduct>> CatalogProducts;
  CatalogInformationRedirectionSource RedirectionSource = CatalogInformationRedirectionSource::Unknown;
  std::optional<std::string> SelectedProductId;
  bool ShouldRedirectToOriginLocationAfterPurchaseSuccess = false;
  api::shared::RewardType RewardType = {};  // the kind of amount to show
};

struct CrmCatalogProductInformationData final : CatalogProductInformationData {
  std::vector<std::shared_ptr<crm::ICrmStoreProduct>> CrmStoreProducts;
  std::shared_ptr<crm::ICrmPayload> CrmPayload;
  std::function<void()> CloseViewCallback;  // may be null
};

struct CrmInboxCatalogProductInformationData final : CatalogProductInformationData {
  std::shared_ptr<inbox::ICrmInboxPayload> CrmPayload;
  std::vector<std::vector<int>> ProductsRewardPacksId;  // one list for each product; may be empty
};

}  // namespace qs::shop
