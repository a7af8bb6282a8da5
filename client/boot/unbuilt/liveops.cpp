#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kLiveops({
    .Bindings = {"FreeSpinsApi", "LiveOpsInstaller", "EventTiersApi", "OpenLiveOpsCommand", "EventSettingsTooltipApi",
                 "LiveOpsServiceLogLevel"},
    .Views = {"LiveOpsRuntimeView"},
});

}  // namespace
}  // namespace qs::app
