#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kDailySpin({
    .Bindings = {"DailySupremeSpinInstaller"},
    .LoadingSteps = {"DailySupremeSpinModel"},
    .Handlers = {"DailySupremeSpinReadyHandler"},
    .Views = {"DailySupremeSpinView", "DailySupremeSpinTutorialView", "DailySupremeSpinCollectView",
              "DailySupremeSpinOrbCollectView"},
});

}  // namespace
}  // namespace qs::app
