/*
 * Joins the support-chat view to the models behind it and keeps no state beyond the injected
 * references. The level name and the unread count go to the view as they arrive, while the
 * visibility is read afresh from the models at each update.
 */
#pragma once

#include <memory>
#include <string>

#include "client/features/lobby/offers/ui/intercom_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IABTestModel;
class IUIStateModel;
struct StateProperties;
}  // namespace qs::app
namespace qs::slots {
class ICurrentGameSession;
}

namespace qs::lobby {

class IIntercomModel;

class IntercomPresenter final : public views::BasePresenter<IntercomView> {
 public:
  void Initialize() override;

 private:
  void OnCategoryName(std::string name);
  void OnUnreadCount(int count) { View().SetUnreadMessagesCount(count); }
  // The argument is ignored because UpdateVisibility reads the state from the model.
  void OnUiStateChanged(std::shared_ptr<const app::StateProperties>) { UpdateVisibility(); }
  void OnClicked();
  void UpdateVisibility();
  bool IsPlayerInCrashGame() const;

  app::IABTestModel& _abTestModel = Inject<app::IABTestModel>();
  app::IUIStateModel& _uiStateModel = Inject<app::IUIStateModel>();
  IIntercomModel& _intercomModel = Inject<IIntercomModel>();
  slots::ICurrentGameSession& _currentGameSession = Inject<slots::ICurrentGameSession>();
};

}  // namespace qs::lobby
