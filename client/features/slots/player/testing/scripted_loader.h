#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "api/games_play/records.h"
#include "base/completion_source.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/player/testing/scripted_player.h"

namespace qs::slots {

// A provider's loader that runs a script at every load. The default script creates a ScriptedPlayer and completes:
//
//   using L = ScriptedLoader;
//   loader->Script = {L::CreatePlayer(), L::Report(0.5f), L::Wait(), L::Fail(IoException("disk full"))};
//   ...                // the load waits, and can be cancelled
//   loader->Resume();  // now it fails
class ScriptedLoader final : public Object, public IGameLoader {
 public:
  // The arguments of one load.
  struct Call {
    GameLoadData Data;
    std::shared_ptr<ISlotBetConfiguration> Bets;
    std::shared_ptr<ILoadGameResponse> Response;
    PlayerInitialised OnPlayer;
    ProgressSink Progress;
    CancellationToken Cancellation;
  };
  using Step = std::function<Task<>(ScriptedLoader&, const Call&)>;

  // The player has a bottom bar if the backend's response asks for one.
  static Step CreatePlayer() {
    return Do([](ScriptedLoader& loader, const Call& call) {
      loader.Player = Make<ScriptedPlayer>(call.Bets, call.Response->RequiresAppBottomBar, loader.Balance);
      loader.PlayerCreated(*loader.Player, call.Data);
      call.OnPlayer(loader.Player);
    });
  }
  static Step Report(float progress) {
    return Do([progress](ScriptedLoader&, const Call& call) { call.Progress(progress); });
  }
  template <class Error>
  static Step Fail(Error error) {
    return Do([error](ScriptedLoader&, const Call&) { throw error; });
  }
  static Step StartRecovery() {
    return Do([](ScriptedLoader& loader, const Call&) { loader.RecoveryStarted(); });
  }
  static Step FinishRecovery(RecoveryResult result = RecoveryResult::GetSuccessfulResult()) {
    return Do([result](ScriptedLoader& loader, const Call&) { loader.RecoveryFinished(result); });
  }
  // Waits for Resume. Fails with OperationCancelledException if the load is cancelled first.
  static Step Wait() {
    return [](ScriptedLoader& loader, const Call& call) { return loader.WaitForResume(call.Cancellation); };
  }
  // Any step that does not wait.
  static Step Do(std::function<void(ScriptedLoader&, const Call&)> action) {
    return [action = std::move(action)](ScriptedLoader& loader, const Call& call) {
      action(loader, call);
      return Task<>::FromResult();
    };
  }

  std::vector<Step> Script = {CreatePlayer(), Report(1)};
  const IGameBalanceProvider* Balance = nullptr;  // for the players; see ScriptedPlayer
  // Raised before the client receives the player, so that a listener can set it up.
  Event<ScriptedPlayer&, const GameLoadData&> PlayerCreated;

  std::vector<Call> Calls;
  std::shared_ptr<ScriptedPlayer> Player;  // the last one created

  bool IsWaiting() const { return _resume && !_resume->IsDone(); }
  void Resume() {
    if (const auto resume = std::exchange(_resume, std::nullopt)) resume->TrySetResult();
  }

  Task<> Load(GameLoadData data, std::shared_ptr<ISlotBetConfiguration> bets,
              std::shared_ptr<ILoadGameResponse> response, PlayerInitialised playerInitialised, ProgressSink progress,
              CancellationToken cancellation) override {
    const Call call{data, bets, response, playerInitialised, progress, cancellation};
    Calls.push_back(call);
    return Run(this, Script, call);
  }

 private:
  // Static, because a member task would keep the loader alive for as long as the loader holds the wait.
  static Task<> Run(ScriptedLoader* loader, std::vector<Step> script, Call call) {
    const auto anchor = loader->GetAnchor();
    for (const Step& step : script) {
      call.Cancellation.ThrowIfCancelled();
      if (!anchor->Target) throw ObjectDisposedException("ScriptedLoader");
      co_await step(*loader, call);
    }
  }

  Task<> WaitForResume(const CancellationToken& cancellation) {
    const CompletionSource<> resume;
    _resume = resume;
    _cancellation = cancellation.Register([resume] { resume.TrySetCancelled(); });
    return resume.GetTask();
  }

  std::optional<CompletionSource<>> _resume;
  CancellationRegistration _cancellation;
};

}  // namespace qs::slots
