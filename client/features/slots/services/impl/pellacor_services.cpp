/*
 * Translates a script game's connection status for the application and looks up the root transform
 * for its input.
 */
#include "client/features/slots/services/impl/pellacor_services.h"

#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::slots {

void PellacorNetworkStatus::OnConnectionStatusChanged(script_slots::PellacorConnectionStatus status) {
  using enum script_slots::PellacorConnectionStatus;
  // A status other than these two becomes Unknown, so it neither claims nor denies a connection.
  _status = status == Connected      ? NetworkReachabilityStatus::Reachable
            : status == Disconnected ? NetworkReachabilityStatus::Unreachable
                                     : NetworkReachabilityStatus::Unknown;
}

GameObject* PellacorInputTransformProvider::GetInputTransformRoot() const {
  return _layers.GetLayerTransform(views::ViewLayerNames::Root);
}

}  // namespace qs::slots
