/*
 * Fetches the pending notices during loading and shows the first of them, if there is one.
 */
#pragma once

#include "base/container.h"
#include "client/features/notices/player_notices_model.h"
#include "client/features/notices/process_player_notices_command.h"
#include "client/features/notices/show_player_notice_command.h"

namespace qs::notices {

class ProcessPlayerNoticesCommand final : public Object, public IProcessPlayerNoticesCommand {
 public:
  Task<> Execute() override {
    co_await _playerNoticesModel.GetPendingNotices();
    if (!_playerNoticesModel.HasPendingNotices()) co_return;
    co_await _showPlayerNoticeCommand->Execute(_playerNoticesModel.NextNotice());
    // The show command has asked for a restart by now, so this loading run must not go on. The
    // next run fetches again and shows the next notice.
    throw OperationCancelledException();
  }

 private:
  IPlayerNoticesModel& _playerNoticesModel = Inject<IPlayerNoticesModel>();
  const std::shared_ptr<IShowPlayerNoticeCommand> _showPlayerNoticeCommand = InjectShared<IShowPlayerNoticeCommand>();
};

}  // namespace qs::notices
