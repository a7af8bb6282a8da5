/*
 * Connects the injected offers model with the container view, which keeps the resulting flag, so
 * the presenter stores no offer state itself.
 */
#pragma once

#include "client/features/offers/deals_menu/ui/deals_menu_container_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::offers {

class IBannerCrmsCollectorModel;

class DealsMenuContainerPresenter final : public views::BasePresenter<DealsMenuContainerView> {
 public:
  void Initialize() override;

 private:
  void OnOffersUpdated();

  IBannerCrmsCollectorModel& _offers = Inject<IBannerCrmsCollectorModel>();
};

}  // namespace qs::offers
