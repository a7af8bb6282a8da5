/*
 * Registers the rolling offer's models, command and presenters with the container, and adds itself
 * to the client's composition.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/offers/rolling_offer/impl/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_analytics_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_store_model.h"
#include "client/features/offers/rolling_offer/ui/rolling_offer_home_presenter.h"
#include "client/features/offers/rolling_offer/ui/rolling_offer_loading_screen_popup.h"

namespace qs::offers {
namespace {

class RollingOfferInstaller final : public Installer {
  void BindModels() override {
    // Both types are named because OpenRollingOfferCommand injects the concrete class, whose cards
    // and logo URL are not overrides of the interface.
    Model<IRollingOfferModel, RollingOfferModel>();
    GetContainer().Bind<RollingOfferStoreModel>();
    GetContainer().Bind<RollingOfferAnalyticsModel>();
  }

  // Transient, so each resolve makes a new command.
  void BindCommands() override { Transient<IOpenRollingOfferCommand, OpenRollingOfferCommand>(); }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<RollingOfferLoadingScreenPopup, RollingOfferLoadingScreenPopupPresenter>();
    binder.Bind<RollingOfferHomeView, RollingOfferHomePresenter>();
  }
};

// Nothing refers to this constant: constructing it at static initialization is what brings the
// installer in.
const CompositionStep kRollingOfferStep("RollingOfferInstaller", Install<RollingOfferInstaller>);

}  // namespace
}  // namespace qs::offers
