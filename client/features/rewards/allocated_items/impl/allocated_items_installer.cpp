/*
 * Lists the bindings of the allocated item interfaces to their implementations, as a table of
 * named steps.
 */
#include "api/update_seen/client.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/rewards/allocated_items/impl/allocated_item_time_extension_animation_model.h"
#include "client/features/rewards/allocated_items/impl/allocated_items_model.h"
#include "client/features/rewards/allocated_items/impl/allocated_items_time_extension_model.h"
#include "client/features/rewards/allocated_items/impl/zarnel_boosts_model.h"

namespace qs::rewards {
namespace {

// An interface stands above the models here that inject it: the seen API before
// AllocatedItemsModel, that one before AllocatedItemsTimeExtensionModel, and the animation model,
// which reads the extensions, at the end.
const CompositionStep kSteps[] = {
    {"UpdateSeenApi", BindSingle<api::update_seen::IUpdateSeenApi, api::update_seen::UpdateSeenApi>},
    {"AllocatedItemsModel", BindModel<IAllocatedItemsModel, AllocatedItemsModel>},
    {"ZarnelBoostsModel", BindModel<IZarnelBoostsModel, ZarnelBoostsModel>},
    {"AllocatedItemsTimeExtensionModel",
     BindModel<IAllocatedItemsTimeExtensionModel, AllocatedItemsTimeExtensionModel>},
    {"AllocatedItemTimeExtensionAnimationModel",
     BindModel<IAllocatedItemTimeExtensionAnimationModel, AllocatedItemTimeExtensionAnimationModel>},
};

}  // namespace
}  // namespace qs::rewards
