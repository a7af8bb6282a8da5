#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCharms({
    .Bindings = {"CharmsInGameInstaller"},
    .Views = {"ShardsSummonDropRatesView", "CharmChargingCompletePopupView"},
});

}  // namespace
}  // namespace qs::app
