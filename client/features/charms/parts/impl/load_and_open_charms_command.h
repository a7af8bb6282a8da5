/*
 * Declares the command that leads into charms by way of a loading screen, and the payload that
 * carries the load and the destination to that screen.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/task_reference.h"
#include "client/features/charms/load_and_open_charms_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::charms {

class CharmsAssetsPreloadCommand;
class CharmsModel;

struct CharmsLoadingScreenPayload {
  // Shared, because Execute returns while the load can still be under way.
  std::shared_ptr<TaskReference<>> Loading;  // of what all charms screens need
  std::string SourceLocation;                // where the player came from
  CharmsDestinationView Destination = CharmsDestinationView::HUB;
};

class LoadAndOpenCharmsCommand final : public Object, public ILoadAndOpenCharmsCommand {
 public:
  void Execute(std::string sourceLocation, CharmsDestinationView destination) override;

 private:
  // A coroutine that uses the injected members after it was suspended, so the command must outlive
  // it.
  Task<> Load(ProgressSink progress, CancellationToken token);

  CharmsAssetsPreloadCommand& _preload = Inject<CharmsAssetsPreloadCommand>();
  CharmsModel& _charms = Inject<CharmsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::charms
