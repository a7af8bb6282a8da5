/*
 * Defines the payloads that features queue and banners read. Each is a separate final type,
 * because the notifications model matches types exactly, and holds public data or nothing at all.
 * A new type also needs a policy in the model, or its notifications are dropped when queued.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/init/forward.h"
#include "client/features/jackpots/win_info_notification.h"
#include "client/features/notifications/notification.h"

namespace qs::missions {
struct Mission;
}
namespace qs::rewards {
class Reward;
}

namespace qs::notifications {

// Another player has won.
class JackpotWinNotification final : public INotification {
 public:
  // WinInfo is declared first and so initialised first, which lets the last three members read
  // from it after the parameter has been moved away. Declaring it below them would make them read
  // an unset pointer. winInfo must not be null.
  JackpotWinNotification(std::shared_ptr<const jackpots::WinInfoNotification> winInfo,
                         std::shared_ptr<api::init::IGameTileConfiguration> game)
      : WinInfo(std::move(winInfo)),
        Game(std::move(game)),
        PlayerName(WinInfo->ProfileName),
        Tier(WinInfo->Tier),
        Win(WinInfo->Value) {}

  std::shared_ptr<const jackpots::WinInfoNotification> WinInfo;
  std::shared_ptr<api::init::IGameTileConfiguration> Game;
  std::string PlayerName;
  std::shared_ptr<jackpots::IJackpotTier> Tier;
  std::int64_t Win;
};

enum class MilestoneNotificationType { Info, Progress, Completed };

class MilestoneNotification final : public INotification {
 public:
  std::vector<std::shared_ptr<rewards::Reward>> Rewards;
  // The empty braces give Info, the first enumerator.
  MilestoneNotificationType NotificationType{};
  bool IsFirstMilestone = false;
};

class BoostedZarnelNotification final : public INotification {
 public:
  std::int64_t ZarnelAmount = 0;  // what the boost adds
  double Percentage = 0;          // the boost as a fraction of the base reward: 0.25 is 25 %
};

class ZarnelEarnedNotification final : public INotification {
 public:
  std::int64_t ZarnelAmount = 0;
};

class CrashGameWinNotification final : public INotification {
 public:
  std::int64_t WinAmount = 0;
};

class ZarnelStrikesMissionCompletedNotification final : public INotification {
 public:
  explicit ZarnelStrikesMissionCompletedNotification(std::shared_ptr<missions::Mission> mission)
      : Mission(std::move(mission)) {}

  std::shared_ptr<missions::Mission> Mission;
};

// Carries no data: its type alone is the message.
class ZarnelStrikesObjectiveCompletedNotification final : public INotification {};

}  // namespace qs::notifications
