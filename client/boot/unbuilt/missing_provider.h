/*
 * Provides a game loader factory for games that the client cannot play. BindMissingProvider
 * registers a MissingProvider under the given factory interface, its Create hands out a new
 * MissingProviderLoader, and that loader's Load returns a failed task. The text in `games` is
 * passed along this path and ends up in the error message.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/container.h"
#include "base/not_implemented_exception.h"
#include "client/features/slots/player/game_loader.h"
#include "client/features/slots/session/game_loader_factory.h"

namespace qs::app {

// Fails every load, so the player sees an error and returns to the lobby.
class MissingProviderLoader final : public slots::IGameLoader {
 public:
  explicit MissingProviderLoader(std::string games) : _games(std::move(games)) {}

  Task<> Load(slots::GameLoadData, std::shared_ptr<slots::ISlotBetConfiguration>,
              std::shared_ptr<slots::ILoadGameResponse>, PlayerInitialised, ProgressSink, CancellationToken) override {
    // The error travels in the returned task and is not thrown from Load. With "script games" it
    // reads "This client cannot play script games yet."
    return Task<>::FromFailure(
        std::make_exception_ptr(NotImplementedException("This client cannot play " + _games + " yet.")));
  }

 private:
  const std::string _games;
};

// Factory must be an interface whose Create has this signature, or the override does not compile.
template <class Factory>
class MissingProvider final : public Factory {
 public:
  explicit MissingProvider(std::string games) : _games(std::move(games)) {}

  std::shared_ptr<slots::IGameLoader> Create(std::shared_ptr<slots::ISlotDeviceCanvasStrategy>) override {
    return std::make_shared<MissingProviderLoader>(_games);
  }

 private:
  const std::string _games;
};

// `games` names the provider's games in the error: "script games".
template <class Factory>
void BindMissingProvider(Container& container, std::string games) {
  container.Instance(std::make_shared<MissingProvider<Factory>>(std::move(games))).template As<Factory>();
}

}  // namespace qs::app
