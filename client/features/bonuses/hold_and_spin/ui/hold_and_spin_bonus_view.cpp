/*
 * Plays a finished game result as a chain of timed steps. StartSettleAnimation stops the reels on
 * a spin's rewards, OnSpinSettled decides what follows, and PlayNextSpin starts the next round,
 * until OnAllSpinsFinished picks one of two ways to show the win. Both ways end in an event to the
 * presenter. A skip drops the pending steps, puts the rewards of the whole game on the reels at
 * once and joins the chain again at OnAllSpinsFinished. The steps share _result and
 * _currentSpinIndex, so Configure and OnReceiveSpinResult must come first.
 */
#include "client/features/bonuses/hold_and_spin/ui/hold_and_spin_bonus_view.h"

#include <utility>

#include "api/shared/records.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/bonuses/hold_and_spin/impl/zarnel_bonus_result_converter.h"
#include "client/features/wallet/balance_math.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/scene/clone_map.h"

namespace qs::bonuses {
namespace {

using Converter = ZarnelBonusResultConverter;
using api::shared::RewardType;
using app::SlotMachineTemplateConfiguration;
using slots::SymbolViewDataProvider;

// Parameters of both animators.
constexpr AnimatorHash kAreSideReelsExpanded = "IsInSideReelsExpandedState";
constexpr AnimatorHash kIsInWinMode = "IsInWinMode";
// Parameters and events of the main one.
constexpr AnimatorHash kIsSkipRequested = "IsSkipRequested";
constexpr AnimatorHash kIsSkipWinAnimationRequested = "IsSkipWinAnimationRequested";
constexpr AnimatorHash kIsBigWin = "IsBigWin";
constexpr AnimatorHash kExpandingEnded = "ExpandingSideReelsAnimationEnded";
constexpr AnimatorHash kWinAnimationFinished = "WinAnimationFinished";
// A parameter of the information panel's.
constexpr AnimatorHash kSpinsLeft = "SpinsLeft";

constexpr int kReels = 3;
// Holds as many entries as kReels. A change of one calls for a change of the other.
const std::vector<float> kStopDelays{0, 0, 1};
constexpr float kSequentialStopDelay = 0.5f;

// Runs during static initialization for its side effects, and the value itself is not read. The
// script ties the parameters that the view sets to the events that it waits for: opening the side
// reels is answered after 0.5 seconds, the win mode after 2.
[[maybe_unused]] const bool kPlaysWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(kAreSideReelsExpanded, true), kExpandingEnded, 0.5f);
  AnimatorScript::Add(AnimatorStimulus::Bool(kIsInWinMode, true), kWinAnimationFinished, 2);
  AnimatorScript::Add(AnimatorStimulus::Bool(kIsSkipWinAnimationRequested, true), kWinAnimationFinished);
  using Machine = slots::SlotMachineWithSymbolsAsReelsComponent;
  return AmendSkeleton<HoldAndSpinBonusView>("_slotMachine", {.Make = &ComponentType::Of<Machine>()}) &&
         AmendSkeleton<Machine>("ReelRewardsViews", {.Count = kReels}) &&
         AmendSkeleton<Machine>("Reels", {.Count = kReels}) &&
         AmendSkeleton<SlotMachineTemplateConfiguration>("ReelDataProviders", {.Count = kReels});
}();

// Puts the symbol on all win images that show an amount.
std::shared_ptr<const SlotMachineTemplateConfiguration> WithSymbol(const SlotMachineTemplateConfiguration& original,
                                                                   const std::shared_ptr<const Sprite>& symbol) {
  // The configuration is a shared asset, so the symbol goes on a copy and on clones of the reels'
  // objects. Writing to the original would change the template for other users of it.
  const auto copy = Copy(original);
  copy->ReelDataProviders.Clear();
  for (const auto& each : original.ReelDataProviders) {
    const auto reel = CloneMap().Clone(each.Original().Owner());
    for (const auto& image : reel->Get<SymbolViewDataProvider>()->WinImages) {
      if (image->HasText) image->Sprite = symbol;
    }
    copy->ReelDataProviders.Add().Set(reel);
  }
  return copy;
}

// Adds up the rewarded positions of the spins, which relies on a position being listed in one spin
// only. Spins with 1, 2 and 4 positions make 7, and the machine is full. An entry counts even if
// its ValueRewards are empty.
bool IsFull(const ZarnelBonusCollectionResult& game) {
  std::size_t wonPositions = 0;
  for (const ZarnelSpinResult& each : game.SpinResults) wonPositions += each.ReelRewards.size();
  return wonPositions == HoldAndSpinBonusView::TotalSymbolCount;
}

std::int64_t SumOf(const ReelRewardData& position, RewardType type) {
  std::int64_t sum = 0;
  for (const auto& each : position.ValueRewards) {
    if (each->Type == type) sum = wallet::Plus(sum, each->Value);
  }
  return sum;
}

}  // namespace

void HoldAndSpinBonusView::Configure(std::shared_ptr<Texture> symbol) {
  if (symbol) {
    const std::shared_ptr<const Sprite> sprite = Sprite::Of(std::move(symbol));
    SlotMachine->SetConfiguration(WithSymbol(*SlotMachineConfiguration, sprite));
    for (const auto& each : BonusSymbols) each->SetSprite(sprite);
  } else {
    SlotMachine->SetConfiguration(SlotMachineConfiguration.Get());
  }
  SlotMachine->Init();
  // The side reels stay blocked until OnSideReelsExpanded or SkipSpinning lifts this, so the first
  // spin turns the centre reel alone.
  SlotMachine->SetBlockedReels({Converter::LeftReelId, Converter::RightReelId});
  // The button works before the result is there. OnSkipSpinningClicked then just notes the wish.
  SkipButton->Clicked += {this, &HoldAndSpinBonusView::OnSkipSpinningClicked};
  SetBoth(kAreSideReelsExpanded, false);
  CoinsAwarded->InitializeWithFormat(0);
  GemsAwarded->InitializeWithFormat(0);
  SetSpinsLeft(_spinsLeft);
  StartSpinning();
}

// Needs a result with at least one spin, because the first entry of SpinResults is read without a
// check. A skip noted earlier is carried out now, in place of the first settling.
void HoldAndSpinBonusView::OnReceiveSpinResult(std::shared_ptr<const ZarnelBonusCollectionResult> result) {
  _result = std::move(result);
  SlotMachine->SetPossibleRewards(_result->PossibleSideReelRewards);
  _isSkipRequested ? SkipSpinning() : StartSettleAnimation();
}

void HoldAndSpinBonusView::SetSpinsLeft(int spinsLeft) {
  _spinsLeft = spinsLeft;
  InfoPanelAnimator->SetInteger(kSpinsLeft, spinsLeft);
  SpinsLeftText->SetText(std::to_string(spinsLeft));
  SpinsLeftDescription->Translate(spinsLeft < 2 ? "POPUP:ZARNEL_BONUS_SPINS_LEFT_LABEL_SINGULAR"
                                                : "POPUP:ZARNEL_BONUS_SPINS_LEFT_LABEL_PLURAL");
}

void HoldAndSpinBonusView::SetBoth(AnimatorHash parameter, bool value) {
  MainAnimator->SetBool(parameter, value);
  InfoPanelAnimator->SetBool(parameter, value);
}

// Keeps the timer, so that StopSteps can destroy it before its step runs.
void HoldAndSpinBonusView::After(float seconds, void (HoldAndSpinBonusView::*step)()) {
  _startedTimers.push_back(utils::SetTimeout(*this, {this, step}, seconds));
}

void HoldAndSpinBonusView::StartSettleAnimation() {
  // Connected before the reels are told to stop, so that their completion can't be missed.
  // OnSpinSettled disconnects it again for the next round.
  SlotMachine->ReelAnimationsCompleted += {this, &HoldAndSpinBonusView::OnSpinSettled};
  SlotMachine->SetReelRewards(_result->SpinResults[_currentSpinIndex].ReelRewards);
  SlotMachine->StopSpinAnimation(slots::StopSpinAnimationPolicy::Custom, kStopDelays, kSequentialStopDelay);
  ++_currentSpinIndex;
  // The counter drops by one as the reels stop, and OnSpinSettled then sets the result's own
  // value. If it shows 3, it goes to 2 here. A result of 2 leaves it there, while a result of 3
  // puts it back up and plays the reset particles.
  SetSpinsLeft(_spinsLeft - 1);
}

void HoldAndSpinBonusView::OnSpinSettled() {
  SlotMachine->ReelAnimationsCompleted -= {this, &HoldAndSpinBonusView::OnSpinSettled};
  // StartSettleAnimation has already moved the index on, so the spin that has just settled is one
  // behind it.
  const int spinsLeft = _result->SpinResults[_currentSpinIndex - 1].SpinsLeft;
  if (_spinsLeft < spinsLeft) {
    LeftCounterReset->Play();
    RightCounterReset->Play();
  }
  SetSpinsLeft(spinsLeft);

  // The number of results decides whether the game goes on, not the counter shown to the player.
  if (!HasSpinsLeft()) return OnAllSpinsFinished();
  // The machine opens once, after the first spin. Later spins go straight on.
  if (!_isInDefaultState) return PlayNextSpin();
  // The listener comes before the parameter, because the animator's event is what continues the
  // game.
  MainAnimator->AddListener(kExpandingEnded, {this, &HoldAndSpinBonusView::OnSideReelsExpanded});
  SetBoth(kAreSideReelsExpanded, true);
}

void HoldAndSpinBonusView::OnSideReelsExpanded() {
  MainAnimator->RemoveListener(kExpandingEnded, {this, &HoldAndSpinBonusView::OnSideReelsExpanded});
  _isInDefaultState = false;
  SlotMachine->SetBlockedReels({});
  PlayNextSpin();
}

void HoldAndSpinBonusView::PlayNextSpin() {
  // Both timers start now, so the second delay includes the first. With the default settings the
  // reels spin after 1 second and begin to settle after 1.5.
  After(DelayAfterStartingNewSpin, &HoldAndSpinBonusView::StartSpinning);
  After(DelayAfterStartingNewSpin + SpinDurationBeforeStartingSettleAnimation,
        &HoldAndSpinBonusView::StartSettleAnimation);
}

void HoldAndSpinBonusView::OnAllSpinsFinished() {
  SkipButton->Clicked -= {this, &HoldAndSpinBonusView::OnSkipSpinningClicked};
  // More than one spin means that the side reels were opened, and the win is counted up on the
  // counters. After a single spin, coins fly from the reel itself.
  if (HasSideSpins()) return PlayWinWithSideReels();
  After(DelayForRoyalAnimation, &HoldAndSpinBonusView::PlayWinWithoutSideReels);
}

std::int64_t HoldAndSpinBonusView::TotalOf(const ZarnelBonusCollectionResult& game, RewardType type) {
  // The reward for a full machine comes on top of the positions. Seven positions of 100 coins and
  // a full reward of 1000 make 1700, but six such positions make 600.
  std::int64_t total = IsFull(game) ? SumOf(game.FullReelRewards, type) : 0;
  for (const ZarnelSpinResult& spin : game.SpinResults) {
    for (const ReelRewardData& position : spin.ReelRewards) total = wallet::Plus(total, SumOf(position, type));
  }
  return total;
}

void HoldAndSpinBonusView::PlayWinWithSideReels() {
  // Set before the win mode, so that the animator knows the size of the win when that mode begins.
  if (IsFull(*_result)) MainAnimator->SetBool(kIsBigWin, true);
  const std::int64_t gems = TotalOf(*_result, RewardType::Gems);
  GemsAwarded->Owner().SetActive(gems > 0);
  GemsAwarded->IncrementTo(gems);
  CoinsAwarded->IncrementTo(TotalOf(*_result, RewardType::Coins));
  MainAnimator->AddListener(kWinAnimationFinished, {this, &HoldAndSpinBonusView::OnWinAnimationFinished});
  SetBoth(kIsInWinMode, true);
}

void HoldAndSpinBonusView::OnWinAnimationFinished() {
  MainAnimator->RemoveListener(kWinAnimationFinished, {this, &HoldAndSpinBonusView::OnWinAnimationFinished});
  RequestCoinAnimation(CoinsAwarded->Rect().Position());
}

void HoldAndSpinBonusView::PlayWinWithoutSideReels() {
  bool hasWon = false;
  // Reached after a single spin, so the first entry is the whole game. Positions without a value
  // are passed over, and if no other is left, NothingWon lets the presenter close the popup.
  for (const ReelRewardData& each : _result->SpinResults.front().ReelRewards) {
    if (each.ValueRewards.empty()) continue;
    hasWon = true;
    RequestCoinAnimation(SlotMachine->GetSlotPosition(each.ReelId, each.PositionOnReel));
  }
  if (!hasWon) NothingWon();
}

void HoldAndSpinBonusView::OnSkipSpinningClicked() {
  SkipOccurred();
  SkipButton->Clicked -= {this, &HoldAndSpinBonusView::OnSkipSpinningClicked};
  if (_result) return SkipSpinning();
  _isSkipRequested = true;
}

void HoldAndSpinBonusView::SkipSpinning() {
  // Comes first, so that neither a pending timer nor a completed reel animation can start another
  // spin during the skip. It must also precede the After below, whose timer it would otherwise
  // destroy.
  StopSteps();
  SkipButton->Interactable = false;
  After(SkipButtonDisableDuration, &HoldAndSpinBonusView::EnableSkipOfCounting);
  if (HasSideSpins()) {
    // StopSteps has removed the listener for the end of the expansion, so opening the reels here
    // does not lead to PlayNextSpin.
    SetBoth(kAreSideReelsExpanded, true);
    MainAnimator->SetBool(kIsSkipRequested, true);
  }
  SlotMachine->SetBlockedReels({});
  // The loop below sets the rewards from the first spin on, including those already shown, so the
  // views are emptied before it.
  for (const auto& each : SlotMachine->ReelRewardsViews) each->Clear();
  for (const ZarnelSpinResult& each : _result->SpinResults) {
    SlotMachine->SetReelRewards(each.ReelRewards);
    SlotMachine->SkipAnimations();
  }
  OnAllSpinsFinished();
}

void HoldAndSpinBonusView::EnableSkipOfCounting() {
  SkipButton->Interactable = true;
  // The same button now skips the counting. The pause before this keeps a quick second click on
  // the first skip from ending the counting too.
  SkipButton->Clicked += {this, &HoldAndSpinBonusView::SkipWinAnimations};
}

void HoldAndSpinBonusView::SkipWinAnimations() {
  SkipButton->Interactable = false;
  SkipButton->Clicked -= {this, &HoldAndSpinBonusView::SkipWinAnimations};
  SkipOccurred();
  // The counters jump to their final amounts. The popup still waits for the animator's event,
  // which leads through OnWinAnimationFinished to the flying coins.
  CoinsAwarded->FinishAnimation();
  GemsAwarded->FinishAnimation();
  MainAnimator->SetBool(kIsSkipWinAnimationRequested, true);
}

void HoldAndSpinBonusView::StopSteps() {
  SlotMachine->ReelAnimationsCompleted -= {this, &HoldAndSpinBonusView::OnSpinSettled};
  MainAnimator->RemoveListener(kExpandingEnded, {this, &HoldAndSpinBonusView::OnSideReelsExpanded});
  // The exchange leaves the member empty before the timers are destroyed, so the steps that follow
  // a skip start with a fresh list.
  for (const auto& each : std::exchange(_startedTimers, {})) each->Destroy();
}

}  // namespace qs::bonuses
