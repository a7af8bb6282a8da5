#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/golden_cases/golden_cases_model.h"

namespace qs::app {
namespace {

class NoGoldenCases final : public Object, public golden_cases::IGoldenCasesModel {
 public:
  bool CanOpenFromBanner() const override { return false; }
};

void BindGoldenCasesStandIns(Container& container) {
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
