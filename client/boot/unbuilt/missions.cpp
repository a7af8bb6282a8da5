/*
 * Lists one binding, the premium mission notification manager, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kMissions({
    .Bindings = {"PremiumMissionNotificationManager"},
});

}  // namespace
}  // namespace qs::app
