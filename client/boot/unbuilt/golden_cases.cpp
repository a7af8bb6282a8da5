#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"

namespace qs::app {
namespace {

class NoGoldenCases final : public Object,
                            public golden_cases::IGoldenCasesModel,
                            public golden_cases::IOpenGoldenCasesCommand {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool CanOpenFromBanner() const override { return false; }
  // The argument is ignored and the task finishes without failure. It carries no result, so it
  // does not claim that anything was opened.
  Task<> Execute(std::string) override { co_return; }
};

class NoGoldenCasesToResume final : public Object, public golden_cases::IResumeGoldenCasesCommand {
 public:
  Task<> Execute() override { co_return; }
};

void BindGoldenCasesStandIns(Container& container) {
  container.Bind<NoGoldenCasesToResume>().As<golden_cases::IResumeGoldenCasesCommand>();
  // One class serves both interfaces, so the model and the command for opening have to be replaced
  // together when the feature is built.
  container.Bind<NoGoldenCases>().As<golden_cases::IGoldenCasesModel, golden_cases::IOpenGoldenCasesCommand>();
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
