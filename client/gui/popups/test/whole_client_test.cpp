#include "client/boot/testing/client_stage.h"
#include "client/gui/popups/handler_sets.h"

namespace qs::popups {
namespace {

// A bound feature can still lack a dependency, which shows only when its handler is created.
TEST(HandlerSets, CanBeBuiltFromWhatTheClientBinds) {
  app::ClientStage stage;
  stage.StartToLobby();
  Container& container = stage.Container();

  const std::shared_ptr<BaseHandlers> sets[] = {container.Create<LobbyHandlers>(), container.Create<GameHandlers>()};
  for (const auto& each : sets) {
    EXPECT_NO_THROW(each->Start());
    each->Dispose();
  }
}

}  // namespace
}  // namespace qs::popups
