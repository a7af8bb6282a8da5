/*
 * Reduces a list of targets to one that sells, while targets that sell nothing stay in their
 * order.
 */
#include "client/features/inbox/screens/ui/targets_for_sale.h"

#include <algorithm>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/features/crm/crm_extensions.h"

namespace qs::inbox {

CrmTargets WithOneProduct(CrmTargets targets, const crm::CrmStoreProduct* chosen) {
  std::shared_ptr<api::crm::ICrmTarget> sold;
  bool isChosen = false;
  for (const auto& each : targets) {
    const auto forSale = std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(each);  // a product is one too
    if (!forSale || isChosen) continue;
    isChosen = chosen && chosen->Product && crm::CrmExtensions::Sells(*forSale, chosen->Product->ProductId);
    // Takes the first seller as a fallback until the chosen one turns up. With sellers A, B, C and
    // B chosen, sold goes from A to B and C is skipped; with null it stays A.
    if (isChosen || !sold) sold = each;
  }
  std::erase_if(targets, [&](const auto& each) {
    return each != sold && std::dynamic_pointer_cast<api::crm::ICrmCatalogTarget>(each) != nullptr;
  });
  return targets;
}

}  // namespace qs::inbox
