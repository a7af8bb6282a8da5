#pragma once

#include "base/container.h"
#include "client/core/app/restart_manager.h"
#include "client/features/notices/player_notices_model.h"
#include "client/features/notices/process_player_notices_command.h"
#include "client/features/notices/show_player_notice_command.h"

namespace qs::notices {

class ProcessPlayerNoticesCommand final : public Object, public IProcessPlayerNoticesCommand {
 public:
  Task<> Execute() override {
    const int run = _restartManager.RestartAttempts();
    co_await _playerNoticesModel.GetPendingNotices();
    if (run != _restartManager.RestartAttempts()) throw OperationCancelledException();  // the new run fetches again
    if (!_playerNoticesModel.HasPendingNotices()) co_return;
    co_await _showPlayerNoticeCommand->Execute(_playerNoticesModel.NextNotice());
    throw OperationCancelledException();
  }

 private:
  IPlayerNoticesModel& _playerNoticesModel = Inject<IPlayerNoticesModel>();
  const std::shared_ptr<IShowPlayerNoticeCommand> _showPlayerNoticeCommand = InjectShared<IShowPlayerNoticeCommand>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
};

}  // namespace qs::notices
