#pragma once

#include "client/features/lobby/offers/crm_in_slot_view.h"
#include "client/features/lobby/offers/ui/crm_direct_offer_button_presenter.h"
#include "client/features/lobby/offers/ui/deal_button_presenter.h"

namespace qs::slots {
class IUnifiedPlayer;
}
namespace qs::views {
class IQuellstarOrientationManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::lobby {

class ICrmInSlotModel;

// Decides once whether the offer area shows, and disables its button while the reels play.
class CrmInSlotPresenter final : public views::BasePresenter<CrmInSlotView> {
 public:
  void Initialize() override;

 private:
  slots::IUnifiedPlayer& _unifiedPlayer = Inject<slots::IUnifiedPlayer>();
  ICrmInSlotModel& _crmInSlotModel = Inject<ICrmInSlotModel>();
};

class DealButtonInSlotPresenter final : public DealButtonPresenter {
  std::string SetAssetId(const std::string& crmId) const override { return crmId + "_inslots"; }
};

// Opens only the special wheel and the rolling offer. In a portrait game the player must first agree to rotate.
class CrmDirectOfferButtonInSlotPresenter final : public CrmDirectOfferButtonPresenter {
 public:
  void Initialize() override;

 private:
  void OnOfferButtonClicked() override;
  void OnOrientationChanged(bool isPortrait);

  views::IQuellstarOrientationManager& _orientationManager = Inject<views::IQuellstarOrientationManager>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::lobby
