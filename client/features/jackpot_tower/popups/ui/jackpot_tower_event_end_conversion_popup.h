#pragma once

#include <cstdint>
#include <string>

#include "client/core/utils/random/random_seed_shuffle_map.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_trade_model.h"
#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/topbar/single_currency_topbar_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::account {
class ICurrenciesModel;
class IUserService;
}  // namespace qs::account
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
}

namespace qs::jackpot_tower {

// The looks of the special keys, in the order of the tower's own pictures. With the same seed, a key looks as it did in
// its tower.
class JackpotTowerSpecialKeySceneObjectConfig final : public DataAsset {
 public:
  FieldList<TemplateRef<GameObject>> SpecialKeyTemplates{"_specialKeyTemplates"};
};

class JackpotTowerEventEndConversionPopupView final : public views::RootView {
 public:
  static constexpr AnimatorHash ToTotalHash = "ToTotal";  // the trigger, and the event at its end

  Event<Vector3> ClaimButtonPressed;  // the button's world position

  Ref<Button> ClaimButton{"_claimButton"};
  Ref<Animator> ConversionAnimator{"_conversionAnimator"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> RewardParent{"_rewardParent"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<topbar::CoinsTopbarView> CoinsTopBar{"_coinsTopBar"};
  Asset<JackpotTowerSpecialKeySceneObjectConfig> SpecialKeyConfig{"_specialKeyConfig"};
  Ref<GameObject> SpecialKeyParent{"_specialKeySpawnParent"};
  TemplateRef<GameObject> SeparatorTemplate{"_separatorTemplate"};
  Setting<float> DelayBeforeConversion{"_delayBeforeConversion", 1};  // in seconds, like the one below
  Setting<float> DelayBeforeClaimButton{"_delayBeforeClaimButton", 0.5f};

  void Initialize() override;

  // The seed decides the look of each key.
  void Configure(std::int64_t keyCount, const std::string& seed, const rewards::RewardList& rewards);
  // Turns the keys into the reward, then lets the player claim it.
  Task<> StartConversionAnimation();
  void SetLoadingPanel(bool isShown) { LoadingPanel->SetActive(isShown); }

 private:
  void HandleClaimButtonClick();
};

// Converts the keys that an ended tower has left to the player. Only a claim closes the popup.
class JackpotTowerEventEndConversionPopupPresenter final
    : public views::BasePresenter<JackpotTowerEventEndConversionPopupView> {
 public:
  static constexpr std::int64_t MaxSpecialKeyToTrade = 3;

  void Initialize() override;

 private:
  void OnClaimed(Vector3 buttonPosition) { Spawn(Claim(buttonPosition)); }
  Task<> Claim(Vector3 buttonPosition);
  void CloseOnceCounted();

  JackpotTowerTradeModel& _trades = Inject<JackpotTowerTradeModel>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  effects::ICollectionAnimationModel& _animations = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  account::IUserService& _user = Inject<account::IUserService>();
  account::ICurrenciesModel& _currencies = Inject<account::ICurrenciesModel>();
  std::int64_t _keyCount = 0;
  rewards::RewardList _rewards;
  bool _isConverted = false;
};

}  // namespace qs::jackpot_tower
