#include "api/piggy_banks/forward.h"
#include "client/core/network/push/push_event.h"

namespace qs::piggybank {
namespace {

using network::push::PushEvent;
using network::push::SupportedWebSocketEvents;

const PushEvent<api::piggy_banks::IPiggyBankUpdate> update(SupportedWebSocketEvents::PiggyBankUpdate);
const PushEvent<api::piggy_banks::IPiggyBankProgress> progress(SupportedWebSocketEvents::PiggyBankProgress);
const PushEvent<api::piggy_banks::IPiggyBankReset> reset(SupportedWebSocketEvents::PiggyBankReset);

}  // namespace
}  // namespace qs::piggybank
