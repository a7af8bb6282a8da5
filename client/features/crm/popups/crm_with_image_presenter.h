#pragma once

#include <memory>
#include <vector>

#include "api/payments/forward.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/crm/popups/crm_with_image_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::analytics {
class IInteractionAnalyticsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::crm {

class CrmAnalyticsModel;

// The part of CrmWithImagePresenter that does not depend on the view's class.
class BaseCrmPresenter : public views::ClosablePresenter, public views::IPayloadReceiver<std::shared_ptr<ICrmPayload>> {
 public:
  BaseCrmPresenter();

  void SetPayload(std::shared_ptr<ICrmPayload> payload) override;
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnBackButtonPressed() override;

  // Reports that the player has dismissed the CRM, and closes the popup. Called by the close button and the back key.
  virtual void ProceedDismiss();
  // Closes the popup without a report. Unlike CloseView, it does not return to the popup before it.
  void CloseSilently();

  const std::shared_ptr<ICrmPayload>& Payload() const { return _payload; }
  std::shared_ptr<ICrmItem> Crm() const { return _payload->CrmItem(); }
  // Null if the CRM's target is of another kind.
  template <class Target>
  std::shared_ptr<Target> GetTargetAs() const {
    return std::dynamic_pointer_cast<Target>(Crm()->Target());
  }

  bool ShouldShowLegalDisclaimerLabel() const { return _sellsProducts; }
  bool ShouldShowOddsInfoButton() const { return !_catalogProducts.empty(); }
  // Everything that the CRM sells if that includes an orb, which has odds to show. Otherwise empty.
  const std::vector<std::shared_ptr<api::payments::IProduct>>& CatalogProducts() const { return _catalogProducts; }

 private:
  analytics::IInteractionAnalyticsModel& _interactions = Inject<analytics::IInteractionAnalyticsModel>();
  CrmAnalyticsModel& _analytics = Inject<CrmAnalyticsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  const Handle<CrmWithImageView> _popup;
  std::shared_ptr<ICrmPayload> _payload;
  std::vector<std::shared_ptr<api::payments::IProduct>> _catalogProducts;
  bool _sellsProducts = false;
  bool _showsCloseButton = false;
};

// The base of the presenters of all popups that show a CRM. It shows the picture and reports a dismissal; a derived
// presenter reports the clicks:
//
//   class ShareCrmPresenter final : public CrmWithImagePresenter<ShareCrmView> {
//     void Initialize() override {
//       CrmWithImagePresenter::Initialize();
//       View().ImageButton->Clicked += {this, &ShareCrmPresenter::Share};
//     }
//     void Share() {
//       Payload()->ClickCrm();
//       CloseSilently();
//     }
//   };
template <class View>
class CrmWithImagePresenter : public views::Presenter<View, BaseCrmPresenter> {};

}  // namespace qs::crm
