/*
 * Registers the upsale feature with the app: its analytics model under the interface, and a
 * presenter for the slot popup and for the popup with the orb rates.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/store/upsale/impl/upsale_analytics_model.h"
#include "client/features/store/upsale/ui/upsale_orbs_info_popup.h"
#include "client/features/store/upsale/ui/upsale_slot_presenter.h"

namespace qs::store {
namespace {

class UpsaleInstaller final : public Installer {
  void BindModels() override { Model<IUpsaleAnalyticsModel, UpsaleAnalyticsModel>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<UpsaleSlotView, UpsaleSlotPresenter>();
    binder.Bind<UpsaleOrbsRatesInfoPopupView, UpsaleOrbsInfoPopupPresenter>();
  }
};

// The popup test binds this step by its name, so the text must stay the same in both places.
const CompositionStep kUpsaleStep("UpsaleAnalyticsModel", Install<UpsaleInstaller>);

}  // namespace
}  // namespace qs::store
