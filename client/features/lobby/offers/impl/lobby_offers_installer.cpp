/*
 * Binds the models of the lobby's offer widgets and pairs their views with presenters, all within
 * one installer that the step table exposes as a named step beside a separate binding for the
 * intercom model.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/lobby/offers/impl/crm_in_slot_model.h"
#include "client/features/lobby/offers/impl/deal_button_assets_model.h"
#include "client/features/lobby/offers/impl/intercom_model.h"
#include "client/features/lobby/offers/ui/crm_direct_offer_button_presenter.h"
#include "client/features/lobby/offers/ui/deal_button_presenter.h"
#include "client/features/lobby/offers/ui/in_slot_presenters.h"
#include "client/features/lobby/offers/ui/in_slot_views.h"
#include "client/features/lobby/offers/ui/intercom_presenter.h"
#include "client/features/lobby/offers/ui/lobby_mini_games_presenter.h"

namespace qs::lobby {
namespace {

class LobbyOffersInstaller final : public Installer {
  void BindModels() override {
    Model<DealButtonAssetsModel, DealButtonAssetsModel>();
    Model<ICrmInSlotModel, CrmInSlotModel>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DealButtonView, DealButtonPresenter>();
    binder.Bind<CrmDirectOfferButtonView, CrmDirectOfferButtonPresenter>();
    binder.Bind<IntercomView, IntercomPresenter>();
    binder.Bind<LobbyMiniGamesView, LobbyMiniGamesPresenter>();
    binder.Bind<CrmInSlotView, CrmInSlotPresenter>();
    binder.Bind<DealButtonInSlotView, DealButtonInSlotPresenter>();
    binder.Bind<CrmDirectOfferButtonInSlotView, CrmDirectOfferButtonInSlotPresenter>();
    // The portrait view shares its presenter with the in-slot view above, so a change to that
    // presenter reaches both.
    binder.Bind<CrmDirectOfferButtonInPortraitSlotButtonView, CrmDirectOfferButtonInSlotPresenter>();
  }
};

// The second step carries the name of one model but runs the whole installer, so it also brings
// the in-slot model and the presenter pairings.
const CompositionStep kSteps[] = {
    {"IntercomModel", BindModel<IIntercomModel, IntercomModel>},
    {"DealButtonAssetsModel", Install<LobbyOffersInstaller>},
};

}  // namespace

}  // namespace qs::lobby
