#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kGoldenCases({
    .Bindings = {"GoldenCasesInstaller"},
    .LoadingSteps = {"GoldenCasesModel"},
    .Handlers = {"GoldenCasesResumptionHandler"},
    .Views = {"GoldenCasesMainView", "GoldenCasesResumptionPopupView", "GoldenCasesInfoView",
              "GoldenCasesExpiredPopupView"},
});

}  // namespace
}  // namespace qs::app
