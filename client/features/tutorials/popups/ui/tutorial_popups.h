#pragma once

#include "client/features/tutorials/popups/base_tutorial_presenter.h"
#include "client/gui/views/sub_view.h"

namespace qs::bonuses {
class IBonusModel;
}
namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::tutorials {

class TutorialPresenter final : public BaseTutorialPresenter {};

// Greets the new player with his first coins.
class WelcomeBonusTutorialView final : public TutorialView {
 public:
  void SetInitialBalance(std::int64_t balance);
};

class WelcomeBonusTutorialPresenter final : public BaseTutorialPresenter {
 public:
  void Initialize() override;

 private:
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
};

// Tells a player without coins that he gets some for connecting a social account.
class OutOfCoinsTutorialView final : public TutorialView {
 public:
  void SetSocialBonus(std::int64_t amount);
};

class OutOfCoinsTutorialPresenter final : public BaseTutorialPresenter {
 public:
  void Initialize() override;

 private:
  bonuses::IBonusModel& _bonuses = Inject<bonuses::IBonusModel>();
};

// Marks the place on a screen to which a tutorial popup's spotlight points.
class TutorialSpotlightView final : public views::SubView {
 public:
  Ref<RectTransform> SpotlightTransform{"SpotlightTransform", Presence::Optional};
  Setting<tutorials::TutorialEvent> TutorialEvent{"TutorialEvent"};
};

class TutorialSpotlightPresenter final : public views::BasePresenter<TutorialSpotlightView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  ITutorialModel& _tutorials = Inject<ITutorialModel>();
};

}  // namespace qs::tutorials
