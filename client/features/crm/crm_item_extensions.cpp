/*
 * Classifies CRM items by the runtime type of their delivery method or target. The lookups for
 * game UI and allocated items share FindTarget, which also looks inside a multiple target, while
 * the check for the web store's URL looks at the item's own target only.
 */
#include "client/features/crm/crm_item_extensions.h"

#include "api/crm/records.h"
#include "api/shared/records.h"
#include "client/features/crm/crm_item.h"

namespace qs::crm {
namespace {

// Types derived from Method count too. An item without a delivery method gives false, as casting
// null yields null.
template <class Method>
bool IsDeliveredAs(const ICrmItem& item) {
  return std::dynamic_pointer_cast<Method>(item.DeliveryMethod()) != nullptr;
}

std::shared_ptr<api::crm::ICrmTarget> TargetOf(const ICrmItem& item) {
  const auto method = item.DeliveryMethod();
  return method ? method->Target : nullptr;
}

template <class Kind>
std::shared_ptr<Kind> FindTarget(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target);
  // A null target also leaves here, as null.
  if (!multiple) return std::dynamic_pointer_cast<Kind>(target);
  // The first match in list order wins, and later ones of the same kind are ignored. A multiple
  // target nested in the list is not opened.
  for (const auto& each : multiple->Targets) {
    if (auto found = std::dynamic_pointer_cast<Kind>(each)) return found;
  }
  return nullptr;
}

}  // namespace

bool CrmItemExtensions::IsSalesOfferOrDtcDeliveryMethod(const ICrmItem& item) {
  return IsDeliveredAs<api::crm::ICrmInLobbyImageSpecialOfferBannerDeliveryMethod>(item) ||
         IsDeliveredAs<api::crm::ICrmBannerVariableDeliveryMethod>(item);
}

bool CrmItemExtensions::IsDirectOfferDeliveryMethod(const ICrmItem& item) {
  return IsDeliveredAs<api::crm::ICrmInLobbyDirectSpecialOfferBannerDeliveryMethod>(item);
}

bool CrmItemExtensions::HasAppChargeUrlTarget(const ICrmItem& item) {
  const auto target = std::dynamic_pointer_cast<api::crm::ICrmUrlTarget>(TargetOf(item));
  // Looks for the text anywhere in the URL, host or path, and is case-sensitive: "AppCharge" would
  // not match.
  return target && target->TargetUrl.find("appcharge") != std::string::npos;
}

std::shared_ptr<api::crm::ICrmGameUiTarget> CrmItemExtensions::GetGameUiTarget(const ICrmItem& item) {
  return GetGameUiTarget(TargetOf(item));
}

std::shared_ptr<api::crm::ICrmGameUiTarget> CrmItemExtensions::GetGameUiTarget(
    const std::shared_ptr<api::crm::ICrmTarget>& target) {
  return FindTarget<api::crm::ICrmGameUiTarget>(target);
}

api::crm::CrmUiElementType CrmItemExtensions::GetUiElementType(const ICrmItem& item) {
  const auto target = GetGameUiTarget(item);
  // Unknown can thus mean that there is no game UI target, or that the target itself says Unknown.
  return target ? target->UiElement : api::crm::CrmUiElementType::Unknown;
}

std::shared_ptr<const api::shared::AllocatedItem> CrmItemExtensions::GetAllocatedItemFromTarget(
    const std::shared_ptr<api::crm::ICrmTarget>& target) {
  const auto found = FindTarget<api::crm::ICrmAllocatedItemTarget>(target);
  // Null has two causes as well: no such target, or one that carries no item.
  return found ? found->ItemInfo : nullptr;
}

}  // namespace qs::crm
