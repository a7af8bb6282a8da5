/*
 * Stands in for the orientation manager by logging requests as text in Calls. Methods that return
 * a task go through Turn(), which logs first and then waits on the held rotation, if there is one.
 * Without HoldTurns() the wait is on a finished task. Portrait belongs to the test: no request
 * changes it, so EnterGame(true) logs "enter portrait game" and IsPortrait() still gives the old
 * value.
 */
#pragma once

#include <string>
#include <vector>

#include "base/completion_source.h"
#include "client/gui/views/orientation_manager.h"

namespace qs::views {

// Records its calls, and lets the test decide when a rotation finishes.
class FakeOrientationManager final : public Object, public IQuellstarOrientationManager {
 public:
  bool IsPortrait() const override { return Portrait; }
  bool IsInPortraitGame() const override { return Portrait; }

  Task<> EnterGame(bool isPortrait, CancellationToken token) override {
    return Turn(isPortrait ? "enter portrait game" : "enter landscape game", token);
  }
  Task<> ExitGame(CancellationToken token) override { return Turn("exit game", token); }
  Task<> OpenView(std::shared_ptr<const ViewDefinition> view, CancellationToken token) override {
    return Turn("open " + view->ViewId, token);
  }
  Task<> CloseView(std::string layerId, CancellationToken token) override { return Turn("close " + layerId, token); }
  // Logs "drop" rather than "close", so a test can tell which way a layer was closed, and is never
  // held.
  void CloseViewWithoutOrientationChange(const std::string& layerId) override { Calls.push_back("drop " + layerId); }
  Task<> SetOrientationOnAppStart(CancellationToken token) override { return Turn("start", token); }

  // From now on, every rotation lasts until FinishTurns().
  void HoldTurns() { _turning.emplace(); }
  void FinishTurns() {
    // Empties _turning before completing it, so a rotation requested by a resumed waiter isn't
    // held. Needs a preceding HoldTurns().
    const auto turning = std::exchange(_turning, std::nullopt);
    turning->TrySetResult();
  }

  bool Portrait = false;
  std::vector<std::string> Calls;

 private:
  Task<> Turn(std::string call, CancellationToken token) {
    Calls.push_back(std::move(call));
    return After(_turning ? _turning->GetTask() : Task<>::FromResult(), std::move(token));
  }
  // Static, because a suspended member coroutine would keep this object alive.
  static Task<> After(Task<> turned, CancellationToken token) {
    // The token is read only after the rotation, so cancelling doesn't shorten a held turn; it
    // makes the task throw once FinishTurns() is called.
    co_await turned;
    token.ThrowIfCancelled();
  }

  std::optional<CompletionSource<>> _turning;
};

}  // namespace qs::views
