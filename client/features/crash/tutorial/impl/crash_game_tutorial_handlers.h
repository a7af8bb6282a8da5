/*
 * Lets the popup system offer the two tutorial popups, one handler for each. A handler keeps no
 * state of its own and returns the tutorial's answer, so false means that no popup was shown this
 * time.
 */
#pragma once

#include "base/container.h"
#include "client/features/crash/crash_game_tutorial.h"
#include "client/features/slots/current_game_session.h"
#include "client/gui/popups/handler.h"

namespace qs::crash {

class CrashGameLobbyTutorialHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override { return _tutorial.TryShowLobbyTutorialIfIsFirstTime(); }

 private:
  ICrashGameTutorial& _tutorial = Inject<ICrashGameTutorial>();
};

class CrashGameIntroTutorialHandler final : public Object, public popups::IHandler {
 public:
  // The game's id is read at each attempt and not stored, since the player may have changed games
  // since the handler was made.
  bool TryExecuteAction() override { return _tutorial.TryShowGameTutorialIfIsFirstTime(_session.GameId()); }

 private:
  ICrashGameTutorial& _tutorial = Inject<ICrashGameTutorial>();
  slots::ICurrentGameSession& _session = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::crash
