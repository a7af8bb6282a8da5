/*
 * Plays the movements of the whole board and hands each back as a single task. Both overloads of
 * All start the movement on every case first and join the tasks with WhenAll, so the cases move
 * together and not one after another. The shuffle instead runs through one animator trigger, with
 * a helper that OnCreated has to build before ShuffleCases can use it.
 */
#include "client/features/golden_cases/ui/golden_cases_animation_manager.h"

#include <vector>

#include "base/promise_bridge.h"
#include "base/when_all.h"
#include "client/gui/views/transition_animation_utility.h"
#include "engine/motion/animator_script.h"

namespace qs::golden_cases {
namespace {

constexpr const char* kStartShuffle = "StartShuffle";
constexpr const char* kShuffleEnded = "ShuffleEnded";

// The initializer matters here, not the value: it registers the script that answers the start
// trigger with the ended event that ShuffleCases waits for.
const bool kShuffleEndsWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Trigger(kStartShuffle), kShuffleEnded);
  return true;
}();

}  // namespace

void GoldenCasesAnimationManager::OnCreated() { _shuffle = Make<views::TransitionAnimationUtility>(*ShuffleAnimator); }

Task<> GoldenCasesAnimationManager::ShuffleCases(CancellationToken token) {
  AnimateBackground();
  return ToTask(_shuffle->SetTrigger(kStartShuffle, kShuffleEnded), std::move(token));
}

Task<> GoldenCasesAnimationManager::All(Task<> (GoldenCaseItem::*movement)(CancellationToken),
                                        CancellationToken token) {
  std::vector<Task<>> movements;
  for (const auto& each : *_cases) movements.push_back(((*each).*movement)(token));
  return WhenAll(std::move(movements));
}

Task<> GoldenCasesAnimationManager::All(Task<> (GoldenCaseItem::*movement)(bool, CancellationToken), int selectedId,
                                        CancellationToken token) {
  std::vector<Task<>> movements;
  // With selectedId 3 the case whose id is 3 gets true and the others get false.
  for (const auto& each : *_cases) movements.push_back(((*each).*movement)(each->ItemData().Id == selectedId, token));
  return WhenAll(std::move(movements));
}

}  // namespace qs::golden_cases
