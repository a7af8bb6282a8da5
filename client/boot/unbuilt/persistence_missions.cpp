#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPersistenceMissions({
    .Bindings = {"PersistenceBarsInstaller", "PersistencePopupsInstaller", "PersistenceSpaceMapInstaller"},
    .Views = {"PersistenceSpaceMapView", "PersistenceSlotView", "PersistenceCompletedPopupView"},
});

}  // namespace
}  // namespace qs::app
