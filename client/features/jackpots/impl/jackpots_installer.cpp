/*
 * Lists what the jackpot feature needs at start-up: its container bindings, a loading step and a
 * popup handler. The loading step calls JackpotsManager::Initialise, which reaches the other
 * services by injection, so their bindings have to be in place by then.
 */
#include "api/jackpots/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/jackpots/impl/jackpot_service.h"
#include "client/features/jackpots/impl/jackpot_update_service.h"
#include "client/features/jackpots/impl/jackpots_manager.h"
#include "client/features/jackpots/impl/jackpots_model.h"
#include "client/features/jackpots/impl/top_tier_jackpot_model.h"
#include "client/features/jackpots/impl/top_tier_jackpot_win_handler.h"
#include "client/features/jackpots/ui/claim_top_tier_jackpot_presenter.h"
#include "client/features/jackpots/web_socket_event_provider.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::jackpots {
namespace {

// Groups the bindings of the API, the model, the service and the claim view's presenter, so that
// they form one step in the table below.
class JackpotServiceInstaller final : public Installer {
  void BindApi() override { Single<api::jackpots::IJackpotsApi, api::jackpots::JackpotsApi>(); }
  void BindModels() override { Single<IJackpotsModel, JackpotsModel>(); }
  void BindServices() override { Single<IJackpotService, JackpotService>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<ClaimTopTierJackpotView, ClaimTopTierJackpotPresenter>();
  }
};

// WebSocketEventProvider is bound under its own type because JackpotService injects the class
// itself.
const CompositionStep kSteps[] = {
    {"WebSocketEventProvider", [](Container& container) { container.Bind<WebSocketEventProvider>(); }},
    {"JackpotsManager", BindSingle<IJackpotsManager, JackpotsManager>},
    {"JackpotServiceInstaller", Install<JackpotServiceInstaller>},
    {"JackpotUpdateService", BindSingle<IJackpotUpdateService, JackpotUpdateService>},
    {"TopTierJackpotModel", BindModel<ITopTierJackpotModel, TopTierJackpotModel>},
};

// The manager alone has a loading step, since its Initialise runs the jackpot service and the
// first poll in the order they need.
const preloader::LoadingStep kLoadingSteps[] = {
    {"JackpotsManager", preloader::With<IJackpotsManager>(&IJackpotsManager::Initialise)},
};

const popups::HandlerSlot kHandlers[] = {
    {"TopTierJackpotWinHandler", popups::MakeHandler<TopTierJackpotWinHandler>},
};

}  // namespace
}  // namespace qs::jackpots
