/*
 * Gives the lobby and the game distinct container types that add nothing to the shared base.
 */
#pragma once

#include "client/features/notifications/base_jackpot_notification_container.h"

namespace qs::jackpots {

class InLobbyJackpotNotificationContainer final : public notifications::BaseJackpotNotificationContainer {};
class InGameJackpotNotificationContainer final : public notifications::BaseJackpotNotificationContainer {};

}  // namespace qs::jackpots
