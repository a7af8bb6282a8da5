/*
 * Wires the feature into the container and into the loading of the game. The model, its analytics,
 * the command and the presenter are bound by the installer, and a loading step starts the download
 * of the screen's bundle.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_analytics_model.h"
#include "client/features/offers/dial_a_deal/impl/dial_a_deal_model.h"
#include "client/features/offers/dial_a_deal/impl/open_dial_a_deal_command.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_main_presenter.h"

namespace qs::offers {
namespace {

class DialADealInstaller final : public Installer {
  void BindModels() override {
    // OpenDialADealCommand and the loading step ask for DialADealModel itself, because the catalog
    // check and the bundle methods are its own additions.
    Model<IDialADealModel, DialADealModel>();
    AllInterfaces<DialADealAnalyticsModel>();
  }
  void BindCommands() override { Transient<IOpenDialADealCommand, OpenDialADealCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DialADealMainView, DialADealMainPresenter>();
  }
};

// The test fixture binds this step by its name, so the two strings must stay equal.
const CompositionStep kDialStep("DialADealInstaller", Install<DialADealInstaller>);

const preloader::LoadingStep kDialLoadingStep("DialADealModel",
                                              preloader::With<DialADealModel>(&DialADealModel::DownloadBundle));

}  // namespace
}  // namespace qs::offers
