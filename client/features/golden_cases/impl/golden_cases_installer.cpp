/*
 * Wires the game into the client. The installer binds its API, models, commands and presenters,
 * and the constants below it hook the game into the composition, the loading sequence, the popup
 * handlers and the catch-up steps. Both the loading step and the catch-up step call
 * GoldenCasesModel::Startup.
 */
#include "api/reward_chase/client.h"
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/golden_cases/impl/golden_cases_analytics_model.h"
#include "client/features/golden_cases/impl/golden_cases_model.h"
#include "client/features/golden_cases/impl/golden_cases_resumption_handler.h"
#include "client/features/golden_cases/impl/golden_cases_store_model.h"
#include "client/features/golden_cases/impl/golden_cases_tutorial.h"
#include "client/features/golden_cases/impl/open_golden_cases_command.h"
#include "client/features/golden_cases/impl/resume_golden_cases_command.h"
#include "client/features/golden_cases/ui/golden_cases_expired_popup.h"
#include "client/features/golden_cases/ui/golden_cases_info_popup.h"
#include "client/features/golden_cases/ui/golden_cases_presenter.h"
#include "client/features/golden_cases/ui/golden_cases_resumption_popup.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::golden_cases {
namespace {

class GoldenCasesInstaller final : public Installer {
  void BindCommon() override { AllInterfaces<GoldenCasesTutorial>(); }
  void BindApi() override { Single<api::reward_chase::IRewardChaseApi, api::reward_chase::RewardChaseApi>(); }
  void BindModels() override {
    GetContainer().Bind<GoldenCasesStoreModel>();
    // The binding has to serve the class as well as the interface, because
    // GoldenCasesResumptionHandler and others inject GoldenCasesModel itself. They must share one
    // instance, which holds the chase, the pending prize and the count of failures.
    Model<IGoldenCasesModel, GoldenCasesModel>();
    GetContainer().Bind<GoldenCasesAnalyticsModel>();
  }
  void BindCommands() override {
    Transient<IOpenGoldenCasesCommand, OpenGoldenCasesCommand>();
    Transient<IResumeGoldenCasesCommand, ResumeGoldenCasesCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<GoldenCasesMainView, GoldenCasesPresenter>();
    binder.Bind<GoldenCasesResumptionPopupView, GoldenCasesResumptionPopupPresenter>();
    binder.Bind<GoldenCasesInfoView, GoldenCasesInfoPresenter>();
    binder.Bind<GoldenCasesExpiredPopupView, GoldenCasesExpiredPopupPresenter>();
  }
};

const CompositionStep kSteps[] = {{"GoldenCasesInstaller", Install<GoldenCasesInstaller>}};

const preloader::LoadingStep kLoadingSteps[] = {
    {"GoldenCasesModel", preloader::With<GoldenCasesModel>(&GoldenCasesModel::Startup)}};

// The slot takes a function that makes the handler, not a finished one. The constructor asks
// TakeLeftOutVisit, which must happen once for each visit to the lobby.
const popups::HandlerSlot kHandlers[] = {
    {"GoldenCasesResumptionHandler", popups::MakeHandler<GoldenCasesResumptionHandler>}};

// Startup is registered a second time here, so it must bear being run repeatedly.
const app::CatchUpStep kCatchUp{"/reward_chase", preloader::With<GoldenCasesModel>(&GoldenCasesModel::Startup)};

}  // namespace
}  // namespace qs::golden_cases
