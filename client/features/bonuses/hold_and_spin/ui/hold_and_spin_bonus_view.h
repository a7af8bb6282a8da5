#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/bonuses/zarnel_bonus_collection_result.h"
#include "client/features/slots/reels/slot_machine_component.h"
#include "client/features/slots/slot_machine_template_configuration.h"
#include "client/gui/views/root_view.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "client/gui/widgets/localizable.h"
#include "engine/graphics/particle_system.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::bonuses {

// Plays the script of a hold-and-spin game on a machine of three reels. The centre reel spins first. If it triggers the
// side reels, the machine opens, and they spin until the counter has run out. Then the wins are counted up.
//
// Two animators set the pace: see the names in the .cpp. A template whose animators have no controller gets the events
// that the view waits for all the same.
class HoldAndSpinBonusView final : public views::RootView {
 public:
  static constexpr int TotalSymbolCount = 7;  // the positions of all reels
  static constexpr float SkipButtonDisableDuration = 1;

  Event<> SkipOccurred;  // the player has skipped the spins, or the counting
  Event<Vector3> RequestCoinAnimation;
  Event<> NothingWon;  // raised at the end in place of RequestCoinAnimation

  Ref<Button> SkipButton{"_skipButton"};
  Asset<app::SlotMachineTemplateConfiguration> SlotMachineConfiguration{"_slotMachineConfiguration"};
  Ref<slots::BaseSlotMachineComponent> SlotMachine{"_slotMachine"};
  Ref<Text> SpinsLeftText{"_spinsLeftText"};
  Ref<widgets::Localizable> SpinsLeftDescription{"_spinsLeftDescription"};
  Ref<widgets::BaseIncrementalCurrencyComponent> CoinsAwarded{"_coinsAwarded"};
  Ref<widgets::BaseIncrementalCurrencyComponent> GemsAwarded{"_gemsAwarded"};
  Ref<Animator> MainAnimator{"_mainAnimator"};
  Ref<Animator> InfoPanelAnimator{"_infoPanelAnimator"};
  Ref<ParticleSystem> LeftCounterReset{"_leftCounterResetParticles"};
  Ref<ParticleSystem> RightCounterReset{"_rightCounterResetParticles"};
  RefList<Image> BonusSymbols{"_bonusSymbols"};

  // In seconds.
  Setting<float> DelayAfterStartingNewSpin{"_delayAfterStartingNewSpin", 1};
  Setting<float> SpinDurationBeforeStartingSettleAnimation{"_spinDurationBeforeStartingSettleAnimation", 0.5f};
  Setting<float> DelayForRoyalAnimation{"_delayForRoyalAnimation", 1};

  // Starts the centre reel. Without a symbol, the template's own pictures stay.
  void Configure(std::shared_ptr<Texture> symbol);
  // Call Configure first.
  void OnReceiveSpinResult(std::shared_ptr<const ZarnelBonusCollectionResult> result);

  // What the whole game wins of a currency.
  static std::int64_t TotalOf(const ZarnelBonusCollectionResult& game, api::shared::RewardType type);

 private:
  bool HasSpinsLeft() const { return _currentSpinIndex < _result->SpinResults.size(); }
  bool HasSideSpins() const { return _result->SpinResults.size() > 1; }

  void SetSpinsLeft(int spinsLeft);
  void SetBoth(AnimatorHash parameter, bool value);
  void After(float seconds, void (HoldAndSpinBonusView::*step)());

  void StartSpinning() { SlotMachine->PlaySpinAnimation(); }
  void StartSettleAnimation();
  void OnSpinSettled();
  void OnSideReelsExpanded();
  void PlayNextSpin();
  void OnAllSpinsFinished();
  void PlayWinWithSideReels();
  void PlayWinWithoutSideReels();
  void OnWinAnimationFinished();

  void OnSkipSpinningClicked();
  void SkipSpinning();
  void EnableSkipOfCounting();
  void SkipWinAnimations();
  // Drops every step of the spins that is still to come.
  void StopSteps();

  std::shared_ptr<const ZarnelBonusCollectionResult> _result;  // null until it arrives
  int _spinsLeft = 1;
  std::size_t _currentSpinIndex = 0;  // of the next spin to show
  bool _isSkipRequested = false;      // before the result has arrived
  bool _isInDefaultState = true;      // the side reels are still closed
  std::vector<std::shared_ptr<utils::ITimer>> _startedTimers;
};

}  // namespace qs::bonuses
