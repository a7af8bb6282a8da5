#pragma once

#include <memory>
#include <utility>

#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/promise.h"
#include "client/gui/popups/handler.h"
#include "engine/scene/routine.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::utils {
class IRoutineRunner;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesJackpotItemUpgradeHelper;
class CollectablesPrestigeFacade;
class IOpenCollectablesPrestigeOnBoardingCommand;

// Invites the player to the Prestige set soon after the home has shown his completed Gold set.
class CollectablesPrestigeOnBoardingHandler final : public Object, public popups::IHandler {
 public:
  // Calls the two actions before the wait for the home, and once the player has answered.
  CollectablesPrestigeOnBoardingHandler(collections::IBindableProperty<bool>& isHomeInitialised, Action before,
                                        Action after)
      : _isHomeInitialised(isHomeInitialised), _before(std::move(before)), _after(std::move(after)) {}

  bool TryExecuteAction() override;
  void Disable() override;
  void Destroy() override;

 private:
  bool CanInvite() const;
  Routine InviteSoon();

  CollectablesJackpotItemUpgradeHelper& _letters = Inject<CollectablesJackpotItemUpgradeHelper>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  IOpenCollectablesPrestigeOnBoardingCommand& _invite = Inject<IOpenCollectablesPrestigeOnBoardingCommand>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  utils::IRoutineRunner& _routines = Inject<utils::IRoutineRunner>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();

  collections::IBindableProperty<bool>& _isHomeInitialised;
  const Action _before;
  const Action _after;
  RoutineHandle _waiting;
  std::shared_ptr<IPromise<bool>> _response;
};

}  // namespace qs::collectables
