#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kPersistenceMissions({
    .Bindings = {"OpenPersistenceGamePopupCommand", "PersistenceModel"},
    .Views = {"PersistenceSpaceMapView", "PersistenceSlotView", "PersistenceCompletedPopupView"},
});

}  // namespace
}  // namespace qs::app
