/*
 * Lists the installers for persistence popups and the space map, plus two views, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPersistenceMissions({
    .Bindings = {"PersistencePopupsInstaller", "PersistenceSpaceMapInstaller"},
    .Views = {"PersistenceSpaceMapView", "PersistenceSlotView"},
});

}  // namespace
}  // namespace qs::app
