#pragma once

#include <memory>

#include "client/features/golden_cases/ui/golden_case_item.h"
#include "client/features/golden_cases/ui/golden_cases_sound_manager.h"
#include "engine/math.h"

namespace qs::golden_cases {

// Covers the board and shows the prize in a large case, which the player can claim once it is open.
class GoldenCasesRevealView final : public Component {
 public:
  Event<Prize, Vector3> ClaimPressed;  // also carries the button's position
  Event<> RevealFinished;
  Event<> SkipPressed;

  Ref<GameObject> Overlay{"_overlay"};
  Ref<Button> SkipButton{"_skipButton"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GoldenCaseItem> JackpotCase{"_jackpotCase"};
  Ref<GoldenCaseItem> RegularCase{"_regularCase"};

  void Initialize(const GoldenCasesCoinPiles& coinPiles, GoldenCasesSoundManager& sounds);
  void Show(GoldenCaseItemRank rank, Prize prize);
  Task<> HideAfterRewardCollection(CancellationToken token) { return CurrentCase().HideAfterRewardCollection(token); }
  void Hide();

 private:
  GoldenCaseItem& CurrentCase() const { return _isJackpot ? *JackpotCase : *RegularCase; }
  void EnableClaimAndDisableSkip();
  void SkipReveal();
  void OnClaimPressed();

  Handle<GoldenCasesSoundManager> _sounds;
  Prize _prize;  // null once it is claimed
  bool _isJackpot = false;
  bool _isRevealing = false;
};

}  // namespace qs::golden_cases
