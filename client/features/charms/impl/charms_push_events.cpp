/*
 * Binds two web socket events to the payload types of the charms' pushes through constants whose
 * constructors run during static initialisation. Nothing else refers to them.
 */
#include "api/charms/forward.h"
#include "client/core/network/push/push_event.h"

namespace qs::charms {
namespace {

using network::push::PushEvent;
using network::push::SupportedWebSocketEvents;

const PushEvent<api::charms::ICharmSpinBoostPush> spinBoosted(SupportedWebSocketEvents::SpinBoosted);
const PushEvent<api::charms::ICharmSocketProgressPush> socketProgress(SupportedWebSocketEvents::CharmSocketProgress,
                                                                      "/charms");

}  // namespace
}  // namespace qs::charms
