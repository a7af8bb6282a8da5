#pragma once

#include <memory>
#include <vector>

#include "api/piggy_banks/forward.h"
#include "client/features/piggybank/shop/piggy_bank_popup_template_source.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::views {
class TransitionAnimationUtility;
}

namespace qs::piggybank {

// The place of one bank among those that are smashed.
struct PiggyBankPurchaseCompleteContainerViewPair {
  Setting<api::piggy_banks::ContributionType> ContributionType{"_contributionType"};
  Ref<GameObject> Container{"_container"};
};

// The bought piggy banks, and the button that breaks them.
class PiggyBankPurchaseCompleteSmashingSequenceView final : public Component {
 public:
  static constexpr int TapToBreakCount = 3;
  static constexpr float TapToBreakInterval = 10;  // seconds after which a tap is made for the player

  Event<> Smashed;

  RecordList<PiggyBankPurchaseCompleteContainerViewPair> Containers{"_piggyBankContainers"};
  Asset<PiggyBankPopupTemplateSource> Displays{"_piggyBankTemplateSource"};
  Ref<Animator> SmashAnimator{"_animator"};
  Ref<Button> SmashButton{"_smashButton"};

  // The costume may be null.
  void SetupView(const std::vector<std::shared_ptr<IPiggyBank>>& banks, const GameObject* zarnelCostume);
  void StartSmashingSequence() { AwaitTap(); }
  bool AreAnyTapsRemaining() const { return _tapsRemaining > 0; }

 private:
  void OnCreated() override;

  void AwaitTap();
  Routine TapAfterTimeout();
  void OnTapped();

  std::shared_ptr<views::TransitionAnimationUtility> _transitions;
  RoutineHandle _timeout;
  int _tapsRemaining = TapToBreakCount;
};

}  // namespace qs::piggybank
