/*
 * Declares the popup that hands out the first shards. The payload comes first and is kept in the
 * presenter; Initialize() then reads it to fill in the quantity. A click on the button spawns
 * Collect(), and OnLanded() finishes the work when the animation is over.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "api/shared/forward.h"
#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::wallet {
class INormalShardsWalletModel;
}

namespace qs::charms {

class ICharmsJourneysTutorialManager;

// Gives a new player his first shards, which fly to their counter.
class CharmsWelcomeTutorialPopupView final : public views::RootView {
 public:
  Ref<Button> ConfirmButton{"_confirmButton"};
  Ref<Text> ShardsQuantity{"_shardsQuantityText"};
};

// The payload has the rewards of the journey's step.
class CharmsWelcomeTutorialPopupPresenter final
    : public views::BasePresenter<CharmsWelcomeTutorialPopupView>,
      public views::IPayloadReceiver<std::vector<std::shared_ptr<api::shared::IReward>>> {
 public:
  // Must run before Initialize(), which computes the displayed quantity once from these rewards.
  void SetPayload(std::vector<std::shared_ptr<api::shared::IReward>> rewards) override {
    _rewards = std::move(rewards);
  }
  void Initialize() override;

 private:
  std::int64_t ShardsQuantity() const;
  void OnConfirmed() { Spawn(Collect()); }
  Task<> Collect();
  void OnLanded();

  std::vector<std::shared_ptr<api::shared::IReward>> _rewards;
  // True from the first click on. Only a failed advance of the tutorial resets it.
  bool _isCollecting = false;

  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  wallet::INormalShardsWalletModel& _shards = Inject<wallet::INormalShardsWalletModel>();
};

}  // namespace qs::charms
