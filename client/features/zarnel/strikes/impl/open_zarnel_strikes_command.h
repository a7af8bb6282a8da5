/*
 * Declares the command behind IOpenZarnelStrikesCommand, which keeps nothing between calls but two
 * injected references, so forward declarations of their types are enough here.
 */
#pragma once

#include "base/container.h"
#include "client/features/zarnel/open_zarnel_strikes_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::zarnel {

class IZarnelStrikesModel;

class OpenZarnelStrikesCommand final : public Object, public IOpenZarnelStrikesCommand {
 public:
  void Execute(std::string location) override;

 private:
  IZarnelStrikesModel& _strikes = Inject<IZarnelStrikesModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::zarnel
