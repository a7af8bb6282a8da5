#pragma once

#include <memory>

#include "api/jackpots/forward.h"
#include "client/features/jackpots/jackpot_win.h"
#include "client/features/jackpots/win_info_notification.h"

namespace qs::jackpots {

// These convert the wins of both API versions. They throw if a version-2 win lacks a record that they read.

std::shared_ptr<const JackpotWin> ToJackpotWin(api::jackpots::IJackpotWinV1& win);
std::shared_ptr<const JackpotWin> ToJackpotWin(api::jackpots::IJackpotWinV2& win);

std::shared_ptr<const WinInfoNotification> ToWinInfo(api::jackpots::IJackpotWinInfoV1& win,
                                                     std::shared_ptr<IJackpotTier> tier);
// The result has no name and no tier.
std::shared_ptr<const WinInfoNotification> ToWinInfo(api::jackpots::IJackpotWinV2& win);

}  // namespace qs::jackpots
