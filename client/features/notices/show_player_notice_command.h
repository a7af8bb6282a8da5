#pragma once

#include <memory>

#include "base/task.h"
#include "client/features/notices/player_notice.h"

namespace qs::notices {

class IShowPlayerNoticeCommand {
 public:
  virtual ~IShowPlayerNoticeCommand() = default;
  // Waits for the player's answer, then restarts the application.
  virtual Task<> Execute(std::shared_ptr<const PlayerNotice> notice) = 0;
};

}  // namespace qs::notices
