/*
 * Places a display of each bank that has a container, then lets the player smash them with one
 * shared button. StartSmashingSequence enters a loop: AwaitTap enables the button and starts a
 * timer, OnTapped plays one animation, and its end leads back to AwaitTap. Once no taps remain,
 * AwaitTap raises Smashed instead. OnCreated must have run before the sequence starts, as it makes
 * the transitions that OnTapped uses.
 */
#include "client/features/piggybank/purchase/ui/piggy_bank_purchase_complete_smashing_sequence_view.h"

#include <algorithm>

#include "api/piggy_banks/records.h"
#include "base/log/log.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "client/gui/views/transition_animation_utility.h"
#include "engine/scene/game_object.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

constexpr const char* kTap = "In";
constexpr const char* kReadyForTap = "OnReadyForTap";
constexpr const char* kSmashComplete = "OnSmashComplete";

// Makes the tap trigger answer with both events, since the script cannot know which of the two a
// given tap waits for.
[[maybe_unused]] const bool kBreaksWithoutArt = [] {
  for (const char* each : {kReadyForTap, kSmashComplete}) AnimatorScript::Add(AnimatorStimulus::Trigger(kTap), each);
  return true;
}();

}  // namespace

void PiggyBankPurchaseCompleteSmashingSequenceView::OnCreated() {
  _transitions = Make<views::TransitionAnimationUtility>(*SmashAnimator);
  SmashButton->Interactable = false;
  SmashButton->Clicked += {this, &PiggyBankPurchaseCompleteSmashingSequenceView::OnTapped};
}

void PiggyBankPurchaseCompleteSmashingSequenceView::SetupView(const std::vector<std::shared_ptr<IPiggyBank>>& banks,
                                                              const GameObject* zarnelCostume) {
  for (const auto& each : Containers) {
    const ContributionType type = each->ContributionType;
    const auto bank = std::ranges::find(banks, type, &IPiggyBank::ContributionType);
    // A container without its bank stays empty and the others are still filled. A bank without a
    // container is left out with no warning.
    if (bank == banks.end()) {
      Log::Warn(this, "Piggy Bank not found, unable to setup piggy bank {0}", type);
      continue;
    }
    GameObject& display = Instantiate(Displays->GetTemplate(**bank), each->Container.Get());
    if (type == ContributionType::Zarnel) ZarnelPiggyBankCostumeContainer::Dress(display, zarnelCostume);
  }
}

void PiggyBankPurchaseCompleteSmashingSequenceView::AwaitTap() {
  if (!AreAnyTapsRemaining()) return Smashed();
  SmashButton->Interactable = true;
  _timeout = StartRoutine(TapAfterTimeout());
}

Routine PiggyBankPurchaseCompleteSmashingSequenceView::TapAfterTimeout() {
  co_yield Wait::ForSeconds(TapToBreakInterval);
  OnTapped();
}

void PiggyBankPurchaseCompleteSmashingSequenceView::OnTapped() {
  // Counted before the event is chosen: of three taps, the first two leave 2 and 1 and wait for
  // the next tap, while the third leaves 0 and waits for the smash to complete.
  --_tapsRemaining;
  SmashButton->Interactable = false;
  // Without this, the timer of a tap already made would later count as another tap. After a
  // timeout it is the calling routine that is stopped, which has nothing left to do.
  StopRoutine(_timeout);
  _transitions->SetTrigger(kTap, utils::AnimatorProperty(AreAnyTapsRemaining() ? kReadyForTap : kSmashComplete))
      ->Then({this, &PiggyBankPurchaseCompleteSmashingSequenceView::AwaitTap});
}

}  // namespace qs::piggybank
