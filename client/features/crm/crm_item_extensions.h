#pragma once

#include <memory>

#include "api/crm/forward.h"
#include "api/shared/forward.h"

namespace qs::crm {

class ICrmItem;

// Tells the kinds of offers and their targets apart.
struct CrmItemExtensions {
  // A banner that opens an offer popup.
  static bool IsSalesOfferOrDtcDeliveryMethod(const ICrmItem& item);
  // A banner that leads straight to a feature.
  static bool IsDirectOfferDeliveryMethod(const ICrmItem& item);
  static bool HasAppChargeUrlTarget(const ICrmItem& item);

  // These also search the targets of a multiple target, one level deep. They return null or Unknown if none fits.
  static std::shared_ptr<api::crm::ICrmGameUiTarget> GetGameUiTarget(const ICrmItem& item);
  static std::shared_ptr<api::crm::ICrmGameUiTarget> GetGameUiTarget(
      const std::shared_ptr<api::crm::ICrmTarget>& target);
  static api::crm::CrmUiElementType GetUiElementType(const ICrmItem& item);
  static std::shared_ptr<const api::shared::AllocatedItem> GetAllocatedItemFromTarget(
      const std::shared_ptr<api::crm::ICrmTarget>& target);
};

}  // namespace qs::crm
