#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kDailySpin({
    .Views = {"DailySupremeSpinView", "DailySupremeSpinTutorialView", "DailySupremeSpinCollectView",
              "DailySupremeSpinOrbCollectView"},
});

}  // namespace
}  // namespace qs::app
