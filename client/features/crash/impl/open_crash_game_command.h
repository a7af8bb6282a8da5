/*
 * Opens the crash game through the slot game loader, with the id that the model found.
 */
#pragma once

#include "base/container.h"
#include "client/features/crash/impl/crash_game_model.h"
#include "client/features/crash/open_crash_game_command.h"
#include "client/features/slots/slot_game_loader.h"

namespace qs::crash {

class OpenCrashGameCommand final : public Object, public IOpenCrashGameCommand {
 public:
  void Execute() override {
    // Without the game the id is 0, which must not reach the loader, so nothing happens.
    if (_model.IsCrashGameAvailableInGameSet()) _loader.OpenGame(_model.CrashGameId());
  }

 private:
  CrashGameModel& _model = Inject<CrashGameModel>();
  slots::ISlotGameLoader& _loader = Inject<slots::ISlotGameLoader>();
};

}  // namespace qs::crash
