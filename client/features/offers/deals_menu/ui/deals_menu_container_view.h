#pragma once

#include "client/features/offers/deals_menu/ui/deals_menu_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::offers {

// The lobby's place for offers. It shows either the menu or, for a single offer, that offer's own button.
class DealsMenuContainerView final : public views::SubView {
 public:
  Ref<GameObject> SingleDealButtonContainer{"_singleDealButtonContainer"};
  Ref<GameObject> DirectOfferButtonContainer{"_directOfferButtonContainer"};
  Ref<DealsMenuView> Menu{"_dealsMenuView"};

  void Initialize() override;
  void SetHasOnlyOneDeal(bool hasOnlyOneDeal);

 private:
  void Refresh();

  bool _hasOnlyOneDeal = false;
};

}  // namespace qs::offers
