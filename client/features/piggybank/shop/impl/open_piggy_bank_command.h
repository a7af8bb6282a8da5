/*
 * Takes the view manager from the container when the command is constructed, so a caller of
 * Execute supplies nothing but the location.
 */
#pragma once

#include "base/container.h"
#include "client/features/piggybank/open_piggy_bank_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::piggybank {

class OpenPiggyBankCommand final : public Object, public IOpenPiggyBankCommand {
 public:
  void Execute(std::string location) override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::piggybank
