/*
 * Declares three push events for the banks, each pairing a web socket event with its message
 * interface and the /piggybanks route. Constructing them is all that happens here.
 */
#include "api/piggy_banks/forward.h"
#include "client/core/network/push/push_event.h"

namespace qs::piggybank {
namespace {

using network::push::PushEvent;
using network::push::SupportedWebSocketEvents;

constexpr const char* kRoute = "/piggybanks";

const PushEvent<api::piggy_banks::IPiggyBankUpdate> update(SupportedWebSocketEvents::PiggyBankUpdate, kRoute);
const PushEvent<api::piggy_banks::IPiggyBankProgress> progress(SupportedWebSocketEvents::PiggyBankProgress, kRoute);
const PushEvent<api::piggy_banks::IPiggyBankReset> reset(SupportedWebSocketEvents::PiggyBankReset, kRoute);

}  // namespace
}  // namespace qs::piggybank
