/*
 * Declares the invitation popup and its presenter. The presenter receives the payload shared with
 * the opening command, and reports through it whether the player has moved up. Its request can
 * outlive the popup, which is why the state of the upgrade and the payload are kept apart: one
 * tells who has to answer, the other whether an answer is still due.
 */
#pragma once

#include <memory>
#include <utility>

#include "base/task.h"
#include "client/features/collectables/prestige/impl/open_collectables_prestige_on_boarding_command.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

namespace qs::account {
class IUserFlagsModel;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::collectables {

class CollectablesPrestigeFacade;
class ICollectablesAlbumUpgradeModel;
class ICollectablesModel;

class CollectablesPrestigeOnBoardingView final : public views::BaseClosableView {
 public:
  Ref<Button> UpgradeButton{"_upgradeButton"};
  Ref<GameObject> LoadingSpinner{"_loadingSpinner"};

  void Initialize() override {
    BaseClosableView::Initialize();
    // Starts with the spinner hidden.
    SetLoadingSpinnerAvailability(true);
  }
  // The parameter is the opposite of the spinner's state: true hides it, false shows it.
  void SetLoadingSpinnerAvailability(bool canUpgrade) { LoadingSpinner->SetActive(!canUpgrade); }
};

// Invites the player to the Prestige set, and takes him there.
class CollectablesPrestigeOnBoardingPresenter final
    : public views::BaseClosablePresenter<CollectablesPrestigeOnBoardingView>,
      public views::IPayloadReceiver<std::shared_ptr<PrestigeOnBoardingViewModel>> {
 public:
  // Each presenter holds its own pointer to the shared payload, so emptying it here leaves the
  // payload intact for other holders.
  void SetPayload(std::shared_ptr<PrestigeOnBoardingViewModel> payload) override { _payload = std::move(payload); }
  void Initialize() override;
  void Dispose() override;

 private:
  // Marks the invitation as seen, which keeps the handler from inviting again unless it is forced
  // to.
  void OnTransitionInFinished() override;
  void OnUpgradeClicked();
  Task<> MoveUp();
  void Answer(bool hasMovedUp);

  account::IUserFlagsModel& _flags = Inject<account::IUserFlagsModel>();
  CollectablesPrestigeFacade& _prestige = Inject<CollectablesPrestigeFacade>();
  ICollectablesAlbumUpgradeModel& _upgrades = Inject<ICollectablesAlbumUpgradeModel>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  std::shared_ptr<PrestigeOnBoardingViewModel> _payload;  // null once the answer is given
  // True from the accepted tap until the request has ended, whether it succeeds or fails.
  bool _isMovingUp = false;
};

}  // namespace qs::collectables
