#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::app {
namespace {

class NoGoldenCases final : public Object, public golden_cases::IGoldenCasesModel {
 public:
  bool CanOpenFromBanner() const override { return false; }
};

// Closes the popup of the purchase, which a real game would replace.
class NoGoldenCasesToResume final : public Object, public golden_cases::IResumeGoldenCasesCommand {
 public:
  Task<> Execute() override {
    _viewManager.CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    co_return;
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

void BindGoldenCasesStandIns(Container& container) {
  container.Bind<NoGoldenCasesToResume>().As<golden_cases::IResumeGoldenCasesCommand>();
  container.Bind<NoGoldenCases>().As<golden_cases::IGoldenCasesModel>().IfUnbound();
}

const Unbuilt kGoldenCases({
    .Bindings = {"GoldenCasesInstaller"},
    .LoadingSteps = {"GoldenCasesModel"},
    .Handlers = {"GoldenCasesResumptionHandler"},
    .Views = {"GoldenCasesMainView", "GoldenCasesResumptionPopupView", "GoldenCasesInfoView",
              "GoldenCasesExpiredPopupView"},
    .StandIns = BindGoldenCasesStandIns,
});

}  // namespace
}  // namespace qs::app
