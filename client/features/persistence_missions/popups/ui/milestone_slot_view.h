/*
 * Declares a milestone's row, the data it is filled from and the states it can show. The popup
 * creates a row per milestone, calls Show once to fill it and listens to its CollectButton.
 * SetState is public because the popup also changes the state by itself once a claim has
 * succeeded.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "base/container.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/widgets/progress_bar.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::localisation {
class ILocalizationManager;
}
namespace qs::missions {
struct Objective;
}

namespace qs::persistence_missions {

// What a milestone shows. The template's animator knows the states by these numbers.
enum class MilestoneState { Locked, MinBetLocked, InProgress, Claim, ClaimToComplete, Completed };

struct PersistenceViewObjective {
  std::shared_ptr<missions::Objective> Objective;
  // Tells Claim from Completed once the objective is completed; before that it has no effect on
  // the state.
  bool IsRewardCollected = false;
};

MilestoneState FindMilestoneState(const PersistenceViewObjective& milestone, bool isCurrent, bool isBetLocked);

// A milestone in the popup's list.
class MilestoneSlotView final : public Component {
 public:
  static constexpr AnimatorHash ProgressState = "ProgressState";
  // The formatted amount is appended directly to this translation, so a space between them has to
  // be part of the translated text.
  static constexpr const char* LocalisedMinBetKey = "PERSISTENCE:MINBET";

  Ref<Text> MilestoneNumber{"MilestoneNumber"};
  Ref<GameObject> CurrentObjectiveHighlight{"CurrentObjectiveHighlight"};
  Ref<GameObject> NotQualifyForBetHighlight{"NotQualifyForBetHighlight"};
  Ref<GameObject> SparkleHighlight{"SparkleHighlight"};
  Ref<GameObject> RegularMilestoneArrow{"RegularMilestoneArrow"};
  Ref<GameObject> FinalMilestoneArrow{"FinalMilestoneArrow"};
  Ref<widgets::ProgressBar> ObjectiveProgressBar{"ObjectiveProgressBar"};
  Ref<Button> CollectButton{"CollectButton"};  // shown only in some states
  Ref<Text> DetailsLabel{"DetailsLabel"};
  Ref<Text> MinBetLabel{"MinBetLabel"};
  Ref<Text> ProgressLabel{"ProgressLabel"};
  Ref<Animator> RowAnimator{"Animator"};
  Ref<rewards::RewardsListView> RewardViews{"RewardViews"};

  void Show(const PersistenceViewObjective& milestone, int number, bool isCurrent, bool isFinal, std::int64_t totalBet);
  // The enumerator's position is what the animator receives, for example 3 for Claim. Inserting or
  // reordering states therefore needs the same change in the template's animator.
  void SetState(MilestoneState state) { RowAnimator->SetInteger(ProgressState, static_cast<int>(state)); }

 private:
  localisation::ILocalizationManager& _localisation = Inject<localisation::ILocalizationManager>();
};

}  // namespace qs::persistence_missions
