#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/app/ui_state.h"
#include "client/features/crm/game_ui_crm_command.h"

namespace qs::views {
class CommandFactory;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::crm {

class GameUiCrmCommand final : public Object, public IGameUiCrmCommand {
 public:
  void Execute(std::shared_ptr<api::crm::ICrmTarget> target, std::string offerId,
               std::string overrideLocation) override;

 private:
  void OpenScreen(const api::crm::ICrmGameUiTarget& target, const std::string& offerId,
                  const std::string& overrideLocation);
  void OpenSeasons(app::UIState tab, const std::string& offerId, const std::string& overrideLocation);

  // Most of the commands are needed only now and then, and some of them lead back here.
  views::CommandFactory& _commands = Inject<views::CommandFactory>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::crm
